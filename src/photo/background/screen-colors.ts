// Which colors are a screen's, for pictures and videos alike, and for the warnings before either is paid for.

import { isMagentaKeyColor } from "../../character/photo/background-pixels";
import { borderPixels } from "../../rig/cutout/pixels/flood";
import type { Rgb } from "../../shell/color";
import type { Size } from "../../shell/geometry";
import { clamp01 } from "../../shell/numbers";

/** What is ordered before a green screen comes on one of these. The first is the one that is asked for. */
export const GREEN_SCREENS: readonly Rgb[] = [
  [0, 255, 0],
  [30, 220, 40],
  [8, 162, 24],
];

const MOST_EMPTY_ALPHA = 24;
/** So much of the border must be screen. */
const LEAST_BORDER_SHARE = 0.6;
/** Every so many pixels the border is looked at. */
const BORDER_STEP = 3;

/** Whether a screen may have that color: pure or in dim light, or as pale as a bright cloth. A greenish wall isn't one. */
export function isGreenScreen([red, green, blue]: Rgb): boolean {
  const rival = Math.max(red, blue);
  if (green >= 48 && rival <= 0.64 * green) return true;
  return clamp01((green - 72) / 183) * clamp01((green - rival - 20) / 86) >= 0.2;
}

export const isScreenColor = (color: Rgb) => isGreenScreen(color) || isMagentaKeyColor(...color);

/** Finds the color of the screen around pictures of one size. */
export class ScreenFinder {
  /** Where red stands of each pixel that is looked at. */
  readonly #border: readonly number[];

  constructor(size: Size) {
    this.#border = borderPixels(size).flatMap((pixel, index) => (index % BORDER_STEP === 0 ? [4 * pixel] : []));
  }

  /** The usual one of the border's colors that may be a screen's; null when they are too few. */
  find(data: Uint8ClampedArray): Rgb | null {
    const belongs = [
      (red: number, green: number, blue: number) => green >= 48 && green - Math.max(red, blue) >= 20,
      isMagentaKeyColor,
    ];
    for (const isNearlyScreen of belongs) {
      const screen = this.#border.filter(
        (at) => data[at + 3]! > MOST_EMPTY_ALPHA && isNearlyScreen(data[at]!, data[at + 1]!, data[at + 2]!),
      );
      if (screen.length <= LEAST_BORDER_SHARE * this.#border.length) continue;
      const median = (channel: number) =>
        Uint8Array.from(screen, (at) => data[at + channel]!).sort()[screen.length >> 1]!;
      const color: Rgb = [median(0), median(1), median(2)];
      if (isScreenColor(color)) return color;
    }
    return null;
  }
}

/** How far green leads over red and blue. */
export const leadOf = (red: number, green: number, blue: number) => green - Math.max(red, blue);

/** How bright glass is through which the screen is seen, as shares of it. */
const [DARKEST_GLASS, BRIGHTEST_GLASS] = [0.82, 1.25];

/** Whether a color is bright and nearly as green as the screen: no cloth is, but glass through which the screen is seen. */
export const isSheer = (screen: Rgb, red: number, green: number, blue: number) =>
  green > DARKEST_GLASS * screen[1] && leadOf(red, green, blue) > Math.max(132, 0.6 * leadOf(...screen));

/** How far the screen may be from its estimate: in hue, with the noise of compression, and in brightness. */
const [HUE_SLACK, NOISE, LIGHT_SLACK] = [0.07, 3, 0.12];

/** So much further, as a share of its green, a color is surely something else. A borderline one fades, and doesn't flicker. */
const SOFTNESS = 1 / 16;

interface Screen {
  readonly red: number;
  readonly green: number;
  readonly blue: number;
}

/** Pale glass keeps this share of the screen's lead of green, and adds nearly as much to its red as to its blue. */
const [LEAST_LEAD, MOST_TINT] = [0.62, 12];

export const isPaleGlass = (screen: Screen, red: number, green: number, blue: number) =>
  green > DARKEST_GLASS * screen.green &&
  green < BRIGHTEST_GLASS * screen.green &&
  leadOf(red, green, blue) > LEAST_LEAD * leadOf(screen.red, screen.green, screen.blue) &&
  Math.abs(red - screen.red - blue + screen.blue) < MOST_TINT;

/** How surely a color is told from a screen of that color: from 0 for what looks like it to 1. */
export function distinctness(screen: Screen, red: number, green: number, blue: number): number {
  const byHue = distanceInHue(screen, red, green, blue) - HUE_SLACK * green - NOISE;
  const byLight = Math.abs(green - screen.green) - LIGHT_SLACK * screen.green;
  return clamp01(Math.max(byHue, byLight) / (SOFTNESS * (green + 1)));
}

/** What is darker than this share of the screen is black, and only reflects it. */
const DARKEST_FOLD = 0.3;

/** Whether a color may be the screen's in its folds. The light of a lamp on them isn't quite that on the rest. */
export const isInFold = (screen: Screen, red: number, green: number, blue: number) =>
  green > DARKEST_FOLD * screen.green && distanceInHue(screen, red, green, blue) < 2 * HUE_SLACK * green + NOISE;

/** How far red and blue are from the screen's in a light that makes its green as bright. */
function distanceInHue(screen: Screen, red: number, green: number, blue: number): number {
  const light = green / screen.green;
  return Math.max(Math.abs(red - light * screen.red), Math.abs(blue - light * screen.blue));
}

/** How far a pixel's color is from every mixture of the screen with another pixel's, in any light. */
export function distanceFromMixtures(screen: Screen, data: Uint8ClampedArray, pixel: number, other: number): number {
  const at = 4 * pixel;
  const red = data[4 * other]!;
  const green = data[4 * other + 1]!;
  const blue = data[4 * other + 2]!;
  // All of them lie in the plane of the two colors and black.
  const x = green * screen.blue - blue * screen.green;
  const y = blue * screen.red - red * screen.blue;
  const z = red * screen.green - green * screen.red;
  return Math.abs(data[at]! * x + data[at + 1]! * y + data[at + 2]! * z) / Math.sqrt(x * x + y * y + z * z + 1);
}

/** Added to each color of the figure, since noise decides the hue of what is black. */
const HAZE = 16;

/**
 * How much of the screen is in a pixel's mixture of it with another pixel's color, and how bright the mixture is beside
 * them. Either may be darker there.
 */
export function shareOfScreen(screen: Screen, data: Uint8ClampedArray, pixel: number, other: number) {
  const figureRed = data[4 * other]! + HAZE;
  const figureGreen = data[4 * other + 1]! + HAZE;
  const figureBlue = data[4 * other + 2]! + HAZE;
  // Of red and blue, that in which the two differ more tells the figure from the screen.
  const redContrast = screen.green * figureRed - screen.red * figureGreen;
  const blueContrast = screen.green * figureBlue - screen.blue * figureGreen;
  const isRed = redContrast > blueContrast;
  const screenLevel = isRed ? screen.red : screen.blue;
  const figureLevel = isRed ? figureRed : figureBlue;
  const contrast = Math.max(1, redContrast, blueContrast);
  const level = data[4 * pixel + (isRed ? 0 : 2)]!;
  const green = data[4 * pixel + 1]!;
  // A video makes thin dark strands greener than the screen. Less than nothing of the figure there can't be.
  const share = Math.min(green / screen.green, (green * figureLevel - level * figureGreen) / contrast);
  const light = share + Math.max(0, level * screen.green - green * screenLevel) / contrast;
  // What is missing is a shadow on the screen where nearly all is screen, and else dark hair or a fold.
  return { share: share + Math.max(0, 1 - light) * share ** 3, light };
}
