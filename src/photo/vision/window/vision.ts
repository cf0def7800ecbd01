import { type Remote, transfer } from "comlink";
import { BackgroundWorker } from "../../../shell/window/background-worker";
import type { Picture } from "../../../shell/window/surface";
import type { VisionWorker } from "./vision.worker";

const worker = new BackgroundWorker<VisionWorker>(
  () => new Worker(new URL("./vision.worker.ts", import.meta.url), { type: "module" }),
);

type Question<Seen> = (api: Remote<VisionWorker>, copy: ImageBitmap) => Promise<Seen>;

async function look<Seen>(picture: Picture, ask: Question<Seen>, signal?: AbortSignal) {
  const copy = await createImageBitmap(picture);
  // A model's pass can only be ended together with its worker.
  const stop = () => worker.stop(signal?.reason);
  signal?.addEventListener("abort", stop);
  try {
    signal?.throwIfAborted();
    return await worker.call((api) => ask(api, transfer(copy, [copy])));
  } catch (error) {
    // A runtime that has aborted stays broken, so the next picture gets a new one.
    if (!signal?.aborted) worker.stop(error);
    throw error;
  } finally {
    signal?.removeEventListener("abort", stop);
  }
}

/** The packaged models. Each is loaded at its first call, off the page's thread; a call fails when it can't run. */
export const vision = {
  /** Loads what `glimpsePose` and `findPerson` need, so that they answer sooner. They tell of a failure themselves. */
  prepareForPerson: () => void worker.call((api) => api.loadPoseModels()).catch(() => {}),
  findFaceLandmarks: (picture: Picture) => look(picture, (api, copy) => api.findFaceLandmarks(copy)),
  detectFace: (picture: Picture) => look(picture, (api, copy) => api.detectFace(copy)),
  glimpsePose: (picture: Picture, signal?: AbortSignal) => look(picture, (api, copy) => api.glimpsePose(copy), signal),
  /** Its model is a fetched one: ask `hasModel` first. */
  segmentPersonCategories: (picture: Picture, signal?: AbortSignal) =>
    look(picture, (api, copy) => api.segmentPersonCategories(copy), signal),
  findPerson: (picture: Picture, signal?: AbortSignal) => look(picture, (api, copy) => api.findPerson(copy), signal),
  /** Frees the models' memory, and fails the calls that are under way. */
  release: () => worker.stop(),
};
