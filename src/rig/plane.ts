// Plane geometry that skin weights and cut-outs share.

import { distance, type Point } from "../shell/geometry";
import { mean } from "../shell/mean";
import { clamp01, lerp } from "../shell/numbers";

export const pointBetween = (from: Point, to: Point, amount: number): Point => ({
  x: lerp(from.x, to.x, amount),
  y: lerp(from.y, to.y, amount),
});

export const midpoint = (a: Point, b: Point) => pointBetween(a, b, 0.5);

export const pointMoved = ({ x, y }: Point, direction: Point, length: number): Point => ({
  x: x + direction.x * length,
  y: y + direction.y * length,
});

/** The nearest point inside the picture, for a point given in fractions of it. */
export const pointInPicture = ({ x, y }: Point): Point => ({ x: clamp01(x), y: clamp01(y) });

/** The direction from one point to another, of length 1 unless they are nearer than `shortest`. */
export function directionBetween(from: Point, to: Point, shortest: number): Point {
  const length = Math.max(shortest, distance(from, to));
  return { x: (to.x - from.x) / length, y: (to.y - from.y) / length };
}

/** A quarter turn clockwise on screen. */
export const perpendicular = ({ x, y }: Point): Point => ({ x: -y, y: x });

/** How far `point` lies from `origin` in the given direction. */
export const offsetAlong = (point: Point, origin: Point, direction: Point) =>
  (point.x - origin.x) * direction.x + (point.y - origin.y) * direction.y;

/** The distance to a segment, and where on it (0..1) the nearest point lies. */
export function projectOnSegment(point: Point, start: Point, end: Point): { distance: number; t: number } {
  const spanX = end.x - start.x;
  const spanY = end.y - start.y;
  const dx = point.x - start.x;
  const dy = point.y - start.y;
  const squaredLength = spanX ** 2 + spanY ** 2;
  const t = squaredLength <= 1e-12 ? 0 : clamp01((dx * spanX + dy * spanY) / squaredLength);
  // Runs for every pixel of a cut, where Math.hypot would take most of the time.
  return { distance: Math.sqrt((dx - t * spanX) ** 2 + (dy - t * spanY) ** 2), t };
}

/** Each point with the one after it. */
export function segmentsOf<T>(points: readonly T[]): [T, T][] {
  return points.slice(1).map((point, index) => [points[index]!, point]);
}

export const edgesOf = (polygon: readonly Point[]) => segmentsOf([...polygon, ...polygon.slice(0, 1)]);

/** By the even-odd rule; fewer than three corners contain nothing. */
export function isInsidePolygon({ x, y }: Point, polygon: readonly Point[]): boolean {
  const crossings = edgesOf(polygon).filter(
    ([a, b]) => a.y > y !== b.y > y && x < lerp(a.x, b.x, (y - a.y) / (b.y - a.y)),
  );
  return polygon.length >= 3 && crossings.length % 2 === 1;
}

/** The middle of those points that are there. */
export function meanPoint(...points: (Point | undefined)[]): Point | undefined {
  const seen = points.filter((point) => point !== undefined);
  return seen.length > 0 ? { x: mean(seen.map(({ x }) => x)), y: mean(seen.map(({ y }) => y)) } : undefined;
}
