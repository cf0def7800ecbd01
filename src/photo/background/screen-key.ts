// Takes a green or magenta screen out of pictures and videos, as film compositors do: it estimates the clean screen at each
// place, and takes each pixel as a mixture of the figure and of the screen behind it. Green clothes are even, and darker
// or of another hue than what would be seen in their place.

import { isMagentaKeyColor } from "../../character/photo/background-pixels";
import type { Pixels } from "../../rig/pixels";
import type { Rgb } from "../../shell/color";
import type { Size } from "../../shell/geometry";
import { clamp, clamp01 } from "../../shell/numbers";
import { CleanScreen } from "./clean-screen";
import { distinctness, isSheer, leadOf, ScreenFinder } from "./screen-colors";

/** What a pixel shows. A mixture is what is greenish and none of the others; an edge is one that looks like the screen. */
const [FIGURE, SCREEN, MIXTURE, CLOTH, EDGE] = [0, 1, 2, 3, 4];

/** Light and shadow change a screen by no more than this over two pixels; a shadow, which leaves its hue, by the second. */
const [MOST_CHANGE, MOST_SHADING] = [12, 60];
/** The negative of a shadow doesn't leave its hue. */
const MOST_NEGATIVE_CHANGE = 16;
/** Noise changes a screen by up to so many times its usual change. What changes by more than the second isn't a screen. */
const [NOISE_RANGE, MOST_NOISE] = [6, 24];
/** How dark a shadow may be, and how pale a light, out of the screen's usual green and its usual purity. */
const [DARKEST, PALEST] = [0.25, 0.5];
/** A screen spreads only where a patch's surroundings are even, too, so that it doesn't enter clothes through a soft edge. */
const [EVEN, EVEN_AROUND, SPREADING, LAST] = [1, 2, 3, 4];

/** The sizes below are for a picture that is so many pixels wide or high. */
const USUAL_SIDE = 300;
/** Cloth this deep is cloth; what is thinner must have the hue of other cloth in the picture, and so much of that. */
const [THICK, THIN, LEAST_CLOTH] = [3, 2, 0.0006];
/** So many times as much is needed of a small pattern, which is thinner still. */
const PATTERN = 4;
/** Added to the depth of what was looked at. */
const SEEN = 128;
/** How much red's and blue's shares of green may vary in a piece of cloth. */
const MOST_HUES = 0.014;
/** The shares of a piece that are nearly as green as the screen. */
const [LEAST_IN_GLASS, LEAST_IN_BLUR] = [0.5, 0.02];
/** How far from cloth its color still decides. */
const CLOTH_REACH = 4;
/** How far fur and hair stand out, and how much of the figure in a row is more than a strand of them. */
const [FUR_REACH, SOLID] = [16, 4];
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

