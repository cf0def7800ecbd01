// What an empty screen would look like at each place of a picture. Light, shadow and a service's drifting paint change it
// slowly, so a coarse grid holds it, and goes on smoothly under the figure.

import type { Pixels } from "../../rig/pixels";
import type { Size } from "../../shell/geometry";
import { clamp } from "../../shell/numbers";

const SIDE = 24;
const CELLS = SIDE * SIDE;
/** A cell with fewer samples than this takes its color from those around it. */
const LEAST_SAMPLES = 3;
const SMOOTHING_PASSES = 12;

export class CleanScreen {
  /** The color at the place that was looked at last. */
  red = 0;
  green = 0;
  blue = 0;

  /** Red, green and blue of each cell. */
  readonly #colors = new Float32Array(3 * CELLS);
  readonly #sums = new Float32Array(3 * CELLS);
  readonly #counts = new Uint32Array(CELLS);
  readonly #isKnown = new Uint8Array(CELLS);
  /** The cells between whose centers each column and row lies: the first one's index, and the second one's share. */
  readonly #columns: Float32Array;
  readonly #rows: Float32Array;

  constructor({ width, height }: Size) {
    const placesOf = (length: number) =>
      Float32Array.from({ length }, (_, index) => clamp(((index + 0.5) * SIDE) / length - 0.5, 0, SIDE - 1.001));
    this.#columns = placesOf(width);
    this.#rows = placesOf(height);
  }

  /** Learns from every other pixel of every other row of this kind. */
  learn({ data, width, height }: Pixels, kinds: Uint8Array, kind: number): void {
    const sums = this.#sums.fill(0);
    const counts = this.#counts.fill(0);
    const columns = this.#columns;
    for (let y = 1; y < height; y += 2) {
      const row = SIDE * Math.round(this.#rows[y]!);
      for (let x = 1; x < width; x += 2) {
        const pixel = y * width + x;
        if (kinds[pixel] !== kind) continue;
        const cell = row + ((columns[x]! + 0.5) | 0);
        counts[cell]!++;
        sums[3 * cell]! += data[4 * pixel]!;
        sums[3 * cell + 1]! += data[4 * pixel + 1]!;
        sums[3 * cell + 2]! += data[4 * pixel + 2]!;
      }
    }
    for (let cell = 0; cell < CELLS; cell++) {
      const count = counts[cell]!;
      this.#isKnown[cell] = Number(count >= LEAST_SAMPLES);
      for (let at = 3 * cell; at < 3 * cell + 3; at++) this.#colors[at] = sums[at]! / Math.max(1, count);
    }
    this.#goOnUnderFigure();
  }

  lookAt(x: number, y: number): void {
    const colors = this.#colors;
    const column = this.#columns[x]!;
    const row = this.#rows[y]!;
    const left = column | 0;
    const top = row | 0;
    const upper = 3 * (SIDE * top + left);
    const lower = upper + 3 * SIDE;
    const d = (column - left) * (row - top);
    const c = row - top - d;
    const b = column - left - d;
    const a = 1 - b - c - d;
    this.red = a * colors[upper]! + b * colors[upper + 3]! + c * colors[lower]! + d * colors[lower + 3]!;
    this.green = a * colors[upper + 1]! + b * colors[upper + 4]! + c * colors[lower + 1]! + d * colors[lower + 4]!;
    this.blue = a * colors[upper + 2]! + b * colors[upper + 5]! + c * colors[lower + 2]! + d * colors[lower + 5]!;
  }

  /** Ring by ring the unknown cells take the mean of those beside them, which then evens out. */
  #goOnUnderFigure(): void {
    const isKnown = this.#isKnown;
    const counts = this.#counts;
    for (let ring = 2; ring < SIDE + 2; ring++) {
      let isWhole = true;
      for (let cell = 0; cell < CELLS; cell++) {
        if (isKnown[cell]) continue;
        isWhole = false;
        if (this.#takeMean(cell, ring)) isKnown[cell] = ring;
      }
      if (isWhole) break;
    }
    for (let pass = 0; pass < SMOOTHING_PASSES; pass++)
      for (let cell = 0; cell < CELLS; cell++)
        if (counts[cell]! < LEAST_SAMPLES) this.#takeMean(cell, Number.POSITIVE_INFINITY);
  }

  /** Returns false when no cell beside it was known before that ring. */
  #takeMean(cell: number, ring: number): boolean {
    const colors = this.#colors;
    const column = cell % SIDE;
    let red = 0;
    let green = 0;
    let blue = 0;
    let count = 0;
    for (let side = 0; side < 4; side++) {
      if (side === 0 ? column === 0 : side === 1 && column === SIDE - 1) continue;
      const next = cell + (side === 0 ? -1 : side === 1 ? 1 : side === 2 ? -SIDE : SIDE);
      const known = next >= 0 && next < CELLS ? this.#isKnown[next]! : 0;
      if (known === 0 || known >= ring) continue;
      red += colors[3 * next]!;
      green += colors[3 * next + 1]!;
      blue += colors[3 * next + 2]!;
      count++;
    }
    if (count === 0) return false;
    colors[3 * cell] = red / count;
    colors[3 * cell + 1] = green / count;
    colors[3 * cell + 2] = blue / count;
    return true;
  }
}
