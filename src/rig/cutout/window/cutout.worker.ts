// Cuts one picture and is ended by the page, which frees all of its working memory.
import { listCutoutArt, mapCutoutArt } from "../cutout-rig";
import { assembleCutoutRig, type CutoutOrder } from "./assemble-cutout-rig";

self.onmessage = ({ data }: MessageEvent<CutoutOrder>) => {
  const rig = mapCutoutArt(assembleCutoutRig(data), (canvas) => canvas.transferToImageBitmap());
  self.postMessage(rig, { transfer: listCutoutArt(rig) });
};
