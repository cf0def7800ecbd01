// The few marks that every light effect is made of. They are laid over what is there, not added to it, and each has a
// colored edge round a pale core: added light would vanish on a white desktop. No blurred shadows, which are slow.
import { sparkShape } from "../../../felt/window/motifs";
import { inLight, paint } from "../../../felt/window/needlework";
import type { Context2D } from "../../../shell/window/surface";

/** A line of shining yarn. */
export function glowLine(context: Context2D, path: Path2D, color: string, width: number): void {
  context.lineCap = "round";
  context.lineJoin = "round";
  context.strokeStyle = color;
  context.lineWidth = width * 1.7;
  context.stroke(path);
  context.strokeStyle = inLight(color, 0.8);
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

interface Sparkle {
  x: number;
  y: number;
  radius: number;
  rotation?: number;
}

let spark: Path2D | undefined;

/** To save the context for each of them would take as long as to draw them. */
function drawSparkles(context: Context2D, sparkles: readonly Sparkle[], color: string): void {
  spark ??= sparkShape(50);
  const core = inLight(color, 0.9);
  const { a, b, c, d, e, f } = context.getTransform();
  for (const { x, y, radius, rotation = 0 } of sparkles) {
    const [across, down] = [(radius / 50) * Math.cos(rotation), (radius / 50) * Math.sin(rotation)];
    context.transform(across, down, -down, across, x, y);
    paint(context, spark, color);
    context.scale(0.55, 0.55);
    paint(context, spark, core);
    context.setTransform(a, b, c, d, e, f);
  }
}

export function drawSparkle(context: Context2D, x: number, y: number, radius: number, color: string, rotation = 0) {
  drawSparkles(context, [{ x, y, radius, rotation }], color);
}

interface Fan {
  count: number;
  color: string;
  /** Radians from the first sparkle to the last, centered on +x and then turned by `turn`. */
  spread: number;
  turn?: number;
  /** The radius of the largest; every other one is smaller. */
  radius: number;
  distance(index: number): number;
}

/** Sparkles that fly away from the origin. */
export function drawSparkleFan(context: Context2D, { count, color, spread, turn = 0, radius, distance }: Fan): void {
  const sparkles = Array.from({ length: count }, (_, index) => {
    const rotation = turn + spread * (count > 1 ? index / (count - 1) - 0.5 : 0);
    const away = distance(index);
    const place = { x: away * Math.cos(rotation), y: away * Math.sin(rotation) };
    return { ...place, radius: radius * (index % 2 ? 0.7 : 1), rotation };
  });
  drawSparkles(context, sparkles, color);
}
