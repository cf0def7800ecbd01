import { transfer } from "comlink";
import { BackgroundWorker } from "../../../shell/window/background-worker";
import type { Picture } from "../../../shell/window/surface";
import { naturalSize } from "../../mesh/mesh";
import type { RigCutout } from "../cutout";
import type { CutoutRigOptions } from "../cutout-rig";
import { assembleCutoutRig } from "./assemble-cutout-rig";
import type { CutoutWorker } from "./cutout.worker";
import { type CutoutOrder, convertOrder } from "./cutout-order";
import type { CutoutRig, CutoutSources } from "./cutout-rig";

/** Copying an image element would decode it anew on the page's own thread, so the worker gets its file instead. */
async function packForWorker(picture: Picture): Promise<Blob | ImageBitmap> {
  const response = "currentSrc" in picture ? await fetch(picture.currentSrc).catch(() => null) : null;
  // An address may have been revoked since the picture was loaded.
  return response?.ok ? response.blob() : createImageBitmap(picture);
}

async function assembleInWorker(order: CutoutOrder<Picture>, signal?: AbortSignal): Promise<CutoutRig> {
  const worker = new BackgroundWorker<CutoutWorker>(
    () => new Worker(new URL("./cutout.worker.ts", import.meta.url), { type: "module" }),
  );
  const packed = await convertOrder(order, packForWorker);
  const pictures = [packed.picture, ...Array.from(packed.sources?.values() ?? [], ({ source }) => source)];
  const bitmaps = pictures.filter((picture) => picture instanceof ImageBitmap);
  const stop = () => worker.stop(signal?.reason);
  try {
    signal?.throwIfAborted();
    signal?.addEventListener("abort", stop);
    return await worker.call((fulfill) => fulfill(transfer(packed, bitmaps)));
  } finally {
    signal?.removeEventListener("abort", stop);
    stop();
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
  { signal, ...options }: CutoutRigOptions & { signal?: AbortSignal } = {},
): Promise<CutoutRig | null> {
  signal?.throwIfAborted();
  const { width, height } = naturalSize(picture);
  if (!cutout.enabled || width === 0 || height === 0) return null;
  const order = { picture, cutout, sources, options };
  return typeof Worker === "undefined" ? assembleCutoutRig(order) : assembleInWorker(order, signal);
}
