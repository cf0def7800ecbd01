// Words and the patches under them. Colors are "#rrggbb".
import { CREAM, inLight, inShadow, isolated, paint, raiseNap, runningStitch } from "../../../../felt/window/needlework";
import { clamp } from "../../../../shell/numbers";
import type { Context2D } from "../../../../shell/window/surface";

export const GAME_FONT = '"Nunito Variable", system-ui, sans-serif';

/** Begins a new path, for the caller to fill or stroke. */
export function roundRectPath(
  context: Context2D,
  x: number,
  y: number,
  width: number,
  height: number,
  radius: number,
): void {
  context.beginPath();
  context.roundRect(x, y, width, height, radius);
}

/** A patch of felt with a stitched hem. */
export function drawPanel(
  context: Context2D,
  x: number,
  y: number,
  width: number,
  height: number,
  { fill = CREAM, stitch = "#c9a47c", radius = 14 } = {},
): void {
  const outline = (inset: number, drop = 0) => {
    const path = new Path2D();
    path.roundRect(x + inset, y + inset + drop, width - 2 * inset, height - 2 * inset, Math.max(1, radius - inset));
    return path;
  };
  isolated(context, () => {
    paint(context, outline(0, 2.5), "rgba(90, 42, 60, 0.3)");
    paint(context, outline(0), fill);
    raiseNap(context, outline(0));
    runningStitch(context, outline(Math.min(5, height / 8)), stitch, 1.1);
  });
}

function setLettering(context: Context2D, size: number): void {
  context.font = `900 ${size}px ${GAME_FONT}`;
  context.textAlign = "center";
  context.textBaseline = "middle";
}

/** A sewn-on label; (x, y) is its upper left corner. */
export function drawBadge(
  context: Context2D,
  x: number,
  y: number,
  width: number,
  height: number,
  text: string,
  color: string,
): void {
  drawPanel(context, x, y, width, height, {
    fill: inLight(color, 0.8),
    stitch: color,
    radius: Math.min(10, height / 2),
  });
  isolated(context, () => {
    setLettering(context, clamp(height * 0.44, 9, 16));
    context.fillStyle = inShadow(color, 0.7);
    context.fillText(text, x + width / 2, y + height / 2 + 1, width - 12);
  });
}

/** Bold words with a dark edge, which can be read on any background; centered on (x, y). */
export function drawCallout(context: Context2D, text: string, x: number, y: number, size = 16, color = CREAM): void {
  isolated(context, () => {
    setLettering(context, size);
    context.lineJoin = "round";
    context.lineWidth = size * 0.28;
    context.strokeStyle = "#5a2a3c";
    context.strokeText(text, x, y);
    context.fillStyle = color;
    context.fillText(text, x, y);
  });
}
