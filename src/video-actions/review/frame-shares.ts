import type { Rect, Size } from "../../shell/geometry";

/** A box in pixels as fractions of its frame: `x` and `width` of the frame's width, `y` and `height` of its height. */
export function sharesOf(box: Rect, { width, height }: Size): Rect {
  return { x: box.x / width, y: box.y / height, width: box.width / width, height: box.height / height };
}

/** The room between such a box and the nearer side, and between it and the nearer of top and bottom. */
export function marginsOf({ x, y, width, height }: Rect) {
  return { beside: Math.min(x, 1 - x - width), aboveOrBelow: Math.min(y, 1 - y - height) };
}
