// Flat brushes, for a piece's `paint` and the stage's `draw`. Colors are "#rrggbb".
import type { SKRSContext2D } from "@napi-rs/canvas";
import { withAlpha } from "../../src/shell/color";
import { radians, TAU } from "../../src/shell/numbers";
import { type Line, polygonsOf, type Shape, type Spine } from "./points";
import { tube } from "./shapes";

function addLine(context: SKRSContext2D, line: Line, closed: boolean): void {
  line.forEach(([x, y], index) => {
    if (index === 0) context.moveTo(x, y);
    else context.lineTo(x, y);
  });
  if (closed) context.closePath();
}

/** Begins a new path; filling or stroking it is up to the caller. */
export function tracePath(context: SKRSContext2D, line: Line, closed = false): void {
  context.beginPath();
  addLine(context, line, closed);
}

export function traceShape(context: SKRSContext2D, shape: Shape): void {
  context.beginPath();
  for (const polygon of polygonsOf(shape)) addLine(context, polygon, true);
}

export function strokeLine(context: SKRSContext2D, line: Line, color: string, width: number, closed = false): void {
  context.strokeStyle = color;
  context.lineWidth = width;
  tracePath(context, line, closed);
  context.stroke();
}

export type Fill = SKRSContext2D["fillStyle"];

export function fillOval(
  context: SKRSContext2D,
  fill: Fill,
  x: number,
  y: number,
  radiusX: number,
  radiusY = radiusX,
  angle = 0,
) {
  context.fillStyle = fill;
  context.beginPath();
  context.ellipse(x, y, radiusX, radiusY, radians(angle), 0, TAU);
  context.fill();
}

/** Gives a gradient its colors, each at a place 0..1. */
export function withStops<Gradient extends { addColorStop(place: number, color: string): void }>(
  gradient: Gradient,
  ...stops: (readonly [place: number, color: string])[]
): Gradient {
  for (const [place, color] of stops) gradient.addColorStop(place, color);
  return gradient;
}

/** An oval that is solid out to `hardness` (0..1) of its radius and fades from there. */
export function softPatch(
  context: SKRSContext2D,
  color: string,
  x: number,
  y: number,
  radiusX: number,
  radiusY = radiusX,
  angle = 0,
  hardness = 0.5,
  alpha = 1,
): void {
  context.save();
  context.translate(x, y);
  context.rotate(radians(angle));
  context.scale(radiusX, radiusY);
  const solid = withAlpha(color, alpha);
  const gradient = context.createRadialGradient(0, 0, 0, 0, 0, 1);
  fillOval(context, withStops(gradient, [0, solid], [hardness, solid], [1, withAlpha(color, 0)]), 0, 0, 1);
  context.restore();
}

/** A band that swells and tapers with its spine's radii. */
export function stripe(context: SKRSContext2D, color: string, spine: Spine): void {
  context.fillStyle = color;
  tracePath(context, tube(spine, { steps: 10 }), true);
  context.fill();
}

/** The band of light across a head of hair, around x = 0. */
export function gloss(context: SKRSContext2D, color: string, y: number, halfHeight = 16): void {
  const clear = withAlpha(color, 0);
  const gradient = context.createLinearGradient(0, y - halfHeight, 0, y + halfHeight);
  context.fillStyle = withStops(gradient, [0, clear], [0.5, withAlpha(color, 0.42)], [1, clear]);
  context.fillRect(-200, y - halfHeight, 400, 2 * halfHeight);
}
