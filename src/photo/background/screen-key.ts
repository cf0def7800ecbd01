// Takes a green or magenta screen out of pictures and videos, as film compositors do: it estimates the clean screen at each
// place, and takes each pixel as a mixture of the figure and of the screen behind it. Green clothes are even, and darker
// or of another hue than what would be seen in their place.

import { isMagentaKeyColor } from "../../character/photo/background-pixels";
import type { Pixels } from "../../rig/pixels";
import type { Rgb } from "../../shell/color";
import { clamp01 } from "../../shell/numbers";
import { findCloth, LEAST_GREEN } from "./green-cloth";
import { CLOTH, EDGE, FIGURE, MIXTURE, memoryFor, SCREEN } from "./key-memory";
import { findOwnGreens } from "./own-greens";
import { distanceFromMixtures, distinctness, leadOf, shareOfScreen } from "./screen-colors";
import { leaveOutFolds } from "./screen-folds";
import { findScreen, MOST_CHANGE } from "./screen-search";

/** How far from cloth its color still decides. */
const CLOTH_REACH = 4;
/** How far fur and hair stand out, and how much of the figure in a row is more than a strand of them. */
const [FUR_REACH, SOLID] = [16, 4];
/** Up to this share of the screen's lead of green, a pixel has none of the screen. */
const TRACE = 0.06;
/** As far as this from what its color and the screen's can mix to, a source begins to count for less, and then for nothing. */
const [SLIGHTLY_OFF, FAR_OFF] = [12, 24];
/** So does one that the pixel is so much brighter than: red and green mix to the hue of blond hair, but not to its light. */
const [SLIGHTLY_BRIGHT, TOO_BRIGHT] = [1.2, 1.4];
/** Green's lead in skin and hair, for each level that red is ahead of blue. */
const HAIR_LEAD = -0.4;
/** Alpha below this is gone. */
const INVISIBLE_ALPHA = 20;

function invert(data: Uint8ClampedArray): void {
  for (let at = 0; at < data.length; at += 4) {
    data[at] = 255 - data[at]!;
    data[at + 1] = 255 - data[at + 1]!;
    data[at + 2] = 255 - data[at + 2]!;
  }
}

/**
 * Clears one picture, or the frames of one video in their order: what they have had in common for a while counts as
 * clothes. Frames of another size begin anew.
 */
export class ScreenKey {
  #memory = memoryFor({ width: 1, height: 1 });

