import type { Rect } from "../../../shell/geometry";
import { createSurface, type Picture } from "../../../shell/window/surface";
import { opaqueBoundsIn, THUMBNAIL_SIDE, thumbnailSize } from "../../recolor/window/recolor-surface";

/** Shared, since an action is cut into dozens of pieces: to make and clear away a canvas for each would hold the page up. */
let thumbnail: OffscreenCanvasRenderingContext2D | undefined;

export interface TrimmedCopy {
  surface: OffscreenCanvas;
  /** Where it lay in the cell, in pixels. */
  bounds: Rect;
}

/** Copies what there is to see in a cell of a picture, without the empty space around it. */
export function trimmedCopy(picture: Picture, cell: Rect): TrimmedCopy {
  // A coarse thumbnail is enough to find it, and takes far less time than a smooth one.
  thumbnail ??= createSurface(THUMBNAIL_SIDE, THUMBNAIL_SIDE, { willReadFrequently: true });
  const { width, height } = thumbnailSize(cell);
  thumbnail.clearRect(0, 0, width, height);
  thumbnail.drawImage(picture, cell.x, cell.y, cell.width, cell.height, 0, 0, width, height);
  const bounds = opaqueBoundsIn({ data: thumbnail.getImageData(0, 0, width, height).data, width, height }, cell);
  const copy = createSurface(bounds.width, bounds.height, { willReadFrequently: true });
  copy.drawImage(picture, -cell.x - bounds.x, -cell.y - bounds.y);
  return { surface: copy.canvas, bounds };
}
