import type { Size } from "../../../shell/geometry";
import type { Pixels } from "../../pixels";

export const hasAllPixels = ({ data, width, height }: Pixels) =>
  width > 0 && height > 0 && data.length >= width * height * 4;

/** Visits the pixels to the left and right of a pixel, above and below it, as far as they exist. */
export function forEachNeighbor({ width, height }: Size, pixel: number, visit: (next: number, from: number) => void) {
  const column = pixel % width;
  if (column > 0) visit(pixel - 1, pixel);
  if (column < width - 1) visit(pixel + 1, pixel);
  if (pixel >= width) visit(pixel - width, pixel);
  if (pixel < width * (height - 1)) visit(pixel + width, pixel);
}

export function isOnBorder({ width, height }: Size, pixel: number): boolean {
  const column = pixel % width;
  return column === 0 || column === width - 1 || pixel < width || pixel >= width * (height - 1);
}

/** The connected regions of the pixels that belong, each as its pixel indices, in the order of their first pixels. */
export function connectedRegions(size: Size, belongs: (pixel: number) => boolean): Int32Array[] {
  const count = size.width * size.height;
  const seen = new Uint8Array(count);
  const queue = new Int32Array(count);
  const regions: Int32Array[] = [];
  let end = 0;
  const enter = (pixel: number) => {
    if (seen[pixel] || !belongs(pixel)) return;
    seen[pixel] = 1;
    queue[end++] = pixel;
  };
  for (let pixel = 0; pixel < count; pixel++) {
    const start = end;
    enter(pixel);
    for (let next = start; next < end; next++) forEachNeighbor(size, queue[next]!, enter);
    if (end > start) regions.push(queue.subarray(start, end));
  }
  return regions;
}

/** For each pixel that belongs, its steps from the nearest one that doesn't or from outside; 0 beyond `limit` steps. */
export function edgeDistances(size: Size, belongs: (pixel: number) => boolean, limit: number): Uint8Array {
  const distances = new Uint8Array(size.width * size.height);
  const queue: number[] = [];
  const enter = (pixel: number, from: number) => {
    if (distances[pixel] || !belongs(pixel)) return;
    distances[pixel] = distances[from]! + 1;
    queue.push(pixel);
  };
  for (let pixel = 0; pixel < distances.length; pixel++) {
    if (!belongs(pixel)) continue;
    const isSurrounded =
      !isOnBorder(size, pixel) &&
      belongs(pixel - 1) &&
      belongs(pixel + 1) &&
      belongs(pixel - size.width) &&
      belongs(pixel + size.width);
    if (!isSurrounded) enter(pixel, pixel);
  }
  for (const pixel of queue) {
    if (distances[pixel]! < limit) forEachNeighbor(size, pixel, enter);
  }
  return distances;
}

/** For each pixel that belongs, the nearest source in steps over pixels that belong; -1 for one that none reaches. */
export function nearestSources(
  size: Size,
  belongs: (pixel: number) => boolean,
  isSource: (pixel: number) => boolean,
): Int32Array {
  const sources = new Int32Array(size.width * size.height).fill(-1);
  const queue: number[] = [];
  const enter = (pixel: number, source: number) => {
    if (sources[pixel] !== -1 || !belongs(pixel)) return;
    sources[pixel] = source;
    queue.push(pixel);
  };
  for (let pixel = 0; pixel < sources.length; pixel++) {
    if (belongs(pixel)) forEachNeighbor(size, pixel, (next) => isSource(next) && enter(pixel, next));
  }
  for (const pixel of queue) forEachNeighbor(size, pixel, (next) => enter(next, sources[pixel]!));
  return sources;
}

/** The indices of a picture's outermost pixels, each once. */
export function borderPixels({ width, height }: Size): number[] {
  const border = new Set<number>();
  for (let column = 0; column < width; column++) border.add(column).add((height - 1) * width + column);
  for (let row = 1; row < height - 1; row++) border.add(row * width).add(row * width + width - 1);
  return [...border];
}

/** The indices of the pixels that belong and are joined to the border by others that do. */
export function floodFromBorder(size: Size, belongs: (pixel: number) => boolean): Int32Array {
  const seen = new Uint8Array(size.width * size.height);
  const queue = new Int32Array(seen.length);
  let end = 0;
  const enter = (pixel: number) => {
    if (seen[pixel]) return;
    seen[pixel] = 1;
    if (belongs(pixel)) queue[end++] = pixel;
  };
  for (const pixel of borderPixels(size)) enter(pixel);
  for (let next = 0; next < end; next++) forEachNeighbor(size, queue[next]!, enter);
  return queue.subarray(0, end);
}
