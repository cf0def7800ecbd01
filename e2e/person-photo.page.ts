// A photo's road from file to rig without any screen, for the tests, the bench and the contact sheets.
import { buildAnimalPhotoRig } from "../src/photo/animal/window/build-animal-rig";
import { removeBackgroundLocally } from "../src/photo/background/window/remove-background";
import { detectPhotoSpecies } from "../src/photo/input/window/detect-species";
import { normalizePhotoCutout } from "../src/photo/input/window/normalize-cutout";
import { analyzeHumanPhotoRig } from "../src/photo/person/window/analyze-person";
import type { PoseModelVariant } from "../src/photo/vision/pose";
import { PoseInferenceSession } from "../src/photo/vision/window/pose-session";
import { vision } from "../src/photo/vision/window/vision";
import { pngDataUrl } from "../src/photo/window/data-url";
import { openPhoto } from "../src/photo/window/open-photo";
import { cropFace } from "../src/template-editor/face-photo/window/crop-face";

const open = async (path: string) => openPhoto(new File([await (await fetch(path)).blob()], "photo.png"), 2048);

export const cutFaceOut = async (path: string) => cropFace(await open(path));

export async function cutOut(path: string, subject: "person" | "animal") {
  const cutout = await removeBackgroundLocally(await open(path), { subject });
  return cutout && pngDataUrl(cutout);
}

/** What the work took, and the longest that it held the page up at a time. */
async function timed<Result>(work: () => Promise<Result>) {
  let longestTaskMs = 0;
  const tasks = new PerformanceObserver((list) => {
    longestTaskMs = Math.max(longestTaskMs, ...list.getEntries().map(({ duration }) => duration));
  });
  tasks.observe({ type: "longtask" });
  const start = performance.now();
  const result = await work();
  const ms = performance.now() - start;
  // A task is reported once it has ended.
  await new Promise((resolve) => setTimeout(resolve, 50));
  tasks.disconnect();
  return { ...result, ms, longestTaskMs };
}

export const rigPerson = (path: string) =>
  timed(async () => {
    vision.prepareForPerson();
    const photo = await open(path);
    const { species } = await detectPhotoSpecies(photo);
    const cutout = await removeBackgroundLocally(photo, { subject: "person" });
    const { picture, dataUrl } = await normalizePhotoCutout(cutout ?? photo, "human");
    return { species, dataUrl, analysis: await analyzeHumanPhotoRig(picture) };
  });

export const rigAnimal = (path: string) =>
  timed(async () => {
    const photo = await open(path);
    const { species } = await detectPhotoSpecies(photo);
    const cutout = await removeBackgroundLocally(photo, { subject: "animal" });
    const { picture } = await normalizePhotoCutout(cutout ?? photo, "quadruped");
    const { accepted, warnings } = await buildAnimalPhotoRig(picture, "quadruped");
    return { species, accepted, warnings };
  });

/** The height of the wrist on the picture's left in each frame. For up to four frames, one of which goes back in time. */
export async function trackWrist(paths: string[], variant: PoseModelVariant, hasWorkers: boolean) {
  const photos = await Promise.all(paths.map(open));
  const { Worker } = globalThis;
  if (!hasWorkers) Object.assign(globalThis, { Worker: undefined });
  const session = new PoseInferenceSession(variant);
  const heights = [];
  const timestamps = [0, 500, 400, 1000];
  for (const [index, photo] of photos.entries())
    heights.push((await session.detect(photo, timestamps[index]!)).frame?.landmarks[16]?.y);
  session.close();
  Object.assign(globalThis, { Worker });
  return { heights, mode: session.mode };
}

/** Cancels a removal as soon as it is at work, with another waiting behind it. Returns how each has ended. */
export async function cancelFirstOfTwo(path: string) {
  const photo = await open(path);
  const canceling = new AbortController();
  const onProgress = ({ progress }: { progress: number }) => progress > 0 && setTimeout(() => canceling.abort());
  const runs = [{ signal: canceling.signal, onProgress }, {}].map((options) =>
    removeBackgroundLocally(photo, { subject: "animal", ...options }).then(
      (cutout) => cutout?.width,
      (error: Error) => error.name,
    ),
  );
  return Promise.all(runs);
}

export function closeTrackerInWorker(): Promise<void> {
  const worker = new Worker(new URL("./closed-tracker.worker.ts", import.meta.url), { type: "module" });
  return new Promise((resolve, reject) => Object.assign(worker, { onmessage: () => resolve(), onerror: reject }));
}
