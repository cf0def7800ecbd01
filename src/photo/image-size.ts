import type { Size } from "../shell/geometry";

/** Returns why a decoded picture can't be used, or null. */
export function checkImageSize({ width, height }: Size): "tooSmall" | "tooWide" | "tooManyPixels" | null {
  if (Math.min(width, height) < 64) return "tooSmall";
  if (Math.max(width, height) > 8192) return "tooWide";
  return width * height > 32_000_000 ? "tooManyPixels" : null;
}
