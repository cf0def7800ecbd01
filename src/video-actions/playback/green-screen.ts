// Which colors are the screen's. Light and shadow change how bright a color is, but hardly how much red and blue it has
// for its green. By these shares the screen is told from green clothes.

import { clamp01 } from "../../shell/numbers";

export interface GreenScreen {
  /** For each level of green, the levels of red and blue between which it is the screen's color. */
  leastRed: Int16Array;
  mostRed: Int16Array;
  leastBlue: Int16Array;
  mostBlue: Int16Array;
}

/** Whoever has more red or blue than this for the green is no green screen, but a greenish wall. */
const MOST_TINT = 0.64;
const LEAST_GREEN = 48;
/** How many of the pixels must be green. */
const LEAST_SHARE = 0.6;

/** So many of the screen's samples on either side may be something else, such as a speck or a hand. */
const STRAY_SHARE = 0.03;
/** How far the screen may be from its samples: by a share of its green, and by the noise of the compression. */
const [TINT_SLACK, NOISE] = [0.04, 4];
/** The darkest shadow, as a share of the screen's usual green. */
const DARKEST_SHADOW = 0.3;
/** So far beyond the screen's colors, as a share of its green, a color is opaque. A borderline one doesn't flicker. */
const SOFTNESS = 1 / 16;
const NEVER = -1000;

/** The levels of red or blue that belong to the screen, by its samples' shares of green. */
function tintLimits(shares: readonly number[], darkest: number) {
  const sorted = Float32Array.from(shares).sort();
  const strays = Math.floor(STRAY_SHARE * (sorted.length - 1));
  const leastShare = sorted[strays]! - TINT_SLACK;
  const mostShare = sorted.at(-1 - strays)! + TINT_SLACK;
  const [least, most] = [new Int16Array(256), new Int16Array(256)];
  for (let green = 0; green < 256; green++) {
    least[green] = leastShare * green - NOISE;
    most[green] = green < darkest ? NEVER : mostShare * green + NOISE;
  }
  return [least, most] as const;
}

/** The screen at these pixels, as far as they are green; null when too few are. */
export function findGreenScreen(data: Uint8ClampedArray, pixels: readonly number[]): GreenScreen | null {
  const reds: number[] = [];
  const greens: number[] = [];
  const blues: number[] = [];
  for (const pixel of pixels) {
    const red = data[4 * pixel]!;
    const green = data[4 * pixel + 1]!;
    const blue = data[4 * pixel + 2]!;
    if (green < LEAST_GREEN || Math.max(red, blue) > MOST_TINT * green) continue;
    reds.push(red / green);
    greens.push(green);
    blues.push(blue / green);
  }
  if (greens.length <= LEAST_SHARE * pixels.length) return null;
  const darkest = DARKEST_SHADOW * Float32Array.from(greens).sort()[greens.length >> 1]!;
  const [[leastRed, mostRed], [leastBlue, mostBlue]] = [tintLimits(reds, darkest), tintLimits(blues, darkest)];
  return { leastRed, mostRed, leastBlue, mostBlue };
}

/** The one that the cloud's videos are made on. */
export const PURE_GREEN_SCREEN = findGreenScreen(Uint8ClampedArray.of(0, 255, 0, 255), [0])!;

/** How much is left of a color before the screen: 0 for the screen's own, 1 for nearly all others. */
export function opacityBefore(screen: GreenScreen, red: number, green: number, blue: number): number {
  const beyond = Math.max(
    screen.leastRed[green]! - red,
    red - screen.mostRed[green]!,
    screen.leastBlue[green]! - blue,
    blue - screen.mostBlue[green]!,
  );
  return clamp01(beyond / (SOFTNESS * green));
}
