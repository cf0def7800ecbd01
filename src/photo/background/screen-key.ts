// Takes a green or magenta screen out of pictures and videos, as film compositors do: it estimates the clean screen at each
// place, and takes each pixel as a mixture of the figure and of the screen behind it. Green clothes are even, and darker
// or of another hue than what would be seen in their place.

import { isMagentaKeyColor } from "../../character/photo/background-pixels";
import type { Pixels } from "../../rig/pixels";
import type { Rgb } from "../../shell/color";
import type { Size } from "../../shell/geometry";
import { clamp01 } from "../../shell/numbers";
import { CleanScreen } from "./clean-screen";
import { distinctness, ScreenFinder } from "./screen-colors";

/** What a pixel shows. A mixture is what is left when all others are known. */
const [MIXTURE, SCREEN, FIGURE, CLOTH] = [0, 1, 2, 3];

/** Light and shadow change a screen by no more than this over two pixels; a shadow, which leaves its hue, by the second. */
const [MOST_CHANGE, MOST_SHADING] = [16, 30];
/** How dark a shadow may be, and how pale a light, out of the screen's usual green and its usual purity. */
const [DARKEST, PALEST] = [0.25, 0.5];
/** A screen is found where a pixel's surroundings are even, too, so that it doesn't enter clothes through a soft edge. */
const [EVEN, EVEN_AROUND, LIKE_SCREEN] = [1, 2, 3];

/** The sizes below are for a picture that is so many pixels wide or high. */
const USUAL_SIDE = 300;
/** Cloth this deep is cloth; what is thinner must have the hue of other cloth in the picture, and so much of that. */
const [THICK, THIN, LEAST_CLOTH] = [3, 2, 0.0006];
/** How far from cloth its color still decides. */
const CLOTH_REACH = 4;
/** Green's least lead over red and blue in cloth, and how far neighbors in it may differ in hue and in brightness. */
const [LEAST_GREEN, HUE_NOISE, MOST_FOLD] = [12, 12, 28];
/** Hues are counted by red's and blue's sixteenths of green. */
const HUES = 16;

/** Whatever has less screen than this stands before something else, such as a lawn. */
const LEAST_SCREEN = 0.05;
/** Up to this share of the screen's lead of green, a pixel has none of the screen. */
const TRACE = 0.06;
/** Alpha below this is gone. */
const INVISIBLE_ALPHA = 20;

const leadOf = (red: number, green: number, blue: number) => green - Math.max(red, blue);

function memoryFor(size: Size) {
  const { width, height } = size;
  const count = width * height;
  return {
    width,
    height,
    finder: new ScreenFinder(size),
    unit: Math.max(1, Math.round(Math.min(width, height) / USUAL_SIDE)),
    kinds: new Uint8Array(count),
    evenness: new Uint8Array(count),
    /** How deep in even cloth a pixel lies, and later how far from it. */
    depths: new Uint8Array(count),
    queue: new Int32Array(count),
    /** The pixel of the figure whose color a pixel would have without the screen; -1 where none is near. */
    sources: new Int32Array(count),
    clean: new CleanScreen(size),
  };
}

function invert(data: Uint8ClampedArray): void {
  for (let at = 0; at < data.length; at += 4) {
    data[at] = 255 - data[at]!;
    data[at + 1] = 255 - data[at + 1]!;
    data[at + 2] = 255 - data[at + 2]!;
  }
}

/** Clears one picture after the other. Those of the same size share its memory. */
export class ScreenKey {
  #memory = memoryFor({ width: 1, height: 1 });
  readonly #hues = new Uint32Array(HUES * HUES);
  readonly #isWorn = new Uint8Array(HUES * HUES);

