// The dolls' pictures don't say which pixels are skin, and cream or tan cloth shares some of its colors. So skin is
// found as regions: those that hold a patch of its very color, as far as they could still be skin in shadow. A sprite
// pack at least tells where the hands and the face are.
import type { SkinDye } from "../../character/templates/template-definition";
import { hexToRgb } from "../../shell/color";
import type { Circle, Rect } from "../../shell/geometry";
import { clamp01, lerp } from "../../shell/numbers";
import { rectContains } from "../../shell/window-geometry";

/** RGBA, row by row. */
interface Pixels {
  data: Uint8ClampedArray;
  width: number;
}

const NO_SKIN = 0;
const MAYBE_SKIN = 1;
const LIT_SKIN = 2;
/** How far, in pixels, lit skin has to reach all around a pixel for it to start a region. */
const SEED_RADIUS = 3;
/** The pixels within which skin gives way to cloth, and to the fuzz of dark hair. */
const EDGE_WIDTH = 3;
const FUZZ_WIDTH = 12;
/** Colors within this many pixels that differ by no more than this, over all channels, have no edge between them. */
const SMOOTH_REACH = 5;
const SMOOTH_DIFFERENCE = 36;
/** How far, in pixels, a region without bounds may reach from lit skin. Farther, it would creep up a sleeve. */
const FARTHEST = 12;
const DARKEST_RED = 120;
/** What is darker under a hat may be its white fur. */
const DARKEST_UNDER_BRIM = 160;
const SPECK_RED = 225;
const FULL = 255;
const FAR_SHADE = { red: 90, green: 42, blue: 60 };
/** The shade's part in the colors of a far limb. */
const FAR_SHADE_SHARE = 0.13;

/** From light to shade the skin felt grows richer, darker and redder along one curve. */
function measure(red: number, green: number, blue: number) {
  const richness = (red - blue) / red;
  const hue = (60 * (green - blue)) / (red - blue);
  const shade = clamp01((richness - 0.22) / 0.2);
  return { richness, hue, shade, hueError: hue - lerp(25, 17, shade), redError: red - (257 - 62 * richness) };
}

function isLit(red: number, green: number, blue: number): boolean {
  const { richness, hueError, redError } = measure(red, green, blue);
  return Math.abs(hueError) < 4.5 && redError > -9 && redError < 17 && richness > 0.2 && richness < 0.47;
}

/** Takes off the shade that lies on a limb on the far side of the body. */
const unshaded = (level: number, shade: number) => (level - FAR_SHADE_SHARE * shade) / (1 - FAR_SHADE_SHARE);

function isLitBehind(red: number, green: number, blue: number): boolean {
  const [r, b] = [unshaded(red, FAR_SHADE.red), unshaded(blue, FAR_SHADE.blue)];
  // A pale sleeve in shadow is no richer than this.
  return (r - b) / r > 0.33 && isLit(r, unshaded(green, FAR_SHADE.green), b);
}

function likeness(data: Uint8ClampedArray, offset: number): number {
  const red = data[offset]!;
  const green = data[offset + 1]!;
  const blue = data[offset + 2]!;
  if (data[offset + 3] === 0 || red < DARKEST_RED || red <= blue) return NO_SKIN;
  const { richness, hue, shade, hueError, redError } = measure(red, green, blue);
  // Cream in shadow is as rich as the skin's highlights, but darker and pinker.
  if (richness < (red > 232 && hue > 27 ? 0.16 : 0.205) || richness > 0.62) return NO_SKIN;
  const isOpaque = data[offset + 3] === FULL;
  if (isOpaque && (isLit(red, green, blue) || isLitBehind(red, green, blue))) return LIT_SKIN;
  const isInRange =
    hueError > -13 &&
    hueError < lerp(11, 5, shade) &&
    redError < 20 &&
    redError > -13 - 400 * Math.max(0, richness - 0.22);
  return isInRange ? MAYBE_SKIN : NO_SKIN;
}

/** Whether it could be skin in a highlight or in the grayer shadow of a skirt or a hat. */
function isPaleOrGray(data: Uint8ClampedArray, offset: number): boolean {
  const richness = 1 - data[offset + 2]! / data[offset]!;
  return richness > 0.165 && richness < 0.34 && data[offset + 1]! >= data[offset + 2]! - 4;
}

/** Whether skin goes on into the shadow of a hat, which darkens it towards the brim. */
const isUnderBrim = (data: Uint8ClampedArray, skin: number, next: number) =>
  data[4 * next]! > DARKEST_UNDER_BRIM && data[4 * next]! <= data[4 * skin]! && isPaleOrGray(data, 4 * next);

/** Whether skin goes on without an edge. */
function continuesSmoothly(data: Uint8ClampedArray, skin: number, step: number): boolean {
  const next = 4 * (skin + step);
  if (!isPaleOrGray(data, next)) return false;
  for (let depth = -SMOOTH_REACH; depth <= SMOOTH_REACH; depth++) {
    const other = 4 * (skin + depth * step);
    let difference = 0;
    for (let channel = 0; channel < 3; channel++)
      difference += Math.abs(data[other + channel]! - data[next + channel]!);
    if (data[other + 3] !== 0 && !(difference <= SMOOTH_DIFFERENCE)) return false;
  }
  return true;
}

