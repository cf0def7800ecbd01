// The outline of a figure before a green screen, whose pixels are mixtures of the two.

import type { Size } from "../../shell/geometry";
import { clamp01 } from "../../shell/numbers";

/** What tells how green a pixel is: its green above the mean of red and blue, out of its green, and out of this. */
export const GREENEST = 250;
/** Stands in its place where there is nothing but the screen. */
export const SCREEN = 255;

const INVISIBLE_ALPHA = 24;

/** How deep, in pixels, the screen's color may reach into a figure in a frame of this width. Compression smears it. */
const outlineDepth = (width: number) => Math.max(6, Math.round(width / 26));
/** Deeper, as between an arm and the body, green still is the screen's where it fades so much from pixel to pixel. */
const FADING = 6;
/** In the middle of a thin part, green is the figure's own from this share of that depth on; even green from the second. */
const [THIN, EVEN_AND_THIN] = [0.6, 0.35];

/** Up to this share of that depth, the colors of a green figure are too smeared to be told from the screen's. */
const SMEARED = 1 / 4;

/** The depth of a pixel that is clear: nothing lies further inside. */
const CLEAR = 255;

/** How much greener than the figure the screen must be for the two to be told apart in a mixture. */
const LEAST_CONTRAST = 40;
/** Smaller shares of the screen are noise. */
const TRACE = 0.04;

/** How far a pixel's green lies above the mean of its red and blue, beyond what it would in a figure as green as `own`. */
function excessOver(own: number, data: Uint8ClampedArray, at: number): number {
  return data[at + 1]! * (1 - own / GREENEST) - (data[at]! + data[at + 2]!) / 2;
}

/** Clears the outlines in frames of one size, in memory that it uses again. */
export class GreenOutline {
  readonly #steps: readonly number[];
  readonly #deepest: number;
  /** The steps from the screen to each pixel of the outline; 0 for all others. */
  readonly #depths: Uint8Array;
  /** For each pixel of the outline, in the order of their depths, the one of the screen that is behind it. */
  readonly #behind: Int32Array;

  /** @param greens How green each pixel of the frame is, or `SCREEN`. */
  constructor(
    { width, height }: Size,
    private readonly greens: Uint8Array,
  ) {
    this.#steps = [-1, 1, -width, width];
    this.#deepest = outlineDepth(width);
    this.#depths = new Uint8Array(width * height);
    this.#behind = new Int32Array(width * height);
  }

  /**
   * Takes the screen's share out of the outline, and returns how many pixels vanish.
   * @param queue Begins with the `count` pixels that are green but no screen, and is overwritten.
   */
  clear(data: Uint8ClampedArray, queue: Int32Array, count: number): number {
    this.#depths.fill(0);
    let vanished = 0;
    // From the inside to the screen, so that each pixel learns from the one before how green the figure is.
    for (let index = this.#find(queue, count) - 1; index >= 0; index--) {
      const pixel = queue[index]!;
      const inside = this.#insideOf(pixel);
      const own = inside === -1 ? 0 : this.greens[inside]!;
      this.greens[pixel] = own;
      const isSmeared = own > 0 && this.#depths[pixel]! <= SMEARED * this.#deepest;
      this.#depths[pixel] = CLEAR;
      const [at, front, back] = [4 * pixel, 4 * inside, 4 * this.#behind[index]!];
      let share = excessOver(own, data, at) / Math.max(LEAST_CONTRAST, excessOver(own, data, back));
      if (isSmeared) {
        const contrast = Math.max(LEAST_CONTRAST, data[back + 1]! - data[front + 1]!);
        share = Math.max(share, (data[at + 1]! - data[front + 1]!) / contrast);
      }
      share = clamp01(share);
      const cover = 1 - Math.max(0, share - TRACE);
      const alpha = Math.min(data[at + 3]!, 255 * cover * cover);
      data[at + 3] = alpha;
      if (alpha <= INVISIBLE_ALPHA) {
        data[at + 3] = 0;
        vanished++;
      }
      for (let channel = 0; channel < 3; channel++) {
        if (isSmeared) data[at + channel] = data[front + channel]!;
        else if (share < 1) data[at + channel] = (data[at + channel]! - share * data[back + channel]!) / (1 - share);
      }
    }
    return vanished;
  }

  /** Leaves only the outline in the queue, from the screen inwards, and returns its length. */
  #find(queue: Int32Array, count: number): number {
    const greens = this.greens;
    const depths = this.#depths;
    const behind = this.#behind;
    let end = 0;
    for (let index = 0; index < count; index++) {
      const pixel = queue[index]!;
      const step = this.#steps.find((step) => greens[pixel + step] === SCREEN);
      if (step === undefined) continue;
      depths[pixel] = 1;
      behind[end] = pixel + step;
      queue[end++] = pixel;
    }
    for (let index = 0; index < end; index++) {
      const pixel = queue[index]!;
      const depth = depths[pixel]!;
      const greenest = depth < this.#deepest ? GREENEST : greens[pixel]! - FADING;
      for (const step of this.#steps) {
        const next = pixel + step;
        if (depths[next] !== 0 || greens[next] === 0 || greens[next]! > greenest) continue;
        depths[next] = depth + 1;
        behind[end] = behind[index]!;
        queue[end++] = next;
      }
    }
    return end;
  }

  /**
   * The greenest pixel next to one of the outline on the side away from the screen; the same one in the middle of a thin
   * part, or -1.
   */
  #insideOf(pixel: number): number {
    const depth = this.#depths[pixel]!;
    let [inside, away] = [-1, 0];
    for (const step of this.#steps) {
      const next = pixel + step;
      if (depth === 1 ? this.greens[next] !== SCREEN : this.#depths[next] !== depth - 1) continue;
      away -= step;
      inside = this.#greenerInside(inside, pixel - step, depth);
    }
    inside = this.#greenerInside(inside, pixel + away, depth);
    if (inside !== -1) return inside;
    const isOwn = depth > THIN * this.#deepest || (depth > EVEN_AND_THIN * this.#deepest && this.#isEven(pixel));
    return isOwn ? pixel : -1;
  }

  /** Cloth has one green, while a mixture with the screen has many. */
  #isEven(pixel: number): boolean {
    const green = this.greens[pixel]!;
    return this.#steps.every((step) => {
      const next = this.greens[pixel + step]!;
      return next !== SCREEN && Math.abs(next - green) < FADING;
    });
  }

  #greenerInside(inside: number, next: number, depth: number): number {
    const green = this.greens[next]!;
    const isInside = green !== SCREEN && (this.#depths[next] === 0 || this.#depths[next]! > depth);
    return isInside && (inside === -1 || green > this.greens[inside]!) ? next : inside;
  }
}
