import { transfer } from "comlink";
import { scaledSize } from "../../../rig/window/read-pixels";
import { logFor } from "../../../shell/log";
import { BackgroundWorker } from "../../../shell/window/background-worker";
import { createSurface, type Picture } from "../../../shell/window/surface";
import { untilAborted } from "../../../shell/window/until-aborted";
import { hasModel } from "../../models/window/model-files";
import { vision } from "../../vision/window/vision";
import type { MatteWorker } from "./matte.worker";

const log = logFor("photo");

export interface RemovalProgress {
  /** 0..100, never falling. */
  progress: number;
  stage: "loading" | "analyzing" | "done";
}

export interface RemovalOptions {
  /** A "frame" is one of many, and shows anything. */
  subject: "person" | "animal" | "frame";
  signal?: AbortSignal;
  onProgress?(report: RemovalProgress): void;
}

/** No companion is drawn larger. */
const MATTE_SIDE = 1536;
/** About what IS-Net takes on one core. It tells nothing of its own progress. */
const NETWORK_MS = 15_000;

const worker = new BackgroundWorker<MatteWorker>(
  () => new Worker(new URL("./matte.worker.ts", import.meta.url), { type: "module" }),
);

async function byNetwork(picture: ImageBitmap, { signal, onProgress }: RemovalOptions) {
  if (!(await hasModel("background"))) return null;
  signal?.throwIfAborted();
  const start = performance.now();
  const ticker = setInterval(() => {
    const share = 1 - Math.exp((-2 * (performance.now() - start)) / NETWORK_MS);
    onProgress?.({ progress: Math.round(10 + 89 * share), stage: "analyzing" });
  }, 500);
  try {
    return await untilAborted(
      worker.call((api) => api.byNetwork(picture)),
      signal,
    );
  } catch (error) {
    signal?.throwIfAborted();
    log.warn("The background model failed:", error);
    return null;
  } finally {
    clearInterval(ticker);
    // The network holds more than a gigabyte.
    worker.stop();
  }
}

async function byPose(picture: ImageBitmap, { signal }: RemovalOptions) {
  const person = await vision.findPerson(picture, signal);
  return person && worker.call((api) => api.byPose(picture, transfer(person, [person.mask.buffer])));
}

const byGreenScreen = (picture: ImageBitmap) => worker.call((api) => api.byBackdrop(picture, "green"));
const byBackdrop = (picture: ImageBitmap) => worker.call((api) => api.byBackdrop(picture, "any"));

/** Tried in turn, the finest first. The pose model would take some animals for people, and maim them. */
const METHODS = {
  person: [byGreenScreen, byNetwork, byPose, byBackdrop],
  animal: [byGreenScreen, byNetwork, byBackdrop],
  frame: [byGreenScreen, byPose, byBackdrop, byNetwork],
};

function keepInside(matte: ImageBitmap, picture: Picture): OffscreenCanvas {
  const cutout = createSurface(picture.width, picture.height, { willReadFrequently: true });
  cutout.drawImage(picture, 0, 0);
  cutout.globalCompositeOperation = "destination-in";
  cutout.drawImage(matte, 0, 0, picture.width, picture.height);
  cutout.globalCompositeOperation = "source-over";
  matte.close();
  return cutout.canvas;
}

/**
 * A green screen shines through hair and fingers, where the matte's own colors are needed, from which it was taken out. All
 * else stays as sharp as the picture, and green where that is.
 */
async function keepBeforeScreen(matte: ImageBitmap, picture: Picture): Promise<OffscreenCanvas> {
  const own = keepInside(await worker.call((api) => api.ownColors(matte)), picture);
  const cutout = createSurface(picture.width, picture.height, { willReadFrequently: true });
  cutout.imageSmoothingQuality = "high";
  cutout.drawImage(matte, 0, 0, picture.width, picture.height);
  cutout.globalCompositeOperation = "source-atop";
  cutout.drawImage(own, 0, 0);
  cutout.globalCompositeOperation = "source-over";
  matte.close();
  return cutout.canvas;
}

async function cutOut(picture: Picture, options: RemovalOptions): Promise<OffscreenCanvas | null> {
  const { subject, signal, onProgress } = options;
  signal?.throwIfAborted();
  const size = scaledSize(picture, Math.min(1, MATTE_SIDE / Math.max(picture.width, picture.height)));
  const copy = await createImageBitmap(picture, {
    resizeWidth: size.width,
    resizeHeight: size.height,
    resizeQuality: "high",
  });
  try {
    onProgress?.({ progress: 10, stage: "analyzing" });
    for (const findMatte of METHODS[subject]) {
      const matte = await findMatte(copy, options);
      signal?.throwIfAborted();
      if (matte)
        return findMatte === byGreenScreen ? await keepBeforeScreen(matte, picture) : keepInside(matte, picture);
    }
    return null;
  } finally {
    copy.close();
  }
}

let lastRun: Promise<unknown> = Promise.resolve();

/** Returns the subject of an opaque picture alone, or null when none can be told from its background. Runs take turns. */
export async function removeBackgroundLocally(
  picture: Picture,
  options: RemovalOptions,
): Promise<OffscreenCanvas | null> {
  options.signal?.throwIfAborted();
  options.onProgress?.({ progress: 0, stage: "loading" });
  const run = lastRun.then(() => cutOut(picture, options));
  lastRun = run.catch(() => {});
  const cutout = await untilAborted(run, options.signal);
  options.onProgress?.({ progress: 100, stage: "done" });
  return cutout;
}
