import { boundsWhere } from "../../../rig/cutout/pixels/patch";
import { INVISIBLE_ALPHA } from "../../../rig/fit/alpha-stats";
import { readPixels } from "../../../rig/window/read-pixels";
import type { Rect, Size } from "../../../shell/geometry";
import type { Picture } from "../../../shell/window/surface";

/** The box around all that can be seen of the picture when it is drawn at `size`; null for an empty one. */
export function visibleBounds(picture: Picture, size: Size): Rect | null {
  const { data, width, height } = readPixels(picture, size);
  return boundsWhere({ x: 0, y: 0, width, height }, (index) => data[index * 4 + 3]! >= INVISIBLE_ALPHA);
}
