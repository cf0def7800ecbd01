// Cuts out what stands before a backdrop of one color, such as a green screen or a sheet of paper.

import { isGreenKeyColor, rgbDistanceAt } from "../../character/photo/background-pixels";
import { borderPixels, connectedRegions, floodFromBorder } from "../../rig/cutout/pixels/flood";
import type { Pixels } from "../../rig/pixels";
import type { Rgb } from "../../shell/color";
import { smoothstep } from "../../shell/numbers";

/** Distances from the backdrop's color: up to the first a pixel is backdrop, from the second on it is subject. */
const SAME_COLOR = 34;
const OTHER_COLOR = 80;
/** The subject may touch the border, but not fill it. */
const LEAST_BORDER_SHARE = 0.8;

/** The color of most of the picture's border; null when that has many. */
export function findBackdrop({ data, width, height }: Pixels): Rgb | null {
  const border = borderPixels({ width, height }).map((pixel) => 4 * pixel);
  const median = (channel: number) => Uint8Array.from(border, (at) => data[at + channel]!).sort()[border.length >> 1]!;
  const color: Rgb = [median(0), median(1), median(2)];
  const alike = border.filter((offset) => rgbDistanceAt(data, offset, ...color) <= SAME_COLOR);
  return alike.length >= LEAST_BORDER_SHARE * border.length ? color : null;
}

export const isGreenScreen = (color: Rgb) => isGreenKeyColor(...color) && color[1] - Math.max(color[0], color[2]) > 60;

/** Makes the backdrop transparent, in place. Only a green screen goes where the subject encloses it, since eyes are as white as paper. */
export function clearBackdrop(pixels: Pixels, color: Rgb): void {
  const { data } = pixels;
  const distanceOf = (pixel: number) => rgbDistanceAt(data, 4 * pixel, ...color);
  const isAlike = (pixel: number) => distanceOf(pixel) < OTHER_COLOR;
  for (const region of isGreenScreen(color) ? connectedRegions(pixels, isAlike) : [floodFromBorder(pixels, isAlike)]) {
    for (const pixel of region) data[4 * pixel + 3] = 255 * smoothstep(SAME_COLOR, OTHER_COLOR, distanceOf(pixel));
  }
}
