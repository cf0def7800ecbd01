// Ready-made outlines. Angles are degrees, clockwise, unless their name says otherwise.
import { radians, TAU } from "../../src/shell/numbers";
import { blob, curve } from "./curves";
import { chain, rotation, transform, translation } from "./matrix";
import { normalAt, type Polygon, type Pt, type Spine, type Vec } from "./points";

const around = (count: number, pointAt: (turn: number, index: number) => Vec) =>
  Array.from({ length: count }, (_, index) => pointAt((index / count) * TAU, index));

export function ellipse(x: number, y: number, radiusX: number, radiusY = radiusX, angle = 0, count = 72): Vec[] {
  return pillow(x, y, radiusX, radiusY, 2, angle, count);
}

/** A superellipse: squareness 2 is an ellipse, 3 to 5 a pillow. */
export function pillow(x: number, y: number, radiusX: number, radiusY: number, squareness = 3, angle = 0, count = 96) {
  const swell = (value: number) => Math.sign(value) * Math.abs(value) ** (2 / squareness);
  const upright = around(count, (turn) => [radiusX * swell(Math.cos(turn)), radiusY * swell(Math.sin(turn))]);
  return transform(chain(translation(x, y), rotation(angle)), upright);
}

export function roundedRect(left: number, top: number, width: number, height: number, radius: number, steps = 8) {
  const r = Math.min(radius, width / 2, height / 2);
  const centers: Vec[] = [
    [left + width - r, top + r],
    [left + width - r, top + height - r],
    [left + r, top + height - r],
    [left + r, top + r],
  ];
  return centers.flatMap(([x, y], corner) =>
    Array.from({ length: steps + 1 }, (_, step): Vec => {
      const turn = radians(90 * (corner - 1 + step / steps));
      return [x + r * Math.cos(turn), y + r * Math.sin(turn)];
    }),
  );
}

/** A limb: one skin over any number of joints, smooth at any bend. A cap of 1 is a half circle, 0 is flat. */
export function tube(spine: Spine, { steps = 14, startCap = 1, endCap = 1 } = {}): Vec[] {
  const center = curve(spine, false, steps);
  const flank = (side: number) =>
    center.map(([x, y, radius], index): Vec => {
      const [normalX, normalY] = normalAt(center, index);
      return [x + normalX * radius * side, y + normalY * radius * side];
    });
  const cap = (index: number, side: number, bulge: number) => {
    const [x, y, radius] = center[index]!;
    const [normalX, normalY] = normalAt(center, index);
    return Array.from({ length: 9 }, (_, step): Vec => {
      const turn = ((step + 1) / 10) * Math.PI;
      const [across, ahead] = [Math.cos(turn) * radius * side, Math.sin(turn) * radius * side * bulge];
      return [x + normalX * across + normalY * ahead, y + normalY * across - normalX * ahead];
    });
  };
  return [...flank(1), ...cap(center.length - 1, 1, endCap), ...flank(-1).reverse(), ...cap(0, -1, startCap)];
}

/** A lock of hair: a tube with flatter ends. */
export const lock = (spine: Spine, steps = 12) => tube(spine, { steps, startCap: 0.6, endCap: 0.8 });

/** A star with soft points. `notch` is the inner radius as a share of the outer one. */
export function starShape(x: number, y: number, radius: number, points = 5, notch = 0.52, turnRadians = 0): Pt[] {
  const knots = around(2 * points, (turn, index) => {
    const reach = index % 2 ? radius * notch : radius;
    return [x + Math.sin(turn + turnRadians) * reach, y - Math.cos(turn + turnRadians) * reach];
  });
  return blob(knots, 6, 0.32);
}

/** The outline of balls set `spread` away from the middle: a flower, a berry. */
export function flower(x: number, y: number, balls: number, radius: number, spread: number, angle = -90, count = 144) {
  return around(count, (turn) => {
    let reach = 0;
    for (let ball = 0; ball < balls; ball++) {
      const off = turn - (ball / balls) * TAU - radians(angle);
      const halfChordSquared = radius ** 2 - (spread * Math.sin(off)) ** 2;
      if (halfChordSquared > 0) reach = Math.max(reach, spread * Math.cos(off) + Math.sqrt(halfChordSquared));
    }
    return [x + Math.cos(turn) * reach, y + Math.sin(turn) * reach];
  });
}

/** An outline with a hole; both must run the same way round. */
export function frameShape(outer: Polygon, inner: Polygon): Pt[] {
  return [...outer, outer[0]!, inner[0]!, ...inner.toReversed()];
}
