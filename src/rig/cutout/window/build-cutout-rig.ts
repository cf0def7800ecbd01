import type { Picture } from "../../../shell/window/surface";
import { naturalSize } from "../../mesh/mesh";
import type { RigCutout } from "../cutout";
import type { CutoutRigOptions } from "../cutout-rig";
import { assembleCutoutRig, type CutoutOrder } from "./assemble-cutout-rig";
import type { CutoutRig, CutoutSources } from "./cutout-rig";

/** Copying an image element decodes it anew on the page's own thread; its file is decoded on another. */
async function copyForWorker(picture: Picture): Promise<ImageBitmap> {
  if (!("currentSrc" in picture)) return createImageBitmap(picture);
  try {
    return await createImageBitmap(await (await fetch(picture.currentSrc)).blob());
  } catch {
    // Its address was revoked, or the page may show it but not fetch it.
    return createImageBitmap(picture);
  }
}

async function copySources(sources: CutoutSources): Promise<CutoutSources> {
  const copies = Array.from(sources, async ([id, { source, sourceBounds }]) => {
    return [id, { source: await copyForWorker(source), sourceBounds }] as const;
  });
  return new Map(await Promise.all(copies));
}

async function assembleInWorker(order: CutoutOrder): Promise<CutoutRig> {
  const worker = new Worker(new URL("./cutout.worker.ts", import.meta.url), { type: "module" });
  const answer = new Promise<CutoutRig | Error>((resolve) => {
    worker.onmessage = ({ data }: MessageEvent<CutoutRig>) => resolve(data);
    worker.onerror = ({ message }) => resolve(new Error(message || "The cutout worker could not be started"));
  });
  try {
    const [picture, sources] = await Promise.all([
      copyForWorker(order.picture),
      order.sources && copySources(order.sources),
    ]);
    const copies = [picture, ...Array.from(sources?.values() ?? [], ({ source }) => source)];
    worker.postMessage({ ...order, picture, sources } satisfies CutoutOrder, copies);
    const result = await answer;
    if (result instanceof Error) throw result;
    return result;
  } finally {
    worker.terminate();
  }
}

/**
 * Takes a character's picture apart without holding up the page. Null when the cutout is disabled or the picture has
 * no size. The rig shares nothing with `picture` and `sources`, which may be dropped afterwards.
 */
export async function buildCutoutRig(
  picture: Picture,
  cutout: RigCutout,
  sources?: CutoutSources,
  options?: CutoutRigOptions,
): Promise<CutoutRig | null> {
  const { width, height } = naturalSize(picture);
  if (!cutout.enabled || width === 0 || height === 0) return null;
  const order = { picture, cutout, sources, options };
  return typeof Worker === "undefined" ? assembleCutoutRig(order) : assembleInWorker(order);
}