  /** Makes the screen transparent, in place, and returns its share of the picture. Without one, nothing changes. */
  clear(pixels: Pixels): number {
    if (pixels.width !== this.#memory.width || pixels.height !== this.#memory.height) this.#memory = memoryFor(pixels);
    const screen = this.#memory.finder.find(pixels.data);
    if (!screen) return 0;
    // The negative of magenta is green, of a mixture the mixture of the negatives, and of a shadow a pale light.
    const isMagenta = isMagentaKeyColor(...screen);
    const color: Rgb = isMagenta ? [255 - screen[0], 255 - screen[1], 255 - screen[2]] : screen;
    if (isMagenta) invert(pixels.data);
    let share = 0;
    if (this.#findScreen(pixels, color, isMagenta ? DARKEST : PALEST) >= LEAST_SCREEN * this.#memory.kinds.length) {
      const hasCloth = this.#findCloth(pixels, color[1]);
      this.#findSources(pixels, TRACE * leadOf(...color), hasCloth ? [CLOTH, FIGURE] : [FIGURE]);
      share = this.#unmix(pixels);
    }
    if (isMagenta) invert(pixels.data);
    return share;
  }

  /**
   * Spreads from the border over whatever changes only gradually, and then from the gaps that look like it. Returns how
   * many pixels it finds.
   */
  #findScreen(pixels: Pixels, [red, green, blue]: Rgb, palest: number): number {
    const { data, width, height } = pixels;
    const { kinds, evenness, clean, unit } = this.#memory;
    kinds.fill(MIXTURE);
    evenness.fill(0);
    const leastPurity = (palest * leadOf(red, green, blue)) / green;
    const leastGreen = DARKEST * green;
    const [redShare, blueShare] = [red / green, blue / green];
    const step = 4 * unit;
    const row = step * width;
    for (let y = unit; y < height - unit; y++) {
      for (let x = unit, pixel = y * width + unit, at = 4 * pixel; x < width - unit; x++, pixel++, at += 4) {
        const g = data[at + 1]!;
        const r = data[at]!;
        const b = data[at + 2]!;
        if (g < leastGreen || g - Math.max(r, b) < leastPurity * g) continue;
        const noise = 0.03 * g + 4;
        const isShade = Math.abs(r - redShare * g) <= noise && Math.abs(b - blueShare * g) <= noise;
        const most = isShade ? MOST_SHADING : MOST_CHANGE;
        if (Math.abs(data[at + 1 - step]! - data[at + 1 + step]!) > most) continue;
        if (Math.abs(data[at + 1 - row]! - data[at + 1 + row]!) > most) continue;
        if (Math.abs(data[at - step]! - data[at + step]!) > MOST_CHANGE) continue;
        if (Math.abs(data[at - row]! - data[at + row]!) > MOST_CHANGE) continue;
        if (Math.abs(data[at + 2 - step]! - data[at + 2 + step]!) > MOST_CHANGE) continue;
        if (Math.abs(data[at + 2 - row]! - data[at + 2 + row]!) > MOST_CHANGE) continue;
        evenness[pixel] = EVEN;
      }
    }
    for (let pixel = width + 1; pixel < kinds.length - width - 1; pixel++) {
      if (evenness[pixel] === 0) continue;
      const above = pixel - width;
      const below = pixel + width;
      const isAround =
        evenness[pixel - 1]! &&
        evenness[pixel + 1]! &&
        evenness[above - 1]! &&
        evenness[above]! &&
        evenness[above + 1]! &&
        evenness[below - 1]! &&
        evenness[below]! &&
        evenness[below + 1]!;
      if (isAround) evenness[pixel] = EVEN_AROUND;
    }

    let end = 0;
    const rim = unit + 1;
    for (let x = rim; x < width - rim; x++)
      end = this.#enter(rim * width + x, this.#enter((height - 1 - rim) * width + x, end));
    for (let y = rim; y < height - rim; y++)
      end = this.#enter(y * width + rim, this.#enter(y * width + width - 1 - rim, end));
    end = this.#spread(0, end);
    clean.learn(pixels, kinds, SCREEN);

    // A gap in the figure isn't joined to the border, and may be too narrow to be even.
    const outside = end;
    for (let y = 1; y < height - 1; y++) {
      for (let x = 1, pixel = y * width + 1, at = 4 * pixel; x < width - 1; x++, pixel++, at += 4) {
        if (kinds[pixel] !== MIXTURE || data[at + 1]! < leastGreen) continue;
        clean.lookAt(x, y);
        if (distinctness(clean, data[at]!, data[at + 1]!, data[at + 2]!) > 0) continue;
        if (evenness[pixel] === 0) evenness[pixel] = LIKE_SCREEN;
        else end = this.#enter(pixel, end);
      }
    }
    if (end > outside) clean.learn(pixels, kinds, SCREEN);
    this.#closeRim();
    return end;
  }

