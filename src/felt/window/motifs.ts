// Small shapes around the origin, each about as wide as twice its radius.
import { TAU } from "../../shell/numbers";
import { type Knot, polygon, sampled } from "./needlework";

/** The shape of an SVG path that was designed at radius 50. */
export function motif(svgPath: string, radius = 50): Path2D {
  const path = new Path2D();
  path.addPath(new Path2D(svgPath), new DOMMatrix([radius / 50, 0, 0, radius / 50, 0, 0]));
  return path;
}

export const heartShape = (radius: number) =>
  motif("M0-24C8-50 52-48 50-10C48 16 18 36 4 45Q0 47-4 45C-18 36-48 16-50-10C-52-48-8-50 0-24Z", radius);

export const dropShape = (radius: number) =>
  motif("M-3-50Q0-54 3-50C14-30 35-8 35 15C35 60-35 60-35 15C-35-8-14-30-3-50Z", radius);

export const sparkShape = (radius: number) =>
  motif("M-3-50Q0-55 3-50Q12-12 46-3Q51 0 46 3Q12 12 3 50Q0 55-3 50Q-12 12-46 3Q-51 0-46-3Q-12-12-3-50Z", radius);

/** A closed line whose distance from the origin is `radiusAt` the share of a turn, clockwise from straight up. */
function polar(radiusAt: (turn: number) => number): Path2D {
  return polygon(
    sampled(120, (turn) => [radiusAt(turn) * Math.sin(turn * TAU), -radiusAt(turn) * Math.cos(turn * TAU)]),
  );
}

/** A star with blunt points, as scissors cut it from felt. */
export function starShape(radius: number, points = 5, notch = 0.54): Path2D {
  const corner = (index: number): Knot => {
    const reach = radius * (index % 2 === 0 ? 1.14 : notch);
    return [reach * Math.sin((index * Math.PI) / points), -reach * Math.cos((index * Math.PI) / points)];
  };
  const path = new Path2D();
  path.moveTo(...corner(-1));
  for (let tip = 0; tip < 2 * points; tip += 2) {
    path.arcTo(...corner(tip), ...corner(tip + 1), radius * (0.6 / points));
    path.lineTo(...corner(tip + 1));
  }
  path.closePath();
  return path;
}

export const flowerShape = (radius: number, petals: number, depth = 0.5) =>
  polar((turn) => radius * (1 - depth + depth * Math.abs(Math.cos(turn * petals * Math.PI)) ** 0.7));

export const spiralLine = (radius: number, turns: number) =>
  sampled(Math.round(turns * 24), (along) => {
    const reach = radius * (0.08 + 0.92 * along);
    return [reach * Math.cos(along * turns * TAU), reach * Math.sin(along * turns * TAU)];
  });