  /** Makes the screen transparent, in place, and returns its share of the picture. Without one, nothing changes. */
  clear(pixels: Pixels): number {
    if (pixels.width !== this.#memory.width || pixels.height !== this.#memory.height) this.#memory = memoryFor(pixels);
    const screen = this.#memory.finder.find(pixels.data);
    if (!screen) return 0;
    // The negative of magenta is green, of a mixture the mixture of the negatives, and of a shadow a pale light.
    const isMagenta = isMagentaKeyColor(...screen);
    const color: Rgb = isMagenta ? [255 - screen[0], 255 - screen[1], 255 - screen[2]] : screen;
    if (isMagenta) invert(pixels.data);
    const isScreen = findScreen(pixels, color, isMagenta, this.#memory);
    const share = isScreen ? this.#clearAround(pixels, color, isMagenta) : 0;
    if (isMagenta) invert(pixels.data);
    return share;
  }

  #clearAround(pixels: Pixels, screen: Rgb, isNegative: boolean): number {
    const { clean, kinds } = this.#memory;
    clean.learn(pixels, kinds, SCREEN);
    const trace = TRACE * leadOf(...screen);
    const count = leaveOutFolds(pixels, this.#findGreens(pixels, Math.min(LEAST_GREEN, trace)), this.#memory);
    const hasCloth = findCloth(pixels, screen, isNegative, count, this.#memory);
    let end = this.#findSources(pixels, trace, count, hasCloth);
    // In the negative, hair is bluish.
    if (!isNegative && findOwnGreens(pixels, screen, count, this.#memory))
      end = this.#findSources(pixels, trace, end, true);
    return this.#unmix(pixels, end);
  }

  /** Lists what may hold some of the screen. Gaps in the figure, and whatever else looks like the clean screen, is screen. */
  #findGreens({ data, width, height }: Pixels, leastLead: number): number {
    const { kinds, greens, clean, unit } = this.#memory;
    const step = 4 * unit;
    const row = step * width;
    let count = 0;
    for (let y = 0, pixel = 0, at = 0; y < height; y++) {
      for (let x = 0; x < width; x++, pixel++, at += 4) {
        if (kinds[pixel] === SCREEN) continue;
        const r = data[at]!;
        const g = data[at + 1]!;
        const b = data[at + 2]!;
        if (leadOf(r, g, b) < leastLead) continue;
        clean.lookAt(x, y);
        let kind = MIXTURE;
        if (distinctness(clean, r, g, b) === 0) {
          const isEven =
            Math.abs(r - data[at - step]!) <= MOST_CHANGE &&
            Math.abs(r - data[at + step]!) <= MOST_CHANGE &&
            Math.abs(r - data[at - row]!) <= MOST_CHANGE &&
            Math.abs(r - data[at + row]!) <= MOST_CHANGE;
          kind = isEven ? SCREEN : EDGE;
        }
        kinds[pixel] = kind;
        if (kind !== SCREEN) greens[count++] = pixel;
      }
    }
    return count;
  }

  /**
   * Finds for each mixture the color of the figure in it, which is that a little further inside. Returns how many greens
   * there are with those that it adds.
   */
  #findSources({ data, width }: Pixels, trace: number, count: number, hasCloth: boolean): number {
    const { kinds, greens, depths, queue, sources, unit } = this.#memory;
    for (let index = 0; index < count; index++) {
      const pixel = greens[index]!;
      if (kinds[pixel] === CLOTH) continue;
      const at = 4 * pixel;
      kinds[pixel] = leadOf(data[at]!, data[at + 1]!, data[at + 2]!) <= trace ? FIGURE : MIXTURE;
      sources[pixel] = -1;
    }
    let all = count;
    let end = 0;
    // First from deep inside. The tips of fur and hair hold too much of the screen to tell the figure's color.
    for (const [kind, least] of [
      [CLOTH, 1],
      [FIGURE, 4 * unit],
      [FIGURE, 1],
    ] as const) {
      if (kind === CLOTH && !hasCloth) continue;
      const start = end;
      const reach = kind === CLOTH ? CLOTH_REACH * unit : 254;
      for (let index = 0; index < count; index++) {
        const pixel = greens[index]!;
        if (kinds[pixel] !== MIXTURE || sources[pixel] !== -1) continue;
        for (let side = 0; side < 4; side++) {
          const step = side === 0 ? -1 : side === 1 ? 1 : side === 2 ? -width : width;
          if (kinds[pixel + step] !== kind || kinds[pixel + least * step] !== kind) continue;
          const inside = this.#lookInside(data, pixel, step);
          // What lies at the outline is a mixture, too, of which too little is screen to tell it by its color alone.
          for (let depth = 1, next = pixel + step; kind === FIGURE && depth <= 2 * unit; depth++, next += step) {
            if (next === inside || kinds[next] !== FIGURE) break;
            kinds[next] = MIXTURE;
            sources[next] = inside;
            greens[all++] = next;
          }
          sources[pixel] = inside;
          depths[pixel] = 1;
          queue[end++] = pixel;
          break;
        }
      }
      for (let index = start; index < end; index++) {
        const pixel = queue[index]!;
        const depth = depths[pixel]!;
        if (depth >= reach) continue;
        for (let side = 0; side < 4; side++) {
          const next = pixel + (side === 0 ? -1 : side === 1 ? 1 : side === 2 ? -width : width);
          if (kinds[next] === FIGURE && least > 1 && this.#isTip(data, next, sources[pixel]!, trace)) {
            kinds[next] = MIXTURE;
            sources[next] = -1;
            greens[all++] = next;
          }
          if (kinds[next] !== MIXTURE || sources[next] !== -1) continue;
          sources[next] = sources[pixel]!;
          depths[next] = depth + 1;
          queue[end++] = next;
        }
      }
    }
    return all;
  }

  /** Whether a pixel of the figure is thin, and greener than what lies further inside. */
  #isTip(data: Uint8ClampedArray, pixel: number, source: number, trace: number): boolean {
    const { unit, width } = this.#memory;
    const leadAt = (place: number) => leadOf(data[4 * place]!, data[4 * place + 1]!, data[4 * place + 2]!);
    // The kinds don't tell: what was found to be a tip is a mixture by now, and the next one would seem thin beside it.
    const isGreen = (place: number) => leadAt(place) > trace;
    return (
      leadAt(pixel) > leadAt(source) + 20 &&
      (isGreen(pixel - 2 * unit) || isGreen(pixel + 2 * unit)) &&
      (isGreen(pixel - 2 * unit * width) || isGreen(pixel + 2 * unit * width))
    );
  }

  /** The least green pixel on the way from an outline into the figure, since the screen's color reaches into fur. */
  #lookInside(data: Uint8ClampedArray, pixel: number, step: number): number {
    const { kinds, unit } = this.#memory;
    const kind = kinds[pixel + step];
    let inside = pixel + step;
    let least = Number.POSITIVE_INFINITY;
    let run = 0;
    for (let next = inside, depth = 1; depth <= FUR_REACH * unit && run < SOLID * unit; depth++, next += step) {
      if (kinds[next] === kind) {
        run++;
        const lead = leadOf(data[4 * next]!, data[4 * next + 1]!, data[4 * next + 2]!);
        if (lead >= least) continue;
        least = lead;
        inside = next;
      } else if (kind === FIGURE && kinds[next] === MIXTURE) {
        // A gap between strands, behind which the figure goes on.
        run = 0;
      } else break;
    }
    return inside;
  }

  /** Takes the screen's share out of each mixture's alpha and color. Returns the share of pixels that are gone. */
  #unmix({ data, width }: Pixels, count: number): number {
    const { kinds, greens, sources, clean } = this.#memory;
    let gone = 0;
    for (let pixel = 0; pixel < kinds.length; pixel++) {
      if (kinds[pixel] !== SCREEN) continue;
      data[4 * pixel + 3] = 0;
      gone++;
    }
    for (let index = 0; index < count; index++) {
      const pixel = greens[index]!;
      const kind = kinds[pixel];
      if (kind === FIGURE) continue;
      const at = 4 * pixel;
      clean.lookAt(pixel % width, (pixel / width) | 0);
      const r = data[at]!;
      const g = data[at + 1]!;
      const b = data[at + 2]!;
      if (kind === CLOTH) {
        data[at + 3]! *= distinctness(clean, r, g, b);
        continue;
      }
      // Some are listed twice.
      kinds[pixel] = FIGURE;
      const hasSource = sources[pixel] !== -1;
      const source = hasSource ? sources[pixel]! : pixel;
      const front = 4 * source;
      const isCloth = kinds[source] === CLOTH;
      // Long hair hangs beside clothes of another color.
      const distance = isCloth ? 0 : distanceFromMixtures(clean, data, pixel, source);
      const mixture = shareOfScreen(clean, data, pixel, source);
      const fit = hasSource
        ? clamp01((FAR_OFF - distance) / (FAR_OFF - SLIGHTLY_OFF)) *
          clamp01((TOO_BRIGHT - mixture.light) / (TOO_BRIGHT - SLIGHTLY_BRIGHT))
        : 0;
      const lead = leadOf(r, g, b);
      const screenLead = leadOf(clean.red, clean.green, clean.blue);
      const ownLead = isCloth ? leadOf(data[front]!, data[front + 1]!, data[front + 2]!) : HAIR_LEAD * Math.abs(r - b);
      let share = (lead - ownLead) / Math.max(30, screenLead - ownLead);
      if (!isCloth) share += fit * (mixture.share - share);
      else if (lead > 0.9 * ownLead) {
        // A video smears colors more than brightness.
        const red = clean.red - data[front]!;
        const green = clean.green - data[front + 1]!;
        const blue = clean.blue - data[front + 2]!;
        const along = (r - data[front]!) * red + (g - data[front + 1]!) * green + (b - data[front + 2]!) * blue;
        share = Math.max(share, along / Math.max(900, red * red + green * green + blue * blue));
      }
      share = clamp01(share);
      const alpha = data[at + 3]! * clamp01((1 - TRACE - share) / (1 - 2 * TRACE));
      if (alpha < INVISIBLE_ALPHA) {
        data[at + 3] = 0;
        gone++;
        continue;
      }
      data[at + 3] = alpha;
      const rest = 1 / (1 - Math.min(0.9, share));
      let red = (r - share * clean.red) * rest;
      let green = (g - share * clean.green) * rest;
      let blue = (b - share * clean.blue) * rest;
      // The thinner the figure's share is, the less can be told of its color.
      const trust = isCloth ? Math.min(1, 8 * share) : fit * clamp01(1.6 * share - 0.3);
      red += (data[front]! - red) * trust;
      green += (data[front + 1]! - green) * trust;
      blue += (data[front + 2]! - blue) * trust;
      data[at] = red;
      if (!isCloth) {
        // Green leads nowhere in the figure. Towards the screen it has no more of it than what lies further inside.
        const hue = Math.min(1, data[front + 1]! / (Math.max(data[front]!, data[front + 2]!) + 1));
        green = Math.min(green, Math.max(red, blue) * (1 - fit * Math.min(1, 3 * share) * (1 - hue)));
      }
      data[at + 1] = green;
      data[at + 2] = blue;
    }
    return gone / kinds.length;
  }
}
