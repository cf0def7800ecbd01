/*
 * Draws a picture onto a surface of the wanted size and reads the scaled pixels back.
 */
import type { Size } from "../../shell/geometry";
import { createSurface, type Picture } from "../../shell/window/surface";
import type { Pixels } from "../pixels";

export function scaledSize({ width, height }: Size, scale: number): Size {
  // Each side is at least 1, since an empty surface has no pixels to read: 300 by 2 at 0.1 gives
  // 30 by 1.
  return { width: Math.max(1, Math.round(width * scale)), height: Math.max(1, Math.round(height * scale)) };
}

/** The picture's pixels at the given size. */
export function readPixels(picture: Picture, { width, height }: Size): Pixels {
  const surface = createSurface(width, height, { willReadFrequently: true });
  surface.imageSmoothingQuality = "high";
  surface.drawImage(picture, 0, 0, width, height);
  return { data: surface.getImageData(0, 0, width, height).data, width, height };
}
