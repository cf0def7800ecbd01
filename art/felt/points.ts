// Lines and polygons as lists of points, in design units with y growing downwards.

export type Vec = readonly [x: number, y: number];
/** A place, perhaps with more numbers that travel along with it. */
export type Pt = readonly [x: number, y: number, ...more: number[]];
export type Line = readonly Pt[];
/** Closed: the last point joins the first. */
export type Polygon = readonly Pt[];
/** One polygon, or several that count as one. */
export type Shape = Polygon | readonly Polygon[];
export type SpinePoint = readonly [x: number, y: number, radius: number];
/** The center line of a limb, a lock or a band. */
export type Spine = readonly SpinePoint[];
/** A point that a curve passes through; "c" makes it a corner. */
export type Knot = Pt | readonly [x: number, y: number, corner: "c"];
export type Box = readonly [left: number, top: number, right: number, bottom: number];
/** A place on a line with the direction (length 1) that the line has there. */
export type Step = readonly [x: number, y: number, alongX: number, alongY: number];
/** -1 is the picture's left. */
export type Side = -1 | 1;

export function bothSides(draw: (side: Side) => void): void {
  draw(-1);
  draw(1);
}

export const polygonsOf = (shape: Shape) => (typeof shape[0]?.[0] === "number" ? [shape] : shape) as readonly Polygon[];

/** The same point at another place, keeping its radius or corner mark. */
export const movedTo = <P extends Knot>(point: P, x: number, y: number) => [x, y, ...point.slice(2)] as unknown as P;

export function mirror<P extends Knot>(points: readonly P[], axisX = 0): P[] {
  return points.map((point) => movedTo(point, 2 * axisX - point[0], point[1]));
}

/** Positive for a polygon that runs clockwise on the screen. */
export function area(polygon: Polygon): number {
  let sum = 0;
  polygon.forEach(([x, y], index) => {
    const [previousX, previousY] = polygon.at(index - 1)!;
    sum += previousX * y - x * previousY;
  });
  return sum / 2;
}

export function boundsOf(polygons: readonly Polygon[]): Box {
  let [left, top, right, bottom] = [Infinity, Infinity, -Infinity, -Infinity];
  for (const [x, y] of polygons.flat()) {
    left = Math.min(left, x);
    top = Math.min(top, y);
    right = Math.max(right, x);
    bottom = Math.max(bottom, y);
  }
  return [left, top, right, bottom];
}

export const gap = (a: Knot, b: Knot) => Math.hypot(b[0] - a[0], b[1] - a[1]);

/** The unit vector square to the way from one point to the other, on its right as seen on the screen. */
function normalBetween(from: Pt, to: Pt): Vec {
  const length = gap(from, to) || 1;
  return [(from[1] - to[1]) / length, (to[0] - from[0]) / length];
}

/** The normal of an open line at one of its points. */
export function normalAt(line: Line, index: number): Vec {
  return normalBetween(line[Math.max(0, index - 1)]!, line[Math.min(line.length - 1, index + 1)]!);
}

/** How far each point of a line is from its start. */
export function distancesAlong(line: Line): number[] {
  let total = 0;
  return line.map((point, index) => {
    if (index > 0) total += gap(line[index - 1]!, point);
    return total;
  });
}

/** Places about `step` apart, spread evenly along a line. `start` shifts them backwards, in steps. */
export function walk(line: Line, step: number, { closed = false, start = 0 } = {}): Step[] {
  if (line.length === 0) return [];
  const points = closed ? [...line, line[0]!] : line;
  const total = distancesAlong(points).at(-1)!;
  const stride = total / Math.max(1, Math.round(total / step));
  const steps: Step[] = [];
  let ahead = -start * stride;
  for (let index = 1; index < points.length; index++) {
    const [from, to] = [points[index - 1]!, points[index]!];
    const length = gap(from, to);
    if (!length) continue;
    const [alongX, alongY] = [(to[0] - from[0]) / length, (to[1] - from[1]) / length];
    for (; ahead <= length; ahead += stride) {
      if (ahead >= 0) steps.push([from[0] + alongX * ahead, from[1] + alongY * ahead, alongX, alongY]);
    }
    ahead -= length;
  }
  return steps;
}

/** The outline moved inwards, or outwards for a negative distance. */
export function inset(polygon: Polygon, distance: number): Vec[] {
  const inward = distance * (Math.sign(area(polygon)) || 1);
  return polygon.map(([x, y], index) => {
    const [normalX, normalY] = normalBetween(polygon.at(index - 2)!, polygon[(index + 2) % polygon.length]!);
    return [x + normalX * inward, y + normalY * inward];
  });
}

export function parallel(line: Line, distance: number): Vec[] {
  return line.map(([x, y], index) => {
    const [normalX, normalY] = normalAt(line, index);
    return [x + normalX * distance, y + normalY * distance];
  });
}

/** The line for a running stitch inside an edge: like `inset`, but it does not cross itself at corners. */
export function hem(polygon: Polygon, distance: number): Vec[] {
  const clear = inset(polygon, distance).filter((point) =>
    polygon.every((corner) => gap(point, corner) > Math.abs(distance) * 0.93),
  );
  return clear.filter((point, index) => gap(point, clear[(index + 1) % clear.length]!) > 0.4);
}
