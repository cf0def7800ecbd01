import { borderPixels, floodFromBorder } from "../../rig/cutout/pixels/flood";
import type { Pixels } from "../../rig/pixels";

const LEAST_BORDER_SHARE = 0.7;
const LEAST_AREA_SHARE = 0.05;

function isNearWhite(red: number, green: number, blue: number): boolean {
  const darkest = Math.min(red, green, blue);
  return darkest >= 218 && Math.max(red, green, blue) - darkest <= 28;
}

/** Clears a white or pale gray backdrop in place, and returns whether there was one. What the subject encloses stays. */
export function removeUniformLightBackground(pixels: Pixels): boolean {
  const { data, width, height } = pixels;
  const isLight = (pixel: number) => isNearWhite(data[4 * pixel]!, data[4 * pixel + 1]!, data[4 * pixel + 2]!);
  const backdrop = floodFromBorder(pixels, isLight);
  const onBorder = borderPixels(pixels).filter(isLight).length;
  if (onBorder < LEAST_BORDER_SHARE * 2 * (width + height - 2) || backdrop.length < LEAST_AREA_SHARE * width * height)
    return false;
  for (const pixel of backdrop) data.fill(0, 4 * pixel, 4 * pixel + 4);
  return true;
}
