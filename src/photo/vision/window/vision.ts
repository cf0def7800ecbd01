import { type Remote, transfer } from "comlink";
import { BackgroundWorker } from "../../../shell/window/background-worker";
import type { Picture } from "../../../shell/window/surface";
import type { VisionWorker } from "./vision.worker";

const worker = new BackgroundWorker<VisionWorker>(
  () => new Worker(new URL("./vision.worker.ts", import.meta.url), { type: "module" }),
);

async function look<Seen>(picture: Picture, ask: (api: Remote<VisionWorker>, copy: ImageBitmap) => Promise<Seen>) {
  const copy = await createImageBitmap(picture);
  try {
    return await worker.call((api) => ask(api, transfer(copy, [copy])));
  } catch (error) {
    // A runtime that has aborted stays broken, so the next picture gets a new one.
    worker.stop(error);
    throw error;
  }
}

/** The packaged models. Each is loaded at its first call, off the page's thread; a call fails when it can't run. */
export const vision = {
  findFaceLandmarks: (picture: Picture) => look(picture, (api, copy) => api.findFaceLandmarks(copy)),
  detectFace: (picture: Picture) => look(picture, (api, copy) => api.detectFace(copy)),
  glimpsePose: (picture: Picture) => look(picture, (api, copy) => api.glimpsePose(copy)),
  /** Its model is a fetched one: ask `hasModel` first. */
  segmentPersonCategories: (picture: Picture) => look(picture, (api, copy) => api.segmentPersonCategories(copy)),
  findPerson: (picture: Picture) => look(picture, (api, copy) => api.findPerson(copy)),
  /** Frees the models' memory, and fails the calls that are under way. */
  release: () => worker.stop(),
};