function memoryFor(size: Size) {
  const { width, height } = size;
  const count = width * height;
  const unit = Math.max(1, Math.round(Math.min(width, height) / USUAL_SIDE));
  const columns = Math.floor((width - 1) / (2 * unit));
  const rows = Math.floor((height - 1) / (2 * unit));
  return {
    width,
    height,
    unit,
    finder: new ScreenFinder(size),
    clean: new CleanScreen(size),
    /** The screen is looked for in square patches of two units. */
    columns,
    rows,
    patches: new Uint8Array(columns * rows),
    kinds: new Uint8Array(count),
    /** The greenish pixels that aren't screen, in their order. */
    greens: new Int32Array(count),
    /** How deep in even cloth a pixel lies, and later how far from it. */
    depths: new Uint8Array(count),
    queue: new Int32Array(count),
    /** The pixel of the figure whose color a pixel would have without the screen; -1 where none is near. */
    sources: new Int32Array(count),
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
  /** In the negative, clothes are as bright as glass, and their hue changes with their folds. */
  #isNegative = false;

  /** Makes the screen transparent, in place, and returns its share of the picture. Without one, nothing changes. */
  clear(pixels: Pixels): number {
    if (pixels.width !== this.#memory.width || pixels.height !== this.#memory.height) this.#memory = memoryFor(pixels);
    const screen = this.#memory.finder.find(pixels.data);
    if (!screen) return 0;
    // The negative of magenta is green, of a mixture the mixture of the negatives, and of a shadow a pale light.
    const isMagenta = isMagentaKeyColor(...screen);
    const color: Rgb = isMagenta ? [255 - screen[0], 255 - screen[1], 255 - screen[2]] : screen;
    if (isMagenta) invert(pixels.data);
    this.#isNegative = isMagenta;
    const isScreen = this.#findScreen(pixels, color);
    const share = isScreen ? this.#clearAround(pixels, color) : 0;
    if (isMagenta) invert(pixels.data);
    return share;
  }

  #clearAround(pixels: Pixels, screen: Rgb): number {
    const { clean, kinds } = this.#memory;
    clean.learn(pixels, kinds, SCREEN);
    const trace = TRACE * leadOf(...screen);
    const count = this.#findGreens(pixels, Math.min(LEAST_GREEN, trace));
    const hasCloth = this.#findCloth(pixels, screen, count);
    const end = this.#findSources(pixels, trace, count, hasCloth);
    return this.#unmix(pixels, end);
  }

  /** Spreads from the border over whatever changes only gradually. Returns whether that is enough for a screen. */
  #findScreen({ data, width }: Pixels, [red, green, blue]: Rgb): boolean {
    const { patches, columns, rows, queue, unit } = this.#memory;
    patches.fill(0);
    const leastChange = this.#isNegative ? MOST_NEGATIVE_CHANGE : MOST_CHANGE;
    const mostChange = clamp(NOISE_RANGE * this.#noiseOf(data), leastChange, MOST_NOISE);
    const leastPurity = ((this.#isNegative ? DARKEST : PALEST) * leadOf(red, green, blue)) / green;
    const leastGreen = DARKEST * green;
    const redShare = red / green;
    const blueShare = blue / green;
    const step = 4 * unit;
    const row = step * width;
    for (let y = 0, patch = 0; y < rows; y++) {
      for (let x = 0, at = 4 * (2 * y + 1) * unit * width + step; x < columns; x++, patch++, at += 2 * step) {
        const r = data[at]!;
        const g = data[at + 1]!;
        const b = data[at + 2]!;
        if (g < leastGreen || leadOf(r, g, b) < leastPurity * g) continue;
        const noise = 0.03 * g + 4;
        const isShade = Math.abs(r - redShare * g) <= noise && Math.abs(b - blueShare * g) <= noise;
        const most = isShade ? MOST_SHADING : mostChange;
        const across = data[at + 1 - step]! - data[at + 1 + step]!;
        const down = data[at + 1 - row]! - data[at + 1 + row]!;
        if (Math.abs(across) > most || Math.abs(down) > most) continue;
        // A shadow takes its share of the screen's red and blue, too.
        if (Math.abs(data[at - step]! - data[at + step]! - redShare * across) > mostChange) continue;
        if (Math.abs(data[at - row]! - data[at + row]! - redShare * down) > mostChange) continue;
        if (Math.abs(data[at + 2 - step]! - data[at + 2 + step]! - blueShare * across) > mostChange) continue;
        if (Math.abs(data[at + 2 - row]! - data[at + 2 + row]! - blueShare * down) > mostChange) continue;
        patches[patch] = EVEN;
      }
    }

    let end = 0;
    for (let y = 1; y < rows - 1; y++) {
      for (let x = 1, patch = y * columns + 1; x < columns - 1; x++, patch++) {
        if (patches[patch] === 0 || !this.#isEvenAround(patch)) continue;
        patches[patch] = EVEN_AROUND;
        if (x === 1 || y === 1 || x === columns - 2 || y === rows - 2) queue[end++] = patch;
      }
    }
    for (let index = 0; index < end; index++) patches[queue[index]!] = SPREADING;
    for (let index = 0; index < end; index++) {
      const patch = queue[index]!;
      if (patches[patch] === LAST) continue;
      end = this.#reach(patch - 1, end);
      end = this.#reach(patch + 1, end);
      end = this.#reach(patch - columns, end);
      end = this.#reach(patch + columns, end);
    }
    if (end < LEAST_SCREEN * patches.length) return false;
    this.#markScreen(end);
    return true;
  }

  /** By how much the green beside the picture's upper edge usually changes over two units. */
  #noiseOf(data: Uint8ClampedArray): number {
    const { width, unit } = this.#memory;
    const changes = Uint8Array.from({ length: width - 2 * unit }, (_, x) => {
      const at = 4 * (unit * width + x) + 1;
      return Math.abs(data[at]! - data[at + 8 * unit]!);
    });
    return changes.sort()[changes.length >> 1]!;
  }

  #isEvenAround(patch: number): boolean {
    const { patches, columns } = this.#memory;
    const above = patch - columns;
    const below = patch + columns;
    return (
      patches[patch - 1] !== 0 &&
      patches[patch + 1] !== 0 &&
      patches[above - 1] !== 0 &&
      patches[above] !== 0 &&
      patches[above + 1] !== 0 &&
      patches[below - 1] !== 0 &&
      patches[below] !== 0 &&
      patches[below + 1] !== 0
    );
  }

  #reach(patch: number, end: number): number {
    const { patches, queue } = this.#memory;
    const level = patches[patch]!;
    if (level !== EVEN && level !== EVEN_AROUND) return end;
    patches[patch] = level === EVEN ? LAST : SPREADING;
    queue[end] = patch;
    return end + 1;
  }

  #markScreen(end: number): void {
    const { kinds, columns, rows, queue, width, unit } = this.#memory;
    kinds.fill(FIGURE);
    const side = 2 * unit;
    for (let index = 0; index < end; index++) {
      const patch = queue[index]!;
      const start = side * (((patch / columns) | 0) * width + (patch % columns));
      for (let row = 0, pixel = start; row < side; row++, pixel += width)
        for (let column = 0; column < side; column++) kinds[pixel + column] = SCREEN;
    }
    // What is left for no whole patch, on the right and below, goes on as what is beside it.
    for (let y = 0; y < side * rows; y++)
      for (let pixel = y * width + side * columns; pixel < (y + 1) * width; pixel++)
        if (kinds[pixel - 1] === SCREEN) kinds[pixel] = SCREEN;
    for (let pixel = side * rows * width; pixel < kinds.length; pixel++)
      if (kinds[pixel - width] === SCREEN) kinds[pixel] = SCREEN;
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

  /** Green of one hue is cloth, also in its folds and shadows. Between strands of hair the screen has many hues. */
  #findCloth({ data, width }: Pixels, screen: Rgb, count: number): boolean {
    const { kinds, greens, depths, queue, sources, unit } = this.#memory;
    depths.fill(0);
    const steps = [-4 * unit, 4 * unit, -4 * unit * width, 4 * unit * width];
    for (let index = 0; index < count; index++) {
      const pixel = greens[index]!;
      const at = 4 * pixel;
      const r = data[at]!;
      const g = data[at + 1]!;
      const b = data[at + 2]!;
      if (kinds[pixel] === EDGE || leadOf(r, g, b) < LEAST_GREEN) continue;
      let alike = 0;
      for (let side = 0; side < 4; side++) {
        const next = at + steps[side]!;
        if (next < 0 || next >= data.length) continue;
        const green = data[next + 1]!;
        if (Math.abs(green - g) > MOST_FOLD) continue;
        if (Math.abs(data[next]! * g - r * green) > HUE_NOISE * green) continue;
        if (Math.abs(data[next + 2]! * g - b * green) <= HUE_NOISE * green) alike++;
      }
      if (alike >= 3) depths[pixel] = 1;
    }
    this.#measureDepths(count);
    if (!this.#isNegative) this.#leaveOutSheer(data, screen, count);

    const hueOf = (pixel: number) => {
      const green = data[4 * pixel + 1]! + 1;
      return HUES * (((HUES * data[4 * pixel]!) / green) | 0) + (((HUES * data[4 * pixel + 2]!) / green) | 0);
    };
    this.#hues.fill(0);
    for (let index = 0; index < count; index++) {
      const pixel = greens[index]!;
      if (depths[pixel]! >= unit) this.#hues[hueOf(pixel)]! += depths[pixel]! < THIN * unit ? 1 : PATTERN;
    }
    this.#findWornHues(PATTERN * LEAST_CLOTH * kinds.length);

    let end = 0;
    for (let index = 0; index < count; index++) {
      const pixel = greens[index]!;
      if (depths[pixel] === 0) continue;
      const room = unit * (data[4 * pixel + 1]! < 0.75 * screen[1] ? 1 : 3);
      const isThick = depths[pixel]! >= THICK * unit;
      if (!isThick && !(this.#isWorn[hueOf(pixel)] && this.#isAwayFromScreen(pixel, room))) continue;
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
        if (kinds[next] !== MIXTURE) continue;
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
  #measureDepths(count: number): void {
    const { depths, greens, width, unit } = this.#memory;
    const deepest = THICK * unit;
    for (let index = 0; index < count; index++) {
      const pixel = greens[index]!;
      if (depths[pixel] === 0) continue;
      const above = pixel - width;
      const least = Math.min(depths[pixel - 1]!, depths[above - 1]!, depths[above]!, depths[above + 1]!);
      depths[pixel] = Math.min(deepest, least + 1);
    }
    for (let index = count - 1; index >= 0; index--) {
      const pixel = greens[index]!;
      if (depths[pixel] === 0) continue;
      const below = pixel + width;
      const least = Math.min(depths[pixel + 1]!, depths[below - 1]!, depths[below]!, depths[below + 1]!);
      depths[pixel] = Math.min(depths[pixel]!, least + 1);
    }
  }

  /** What the screen shows through is even, too: glass, brighter than cloth, and blurred limbs, which fade into the screen. */
  #leaveOutSheer(data: Uint8ClampedArray, screen: Rgb, count: number): void {
    const { depths, greens, queue, width, unit } = this.#memory;
    const deepest = THICK * unit;
    let end = 0;
    for (let index = 0; index < count; index++) {
      if (depths[greens[index]!] !== deepest) continue;
      const start = end;
      let [size, bright, red, blue, squares] = [0, 0, 0, 0, 0];
      depths[greens[index]!]! += SEEN;
      queue[end++] = greens[index]!;
      for (let at = start; at < end; at++) {
        const pixel = queue[at]!;
        const r = data[4 * pixel]!;
        const g = data[4 * pixel + 1]!;
        const b = data[4 * pixel + 2]!;
        if (isSheer(screen, r, g, b)) bright++;
        // The outline has other hues than the inside, also of cloth.
        if (depths[pixel] === deepest + SEEN) {
          size++;
          red += r / g;
          blue += b / g;
          squares += (r * r + b * b) / (g * g);
        }
        for (let side = 0; side < 4; side++) {
          const next = pixel + (side === 0 ? -1 : side === 1 ? 1 : side === 2 ? -width : width);
          if (!depths[next] || depths[next]! >= SEEN) continue;
          depths[next]! += SEEN;
          queue[end++] = next;
        }
      }
      const variance = (squares - (red * red + blue * blue) / size) / size;
      if (bright < (variance < MOST_HUES ? LEAST_IN_GLASS : LEAST_IN_BLUR) * (end - start)) continue;
      for (let at = start; at < end; at++) depths[queue[at]!] = SEEN;
    }
    for (let at = 0; at < end; at++) depths[queue[at]!]! -= SEEN;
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
          if (kinds[next] === FIGURE && least > 1 && this.#isTip(data, next, sources[pixel]!)) {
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
  #isTip(data: Uint8ClampedArray, pixel: number, source: number): boolean {
    const { kinds, unit, width } = this.#memory;
    const isThin =
      (kinds[pixel - 2 * unit] !== FIGURE || kinds[pixel + 2 * unit] !== FIGURE) &&
      (kinds[pixel - 2 * unit * width] !== FIGURE || kinds[pixel + 2 * unit * width] !== FIGURE);
    const lead = leadOf(data[4 * pixel]!, data[4 * pixel + 1]!, data[4 * pixel + 2]!);
    return isThin && lead > leadOf(data[4 * source]!, data[4 * source + 1]!, data[4 * source + 2]!) + 20;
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
      if (!isCloth) {
        // Green leads nowhere in the figure. Towards the screen it has no more of it than what lies further inside.
        const hue = source === -1 ? 1 : Math.min(1, data[front + 1]! / (Math.max(data[front]!, data[front + 2]!) + 1));
        green = Math.min(green, Math.max(red, blue) * (1 - Math.min(1, 3 * share) * (1 - hue)));
      }
      data[at + 1] = green;
      data[at + 2] = blue;
    }
    return gone / kinds.length;
  }
}
