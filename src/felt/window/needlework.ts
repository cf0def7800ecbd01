// The few stitches that all felt sewn at run time is made of. The light comes from the upper left, as on the plush.
import { hexToRgb, mixHex, rgbToHex, withAlpha } from "../../shell/color";
import { clamp, lerp, TAU } from "../../shell/numbers";
import { type Context2D, createSurface } from "../../shell/window/surface";

export type Knot = readonly [x: number, y: number];

export const CREAM = "#fff8ee";
const SHADOW = "#3c1428";

/** Lightens (amount above 0) or darkens a "#rrggbb" by that share of the whole range. */
export function shadeColor(color: string, amount: number): string {
  const [red, green, blue] = hexToRgb(color);
  return rgbToHex([red + amount * 255, green + amount * 255, blue + amount * 255]);
}

/** The color in shadow: towards plum, never towards grey. */
export const inShadow = (color: string, amount: number) => mixHex(color, "#4a0f28", amount);
export const inLight = (color: string, amount: number) => mixHex(color, "#fffaf0", amount);

export function isolated(context: Context2D, draw: () => void): void {
  context.save();
  draw();
  context.restore();
}

/** Draws with the context's alpha multiplied by `alpha`, and leaves the context as it was. */
export function faded(context: Context2D, alpha: number, draw: () => void): void {
  if (alpha <= 0.01) return;
  context.save();
  context.globalAlpha *= Math.min(1, alpha);
  draw();
  context.restore();
}

/** `steps + 1` knots, for `along` from 0 to 1. */
export function sampled(steps: number, knotAt: (along: number) => Knot): Knot[] {
  return Array.from({ length: steps + 1 }, (_, step) => knotAt(step / steps));
}

/** A smooth line through every knot. */
export function smooth(...knots: Knot[]): Knot[] {
  const last = knots.length - 1;
  return sampled(last * 8, (along) => {
    const index = Math.min(last - 1, Math.floor(along * last));
    const t = along * last - index;
    const catmullRom = (axis: 0 | 1) => {
      const at = (step: number) => knots[clamp(index + step, 0, last)]![axis];
      const [before, from, to, after] = [at(-1), at(0), at(1), at(2)];
      const bend = 2 * before - 5 * from + 4 * to - after + t * (3 * (from - to) + after - before);
      return from + 0.5 * t * (to - before + t * bend);
    };
    return [catmullRom(0), catmullRom(1)];
  });
}

/** A bow from −reach to reach whose middle hangs `sag` below its ends. */
export const bow = (reach: number, sag: number, y = 0) =>
  sampled(16, (along) => [reach * (2 * along - 1), y + 4 * sag * along * (1 - along)]);

export function polygon(knots: readonly Knot[]): Path2D {
  const path = new Path2D();
  for (const [index, [x, y]] of knots.entries()) {
    if (index === 0) path.moveTo(x, y);
    else path.lineTo(x, y);
  }
  path.closePath();
  return path;
}

export function oval(x: number, y: number, radiusX: number, radiusY = radiusX, angle = 0): Path2D {
  const path = new Path2D();
  path.ellipse(x, y, radiusX, radiusY, angle, 0, TAU);
  return path;
}

export function paint(context: Context2D, path: Path2D, style: string | CanvasGradient | CanvasPattern): void {
  context.fillStyle = style;
  context.fill(path);
}

/** Color rubbed into the cloth: strongest in the middle, gone at the rim. */
export function rubIn(
  context: Context2D,
  [x, y]: Knot,
  [radiusX, radiusY]: Knot,
  color: string,
  alpha: number,
  core = 0,
): void {
  isolated(context, () => {
    context.transform(radiusX, 0, 0, radiusY, x, y);
    const gradient = context.createRadialGradient(0, 0, core, 0, 0, 1);
    gradient.addColorStop(0, withAlpha(color, alpha));
    gradient.addColorStop(0.5, withAlpha(color, alpha * (core > 0 ? 0.36 : 0.62)));
    gradient.addColorStop(1, withAlpha(color, 0));
    paint(context, oval(0, 0, 1), gradient);
  });
}

export interface ThreadStyle {
  color: string;
  width: number;
  /** The share of the width that is left at the first and at the last knot. */
  ends?: readonly [first: number, last: number];
}

function directionAt(line: readonly Knot[], index: number): number {
  const [fromX, fromY] = line[Math.max(0, index - 1)]!;
  const [toX, toY] = line[Math.min(line.length - 1, index + 1)]!;
  return Math.atan2(toY - fromY, toX - fromX);
}

function radiusAt({ width, ends = [1, 1] }: ThreadStyle, along: number): number {
  return (width / 2) * lerp(1, ends[along < 0.5 ? 0 : 1], (2 * along - 1) ** 2);
}

/** The outline of a thread, with round ends. */
export function threadOutline(line: readonly Knot[], style: ThreadStyle): Path2D {
  const last = line.length - 1;
  const beside = (index: number, turn: number): Knot => {
    const [x, y] = line[index]!;
    const angle = directionAt(line, index) + turn;
    const radius = radiusAt(style, index / last);
    return [x + radius * Math.cos(angle), y + radius * Math.sin(angle)];
  };
  return polygon([
    ...line.map((_, index) => beside(index, -Math.PI / 2)),
    ...sampled(8, (along) => beside(last, (along - 0.5) * Math.PI)),
    ...line.map((_, index) => beside(last - index, Math.PI / 2)),
    ...sampled(8, (along) => beside(0, (along + 0.5) * Math.PI)),
  ]);
}

