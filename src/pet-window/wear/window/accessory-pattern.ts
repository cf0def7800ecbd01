import type { Rect } from "../../../shell/geometry";
import type { Context2D } from "../../../shell/window/surface";

/** How one accessory is sewn, in head units and in its place on a doll. */
export interface AccessoryPattern {
  /** The `renderScale` at which it sits as it is cut; another one grows or shrinks it about the face's center. */
  fitsAt: number;
  /** Holds all of it, shadow included. */
  bounds: Rect;
  sew(context: Context2D, base: string, accent: string): void;
}

export const between = (left: number, top: number, right: number, bottom: number): Rect => ({
  x: left,
  y: top,
  width: right - left,
  height: bottom - top,
});
