/*
 * Measures how an image's opaque pixels fall into connected regions by flood filling from each
 * pixel in turn. One queue serves all regions, so its length is also the total.
 */
import { type AlphaImage, OPAQUE_ALPHA } from "./alpha-probes";

/** Counts of opaque pixels: in the two largest regions, and in all. */
export interface AlphaComponents {
  largest: number;
  second: number;
  total: number;
}

/** Pixels that touch at a corner belong to one region. */
export function measureAlphaComponents({ width, height, data }: AlphaImage): AlphaComponents {
  const seen = new Uint8Array(width * height);
  const queue = new Int32Array(width * height);
  let total = 0;
  let largest = 0;
  let second = 0;
  const enter = (pixel: number) => {
    // The negated comparison also turns away a pixel whose alpha is missing from short data.
    if (seen[pixel] || !(data[pixel * 4 + 3]! >= OPAQUE_ALPHA)) return;
    seen[pixel] = 1;
    queue[total++] = pixel;
  };
  for (let first = 0; first < seen.length; first++) {
    const start = total;
    enter(first);
    for (let next = start; next < total; next++) {
      const x = queue[next]! % width;
      const y = (queue[next]! - x) / width;
      for (let row = Math.max(0, y - 1); row <= y + 1 && row < height; row++) {
        for (let column = Math.max(0, x - 1); column <= x + 1 && column < width; column++) enter(row * width + column);
      }
    }
    // `second` goes first, while `largest` is still the old one: sizes 3, then 5, give 3 and 5.
    second = Math.max(second, Math.min(largest, total - start));
    largest = Math.max(largest, total - start);
  }
  return { largest, second, total };
}
