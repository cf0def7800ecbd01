// What a picture or a video that the cloud is yet to make would lose together with its screen. The user is told before it
// is paid for.

import type { Pixels } from "../../rig/pixels";
import { hexToRgb, type Rgb } from "../../shell/color";
import { lerp } from "../../shell/numbers";
import { borderColor } from "./backdrop";
import { distinctness, GREEN_SCREENS, isSheer } from "./screen-colors";
import { ScreenKey } from "./screen-key";

/** By what is ordered: the color that its prompt asks for. */
export const SCREENS = {
  standardPose: hexToRgb("#00ff00"),
  fullBody: hexToRgb("#00ff00"),
  actionPose: hexToRgb("#ff00ff"),
};

/** Out of all that is visible. */
const LEAST_SHARE = 0.01;

/** Tells of a color whether it may be lost before the screen that is ordered, or before what is painted in its place. */
function lossTest(order: keyof typeof SCREENS): (color: Rgb) => boolean {
  const isMagenta = order === "actionPose";
  return (color) => {
    const [r, g, b] = isMagenta ? color.map((level) => 255 - level) : color;
    return GREEN_SCREENS.some((screen) => {
      const [red, green, blue] = screen;
      return (!isMagenta && isSheer(screen, r!, g!, b!)) || distinctness({ red, green, blue }, r!, g!, b!) < 1;
    });
  };
}

/** A photo's background is not told from its subject: hardly any shows such colors, but for a screen, which doesn't count. */
export function wouldLoseClothes(pixels: Pixels, order: keyof typeof SCREENS): boolean {
  const isLost = lossTest(order);
  const backdrop = borderColor(pixels);
  if (backdrop && isLost(backdrop)) return false;
  const { data } = pixels;
  let [visible, lost] = [0, 0];
  for (let at = 0; at < data.length; at += 4) {
    if (data[at + 3]! < 128) continue;
    visible++;
    if (isLost([data[at]!, data[at + 1]!, data[at + 2]!])) lost++;
  }
  return lost > LEAST_SHARE * visible;
}

/** About how high or wide a cutout is tried, as a companion is shown. */
const TRIAL_SIDE = 300;
/** The screen beside it, and how far inside its outline it must stay whole. */
const [MARGIN, RIM] = [12, 2];

/** The share of a cutout that would be lost before the worst of the screens that videos are made on. */
export function shareLostInVideos({ data, width, height }: Pixels): number {
  const step = Math.max(1, Math.round(Math.min(width, height) / TRIAL_SIDE));
  const size = { width: Math.floor(width / step) + 2 * MARGIN, height: Math.floor(height / step) + 2 * MARGIN };
  const sources = new Int32Array(size.width * size.height).fill(-1);
  for (let y = MARGIN; y < size.height - MARGIN; y++)
    for (let x = MARGIN; x < size.width - MARGIN; x++)
      sources[y * size.width + x] = 4 * step * ((y - MARGIN) * width + x - MARGIN);
  const isSolid = (pixel: number) => sources[pixel] !== -1 && data[sources[pixel]! + 3] === 255;
  const around = [0, -RIM, RIM, -RIM * size.width, RIM * size.width];
  const inside = [...sources.keys()].filter((pixel) => around.every((away) => isSolid(pixel + away)));
  const shares = GREEN_SCREENS.map((screen) => {
    const frame = { ...size, data: new Uint8ClampedArray(4 * sources.length).fill(255) };
    for (const [pixel, source] of sources.entries()) {
      const cover = source === -1 ? 0 : data[source + 3]! / 255;
      for (const [channel, level] of screen.entries())
        frame.data[4 * pixel + channel] = lerp(level, data[source + channel] ?? 0, cover);
    }
    new ScreenKey().clear(frame);
    return inside.filter((pixel) => frame.data[4 * pixel + 3]! < 200).length / Math.max(1, inside.length);
  });
  return Math.max(...shares);
}
