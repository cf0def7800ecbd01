import type { Size } from "../../../shell/geometry";
import { createSurface, type Picture } from "../../../shell/window/surface";
import { type LayerVeil, veilOpacityAt } from "../../mesh/layer-veil";
import { naturalSize } from "../../mesh/mesh";
import type { Pixels } from "../../pixels";
import { readPixels, scaledSize } from "../../window/read-pixels";
import { type CutoutRigOf, listCutoutArt, mapCutoutArt } from "../cutout-rig";
import { cutPicture } from "../cutting/cut-picture";
import { cropPatch, fadePatch, type Patch, trimPatch } from "../pixels/patch";
import type { CutoutOrder } from "./cutout-order";
import type { CutoutPartSource } from "./cutout-rig";

export const CUTOUT_WORKING_MAX_SIDE = 1536;

/** An authored picture in its place on the working picture, cut down to what is visible of it. */
function rasterize({ source, sourceBounds }: CutoutPartSource, fullSize: Size, scale: number): Patch {
  const bounds = sourceBounds ?? { x: 0, y: 0, ...fullSize };
  const place = { x: Math.round(bounds.x * scale), y: Math.round(bounds.y * scale) };
  const patch = { ...readPixels(source, scaledSize(bounds, scale)), ...place };
  // An empty picture says that the part is not to be seen, which is not the same as having none.
  return trimPatch(patch) ?? cropPatch(patch, { ...place, width: 1, height: 1 });
}

function drawVeilOver(patch: Patch, veil: LayerVeil, { width, height }: Size): void {
  fadePatch(patch, (x, y) => veilOpacityAt(veil, { x: x / width, y: y / height }));
}

function toCanvas({ data, width, height }: Pixels): OffscreenCanvas {
  const surface = createSurface(width, height, { willReadFrequently: true });
  surface.putImageData(new ImageData(data, width, height), 0, 0);
  return surface.canvas;
}

/** Does all the work in one go, for up to a second: pages call `buildCutoutRig` instead. */
export function assembleCutoutRig({
  picture,
  cutout,
  sources,
  options,
}: CutoutOrder<Picture>): CutoutRigOf<OffscreenCanvas> {
  const fullSize = naturalSize(picture);
  const scale = Math.min(1, CUTOUT_WORKING_MAX_SIDE / Math.max(fullSize.width, fullSize.height));
  const authored = sources && new Map(Array.from(sources, ([id, source]) => [id, rasterize(source, fullSize, scale)]));
  const rig = cutPicture(readPixels(picture, scaledSize(fullSize, scale)), cutout, authored, options);
  // After the cut, which would take a faded limb for background.
  if (options?.veil) for (const art of listCutoutArt(rig)) drawVeilOver(art, options.veil, rig.wholeCanvas);
  return mapCutoutArt(rig, toCanvas);
}
