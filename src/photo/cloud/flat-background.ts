// The model is asked for a flat green, magenta or white background. This checks that it gave one, and takes it away.

import { classifyBackgroundPixel, type PixelBuffer } from "../../character/photo/background-pixels";
import { borderPixels, floodFromBorder } from "../../rig/cutout/pixels/flood";
import type { Pixels } from "../../rig/pixels";
import { borderColor, clearBackdrop } from "../background/backdrop";

/** The background's share of the border, and of the picture as far as it is joined to the border. */
const [LEAST_EDGE_COVERAGE, LEAST_CONNECTED_COVERAGE] = [0.98, 0.45];

const asPixels = ({ width, height, pixels }: PixelBuffer): Pixels => ({
  width,
  height,
  data: new Uint8ClampedArray(pixels.buffer, pixels.byteOffset, pixels.length),
});

/** Whether the subject stands before nothing at all, or before a single color that is allowed. */
export function detectFlatBackground(image: PixelBuffer): boolean {
  const cleared = { ...image, pixels: image.pixels.slice() };
  const color = borderColor(asPixels(cleared));
  if (color && !classifyBackgroundPixel(Uint8Array.of(...color, 255), 0)) return false;
  removeFlatBackground(cleared);
  const belongs = (pixel: number) =>
    color ? cleared.pixels[4 * pixel + 3]! < 255 : classifyBackgroundPixel(image.pixels, 4 * pixel) === "transparent";
  const border = borderPixels(image);
  return (
    border.filter(belongs).length >= LEAST_EDGE_COVERAGE * border.length &&
    floodFromBorder(image, belongs).length >= LEAST_CONNECTED_COVERAGE * image.width * image.height
  );
}

/** Makes the color of the border transparent, in place. */
export function removeFlatBackground(image: PixelBuffer): void {
  const pixels = asPixels(image);
  const color = borderColor(pixels);
  if (color) clearBackdrop(pixels, color);
}