function paintShifted(context: Context2D, path: Path2D, [x, y]: Knot, style: string): void {
  context.translate(x, y);
  paint(context, path, style);
  context.translate(-x, -y);
}

/** The slanted lights of a twisted thread. */
function drawTwist(context: Context2D, line: readonly Knot[], style: ThreadStyle): void {
  const pitch = style.width * 0.85;
  let untilNext = pitch / 2;
  context.beginPath();
  for (let index = 1; index < line.length; index++) {
    const [fromX, fromY] = line[index - 1]!;
    const [toX, toY] = line[index]!;
    const length = Math.hypot(toX - fromX, toY - fromY);
    const slant = Math.atan2(toY - fromY, toX - fromX) - 0.9;
    for (; untilNext < length; untilNext += pitch) {
      const share = untilNext / length;
      const reach = 0.7 * radiusAt(style, (index - 1 + share) / (line.length - 1));
      const [x, y] = [lerp(fromX, toX, share), lerp(fromY, toY, share)];
      context.moveTo(x - reach * Math.cos(slant), y - reach * Math.sin(slant));
      context.lineTo(x + reach * Math.cos(slant), y + reach * Math.sin(slant));
    }
    untilNext -= length;
  }
  context.lineCap = "round";
  context.lineWidth = style.width * 0.22;
  context.strokeStyle = withAlpha(inLight(style.color, 0.3), 0.55);
  context.stroke();
}

/** One sewn line. A thread has no corners: sew a bend from two. */
export function thread(context: Context2D, line: readonly Knot[], style: ThreadStyle): void {
  const { color, width } = style;
  const outline = threadOutline(line, style);
  paintShifted(context, outline, [0, width * 0.34], withAlpha(SHADOW, 0.24));
  paint(context, outline, inShadow(color, 0.3));
  paintShifted(context, threadOutline(line, { ...style, width: width * 0.76 }), [0, -width * 0.08], color);
  drawTwist(context, line, style);
}

/** A running stitch along a path. */
export function runningStitch(context: Context2D, path: Path2D, color: string, width: number): void {
  isolated(context, () => {
    context.lineCap = "round";
    context.lineWidth = width;
    context.setLineDash([width * 2.1, width * 2.5]);
    context.translate(0, width * 0.4);
    context.strokeStyle = withAlpha(SHADOW, 0.28);
    context.stroke(path);
    context.translate(0, -width * 0.4);
    context.strokeStyle = color;
    context.stroke(path);
  });
}

/** Evenly scattered in 0..1, and the same on every run. */
const scatter = (index: number) => Math.abs(Math.sin(index * 12.9898) * 43758.5453) % 1;

const NAP_TILE = 128;
let napTile: OffscreenCanvas | undefined;

/** Short pale and dark hairs on a clear, seamless tile. */
function drawNapTile(): OffscreenCanvas {
  const tile = createSurface(NAP_TILE, NAP_TILE);
  for (const [layer, color] of ["rgba(255, 255, 255, 0.13)", withAlpha(SHADOW, 0.05)].entries()) {
    tile.beginPath();
    for (let hair = 0; hair < 520; hair++) {
      const seed = (layer * 520 + hair) * 3;
      const angle = scatter(seed + 2) * Math.PI;
      for (const [wrapX, wrapY] of [
        [0, 0],
        [-1, 0],
        [1, 0],
        [0, -1],
      ] as const) {
        const [x, y] = [(scatter(seed) + wrapX) * NAP_TILE, (scatter(seed + 1) + wrapY) * NAP_TILE];
        tile.moveTo(x, y);
        tile.lineTo(x + 6 * Math.cos(angle), y + 6 * Math.sin(angle));
      }
    }
    tile.lineWidth = 1.2;
    tile.strokeStyle = color;
    tile.stroke();
  }
  return tile.canvas;
}

/** Gives a filled shape the surface of felt. */
export function raiseNap(context: Context2D, path: Path2D): void {
  napTile ??= drawNapTile();
  const pattern = context.createPattern(napTile, "repeat");
  if (pattern) paint(context, path, pattern);
}

/** A band that fades inwards from the side of the shape that faces away from `shift`. Call it clipped to the shape. */
function shadeRim(context: Context2D, path: Path2D, color: string, alpha: number, [shiftX, shiftY]: Knot): void {
  const steps = Math.min(6, Math.ceil(Math.abs(shiftY) / 3));
  const outside = new Path2D(path);
  outside.rect(-512, -512, 1024, 1024);
  isolated(context, () => {
    context.fillStyle = withAlpha(color, alpha / steps);
    for (let step = 0; step < steps; step++) {
      context.translate(shiftX / steps, shiftY / steps);
      context.fill(outside, "evenodd");
    }
  });
}

/** A stuffed piece of felt that bulges over `puff` units from its edge. `decorate` paints on it, under the shading. */
export function cushion(context: Context2D, path: Path2D, color: string, puff: number, decorate?: () => void): void {
  for (const drop of [0.16, 0.32]) paintShifted(context, path, [0, puff * drop], withAlpha(SHADOW, 0.15));
  paint(context, path, color);
  isolated(context, () => {
    context.clip(path);
    decorate?.();
    shadeRim(context, path, inShadow(color, 0.55), 0.62, [-puff * 0.45, -puff]);
    shadeRim(context, path, inLight(color, 0.7), 0.5, [puff * 0.45, puff * 0.75]);
    raiseNap(context, path);
  });
}
