import { distance, type Point } from "../../shell/geometry";
import { pointBetween } from "../plane";
import type { AffineMatrix } from "../skeleton/affine";

export type Corners = readonly [Point, Point, Point];

const signedDoubleArea = ([p0, p1, p2]: Corners) => (p1.x - p0.x) * (p2.y - p0.y) - (p2.x - p0.x) * (p1.y - p0.y);

/** The matrix that carries each corner of one triangle to that of the other; null when the first has no area. */
export function affineBetweenTriangles(from: Corners, to: Corners): AffineMatrix | null {
  const determinant = signedDoubleArea(from);
  if (Math.abs(determinant) < 0.001) return null;
  const [s0, s1, s2] = from;
  const solve = (axis: "x" | "y") => {
    const first = to[1][axis] - to[0][axis];
    const second = to[2][axis] - to[0][axis];
    const perX = (first * (s2.y - s0.y) - second * (s1.y - s0.y)) / determinant;
    const perY = (second * (s1.x - s0.x) - first * (s2.x - s0.x)) / determinant;
    return [perX, perY, to[0][axis] - perX * s0.x - perY * s0.y] as const;
  };
  const [a, c, e] = solve("x");
  const [b, d, f] = solve("y");
  return [a, b, c, d, e, f];
}

/** Moves every edge outwards by `expand`, but at most to four times the triangle's size. */
export function growTriangleAboutIncentre(corners: Corners, expand: number): Corners {
  const [p0, p1, p2] = corners;
  const [a, b, c] = [distance(p1, p2), distance(p0, p2), distance(p0, p1)];
  const perimeter = a + b + c;
  const doubleArea = Math.abs(signedDoubleArea(corners));
  if (perimeter < 1e-6 || doubleArea < 1e-6 || expand <= 0) return corners;
  const incentre = { x: (a * p0.x + b * p1.x + c * p2.x) / perimeter, y: (a * p0.y + b * p1.y + c * p2.y) / perimeter };
  const scale = 1 + Math.min(3, (expand * perimeter) / doubleArea);
  return [pointBetween(incentre, p0, scale), pointBetween(incentre, p1, scale), pointBetween(incentre, p2, scale)];
}
