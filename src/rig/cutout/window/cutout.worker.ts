// Cuts one picture and is ended by the page, which frees all of its working memory.
import { listCutoutArt, mapCutoutArt } from "../cutout-rig";
import { assembleCutoutRig } from "./assemble-cutout-rig";
import { type CutoutOrder, convertOrder } from "./cutout-order";

async function fulfil(order: CutoutOrder<Blob | ImageBitmap>): Promise<void> {
  const decoded = await convertOrder(order, async (source) =>
    source instanceof Blob ? createImageBitmap(source) : source,
  );
  const rig = mapCutoutArt(assembleCutoutRig(decoded), (canvas) => canvas.transferToImageBitmap());
  self.postMessage(rig, { transfer: listCutoutArt(rig) });
}

// A rejection alone would never reach the page; a reported error does.
self.onmessage = ({ data }) => fulfil(data).catch((error) => reportError(error));
