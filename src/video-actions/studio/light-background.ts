import { connectedRegions, isOnBorder } from "../../rig/cutout/pixels/flood";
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
  const backdrop: Int32Array[] = [];
  let [onBorder, area] = [0, 0];
  for (const region of connectedRegions(pixels, isLight)) {
    const touching = region.reduce((count, pixel) => count + Number(isOnBorder(pixels, pixel)), 0);
    if (touching === 0) continue;
    backdrop.push(region);
    onBorder += touching;
    area += region.length;
  }
  if (onBorder < LEAST_BORDER_SHARE * 2 * (width + height - 2) || area < LEAST_AREA_SHARE * width * height)
    return false;
  for (const region of backdrop) for (const pixel of region) data.fill(0, 4 * pixel, 4 * pixel + 4);
  return true;
}
