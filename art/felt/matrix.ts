import { type AffineMatrix, multiplyAffine } from "../../src/rig/skeleton/affine";
import { radians } from "../../src/shell/numbers";
import { type Knot, movedTo, type Vec } from "./points";

export type Matrix = Readonly<AffineMatrix>;

export const IDENTITY: Matrix = [1, 0, 0, 1, 0, 0];

/** First `inner`, then `outer`. */
export const multiply: (outer: Matrix, inner: Matrix) => Matrix = multiplyAffine;

/** From the outermost to the innermost, as a canvas takes them. */
export const chain = (...matrices: Matrix[]) => matrices.reduce(multiply, IDENTITY);

export const translation = (x: number, y: number): Matrix => [1, 0, 0, 1, x, y];

export const scaling = (x: number, y = x): Matrix => [x, 0, 0, y, 0, 0];

/** Clockwise on the screen. */
export function rotation(degrees: number, centerX = 0, centerY = 0): Matrix {
  const [cos, sin] = [Math.cos(radians(degrees)), Math.sin(radians(degrees))];
  return chain(translation(centerX, centerY), [cos, sin, -sin, cos, 0, 0], translation(-centerX, -centerY));
}

export function invert([a, b, c, d, x, y]: Matrix): Matrix {
  const det = a * d - b * c;
  return [d / det, -b / det, -c / det, a / det, (c * y - d * x) / det, (b * x - a * y) / det];
}

/** How much larger the matrix makes lengths, on average. */
export const magnification = ([a, b, c, d]: Matrix) => Math.sqrt(Math.abs(a * d - b * c));

export function apply([a, b, c, d, x, y]: Matrix, point: Knot): Vec {
  return [a * point[0] + c * point[1] + x, b * point[0] + d * point[1] + y];
}

/** Moves the points; radii stay as they are. */
export function transform<P extends Knot>(matrix: Matrix, points: readonly P[]): P[] {
  return points.map((point) => movedTo(point, ...apply(matrix, point)));
}
