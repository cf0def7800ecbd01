/*
 * Builds rounded outlines and uses them to sew a stuffed pillow: the cushion first, then the
 * stitching on top of it.
 */
import { cushion, inLight, runningStitch } from "../../../felt/window/needlework";
import type { Rect } from "../../../shell/geometry";
import type { Context2D } from "../../../shell/window/surface";

export function roundedBox(x: number, y: number, width: number, height: number, radius: number): Path2D {
  const path = new Path2D();
  path.roundRect(x, y, width, height, radius);
  return path;
}

/** A stuffed rectangle with a running stitch inside its edge. */
export function sewPillow(context: Context2D, { x, y, width, height }: Rect, radius: number, color: string): void {
  cushion(context, roundedBox(x, y, width, height, radius), color, 12);
  // The seam runs 7 inside each edge, hence 14 off both sizes. The radius must be at least 6, as
  // roundRect throws on a negative one.
  runningStitch(context, roundedBox(x + 7, y + 7, width - 14, height - 14, radius - 6), inLight(color, 0.85), 1.6);
}
