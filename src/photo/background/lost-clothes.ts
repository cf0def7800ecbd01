// What a picture that the cloud is yet to draw would lose together with its screen. The user is told before it is paid for.

import type { Pixels } from "../../rig/pixels";
import { hexToRgb } from "../../shell/color";
import { borderColor } from "./backdrop";
import { shadeMeter } from "./screen";

/** By what is ordered: the color that its prompt asks for. */
export const SCREENS = {
  standardPose: hexToRgb("#00ff00"),
  fullBody: hexToRgb("#00ff00"),
  actionPose: hexToRgb("#ff00ff"),
};

/** The service shifts colors, so clothes count that are somewhat duller and darker than what `clearScreen` takes. */
const [HUE_SLACK, LEAST_SHADE] = [0.25, 0.65];
/** Out of all that is visible. */
const LEAST_SHARE = 0.01;

/** A photo's background is not told from its subject: hardly any shows such colors, but for a screen, which doesn't count. */
export function wouldLoseClothes(pixels: Pixels, order: keyof typeof SCREENS): boolean {
  const shadeOf = shadeMeter(SCREENS[order], HUE_SLACK);
  const backdrop = borderColor(pixels);
  if (backdrop && shadeOf(...backdrop) >= LEAST_SHADE) return false;
  const { data } = pixels;
  let [visible, lost] = [0, 0];
  for (let at = 0; at < data.length; at += 4) {
    if (data[at + 3]! < 128) continue;
    visible++;
    if (shadeOf(data[at]!, data[at + 1]!, data[at + 2]!) >= LEAST_SHADE) lost++;
  }
  return lost > LEAST_SHARE * visible;
}
