// What all weapons and shields are sewn with, beyond the common haberdashery.

import { flowerShape } from "../../../felt/window/motifs";
import { CREAM, cushion, inLight, inShadow, isolated, type Knot, oval, paint } from "../../../felt/window/needlework";
import { at, cord, gem } from "../../../felt/window/notions";
import { withAlpha } from "../../../shell/color";
import type { Context2D } from "../../../shell/window/surface";

/** A prop is always shown turned or moving, and blurs unless its picture is finer than the screen. */
export const PROP_SHARPNESS = 1.2;

/** A path, or the same in SVG notation. */
export type Outline = Path2D | string;

export const pathOf = (outline: Outline) => (typeof outline === "string" ? new Path2D(outline) : outline);

/** A rounded bar along the x axis. */
export function bar(from: number, to: number, height: number, radius = Math.min(height, to - from) / 2): Path2D {
  const path = new Path2D();
  path.roundRect(from, -height / 2, to - from, height, radius);
  return path;
}

export function strokeLine(context: Context2D, line: Outline, color: string, width: number, dash: number[] = []): void {
  isolated(context, () => {
    context.lineCap = dash.length > 0 ? "butt" : "round";
    context.lineJoin = "round";
    context.lineWidth = width;
    context.strokeStyle = color;
    context.setLineDash(dash);
    context.stroke(pathOf(line));
  });
}

/** Flat embroidery with the small shadow of its thread. */
export function embroider(context: Context2D, line: Outline, color: string, width: number): void {
  at(context, [0, width * 0.35], 0, 1, () => strokeLine(context, line, withAlpha(inShadow(color, 0.8), 0.35), width));
  strokeLine(context, line, color, width);
}

interface StuffedStyle {
  /** The felt behind the piece, which shows as a soft edge and keeps a pale piece visible on a pale ground. */
  backing: string;
  /** The blanket stitch; the backing's color when absent. */
  thread?: string;
  puff?: number;
  decorate?: () => void;
}

/** A stuffed piece, blanket-stitched onto a slightly larger backing. */
export function stuffed(context: Context2D, outline: Outline, color: string, style: StuffedStyle): void {
  const { backing, thread = backing, puff = 15, decorate } = style;
  const path = pathOf(outline);
  at(context, [0.6, 2.2], 0, 1, () => strokeLine(context, path, inShadow(backing, 0.4), 5));
  strokeLine(context, path, backing, 6);
  cushion(context, path, color, puff, () => {
    decorate?.();
    strokeLine(context, path, thread, 11, [2.6, 8.4]);
  });
}

/** A cushion with a ribbon wound round it at a slant. */
export function wound(context: Context2D, path: Path2D, color: string, ribbon: string, pitch: number): void {
  cushion(context, path, color, 8, () => {
    const turns = new Path2D();
    for (let x = -120; x < 240; x += pitch) turns.addPath(new Path2D(`M${x + 16}-40L${x - 16} 40`));
    strokeLine(context, turns, ribbon, pitch * 0.36);
  });
}

/** A ring of felt round a shaft. */
export function collar(context: Context2D, x: number, height: number, color: string, width = 11): void {
  cushion(context, bar(x - width / 2, x + width / 2, height, Math.min(7, width / 2)), color, 6);
}

export function pompom(context: Context2D, place: Knot, radius: number, color: string): void {
  at(context, place, 0, 1, () => {
    cushion(context, flowerShape(radius, 11, 0.2), color, radius * 0.7);
    paint(context, oval(-0.25 * radius, -0.3 * radius, 0.42 * radius), withAlpha(inLight(color, 0.7), 0.35));
  });
}

/** A bunch of yarn that hangs from `place`; `angle` swings it clockwise. */
export function tassel(context: Context2D, place: Knot, angle: number, color: string): void {
  at(context, place, angle, 1, () => {
    for (const spread of [-12, 12, -6, 6, 0]) {
      cord(context, `M0 10Q${spread * 0.8} 22 ${spread} ${42 - Math.abs(spread) * 0.4}`, color, 7);
    }
    cushion(context, oval(0, 8, 8, 9), color, 5);
    embroider(context, "M-6 15H6", CREAM, 3.4);
  });
}

/** The cut stone of pommels and fittings. */
export function drawGem(context: Context2D, x: number, y: number, radius: number, color: string): void {
  at(context, [x, y], 0, radius / 20, () => gem(context, color));
}

export const BOLT = "M10-48Q17-52 15-44L7-13L27-13Q33-12 29-7L-9 47Q-17 53-15 43L-7 9L-27 9Q-33 8-29 3Z";
export const CRESCENT = "M12-48A49 49 0 1 0 47 16Q49 8 41 12A32 32 0 1 1 15-41Q18-47 12-48Z";
export const CLOUD = "M-28 26C-58 26-58-12-32-12C-32-42 12-46 18-18C52-28 64 26 30 26Z";
export const LEAF = "M-48 0C-28-34 22-32 48-3Q51 0 48 3C22 32-28 34-48 0Z";
export const FLAME = "M52-4C26 6 22 34-12 34C-56 34-56-34-12-34C2-34 10-30 24-38C24-28 20-22 18-16C30-10 40-8 52-4Z";
