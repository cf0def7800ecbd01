import type { Rect } from "../../../shell/geometry";
import { type Picture, releasePicture } from "../../../shell/window/surface";
import { forgetPicture } from "../../mesh/window/mesh-renderer";
import { type CutoutRigOf, listCutoutArt } from "../cutout-rig";

/** A character ready to be drawn in parts. Build it when the picture or the cutout changes, never for a frame. */
export type CutoutRig = CutoutRigOf<Picture>;

export interface CutoutPartSource {
  source: Picture;
  /** The rectangle of the full-size character picture that `source` covers; without it, all of it. */
  sourceBounds?: Rect;
}

/** By part id, by "joint-" and a part id, or "base". */
export type CutoutSources = ReadonlyMap<string, CutoutPartSource>;

/** Frees a rig's pictures at once instead of some day. It can't be drawn afterwards. */
export function releaseCutoutRig(rig: CutoutRig): void {
  for (const picture of listCutoutArt(rig)) {
    forgetPicture(picture);
    releasePicture(picture);
  }
}
