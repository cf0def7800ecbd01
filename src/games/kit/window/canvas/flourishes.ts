// Small things that a game may draw by the dozen in every frame. Colors are "#rrggbb".
import { sparkShape } from "../../../../felt/window/motifs";
import { faded, inShadow, oval, paint, rubIn } from "../../../../felt/window/needlework";
import { at } from "../../../../felt/window/notions";
import type { Context2D } from "../../../../shell/window/surface";

const TUFTS = [
  [-12, 1, 6],
  [-2, -2, 9],
  [9, 0, 7],
  [17, 2, 4],
] as const;

export function drawSoftShadow(
  context: Context2D,
  x: number,
  y: number,
  width: number,
  height: number,
  alpha = 0.34,
): void {
  rubIn(context, [x, y], [width / 2, height / 2], "#5a2a3c", alpha, 0.3);
}

/** A tuft of stuffing. */
export function drawDustPuff(
  context: Context2D,
  x: number,
  y: number,
  scale = 1,
  color = "#fff1c2",
  alpha = 0.6,
): void {
  const puff = new Path2D();
  for (const [dx, dy, radius] of TUFTS) puff.addPath(oval(x + dx * scale, y + dy * scale, radius * scale));
  faded(context, alpha, () => paint(context, puff, color));
}

/** A running stitch that trails behind (x, y); the angle, in radians, is the way of travel. */
export function drawSpeedStreak(
  context: Context2D,
  x: number,
  y: number,
  angle: number,
  length: number,
  color: string,
  alpha = 0.6,
): void {
  faded(context, alpha, () => {
    context.translate(x, y);
    context.rotate(angle);
    for (const stitch of [0, 1, 2])
      paint(context, oval((-length * (stitch + 0.4)) / 3, 0, length / 8, 1.9 - stitch * 0.5), color);
  });
}

export function drawGlintStar(
  context: Context2D,
  x: number,
  y: number,
  radius: number,
  color: string,
  alpha = 1,
): void {
  const spark = sparkShape(radius);
  faded(context, alpha, () => {
    at(context, [x, y + radius * 0.14], 0, 1, () => paint(context, spark, inShadow(color, 0.3)));
    at(context, [x, y], 0, 1, () => paint(context, spark, color));
  });
}
