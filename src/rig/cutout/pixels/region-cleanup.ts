// Holes and stray fragments. Both routines work in place and count the pixels they change.
import type { Pixels } from "../../pixels";
import { connectedRegions, forEachNeighbor, hasAllPixels, isOnBorder } from "./flood";

/** Paints enclosed transparent areas of up to `areaRatio` of the picture with the mean color of their rim. */
export function fillSmallHoles(pixels: Pixels, areaRatio = 0.012): number {
  if (!hasAllPixels(pixels)) return 0;
  const { data, width, height } = pixels;
  const isTransparent = (pixel: number) => data[pixel * 4 + 3]! < 32;
  const largest = Math.max(16, Math.round(width * height * areaRatio));
  let filled = 0;
  for (const hole of connectedRegions(pixels, isTransparent)) {
    if (hole.length > largest || hole.some((pixel) => isOnBorder(pixels, pixel))) continue;
    const rim: number[] = [];
    for (const pixel of hole) forEachNeighbor(pixels, pixel, (next) => isTransparent(next) || rim.push(next));
    const mean = (channel: number) =>
      Math.round(rim.reduce((sum, pixel) => sum + data[pixel * 4 + channel]!, 0) / rim.length);
    const color = [mean(0), mean(1), mean(2), Math.max(192, mean(3))];
    for (const pixel of hole) data.set(color, pixel * 4);
    filled += hole.length;
  }
  return filled;
}

/** Clears everything that isn't connected with the largest visible region; of equals the first stays. */
export function keepLargestComponent(pixels: Pixels): number {
  if (!hasAllPixels(pixels)) return 0;
  const { data } = pixels;
  const regions = connectedRegions(pixels, (pixel) => data[pixel * 4 + 3]! >= 8);
  let cleared = 0;
  for (const fragment of regions.sort((a, b) => b.length - a.length).slice(1)) {
    for (const pixel of fragment) data[pixel * 4 + 3] = 0;
    cleared += fragment.length;
  }
  return cleared;
}
