import type { Rect } from "../../../shell/geometry";
import { createSurface, type Picture } from "../../../shell/window/surface";
import { findOpaqueBounds } from "../../recolor/window/recolor-surface";

const THUMBNAIL_SIDE = 128;

export interface TrimmedCopy {
  surface: OffscreenCanvas;
  /** Where it lay in the cell, in pixels. */
  bounds: Rect;
}

/** Copies what there is to see in a cell of a picture, without the empty space around it. */
export function trimmedCopy(picture: Picture, cell: Rect): TrimmedCopy {
  // A coarse thumbnail is enough to find it, and takes far less time than a smooth one.
  const thumbnail = createSurface(THUMBNAIL_SIDE, THUMBNAIL_SIDE, { willReadFrequently: true });
  thumbnail.drawImage(picture, cell.x, cell.y, cell.width, cell.height, 0, 0, THUMBNAIL_SIDE, THUMBNAIL_SIDE);
  const bounds = findOpaqueBounds(thumbnail.canvas, cell.width, cell.height);
  const copy = createSurface(bounds.width, bounds.height, { willReadFrequently: true });
  copy.drawImage(picture, -cell.x - bounds.x, -cell.y - bounds.y);
  return { surface: copy.canvas, bounds };
}
