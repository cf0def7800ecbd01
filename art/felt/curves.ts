import { clamp, lerp } from "../../src/shell/numbers";
import { gap, type Knot, type Pt, type Spine, type SpinePoint, type Vec } from "./points";

const isCorner = (knot: Knot) => knot.at(-1) === "c";
const numbersOf = (knot: Knot) => (isCorner(knot) ? knot.slice(0, -1) : knot) as readonly number[];

/**
 * A smooth (Catmull-Rom) curve through the knots, with `steps` points from one knot to the next.
 * Further numbers that all knots have, such as a radius, are interpolated too.
 */
export function curve(knots: Spine, closed?: boolean, steps?: number, tension?: number): SpinePoint[];
export function curve(knots: readonly Knot[], closed?: boolean, steps?: number, tension?: number): Pt[];
export function curve(knots: readonly Knot[], closed = false, steps = 14, tension = 0.5): (readonly number[])[] {
  const count = knots.length;
  const knotAt = (index: number) => knots[closed ? (index + count) % count : clamp(index, 0, count - 1)]!;
  const dimensions = Math.min(...knots.map((knot) => numbersOf(knot).length));
  const valuesAt = (index: number) => numbersOf(knotAt(index)).slice(0, dimensions);
  const points: (readonly number[])[] = [];

  for (let index = 0; index < (closed ? count : count - 1); index++) {
    const length = gap(knotAt(index), knotAt(index + 1)) || 1e-6;
    // Weighing a tangent by the neighboring span keeps unevenly spaced knots from overshooting.
    const pull = (knot: Knot, neighbor: Knot) =>
      isCorner(knot) ? 0 : (tension * 2 * length) / (length + (gap(knot, neighbor) || length));
    const pullOut = pull(knotAt(index), knotAt(index - 1));
    const pullIn = pull(knotAt(index + 1), knotAt(index + 2));
    const [before, from, to, after] = [valuesAt(index - 1), valuesAt(index), valuesAt(index + 1), valuesAt(index + 2)];
    for (let step = 0; step < steps; step++) {
      points.push(
        from.map((value, axis) =>
          hermite(
            value,
            to[axis]!,
            pullOut * (to[axis]! - before[axis]!),
            pullIn * (after[axis]! - value),
            step / steps,
          ),
        ),
      );
    }
  }
  if (!closed) points.push(valuesAt(count - 1));
  return points;
}

function hermite(from: number, to: number, slopeOut: number, slopeIn: number, t: number): number {
  const [t2, t3] = [t * t, t * t * t];
  return (2 * t3 - 3 * t2 + 1) * from + (t3 - 2 * t2 + t) * slopeOut + (3 * t2 - 2 * t3) * to + (t3 - t2) * slopeIn;
}

/** A smooth closed outline through the knots. */
export const blob = (knots: readonly Knot[], steps = 14, tension = 0.5) => curve(knots, true, steps, tension);

/** An even bow from one point to another that bulges by `sag` to the left of the way. */
export function arc(from: Pt, to: Pt, sag: number, steps = 12): Vec[] {
  const [dx, dy] = [to[0] - from[0], to[1] - from[1]];
  return Array.from({ length: steps + 1 }, (_, step) => {
    const t = step / steps;
    const bulge = (4 * sag * t * (1 - t)) / (gap(from, to) || 1);
    return [lerp(from[0], to[0], t) + dy * bulge, lerp(from[1], to[1], t) - dx * bulge];
  });
}
