// A green or magenta screen. What stands before it keeps its own colors, also greenish or purple ones, and a soft outline.

import { isGreenKeyColor, isMagentaKeyColor } from "../../character/photo/background-pixels";
import { connectedRegions, edgeDistances, forEachNeighbor, nearestSources } from "../../rig/cutout/pixels/flood";
import type { Pixels } from "../../rig/pixels";
import type { Rgb } from "../../shell/color";
import type { Size } from "../../shell/geometry";
import { clamp01, lerp } from "../../shell/numbers";

/** How far a pixel of the screen may be from its hue: by a share of the pixel's brightness, and by the picture's noise. */
const [HUE_SLACK, NOISE] = [0.1, 8];
/** Whatever has the screen's hue and this much of its brightness is screen. */
const LIT = 0.75;
/** What is darker is a shadow if it fades in, with no more than such a step between neighbors. Cloth has edges. */
const [DARKEST_SHADOW, SHADOW_STEP] = [0.1, 0.08];

/** How deep, in pixels, the subject's outline may hold some of the screen, and the screen some of the subject. */
const [SUBJECT_RIM, SCREEN_RIM] = [8, 3];
/** Smaller shares than this of either are noise. */
const TRACE = 0.1;
/** How much more of its color the screen must have than the subject for the two to be told apart in a mixture. */
const LEAST_CONTRAST = 40;
/** A color that is farther than this from every mixture of the two is neither: another cloth, for example. */
const MOST_DEVIATION = 90;

const greenExcess = (red: number, green: number, blue: number) => green - Math.max(red, blue);
const magentaExcess = (red: number, green: number, blue: number) => Math.min(red, blue) - green;

export const isGreenScreen = (color: Rgb) => isGreenKeyColor(...color) && greenExcess(...color) > 60;
export const isScreenColor = (color: Rgb) => isGreenScreen(color) || isMagentaKeyColor(...color);

/** Tells how much of the screen's color a color can hold, at the most. */
const excessMeter = (screen: Rgb) => (isMagentaKeyColor(...screen) ? magentaExcess : greenExcess);

/** Tells how brightly a color shows the screen: 1 for the screen's own, less in a shadow, 0 for any other hue. */
export function shadeMeter(screen: Rgb, slack = HUE_SLACK) {
  const excessOf = excessMeter(screen);
  const brightest = Math.max(...screen);
  const purity = excessOf(...screen) / brightest;
  return (red: number, green: number, blue: number) => {
    const level = Math.max(red, green, blue);
    const deviation = Math.abs(excessOf(red, green, blue) - purity * level);
    return deviation <= slack * level + NOISE ? level / brightest : 0;
  };
}

/** Tells of a pixel whether it has the screen's hue. */
export function showsScreen(data: Uint8ClampedArray, screen: Rgb): (pixel: number) => boolean {
  const shadeOf = shadeMeter(screen);
  return (pixel) => shadeOf(data[4 * pixel]!, data[4 * pixel + 1]!, data[4 * pixel + 2]!) >= DARKEST_SHADOW;
}

/** "mixed" lies between strands of hair, where the screen is too narrow to show its full color. */
const KINDS = { subject: 0, screen: 1, mixed: 2 } as const;

