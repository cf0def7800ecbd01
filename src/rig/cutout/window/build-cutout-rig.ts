import type { Picture } from "../../../shell/window/surface";
import { naturalSize } from "../../mesh/mesh";
import type { RigCutout } from "../cutout";
import type { CutoutRigOptions } from "../cutout-rig";
import { assembleCutoutRig, type CutoutOrder } from "./assemble-cutout-rig";
import type { CutoutPartSource, CutoutRig, CutoutSources } from "./cutout-rig";

/** Copying may have to decode on the page's own thread, so the page gets a turn before each picture. */
async function copyForWorker(picture: Picture, copies: ImageBitmap[]): Promise<ImageBitmap> {
  await new Promise((resolve) => setTimeout(resolve));
  const copy = await createImageBitmap(picture);
  copies.push(copy);
  return copy;
}

async function assembleInWorker(order: CutoutOrder): Promise<CutoutRig> {
  const worker = new Worker(new URL("./cutout.worker.ts", import.meta.url), { type: "module" });
  const answer = new Promise<CutoutRig | Error>((resolve) => {
    worker.onmessage = ({ data }: MessageEvent<CutoutRig>) => resolve(data);
    worker.onerror = ({ message }) => resolve(new Error(message || "The cutout worker could not be started"));
  });
  try {
    const copies: ImageBitmap[] = [];
    const picture = await copyForWorker(order.picture, copies);
    const sources = new Map<string, CutoutPartSource>();
    for (const [id, { source, sourceBounds }] of order.sources ?? []) {
      sources.set(id, { source: await copyForWorker(source, copies), sourceBounds });
    }
    worker.postMessage({ ...order, picture, sources: order.sources && sources } satisfies CutoutOrder, copies);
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
