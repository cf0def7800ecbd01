import type { Rect } from "../../shell/geometry";

/** A rectangle in fractions of a larger one. */
export const part = (x: number, y: number, width: number, height: number): Rect => ({ x, y, width, height });

/** Where `fractions` lies when the larger rectangle is `whole`. */
export function placePart(whole: Rect, fractions: Rect): Rect {
  return {
    x: whole.x + fractions.x * whole.width,
    y: whole.y + fractions.y * whole.height,
    width: fractions.width * whole.width,
    height: fractions.height * whole.height,
  };
}
