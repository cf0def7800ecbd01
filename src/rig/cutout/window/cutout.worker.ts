// Cuts one picture and is ended by the page, which frees all of its working memory.
import { expose, transfer } from "comlink";
import { listCutoutArt, mapCutoutArt } from "../cutout-rig";
import { assembleCutoutRig } from "./assemble-cutout-rig";
import { type CutoutOrder, convertOrder } from "./cutout-order";

async function fulfill(order: CutoutOrder<Blob | ImageBitmap>) {
  const decoded = await convertOrder(order, async (source) =>
    source instanceof Blob ? createImageBitmap(source) : source,
  );
  const rig = mapCutoutArt(assembleCutoutRig(decoded), (canvas) => canvas.transferToImageBitmap());
  return transfer(rig, listCutoutArt(rig));
}

export type CutoutWorker = typeof fulfill;

expose(fulfill);