function sortPixels(pixels: Pixels, screen: Rgb): Uint8Array {
  const { data, width, height } = pixels;
  const shadeOf = shadeMeter(screen);
  const shades = new Float32Array(width * height);
  for (let pixel = 0, at = 0; pixel < shades.length; pixel++, at += 4) {
    if (data[at + 3]! > 0) shades[pixel] = shadeOf(data[at]!, data[at + 1]!, data[at + 2]!);
  }
  const fadesIn = (pixel: number) => {
    let [least, most] = [1, 0];
    for (const row of [pixel - width, pixel, pixel + width]) {
      for (let next = row - 1; next <= row + 1; next++) {
        const shade = shades[next] ?? shades[pixel]!;
        least = Math.min(least, shade);
        most = Math.max(most, shade);
      }
    }
    return most - least <= SHADOW_STEP;
  };

  const kinds = new Uint8Array(shades.length);
  const mayBeScreen = (pixel: number) => {
    const shade = shades[pixel]!;
    if (shade < DARKEST_SHADOW || shade >= LIT) return shade >= LIT;
    const isShadow = fadesIn(pixel);
    if (!isShadow) kinds[pixel] = KINDS.mixed;
    return isShadow;
  };
  const claim = (pixel: number) => {
    if (kinds[pixel] !== KINDS.screen) kinds[pixel] = KINDS.subject;
  };
  const claimAround = (pixel: number) => forEachNeighbor(pixels, pixel, (next) => forEachNeighbor(pixels, next, claim));
  for (const region of connectedRegions(pixels, mayBeScreen)) {
    if (region.some((pixel) => shades[pixel]! >= LIT)) for (const pixel of region) kinds[pixel] = KINDS.screen;
    // Cloth of the screen's hue ends where it meets another cloth, and not between strands.
    else region.forEach(claimAround);
  }
  return kinds;
}

/** 1 for each pixel that may be a mixture. */
function findOutline(size: Size, kinds: Uint8Array): Uint8Array {
  const subjectRim = edgeDistances(size, (pixel) => kinds[pixel] === KINDS.subject, SUBJECT_RIM);
  const screenRim = edgeDistances(size, (pixel) => kinds[pixel] === KINDS.screen, SCREEN_RIM);
  return kinds.map((kind, pixel) => Number(kind === KINDS.mixed || subjectRim[pixel]! + screenRim[pixel]! > 0));
}

/** How far a color lies on the way from one to another, and how far beside that way. */
function placeBetween(from: Rgb, to: Rgb, color: Rgb): [share: number, deviation: number] {
  let [along, length] = [0, 0];
  for (const [channel, start] of from.entries()) {
    along += (color[channel]! - start) * (to[channel]! - start);
    length += (to[channel]! - start) ** 2;
  }
  const share = clamp01(along / length);
  return [share, Math.hypot(...color.map((level, channel) => level - lerp(from[channel]!, to[channel]!, share)))];
}

/**
 * Makes the screen transparent, in place. Each pixel of an outline is a mixture of what lies further inside and of the
 * screen behind it, which goes from its alpha and from its color.
 */
export function clearScreen(pixels: Pixels, screen: Rgb): void {
  const { data } = pixels;
  const kinds = sortPixels(pixels, screen);
  const outline = findOutline(pixels, kinds);
  const nearest = (kind: number) =>
    nearestSources(
      pixels,
      (pixel) => outline[pixel] === 1,
      (pixel) => kinds[pixel] === kind && outline[pixel] === 0,
    );
  const [inside, behind] = [nearest(KINDS.subject), nearest(KINDS.screen)];

  const excessOf = excessMeter(screen);
  const original = data.slice();
  const colorAt = (pixel: number): Rgb => [original[4 * pixel]!, original[4 * pixel + 1]!, original[4 * pixel + 2]!];
  for (let pixel = 0, at = 0; pixel < kinds.length; pixel++, at += 4) {
    if (kinds[pixel] === KINDS.screen) data[at + 3] = 0;
    if (inside[pixel] === -1) continue;
    const [color, subject] = [colorAt(pixel), colorAt(inside[pixel]!)];
    const back = behind[pixel] === -1 ? screen : colorAt(behind[pixel]!);
    const contrast = excessOf(...back) - excessOf(...subject);
    const [share, deviation] = placeBetween(subject, back, color);
    if (contrast < LEAST_CONTRAST || deviation > MOST_DEVIATION) continue;

    const tint = clamp01((excessOf(...color) - excessOf(...subject)) / contrast);
    const cover = 1 - clamp01((Math.min(share, tint) - TRACE) / (1 - 2 * TRACE));
    data[at + 3] = original[at + 3]! * cover;
    if (tint === 1) continue;
    for (const [channel, level] of color.entries()) data[at + channel] = (level - tint * back[channel]!) / (1 - tint);
  }
}
