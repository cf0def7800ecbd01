import { boundsWhere } from "../../rig/cutout/pixels/patch";
import type { Rect, Size } from "../../shell/geometry";

/** Red, green, blue and alpha of each pixel, row by row. A pixel's offset is (row × width + column) × 4. */
export type PixelBytes = Uint8Array<ArrayBuffer> | Uint8ClampedArray<ArrayBuffer>;

export interface PixelBuffer extends Size {
  pixels: PixelBytes;
}

export type BackgroundPixelKind = "transparent" | "green-screen" | "blank-white";

const MOST_BACKGROUND_ALPHA = 24;
const MOST_EMPTY_ALPHA = 8;

export function rgbDistanceAt(pixels: PixelBytes, offset: number, red: number, green: number, blue: number): number {
  return Math.sqrt(
    (pixels[offset]! - red) ** 2 + (pixels[offset + 1]! - green) ** 2 + (pixels[offset + 2]! - blue) ** 2,
  );
}

// Ratios are compared in hundredths: 1.1 × 210 is a hair above 231 in floating point.

/** Whether a background's color is magenta. */
export function isMagentaKeyColor(red: number, green: number, blue: number): boolean {
  return red >= 130 && blue >= 90 && green <= 105 && 100 * red >= 145 * green && 100 * blue >= 115 * green;
}

/** Whether a background's color is green. Clothes pass too: never judge a subject's pixels by this. */
export function isGreenKeyColor(red: number, green: number, blue: number): boolean {
  const rival = Math.max(red, blue);
  return green >= 76 && green - rival >= 20 && 100 * green >= 110 * rival;
}

/** Null for a pixel that belongs to none of the allowed flat backgrounds. */
export function classifyBackgroundPixel(pixels: PixelBytes, offset: number): BackgroundPixelKind | null {
  if (pixels[offset + 3]! <= MOST_BACKGROUND_ALPHA) return "transparent";
  const red = pixels[offset]!;
  const green = pixels[offset + 1]!;
  const blue = pixels[offset + 2]!;
  if (isGreenKeyColor(red, green, blue)) return "green-screen";
  const darkest = Math.min(red, green, blue);
  return darkest >= 228 && Math.max(red, green, blue) - darkest <= 26 ? "blank-white" : null;
}

/** The box around all that is visible, in fractions of the picture; the whole picture when nothing is. */
export function alphaContentBounds({ width, height, pixels }: PixelBuffer): Rect {
  const box = boundsWhere({ x: 0, y: 0, width, height }, (index) => pixels[index * 4 + 3]! > MOST_EMPTY_ALPHA);
  if (!box) return { x: 0, y: 0, width: 1, height: 1 };
  return { x: box.x / width, y: box.y / height, width: box.width / width, height: box.height / height };
}
