import { clamp } from "../../src/shell/numbers";
import { blob, curve } from "./curves";
import { type Knot, type Line, type Polygon, type Spine, type Vec, walk } from "./points";
import { roundedRect, tube } from "./shapes";

// Shapes can be written like the points of an SVG polygon, "x,y x,y …", which keeps a pattern on one line.

const words = (text: string) => text.trim().split(/\s+/);
const numbers = (word: string) => word.replace("!", "").split(",").map(Number);

export const points = (text: string) => words(text).map((word): Vec => [numbers(word)[0]!, numbers(word)[1]!]);

function knots(text: string): Knot[] {
  const corners = words(text).map((word) => word.endsWith("!"));
  return points(text).map(([x, y], index) => (corners[index] ? [x, y, "c"] : [x, y]));
}

/** A smooth closed shape through the points; one that ends in "!" is a corner. */
export const outline = (text: string): Polygon => blob(knots(text), 10);

/** As `outline`, from the right half alone: the points run from the top of the axis x = 0 to its bottom. */
export function symmetric(rightHalf: string): Polygon {
  const right = knots(rightHalf);
  const left = right.filter(([x]) => x !== 0).map(([x, y, corner]): Knot => (corner ? [-x, y, "c"] : [-x, y]));
  return blob([...right, ...left.reverse()], 10);
}

/** A smooth open line through the points. */
export const sweep = (text: string): Line => curve(knots(text), false, 12);

/** Points with a radius: their third number, or else the one given. */
export function spineOf(text: string, radius = 3): Spine {
  return words(text).map((word) => {
    const [x, y, own = radius] = numbers(word);
    return [x!, y!, own];
  });
}

/** A stuffed cord through the points of `spineOf`. */
export const cord = (text: string, radius?: number): Polygon => tube(spineOf(text, radius));

/** A stuffed rectangle: round corners, and sides that bulge a little. */
export function slab(left: number, top: number, width: number, height: number, radius = 6, bulge = 0): Polygon {
  const step = clamp(Math.min(width, height) / 6, 1.2, 5);
  return walk(roundedRect(left, top, width, height, radius), step, { closed: true }).map(([x, y]) => {
    const across = ((x - left) / width) * 2 - 1;
    const down = ((y - top) / height) * 2 - 1;
    return [x + bulge * across * (1 - down * down), y + bulge * down * (1 - across * across)];
  });
}

/** Part of an ellipse, clockwise from one angle to another; 0 degrees points right. */
export function bend(x: number, y: number, radiusX: number, radiusY: number, from: number, to: number): Vec[] {
  return Array.from({ length: 25 }, (_, step) => {
    const angle = ((from + ((to - from) * step) / 24) * Math.PI) / 180;
    return [x + Math.cos(angle) * radiusX, y + Math.sin(angle) * radiusY];
  });
}

/** A stuffed cord of one thickness along a line that is already smooth. */
export const piping = (line: Line, radius: number): Polygon =>
  tube(
    line.map(([x, y]) => [x, y, radius]),
    { steps: 2 },
  );

/** `from`, `from + step`, … up to and including `to`. */
export const steps = (from: number, to: number, step: number) =>
  Array.from({ length: Math.floor((to - from) / step + 1e-6) + 1 }, (_, index) => from + index * step);

/** The item for any index: the list starts over at its end. */
export const cycle = <Item>(items: readonly Item[], index: number) => items[index % items.length]!;

export const HEART = symmetric("0,-11! 8,-19 19,-16 21,1 0,20!");
