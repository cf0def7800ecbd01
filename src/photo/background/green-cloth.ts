// Which of a figure's greens are its clothes, and no mixture with the screen behind.

import type { Pixels } from "../../rig/pixels";
import type { Rgb } from "../../shell/color";
import { clamp } from "../../shell/numbers";
import { CLOTH, EDGE, HUES, type KeyMemory, MIXTURE, SCREEN } from "./key-memory";
import { isSheer, leadOf } from "./screen-colors";

/** Cloth this deep is cloth; what is thinner must have the hue of other cloth in the picture, and so much of that. */
const [THICK, THIN, LEAST_CLOTH] = [3, 2, 0.0006];
/** So many times as much is needed of a small pattern, which is thinner still. */
const PATTERN = 4;
/**
 * After so many pictures of a video without it, a hue needs one more with it to be believed: limbs and hair that move fast
 * mix with the screen for a few. Unless there is so many times the least cloth of it at once.
 */
const [MOST_DOUBT, PLENTY] = [7, 8];
/** Added to the depth of what was looked at. */
const SEEN = 128;
/** How much red's and blue's shares of green may vary in a piece of cloth. */
const MOST_HUES = 0.014;
/** The shares of a piece that are nearly as green as the screen. */
const [LEAST_IN_GLASS, LEAST_IN_BLUR] = [0.5, 0.02];
/** A larger share of the picture is neither: whoever stands close to the camera may wear a bright green, too. */
const MOST_SHEER = 0.05;
/** Green's least lead over red and blue in cloth, and how far neighbors in it may differ in hue and in brightness. */
export const LEAST_GREEN = 12;
const [HUE_NOISE, MOST_FOLD] = [12, 28];

/** Green of one hue is cloth, also in its folds and shadows. Between strands of hair the screen has many hues. */
export function findCloth(
  { data, width }: Pixels,
  screen: Rgb,
  isNegative: boolean,
  count: number,
  memory: KeyMemory,
): boolean {
  const { kinds, greens, depths, queue, sources, unit, hues, isWorn, isThick, lasting } = memory;
  depths.fill(0);
  for (let index = 0; index < count; index++) {
    const pixel = greens[index]!;
    const at = 4 * pixel;
    const r = data[at]!;
    const g = data[at + 1]!;
    const b = data[at + 2]!;
    if (kinds[pixel] === EDGE || leadOf(r, g, b) < LEAST_GREEN) continue;
    if (isEven(data, pixel, unit, width)) depths[pixel] = 1;
  }
  measureDepths(count, memory);
  // In the negative, clothes are as bright as glass, and their hue changes with their folds.
  if (!isNegative) leaveOutSheer(data, screen, count, memory);

  const hueOf = (pixel: number) => {
    const green = data[4 * pixel + 1]! + 1;
    return HUES * (((HUES * data[4 * pixel]!) / green) | 0) + (((HUES * data[4 * pixel + 2]!) / green) | 0);
  };
  hues.fill(0);
  isThick.fill(0);
  for (let index = 0; index < count; index++) {
    const pixel = greens[index]!;
    if (depths[pixel]! < unit) continue;
    const hue = hueOf(pixel);
    hues[hue]! += depths[pixel]! < THIN * unit ? 1 : PATTERN;
    if (depths[pixel]! >= THICK * unit) isThick[hue] = 1;
  }
  findWornHues(PATTERN * LEAST_CLOTH * kinds.length, memory);

  let end = 0;
  for (let index = 0; index < count; index++) {
    const pixel = greens[index]!;
    if (depths[pixel] === 0) continue;
    const hue = hueOf(pixel);
    if (lasting[hue]! <= 0) continue;
    const room = unit * (data[4 * pixel + 1]! < 0.75 * screen[1] ? 1 : 3);
    if (depths[pixel]! < THICK * unit && !(isWorn[hue] && isAwayFromScreen(pixel, room, memory))) continue;
    kinds[pixel] = CLOTH;
    sources[pixel] = pixel;
    queue[end++] = pixel;
  }
  return growCloth(data, end, memory);
}

/** Whether a pixel has the hue and nearly the brightness of most of those a unit away. */
export function isEven(data: Uint8ClampedArray, pixel: number, unit: number, width: number): boolean {
  const r = data[4 * pixel]!;
  const g = data[4 * pixel + 1]!;
  const b = data[4 * pixel + 2]!;
  let alike = 0;
  for (let side = 0; side < 4; side++) {
    const next = 4 * (pixel + unit * (side === 0 ? -1 : side === 1 ? 1 : side === 2 ? -width : width));
    if (next < 0 || next >= data.length) continue;
    const green = data[next + 1]!;
    if (Math.abs(green - g) > MOST_FOLD) continue;
    if (Math.abs(data[next]! * g - r * green) > HUE_NOISE * green) continue;
    if (Math.abs(data[next + 2]! * g - b * green) <= HUE_NOISE * green) alike++;
  }
  return alike >= 3;
}

/** Goes on from the first ones in the queue to what has their hue around them. Returns false when there are none. */
export function growCloth(data: Uint8ClampedArray, count: number, memory: KeyMemory): boolean {
  const { kinds, queue, sources, width } = memory;
  let end = count;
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
function measureDepths(count: number, memory: KeyMemory): void {
  const { depths, greens, width, unit } = memory;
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
function leaveOutSheer(data: Uint8ClampedArray, screen: Rgb, count: number, memory: KeyMemory): void {
  const { kinds, depths, greens, queue, width, unit } = memory;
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
    if (end - start > MOST_SHEER * kinds.length) continue;
    const variance = (squares - (red * red + blue * blue) / size) / size;
    if (bright < (variance < MOST_HUES ? LEAST_IN_GLASS : LEAST_IN_BLUR) * (end - start)) continue;
    for (let at = start; at < end; at++) depths[queue[at]!] = SEEN;
  }
  for (let at = 0; at < end; at++) depths[queue[at]!]! -= SEEN;
}

/** Also learns from this picture which hues last. */
function findWornHues(least: number, { hues, isWorn, isThick, lasting }: KeyMemory): void {
  for (let red = 0; red < HUES; red++) {
    for (let blue = 0; blue < HUES; blue++) {
      let count = 0;
      let isSeen = false;
      for (let r = Math.max(0, red - 1); r <= Math.min(HUES - 1, red + 1); r++) {
        for (let b = Math.max(0, blue - 1); b <= Math.min(HUES - 1, blue + 1); b++) {
          count += hues[HUES * r + b]!;
          isSeen ||= isThick[HUES * r + b] === 1;
        }
      }
      const hue = HUES * red + blue;
      isWorn[hue] = Number(count >= least);
      const trust = lasting[hue]! + (isSeen || count >= least ? 1 : -1);
      lasting[hue] = count >= PLENTY * least ? MOST_DOUBT : clamp(trust, -MOST_DOUBT, MOST_DOUBT);
    }
  }
}

export function isAwayFromScreen(pixel: number, room: number, memory: KeyMemory): boolean {
  const { kinds, width } = memory;
  for (let step = 1; step <= room; step++) {
    if (kinds[pixel - step] === SCREEN || kinds[pixel + step] === SCREEN) return false;
    if (kinds[pixel - step * width] === SCREEN || kinds[pixel + step * width] === SCREEN) return false;
  }
  return true;
}
