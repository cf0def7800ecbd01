// The few marks that every light effect is made of. They are laid over what is there, not added to it, and each has a
// coloured edge round a pale core: added light would vanish on a white desktop. No blurred shadows, which are slow.
import { sparkShape } from "../../../felt/window/motifs";
import { inLight, paint } from "../../../felt/window/needlework";
import type { Context2D } from "../../../shell/window/surface";

/** A line of shining yarn. */
export function glowLine(context: Context2D, path: Path2D, colour: string, width: number): void {
  context.lineCap = "round";
  context.lineJoin = "round";
  context.strokeStyle = colour;
  context.lineWidth = width * 1.7;
  context.stroke(path);
  context.strokeStyle = inLight(colour, 0.8);
  context.lineWidth = width * 0.7;
  context.stroke(path);
}

export function arcPath(x: number, y: number, radius: number, from: number, to: number): Path2D {
  const path = new Path2D();
  path.arc(x, y, radius, from, to);
  return path;
}

/** Straight lines away from the origin. */
export function rays(count: number, rayAt: (index: number) => readonly [angle: number, from: number, to: number]) {
  const path = new Path2D();
  for (let index = 0; index < count; index++) {
    const [angle, from, to] = rayAt(index);
    path.moveTo(from * Math.cos(angle), from * Math.sin(angle));
    path.lineTo(to * Math.cos(angle), to * Math.sin(angle));
  }
  return path;
}

let spark: Path2D | undefined;

export function drawSparkle(context: Context2D, x: number, y: number, radius: number, colour: string, rotation = 0) {
  spark ??= sparkShape(50);
  context.save();
  context.translate(x, y);
  context.rotate(rotation);
  context.scale(radius / 50, radius / 50);
  paint(context, spark, colour);
  context.scale(0.55, 0.55);
  paint(context, spark, inLight(colour, 0.9));
  context.restore();
}

interface Fan {
  count: number;
  colour: string;
  /** Radians from the first sparkle to the last, centred on +x and then turned by `turn`. */
  spread: number;
  turn?: number;
  /** Of the largest; every other one is smaller. */
  radius: number;
  distance(index: number): number;
}

/** Sparkles that fly away from the origin. */
export function drawSparkleFan(context: Context2D, { count, colour, spread, turn = 0, radius, distance }: Fan): void {
  for (let index = 0; index < count; index++) {
    const angle = turn + spread * (count > 1 ? index / (count - 1) - 0.5 : 0);
    const away = distance(index);
    drawSparkle(context, away * Math.cos(angle), away * Math.sin(angle), radius * (index % 2 ? 0.7 : 1), colour, angle);
  }
}
