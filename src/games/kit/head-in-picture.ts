import type { Pixels } from "../../rig/pixels";
import type { Rect } from "../../shell/geometry";

/** Whatever is narrower, in heights of the figure, is no head: a raised arm, loose hair. */
const LEAST_WIDTH = 1 / 14;
/** How much of the square around a head is covered. Below the chin a narrow neck leaves more of it free. */
const COVERED = 0.72;

const squareAround = (x: number, y: number, side: number): Rect => ({
  x: x - side / 2,
  y: y - side / 2,
  width: side,
  height: side,
});

/**
 * The square around the head of whoever fills a picture with nothing behind; null for one that can't be told from the
 * rest. An animal that is longer than high is shown whole, since its head may be at either end.
 */
export function findHead({ data, width, height }: Pixels): Rect | null {
  if (width > height) return squareAround(width / 2, height / 2, width);
  let [top, area, sumX] = [0, 0, 0];
  // No head makes up more than half of its figure.
  for (let y = 0; y < height / 2; y++) {
    for (let x = 0, run = 0; x <= width; x++) {
      if (x < width && data[(y * width + x) * 4 + 3]! > 128) run++;
      else {
        if (run > LEAST_WIDTH * height) {
          if (area === 0) top = y;
          area += run;
          sumX += run * (x - run / 2);
        }
        run = 0;
      }
    }
    const depth = y + 1 - top;
    if (area > 0 && area < COVERED * depth * depth) return squareAround(sumX / area, top + depth / 2, 1.3 * depth);
  }
  return null;
}
