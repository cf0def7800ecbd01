// What the games' plush toys share.
import type { SKRSContext2D } from "@napi-rs/canvas";
import { radians, TAU } from "../../../src/shell/numbers";
import { TINTS, type Tint } from "../../felt/materials";
import { fillOval, softPatch, withStops } from "../../felt/paint";
import type { PieceStyle, Pile } from "../../felt/piece";
import type { Vec } from "../../felt/points";

/** Short fur, to spread into a piece's style. */
export function fur(tint: keyof typeof TINTS | Tint, comb: Vec = [0, 0.4], pile: Pile = {}): PieceStyle {
  return {
    material: "fleece",
    fuzz: 2.8,
    shadeTint: typeof tint === "string" ? TINTS[tint] : tint,
    paleTint: TINTS.cream,
    fur: { length: 9, density: 0.03, width: 0.95, vary: 0.09, tip: 1.05, comb, ...pile },
  };
}

const gray = (level: number, alpha = 1) => `rgba(${level},${level},${level},${alpha})`;

/** For a piece's `bump`: cloth pulled down by a button, with soft folds that die away at the radius. */
export function tuft(
  context: SKRSContext2D,
  x: number,
  y: number,
  radius: number,
  folds = 6,
  angle = 0,
  depth = 0.5,
): void {
  if (folds > 0) {
    const waves = context.createConicGradient(radians(angle), x, y);
    const stops = folds * 8;
    for (let stop = 0; stop <= stops; stop++) {
      waves.addColorStop(stop / stops, gray(128 - Math.round(127 * depth * Math.cos((stop / stops) * folds * TAU))));
    }
    fillOval(context, waves, x, y, radius);
    const calming = context.createRadialGradient(x, y, radius * 0.25, x, y, radius);
    fillOval(context, withStops(calming, [0, gray(128, 0)], [1, gray(128)]), x, y, radius);
  }
  softPatch(context, "#000000", x, y, radius * 0.62, radius * 0.62, 0, 0.2, 0.55);
}
