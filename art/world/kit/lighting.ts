// Nothing is sewn dark. Light comes last: the hour's, then every lamp's, on the finished picture.
import type { Canvas, SKRSContext2D } from "@napi-rs/canvas";
import { withAlpha } from "../../../src/shell/color";
import type { Size } from "../../../src/shell/geometry";
import { fillPolygon } from "../../felt/patterns";
import { blank, release } from "../../felt/pictures";
import type { Brush } from "../../felt/piece";
import type { Polygon } from "../../felt/points";

export type Hour = "day" | "dusk" | "night";

export interface Lamp {
  x: number;
  y: number;

  reach: number;
  color: string;
  /** 0..1 */
  power: number;
}

export interface Lighting {
  hour: Hour;
  lamps: readonly Lamp[];
  sunbeams: readonly Polygon[];
  /** White wherever something shines by itself and so escapes the dark. One pixel a design unit, as all here. */
  glow: Canvas;
}

/**
 * What the hour multiplies the middle and the corners with, and how warm and cool its light slants in from the
 * upper left. Even night is mild, because the companion is drawn over it in daylight colors.
 */
const HOURS: Record<Hour, { middle: string; corners: string; warm: number; cool: number }> = {
  day: { middle: "#ffffff", corners: "#ece2f0", warm: 0.36, cool: 0.13 },
  dusk: { middle: "#f8e8e8", corners: "#b0a0c8", warm: 0.1, cool: 0.2 },
  night: { middle: "#d2caf2", corners: "#8e88cc", warm: 0, cool: 0.2 },
};

function flood(context: SKRSContext2D, gradient: SKRSContext2D["fillStyle"]): void {
  context.fillStyle = gradient;
  context.fillRect(0, 0, context.canvas.width, context.canvas.height);
}

function halo(context: SKRSContext2D, { x, y, reach, color, power }: Lamp): void {
  const gradient = context.createRadialGradient(x, y, 0, x, y, reach);
  gradient.addColorStop(0, withAlpha(color, power));
  gradient.addColorStop(0.45, withAlpha(color, power * 0.48));
  gradient.addColorStop(1, withAlpha(color, 0));
  flood(context, gradient);
}

function sunlight(context: SKRSContext2D, sunbeams: readonly Polygon[], color: string): void {
  context.filter = "blur(2px)";
  for (const beam of sunbeams) fillPolygon(context, beam, color);
}

function blend(picture: Canvas, size: Size, mode: SKRSContext2D["globalCompositeOperation"], brush: Brush): void {
  const layer = blank(size.width, size.height);
  brush(layer);
  const context = picture.getContext("2d");
  context.globalCompositeOperation = mode;
  context.drawImage(layer.canvas, 0, 0, picture.width, picture.height);
  context.globalCompositeOperation = "source-over";
  release(layer.canvas);
}

/** Lights an opaque picture in place. */
export function illuminate(picture: Canvas, { hour, lamps, sunbeams, glow }: Lighting): void {
  const { middle, corners, warm, cool } = HOURS[hour];
  const [x, y] = [glow.width / 2, glow.height / 2];
  blend(picture, glow, "multiply", (context) => {
    const dark = context.createRadialGradient(x, y, Math.hypot(x, y) * 0.35, x, y, Math.hypot(x, y) * 1.05);
    dark.addColorStop(0, middle);
    dark.addColorStop(1, corners);
    flood(context, dark);
    for (const lamp of lamps) halo(context, { ...lamp, color: "#fff6ee", reach: lamp.reach * 1.15 });
    context.globalCompositeOperation = "screen";
    context.drawImage(glow, 0, 0);
    context.globalCompositeOperation = "source-over";
    sunlight(context, sunbeams, withAlpha("#ffedb8", 0.6));
  });
  blend(picture, glow, "soft-light", (context) => {
    const slant = context.createLinearGradient(0, 0, glow.width, glow.height);
    slant.addColorStop(0, withAlpha("#ffecc8", warm));
    slant.addColorStop(0.49, withAlpha("#ffecc8", 0));
    slant.addColorStop(0.51, withAlpha("#461450", 0));
    slant.addColorStop(1, withAlpha("#461450", cool));
    flood(context, slant);
    for (const lamp of lamps) halo(context, { ...lamp, power: lamp.power * 0.8 });
    sunlight(context, sunbeams, withAlpha("#fff0b8", 0.8));
  });
  blend(picture, glow, "screen", (context) => {
    for (const lamp of lamps) halo(context, { ...lamp, reach: lamp.reach * 0.55, power: lamp.power * 0.34 });
  });
}
