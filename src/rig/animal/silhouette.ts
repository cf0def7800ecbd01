import type { Point, Size } from "../../shell/geometry";
import { clamp } from "../../shell/numbers";
import type { Pixels } from "../pixels";
import { pointBetween, segmentsOf } from "../plane";

/** One number for each pixel, row by row. */
export type Field = Float32Array;

/** The length of the way to a pixel that can't be reached. */
export const UNREACHED = 1e4;
const SOLID_ALPHA = 96;
const NEIGHBORS = [
  [-1, 0],
  [-1, -1],
  [0, -1],
  [1, -1],
  [1, 0],
  [1, 1],
  [0, 1],
  [-1, 1],
] as const;

/** The shape of a cut-out at a small size, and distances in it. Points and lengths are in its pixels. */
export class Silhouette implements Size {
  readonly width: number;
  readonly height: number;
  /** How far each pixel is from the outline; 0 outside. */
  readonly depth: Field;
  readonly #nearestInside: Int32Array;

  constructor({ data, width, height }: Pixels) {
    this.width = width;
    this.height = height;
    const isInside = (pixel: number) => data[4 * pixel + 3]! >= SOLID_ALPHA;
    this.#nearestInside = this.#nearestOf(isInside);
    this.depth = this.distancesTo((pixel) => !isInside(pixel));
  }

  pointOf(pixel: number): Point {
    return { x: (pixel % this.width) + 0.5, y: Math.floor(pixel / this.width) + 0.5 };
  }

  pixelAt({ x, y }: Point): number {
    return clamp(Math.floor(y), 0, this.height - 1) * this.width + clamp(Math.floor(x), 0, this.width - 1);
  }

  /** The pixel itself, or the nearest one of the shape: what is said of that also holds for the soft edge beside it. */
  inside(pixel: number): number {
    return this.#nearestInside[pixel]!;
  }

  gapBetween(pixel: number, other: number): number {
    return Math.sqrt(this.#squaredGap(pixel, other));
  }

  /** As the crow flies, to the nearest pixel that is a target. */
  distancesTo(isTarget: (pixel: number) => boolean): Field {
    const distances = new Float32Array(this.width * this.height);
    const nearest = this.#nearestOf(isTarget);
    for (let pixel = 0; pixel < nearest.length; pixel++) distances[pixel] = this.gapBetween(pixel, nearest[pixel]!);
    return distances;
  }

  /** The shortest way to a line of points without leaving the shape, so that it never jumps from one leg to the next. */
  waysTo(...line: Point[]): Field {
    const steps = Array.from({ length: 65 }, (_, step) => step / 64);
    const points = segmentsOf([line[0]!, ...line]).flatMap(([from, to]) =>
      steps.map((step) => pointBetween(from, to, step)),
    );
    return this.waysFrom(
      points.map((point) => this.inside(this.pixelAt(point))),
      () => true,
    );
  }

  /** The same from some pixels, and only over those that are open. */
  waysFrom(starts: readonly number[], isOpen: (pixel: number) => boolean): Field {
    const { width, height, depth } = this;
    const ways = new Float32Array(width * height).fill(UNREACHED);
    const queue = [...starts];
    for (const pixel of queue) ways[pixel] = 0;
    for (const pixel of queue) {
      const x = pixel % width;
      const y = (pixel - x) / width;
      for (const step of NEIGHBORS) {
        const column = x + step[0];
        const row = y + step[1];
        const next = row * width + column;
        if (column < 0 || column >= width || row < 0 || row >= height || depth[next] === 0) continue;
        const way = ways[pixel]! + (step[0] && step[1] ? Math.SQRT2 : 1);
        if (way > ways[next]! - 0.01 || !isOpen(next)) continue;
        ways[next] = way;
        queue.push(next);
      }
    }
    return ways;
  }

  #squaredGap(pixel: number, other: number): number {
    if (other < 0) return UNREACHED ** 2;
    const { width } = this;
    return ((pixel % width) - (other % width)) ** 2 + (Math.floor(pixel / width) - Math.floor(other / width)) ** 2;
  }

  /** For each pixel the nearest target, handed from neighbor to neighbor in one sweep down and one up; -1 for none. */
  #nearestOf(isTarget: (pixel: number) => boolean): Int32Array {
    const count = this.width * this.height;
    const nearest = new Int32Array(count).map((_, pixel) => (isTarget(pixel) ? pixel : -1));
    for (const direction of [1, -1]) {
      const offsets = [1, this.width - 1, this.width, this.width + 1].map((offset) => offset * direction);
      for (let pixel = direction > 0 ? 0 : count - 1; pixel >= 0 && pixel < count; pixel += direction) {
        let best = this.#squaredGap(pixel, nearest[pixel]!);
        for (let index = 0; index < 4 && best > 0; index++) {
          const offered = nearest[pixel - offsets[index]!] ?? -1;
          const gap = this.#squaredGap(pixel, offered);
          if (gap >= best) continue;
          best = gap;
          nearest[pixel] = offered;
        }
      }
    }
    return nearest;
  }
}