/** The pixel on the other side of the edge that begins after `skin`. */
function acrossEdge(data: Uint8ClampedArray, skin: number, step: number): number {
  for (let depth = 1; depth <= FUZZ_WIDTH; depth++) {
    const offset = 4 * (skin + depth * step);
    if (data[offset]! < DARKEST_RED) return skin + depth * step;
    // A pixel that is paler than the skin is cloth, not fuzz.
    if (data[offset + 2]! > data[4 * skin + 2]! + 8) break;
  }
  return skin + EDGE_WIDTH * step;
}

/** The share of skin in an edge pixel, from the skin on one side of it and what lies on the other. */
function edgeShare(data: Uint8ClampedArray, edge: number, skin: number, other: number): number {
  if ((data[4 * other + 3] ?? 0) < FULL / 4) return 1;
  let along = 0;
  let length = 1;
  for (let channel = 0; channel < 3; channel++) {
    const span = data[4 * skin + channel]! - data[4 * other + channel]!;
    along += span * (data[4 * edge + channel]! - data[4 * other + channel]!);
    length += span * span;
  }
  // The share is rather too large than too small, because a pale seam shows far more than a dark one.
  return clamp01((1.6 * along) / length);
}

/** The stretches of pixels, row by row, that lie in the circles. */
function* stretchesIn(places: readonly Circle[], { data, width }: Pixels): Generator<[from: number, to: number]> {
  const height = data.length / 4 / width;
  for (const { x, y, radius } of places) {
    for (let row = Math.max(0, Math.ceil(y - radius)); row <= Math.min(height - 1, y + radius); row++) {
      const reach = Math.sqrt(radius ** 2 - (row - y) ** 2);
      const [from, to] = [Math.max(0, Math.round(x - reach)), Math.min(width, Math.round(x + reach))];
      if (from < to) yield [row * width + from, row * width + to];
    }
  }
}

/**
 * Returns for each pixel how much of it is a doll's skin, from 0 to 255.
 * @param places If given, there is no skin outside them.
 * @param density 1 for the smallest pictures of a doll, 2 where she is twice as large.
 * @param forehead If given, a region may reach any distance there, between strands of hair.
 */
export function findSkin(pixels: Pixels, places?: readonly Circle[], density = 1, forehead?: Rect): Uint8Array {
  const { data, width } = pixels;
  const kinds = new Uint8Array(data.length / 4);
  const farthest = places ? Number.POSITIVE_INFINITY : FARTHEST * density;
  const stretches = places ? [...stretchesIn(places, pixels)] : [[0, kinds.length] as const];
  const isOnForehead = (pixel: number) =>
    forehead && rectContains(forehead, { x: pixel % width, y: Math.floor(pixel / width) });
  const isInPlace = new Uint8Array(kinds.length);
  for (const [from, to] of stretches) {
    isInPlace.fill(1, from, to);
    for (let pixel = from; pixel < to; pixel++) kinds[pixel] = likeness(data, 4 * pixel);
  }

  const steps = [1, -1, width, -width];
  const shares = new Uint8Array(kinds.length);
  const region: number[] = [];
  for (let pixel = kinds.indexOf(LIT_SKIN); pixel >= 0; pixel = kinds.indexOf(LIT_SKIN, pixel + 1)) {
    if (!steps.every((step) => kinds[pixel + step] === LIT_SKIN && kinds[pixel + SEED_RADIUS * step])) continue;
    shares[pixel] = FULL;
    region.push(pixel);
  }

  // The list grows while it is gone through, by one pixel all around in each round.
  let round = 0;
  let roundEnd = region.length;
  for (const [index, pixel] of region.entries()) {
    if (index === roundEnd) {
      round++;
      roundEnd = region.length;
    }
    for (const step of steps) {
      const next = pixel + step;
      if (shares[next] === FULL) continue;
      const continues = kinds[next] || continuesSmoothly(data, pixel, step);
      const isSkin =
        (continues && round < farthest) || (isOnForehead(next) && (continues || isUnderBrim(data, pixel, next)));
      if (isSkin && isInPlace[next]) {
        shares[next] = FULL;
        region.push(next);
        continue;
      }
      const other = acrossEdge(data, pixel, step);
      for (let edge = next; edge !== other && shares[edge]! < FULL; edge += step) {
        // A bright speck with skin on both sides is noise of the picture's compression.
        const share = kinds[other] && data[4 * edge]! > SPECK_RED ? 1 : edgeShare(data, edge, pixel, other);
        shares[edge] = Math.max(shares[edge]!, (FULL - 1) * share);
      }
    }
  }
  // The edges of a region may reach beyond the places, where there is no skin.
  const kept = new Uint8Array(shares.length);
  for (const [from, to] of stretches) kept.set(shares.subarray(from, to), from);
  return kept;
}

/** Dyes the pixels in place by their `shares` of skin. The felt keeps its light and its nap. */
export function dyeSkin(data: Uint8ClampedArray, shares: Uint8Array, { from, to }: SkinDye): void {
  const [plush, tone] = [hexToRgb(from), hexToRgb(to)];
  const gains = plush.map((level, channel) => tone[channel]! / level - 1);
  for (let pixel = 0; pixel < shares.length; pixel++) {
    const share = shares[pixel]! / FULL;
    if (share === 0) continue;
    for (let channel = 0; channel < 3; channel++) {
      data[4 * pixel + channel]! *= 1 + gains[channel]! * share;
    }
  }
}
