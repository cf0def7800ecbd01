import type { Rect } from "../../../shell/geometry";
import { clamp, TAU } from "../../../shell/numbers";
import type { Context2D } from "../../../shell/window/surface";
import { STAGE_HEIGHT } from "../../canvas/stage";

const FLATNESS = 0.18;
/** The height above the ground at which the shadow has shrunk to half. */
const FAINTEST_LIFT = 60;

export interface GroundShadow {
  x: number;
  y: number;
  /** The width of the figure that casts it. */
  figureWidth: number;
  /** How far the figure is above the ground. */
  lift?: number;
  opacity: number;
}

/** The shadow under the soles of a picture at rest in `box`. `outline` is its visible part, in fractions. */
export function shadowUnder(box: Rect, outline: Rect): Pick<GroundShadow, "x" | "y" | "figureWidth"> {
  return {
    x: box.x + (outline.x + outline.width / 2) * box.width,
    y: box.y + (outline.y + outline.height) * box.height - 2,
    figureWidth: outline.width * box.width,
  };
}

/**
 * Draws the shadow for sprites, skeletons and whole pictures alike, so that it doesn't change when one replaces
 * another.
 */
export function drawGroundShadow(context: Context2D, { x, y, figureWidth, lift = 0, opacity }: GroundShadow): void {
  const nearness = 1 - 0.5 * clamp(lift / FAINTEST_LIFT, 0, 1);
  const radius = Math.max(28, 0.5 * figureWidth) * nearness;
  // The shadow ends above the window's edge, which would cut it off.
  const depth = clamp(STAGE_HEIGHT - y, 4, Math.max(4, FLATNESS * radius));
  context.save();
  context.globalAlpha = opacity * nearness;
  context.transform(radius, 0, 0, depth, x, y);
  const shade = context.createRadialGradient(0, 0, 0, 0, 0, 1);
  shade.addColorStop(0, "rgba(0, 0, 0, 0.25)");
  shade.addColorStop(0.6, "rgba(0, 0, 0, 0.125)");
  shade.addColorStop(1, "rgba(0, 0, 0, 0)");
  context.fillStyle = shade;
  context.beginPath();
  context.arc(0, 0, 1, 0, TAU);
  context.fill();
  context.restore();
}
