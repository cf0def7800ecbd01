/*
 * Makes a brush that paints a check as if the cloth were wrapped round a ball. Only the warp moves
 * with the view's yaw; the weft lies across the picture and stays put.
 */
import { withAlpha } from "../../../src/shell/color";
import { radians } from "../../../src/shell/numbers";
import { strokeLine } from "../../felt/paint";
import type { Brush } from "../../felt/piece";
import type { Vec } from "../../felt/points";
import type { View } from "../figure/view";

export interface PlaidColors {
  dark: string;
  light: string;
}

const CHECK_SIZE = 36;

/** A woven window-pane check, wrapped round a ball that turns with the view. */
export function plaid({ dark, light }: PlaidColors, view: View, centerY: number, radius: number): Brush {
  const yarns = [
    { shift: 0, color: withAlpha(dark, 0.4), width: 3 },
    { shift: 0.2, color: withAlpha(light, 0.62), width: 1.7 },
  ];
  // Samples a line at 41 places from -1 to 1, enough for the bends to look smooth.
  const across = (pointAt: (place: number) => Vec) => Array.from({ length: 41 }, (_, step) => pointAt(step / 20 - 1));
  return (context) => {
    for (let check = -10; check <= 10; check++) {
      for (const { shift, color, width } of yarns) {
        const angle = ((check + shift) * CHECK_SIZE) / radius;
        const turned = angle + radians(view.yaw);
        const warp = across((t) => [Math.sin(turned) * radius * Math.sqrt(1 - t * t * 0.62), centerY + t * radius]);
        const weft = across((t) => [t * radius * 1.1, centerY + Math.sin(angle) * radius - t * t * 10]);
        // Warps round the back are skipped, or they would show through the front.
        if (Math.cos(turned) > 0.03) strokeLine(context, warp, color, width);
        // At radius 118 the fifth check lies at 1.53 radians, just short of a quarter turn. Much
        // beyond that the sine comes back, and wefts would run over earlier ones.
        if (Math.abs(check) <= 5) strokeLine(context, weft, color, width);
      }
    }
  };
}
