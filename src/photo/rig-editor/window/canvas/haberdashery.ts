// The buttons, pins and yarn that the editor lays over the picture. Sizes are CSS pixels at every zoom.
import { CREAM, inShadow, isolated, oval, paint } from "../../../../felt/window/needlework";
import type { Point } from "../../../../shell/geometry";
import { clamp } from "../../../../shell/numbers";
import type { Context2D } from "../../../../shell/window/surface";

export const FELTS = {
  scarf: "#c13941",
  honey: "#f2b84f",
  teal: "#3a7f88",
  plum: "#8b55bd",
  ink: "#462b2a",
  faded: "#a8958c",
};

export function line(from: Point, to: Point, path = new Path2D()): Path2D {
  path.moveTo(from.x, from.y);
  path.lineTo(to.x, to.y);
  return path;
}

export function stroke(context: Context2D, path: Path2D, color: string, width: number, dash: number[] = []): void {
  isolated(context, () => {
    Object.assign(context, { strokeStyle: color, lineWidth: width, lineCap: "round", lineJoin: "round" });
    context.setLineDash(dash);
    context.stroke(path);
  });
}

/** Stitches on a pale ribbon, so that they show on light and dark alike. */
export function basting(context: Context2D, path: Path2D, color: string): void {
  stroke(context, path, `${CREAM}b0`, 3.2);
  stroke(context, path, color, 1.6, [4, 4]);
}

export function button(context: Context2D, { x, y }: Point, radius: number, color: string): void {
  const thread = inShadow(color, 0.5);
  paint(context, oval(x, y + 1, radius + 1.5), "#5a2a3c40");
  paint(context, oval(x, y, radius + 1), thread);
  paint(context, oval(x, y, radius), color);
  if (radius < 3) return;
  for (const side of [-1, 1]) paint(context, oval(x + side * 0.36 * radius, y, 0.19 * radius), thread);
}

/** A glass-headed pin, seen from above. */
export function pin(context: Context2D, { x, y }: Point, color: string, radius = 7): void {
  paint(context, oval(x + 1, y + 2, radius + 1.5), "#5a2a3c45");
  paint(context, oval(x, y, radius + 1.5), CREAM);
  paint(context, oval(x, y, radius), color);
  paint(context, oval(x - 0.3 * radius, y - 0.35 * radius, 0.3 * radius), "#ffffffb0");
}

/** A name tag above a point, kept within the canvas's width. */
export function tag(context: Context2D, text: string, { x, y }: Point, canvasWidth: number): void {
  isolated(context, () => {
    Object.assign(context, {
      font: '800 12px "Nunito Variable", sans-serif',
      textAlign: "center",
      textBaseline: "middle",
    });
    const half = context.measureText(text).width / 2 + 8;
    const middle = clamp(x, half + 4, canvasWidth - half - 4);
    const cloth = new Path2D();
    cloth.roundRect(middle - half, y - 32, 2 * half, 20, 10);
    paint(context, cloth, CREAM);
    stroke(context, cloth, "#dcc0a0", 1);
    context.fillStyle = FELTS.ink;
    context.fillText(text, middle, y - 21.5);
  });
}
