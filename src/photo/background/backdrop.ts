// Cuts out what stands before a backdrop of one color, such as a green screen or a sheet of paper.

import { rgbDistanceAt } from "../../character/photo/background-pixels";
import { borderPixels, floodFromBorder } from "../../rig/cutout/pixels/flood";
import type { Pixels } from "../../rig/pixels";
import type { Rgb } from "../../shell/color";
import { clamp01 } from "../../shell/numbers";
import { isScreenColor } from "./screen-colors";
import { ScreenKey } from "./screen-key";

const MOST_EMPTY_ALPHA = 24;
/** A photo has a backdrop if so much of its border is no farther than this from one color. */
const [LEAST_BORDER_SHARE, BORDER_SPREAD] = [0.8, 34];
/** Distances from the color of paper or of a wall: up to the first a pixel is backdrop, from the second on it is subject. */
const [SAME_COLOR, OTHER_COLOR] = [52, 78];

/** The color that the picture's border has on the whole; null where it is transparent. */
export function borderColor({ data, width, height }: Pixels): Rgb | null {
  const border = borderPixels({ width, height }).map((pixel) => 4 * pixel);
  const median = (channel: number) => Uint8Array.from(border, (at) => data[at + channel]!).sort()[border.length >> 1]!;
  return median(3) > MOST_EMPTY_ALPHA ? [median(0), median(1), median(2)] : null;
}

/** The color of most of the picture's border; null when that has many. */
export function findBackdrop(pixels: Pixels): Rgb | null {
  const color = borderColor(pixels);
  if (!color) return null;
  const border = borderPixels(pixels);
  const alike = border.filter((pixel) => rgbDistanceAt(pixels.data, 4 * pixel, ...color) <= BORDER_SPREAD);
  return alike.length >= LEAST_BORDER_SHARE * border.length ? color : null;
}

/**
 * Makes the backdrop transparent, in place. Only a screen goes where the subject encloses it, since eyes are as white as
 * paper. Returns false when nothing was cleared: green blankets and lawns are too rough for a screen.
 */
export function clearBackdrop(pixels: Pixels, color: Rgb): boolean {
  if (isScreenColor(color)) return new ScreenKey().clear(pixels) > 0;
  clearWall(pixels, color);
  return true;
}

/** Clears what is joined to the border and has about this color. */
export function clearWall(pixels: Pixels, color: Rgb): void {
  const { data } = pixels;
  for (const pixel of floodFromBorder(pixels, (next) => rgbDistanceAt(data, 4 * next, ...color) <= OTHER_COLOR)) {
    const cover = clamp01((rgbDistanceAt(data, 4 * pixel, ...color) - SAME_COLOR) / (OTHER_COLOR - SAME_COLOR));
    data[4 * pixel + 3] = Math.min(data[4 * pixel + 3]!, 255 * cover);
  }
}