  /** The outermost pixels have no surroundings to judge them by, and go on as what is beside them. */
  #closeRim(): void {
    const { kinds, unit, width, height } = this.#memory;
    const goOn = (pixel: number, inwards: number) => {
      if (kinds[pixel + inwards] === SCREEN) kinds[pixel] = SCREEN;
    };
    for (let depth = unit - 1; depth >= 0; depth--) {
      for (let x = unit; x < width - unit; x++) {
        goOn(depth * width + x, width);
        goOn((height - 1 - depth) * width + x, -width);
      }
    }
    for (let depth = unit - 1; depth >= 0; depth--) {
      for (let y = 0; y < height; y++) {
        goOn(y * width + depth, 1);
        goOn((y + 1) * width - 1 - depth, -1);
      }
    }
  }

  #enter(pixel: number, end: number): number {
    const { kinds, evenness, queue } = this.#memory;
    const level = evenness[pixel];
    if (kinds[pixel] !== MIXTURE || (level !== EVEN && level !== EVEN_AROUND)) return end;
    kinds[pixel] = SCREEN;
    queue[end] = pixel;
    return end + 1;
  }

  #spread(start: number, end: number): number {
    const { kinds, evenness, queue, width } = this.#memory;
    for (let index = start; index < end; index++) {
      const pixel = queue[index]!;
      if (evenness[pixel] !== EVEN_AROUND) continue;
      for (let side = 0; side < 4; side++) {
        const next = pixel + (side === 0 ? -1 : side === 1 ? 1 : side === 2 ? -width : width);
        if (kinds[next] !== MIXTURE || evenness[next] === 0 || evenness[next] === LIKE_SCREEN) continue;
        kinds[next] = SCREEN;
        queue[end++] = next;
      }
    }
    return end;
  }

  /** Green of one hue is cloth, also in its folds and shadows. Between strands of hair the screen has many hues. */
  #findCloth({ data, width, height }: Pixels, screenGreen: number): boolean {
    const { kinds, evenness, depths, queue, sources, unit } = this.#memory;
    depths.fill(0);
    const steps = [-4 * unit, 4 * unit, -4 * unit * width, 4 * unit * width];
    let even = 0;
    for (let y = unit; y < height - unit; y++) {
      const last = y * width + width - unit;
      for (let pixel = y * width + unit; pixel < last; pixel++) {
        if (kinds[pixel] !== MIXTURE || evenness[pixel] === LIKE_SCREEN) continue;
        const at = 4 * pixel;
        const r = data[at]!;
        const g = data[at + 1]!;
        const b = data[at + 2]!;
        if (g - Math.max(r, b) < LEAST_GREEN) continue;
        let alike = 0;
        for (let side = 0; side < 4; side++) {
          const next = at + steps[side]!;
          const green = data[next + 1]!;
          if (Math.abs(green - g) > MOST_FOLD) continue;
          if (Math.abs(data[next]! * g - r * green) > HUE_NOISE * green) continue;
          if (Math.abs(data[next + 2]! * g - b * green) <= HUE_NOISE * green) alike++;
        }
        if (alike < 3) continue;
        depths[pixel] = 1;
        even++;
      }
    }
    if (even === 0) return false;
    this.#measureDepths();

    const hueOf = (pixel: number) => {
      const green = data[4 * pixel + 1]! + 1;
      return HUES * (((HUES * data[4 * pixel]!) / green) | 0) + (((HUES * data[4 * pixel + 2]!) / green) | 0);
    };
    this.#hues.fill(0);
    for (let pixel = 0; pixel < kinds.length; pixel++) if (depths[pixel]! >= THIN * unit) this.#hues[hueOf(pixel)]!++;
    this.#findWornHues(LEAST_CLOTH * kinds.length);

    let end = 0;
    for (let pixel = 0; pixel < kinds.length; pixel++) {
      if (depths[pixel] === 0) continue;
      const room = unit * (data[4 * pixel + 1]! < 0.75 * screenGreen ? 1 : 3);
      if (depths[pixel]! < THICK * unit && !(this.#isWorn[hueOf(pixel)] && this.#isAwayFromScreen(pixel, room)))
        continue;
      kinds[pixel] = CLOTH;
      sources[pixel] = pixel;
      queue[end++] = pixel;
    }
    for (let index = 0; index < end; index++) {
      const pixel = queue[index]!;
      const core = 4 * sources[pixel]!;
      const green = data[core + 1]!;
      const redShare = data[core]! / green;
      const blueShare = data[core + 2]! / green;
      for (let side = 0; side < 4; side++) {
        const next = pixel + (side === 0 ? -1 : side === 1 ? 1 : side === 2 ? -width : width);
        if (next < 0 || next >= kinds.length || kinds[next] !== MIXTURE || evenness[next] === LIKE_SCREEN) continue;
        const g = data[4 * next + 1]!;
        const noise = 0.04 * g + 5;
        if (g > 1.2 * green + 8 || Math.abs(data[4 * next]! - redShare * g) > noise) continue;
        if (Math.abs(data[4 * next + 2]! - blueShare * g) > noise) continue;
        kinds[next] = CLOTH;
        sources[next] = sources[pixel]!;
        queue[end++] = next;
      }
    }
    return end > 0;
  }

  /** Turns each 1 into the steps, also diagonal ones, to the next 0. */
  #measureDepths(): void {
    const { depths, width, unit } = this.#memory;
    const deepest = THICK * unit;
    const count = depths.length;
    for (let pixel = width + 1; pixel < count; pixel++) {
      if (depths[pixel] === 0) continue;
      const above = pixel - width;
      const least = Math.min(depths[pixel - 1]!, depths[above - 1]!, depths[above]!, depths[above + 1]!);
      depths[pixel] = Math.min(deepest, least + 1);
    }
    for (let pixel = count - width - 2; pixel >= 0; pixel--) {
      if (depths[pixel] === 0) continue;
      const below = pixel + width;
      const least = Math.min(depths[pixel + 1]!, depths[below - 1]!, depths[below]!, depths[below + 1]!);
      depths[pixel] = Math.min(depths[pixel]!, least + 1);
    }
  }

  #findWornHues(least: number): void {
    const hues = this.#hues;
    for (let red = 0; red < HUES; red++) {
      for (let blue = 0; blue < HUES; blue++) {
        let count = 0;
        for (let r = Math.max(0, red - 1); r <= Math.min(HUES - 1, red + 1); r++)
          for (let b = Math.max(0, blue - 1); b <= Math.min(HUES - 1, blue + 1); b++) count += hues[HUES * r + b]!;
        this.#isWorn[HUES * red + blue] = Number(count >= least);
      }
    }
  }

  #isAwayFromScreen(pixel: number, room: number): boolean {
    const { kinds, width } = this.#memory;
    for (let step = 1; step <= room; step++) {
      if (kinds[pixel - step] === SCREEN || kinds[pixel + step] === SCREEN) return false;
      if (kinds[pixel - step * width] === SCREEN || kinds[pixel + step * width] === SCREEN) return false;
    }
    return true;
  }

  /** Finds for each mixture the color of the figure in it, which is that a little further inside. */
  #findSources({ data }: Pixels, trace: number, from: readonly number[]): void {
    const { kinds, depths, queue, sources, width, unit } = this.#memory;
    const count = kinds.length;
    for (let pixel = 0, at = 0; pixel < count; pixel++, at += 4) {
      if (kinds[pixel] !== MIXTURE) continue;
      const r = data[at]!;
      const b = data[at + 2]!;
      if (data[at + 1]! - Math.max(r, b) <= trace) kinds[pixel] = FIGURE;
      else sources[pixel] = -1;
    }
    let end = 0;
    for (const kind of from) {
      const start = end;
      const reach = kind === CLOTH ? CLOTH_REACH * unit : 255;
      for (let pixel = width; pixel < count - width; pixel++) {
        if (kinds[pixel] !== MIXTURE || sources[pixel] !== -1) continue;
        for (let side = 0; side < 4; side++) {
          const step = side === 0 ? -1 : side === 1 ? 1 : side === 2 ? -width : width;
          if (kinds[pixel + step] !== kind) continue;
          let inside = pixel + step;
          for (let further = 0; further < 2 * unit && kinds[inside + step] === kind; further++) inside += step;
          // What lies between them is a mixture, too, of which too little is screen to tell it by its color alone.
          for (let next = pixel + step; kind === FIGURE && next !== inside; next += step) {
            kinds[next] = MIXTURE;
            sources[next] = inside;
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
          if (kinds[next] !== MIXTURE || sources[next] !== -1) continue;
          sources[next] = sources[pixel]!;
          depths[next] = Math.min(254, depth + 1);
          queue[end++] = next;
        }
      }
    }
  }

  /** Takes the screen's share out of each mixture's alpha and color. Returns the share of pixels that are gone. */
  #unmix({ data, width, height }: Pixels): number {
    const { kinds, sources, clean } = this.#memory;
    let gone = 0;
    for (let y = 0, pixel = 0; y < height; y++) {
      for (let x = 0; x < width; x++, pixel++) {
        const kind = kinds[pixel];
        const at = 4 * pixel;
        if (kind === SCREEN) {
          data[at + 3] = 0;
          gone++;
        }
        if (kind !== MIXTURE && kind !== CLOTH) continue;
        clean.lookAt(x, y);
        const r = data[at]!;
        const g = data[at + 1]!;
        const b = data[at + 2]!;
        if (kind === CLOTH) {
          data[at + 3]! *= distinctness(clean, r, g, b);
          continue;
        }
        const source = sources[pixel]!;
        const isCloth = source !== -1 && kinds[source] === CLOTH;
        const front = 4 * source;
        const lead = leadOf(r, g, b);
        const screenLead = leadOf(clean.red, clean.green, clean.blue);
        const ownLead = source === -1 ? 0 : Math.max(-60, leadOf(data[front]!, data[front + 1]!, data[front + 2]!));
        let share = (lead - ownLead) / Math.max(30, screenLead - ownLead);
        if (isCloth && lead > 0.9 * ownLead) {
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
        if (source !== -1) {
          // The thinner the figure's share is, the less can be told of its color.
          const trust = isCloth ? Math.min(1, 8 * share) : clamp01(1.6 * share - 0.3);
          red += (data[front]! - red) * trust;
          green += (data[front + 1]! - green) * trust;
          blue += (data[front + 2]! - blue) * trust;
        }
        data[at] = red;
        const most = Math.max(red, blue);
        data[at + 1] = isCloth ? green : Math.min(green, most - Math.min(0.5, share) * Math.abs(red - blue));
        data[at + 2] = blue;
      }
    }
    return gone / kinds.length;
  }
}
