// The haberdashery that glasses, accessories and props are made of.

import { withAlpha } from "../../shell/color";
import type { Context2D } from "../../shell/window/surface";
import { CREAM, cushion, inLight, inShadow, isolated, type Knot, oval, paint, runningStitch } from "./needlework";

export const GOLD = "#edbb55";
export const SILVER = "#d8dce8";

/** Works in a frame that is moved to `place`, turned and scaled. */
export function at(context: Context2D, [x, y]: Knot, angle: number, scale: number, sew: () => void): void {
  isolated(context, () => {
    context.translate(x, y);
    context.rotate(angle);
    context.scale(scale, scale);
    sew();
  });
}

/** Sews the right one, and its mirror image on the left. */
export function pair(context: Context2D, sew: () => void): void {
  for (const side of [-1, 1]) {
    isolated(context, () => {
      context.scale(side, 1);
      sew();
    });
  }
}

function strokeShifted(context: Context2D, path: Path2D, drop: number, width: number, style: string): void {
  context.translate(0, drop);
  context.lineWidth = width;
  context.strokeStyle = style;
  context.stroke(path);
  context.translate(0, -drop);
}

/** A round cord, closely wound with thread. It may run round corners and close on itself. */
export function cord(context: Context2D, line: Path2D | string, color: string, width: number): void {
  const path = typeof line === "string" ? new Path2D(line) : line;
  isolated(context, () => {
    context.lineCap = "round";
    context.lineJoin = "round";
    for (const spread of [1, 2.5])
      strokeShifted(context, path, 1 + spread * 0.7, width + spread, "rgba(90, 26, 44, 0.11)");
    strokeShifted(context, path, 0, width, inShadow(color, 0.3));
    strokeShifted(context, path, -width * 0.08, width * 0.78, color);
    for (const core of [0.5, 0.25]) {
      strokeShifted(context, path, -width * 0.18, width * core, withAlpha(inLight(color, 0.6), 0.22));
    }
    context.lineCap = "butt";
    context.setLineDash([0.9, 2.3]);
    strokeShifted(context, path, 0, width * 0.9, withAlpha(inShadow(color, 0.6), 0.24));
  });
}

/** A broad cord with a running stitch down its middle. */
export function band(context: Context2D, line: string, color: string, width: number, stitch = CREAM): void {
  cord(context, line, color, width);
  runningStitch(context, new Path2D(line), stitch, 2.2);
}

export function felt(context: Context2D, outline: string, color: string, puff = 7): void {
  cushion(context, new Path2D(outline), color, puff);
}

export function stitches(context: Context2D, line: string, color = CREAM, width = 1.8): void {
  runningStitch(context, new Path2D(line), color, width);
}

export function bead(context: Context2D, [x, y]: Knot, radius: number, color: string): void {
  cushion(context, oval(x, y, radius), color, radius * 0.7);
  paint(context, oval(x - 0.32 * radius, y - 0.36 * radius, 0.28 * radius), "rgba(255, 255, 255, 0.9)");
}

export function beads(context: Context2D, string: readonly Knot[], radius: number, color: string): void {
  for (const place of string) bead(context, place, radius, color);
}

/** A cut stone of folded satin, 40 high around the origin. */
export function gem(context: Context2D, color: string): void {
  felt(context, "M-2-20Q0-22 2-20L14-7Q15-5 14-3L2 20Q0 22-2 20L-14-3Q-15-5-14-7Z", color, 6);
  paint(context, new Path2D("M0-19L-12-5L-3-3Z"), withAlpha(inLight(color, 0.9), 0.8));
  paint(context, new Path2D("M-3-3L13-5L0 19Z"), withAlpha(inShadow(color, 0.5), 0.28));
}
