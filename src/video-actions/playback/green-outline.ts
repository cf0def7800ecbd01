// The outline of a figure before a green screen, whose pixels are mixtures of the two.

import type { Size } from "../../shell/geometry";
import { clamp01 } from "../../shell/numbers";

/** What tells how green a pixel is: its green above the mean of red and blue, out of its green, and out of this. */
export const GREENEST = 250;
/** Stands in its place where there is nothing but the screen. */
export const SCREEN = 255;

const INVISIBLE_ALPHA = 24;

/** How deep, in pixels, the screen's color may reach into a figure in a frame of this width. Compression smears it. */
const outlineDepth = (width: number) => Math.max(5, Math.round(width / 36));
/** Deeper, as between an arm and the body, green still is the screen's where it fades so much from pixel to pixel. */
const FADING = 6;
/** In the middle of a thin part, green is the figure's own from this share of that depth on. */
const THIN = 0.6;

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
      const own = this.#greenInside(pixel);
      this.greens[pixel] = own;
      const at = 4 * pixel;
      const back = 4 * this.#behind[index]!;
      const share = clamp01(excessOver(own, data, at) / Math.max(LEAST_CONTRAST, excessOver(own, data, back)));
      const cover = 1 - Math.max(0, share - TRACE);
      const alpha = Math.min(data[at + 3]!, 255 * cover * cover);
      if (alpha <= INVISIBLE_ALPHA) {
        data[at + 3] = 0;
        vanished++;
        continue;
      }
      data[at + 3] = alpha;
      for (let channel = 0; channel < 3; channel++)
        data[at + channel] = (data[at + channel]! - share * data[back + channel]!) / (1 - share);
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

  /** How green the figure itself is at a pixel of its outline: as green as on the side away from the screen. */
  #greenInside(pixel: number): number {
    const greens = this.greens;
    const depths = this.#depths;
    const depth = depths[pixel]!;
    let inside = -1;
    for (const step of this.#steps) {
      const isScreenward = depth === 1 ? greens[pixel + step] === SCREEN : depths[pixel + step] === depth - 1;
      if (!isScreenward) continue;
      const next = pixel - step;
      const isInside = greens[next] !== SCREEN && (depths[next] === 0 || depths[next]! > depth);
      if (isInside && greens[next]! > inside) inside = greens[next]!;
    }
    if (inside >= 0) return inside;
    return depth > THIN * this.#deepest ? greens[pixel]! : 0;
  }
}
