// What the background leaves along a subject's outline. Both routines work in place and count the pixels they change.
import { clamp, clamp01, lerp } from "../../../shell/numbers";
import type { Pixels } from "../../pixels";
import { edgeDistances, hasAllPixels, nearestSources } from "./flood";

const FRINGE_BAND = 10;
const FRINGE_SAMPLE_RINGS = 14;

/**
 * The weights add up to 1, so a gray keeps its own value: 250 gives 250.
 */
const luminance = (red: number, green: number, blue: number) => 0.2126 * red + 0.7152 * green + 0.0722 * blue;

function isNearWhite(data: Uint8ClampedArray, at: number): boolean {
  const red = data[at]!;
  const green = data[at + 1]!;
  const blue = data[at + 2]!;
  return luminance(red, green, blue) >= 205 && Math.max(red, green, blue) - Math.min(red, green, blue) <= 52;
}

/**
 * Depth 1 is the outline itself. Depth 0 means either outside or deeper than `limit`, so callers
 * need the alpha to tell these apart.
 */
const outlineBand = (pixels: Pixels, limit: number) =>
  edgeDistances(pixels, (pixel) => pixels.data[pixel * 4 + 3]! > 8, limit);

/** The mean color of what lies further inside than a pixel, and the share of it that is not white itself. */
function sampleInwards({ data, width, height }: Pixels, depths: Uint8Array, pixel: number) {
  const column = pixel % width;
  const row = Math.floor(pixel / width);
  const sum = { red: 0, green: 0, blue: 0, color: 0, white: 0 };
  const sample = (x: number, y: number, ring: number) => {
    const depth = depths[y * width + x]!;
    const at = (y * width + x) * 4;
    // Skips pixels as near to the outline as this one or nearer, which may be fringe too. With
    // enough alpha, depth 0 can only be the deep interior.
    if (data[at + 3]! <= 24 || (depth !== 0 && depth <= depths[pixel]!)) return;
    const weight = data[at + 3]! / 255 / ring;
    if (isNearWhite(data, at)) {
      sum.white += weight;
      return;
    }
    sum.color += weight;
    sum.red += data[at]! * weight;
    sum.green += data[at + 1]! * weight;
    sum.blue += data[at + 2]! * weight;
  };
  // Looks at three rings at least, then stops once enough color is found; an opaque pixel on ring
  // 2 adds 0.5.
  for (let ring = 1; ring <= FRINGE_SAMPLE_RINGS && !(ring > 3 && sum.color >= 1.2); ring++) {
    const left = Math.max(0, column - ring);
    const right = Math.min(width - 1, column + ring);
    const top = Math.max(0, row - ring);
    const bottom = Math.min(height - 1, row + ring);
    for (let y = top; y <= bottom; y++) {
      // Rows between top and bottom jump from the left edge to the right, so just the ring's
      // outline is read. The minimum of 1 keeps the loop moving when both edges coincide.
      const step = y === top || y === bottom ? 1 : Math.max(1, right - left);
      for (let x = left; x <= right; x += step) sample(x, y, ring);
    }
  }
  // Also prevents a division by zero when nothing but white was found.
  if (sum.color < 0.35) return null;
  const mean = [sum.red / sum.color, sum.green / sum.color, sum.blue / sum.color] as const;
  return { mean, share: sum.color / (sum.color + sum.white) };
}

/** Gives near-white pixels of the outline the color of what lies behind them, unless that is white as well. */
export function cleanWhiteFringe(pixels: Pixels): number {
  if (!hasAllPixels(pixels)) return 0;
  const { data } = pixels;
  // Sampling from a copy keeps pixels already recolored in this pass from influencing later ones.
  const original = { ...pixels, data: data.slice() };
  const depths = outlineBand(pixels, FRINGE_BAND);
  let changed = 0;
  for (let pixel = 0, at = 0; pixel < depths.length; pixel++, at += 4) {
    if (depths[pixel] === 0 || !isNearWhite(data, at)) continue;
    const inside = sampleInwards(original, depths, pixel);
    const brightness = luminance(data[at]!, data[at + 1]!, data[at + 2]!);
    if (!inside || inside.share < 0.48 || brightness - luminance(...inside.mean) < 18) continue;
    // At brightness 240 and a share of 0.6 the amount is 1 * 0.6 * 1.45 = 0.87; weak cases are
    // still raised to 0.5.
    const amount = clamp(lerp(0.52, 1, clamp01((brightness - 195) / 45)) * inside.share * 1.45, 0.5, 1);
    for (const [channel, mean] of inside.mean.entries()) {
      data[at + channel] = Math.round(lerp(data[at + channel]!, mean, amount));
    }
    changed++;
  }
  return changed;
}

/** Takes the tint of a green screen out of the outermost `band` pixels, most of all at the very edge. Green cloth stays. */
export function suppressGreenSpill(pixels: Pixels, band = 8): number {
  if (!hasAllPixels(pixels)) return 0;
  const { data } = pixels;
  const depths = outlineBand(pixels, band);
  // A part too thin to have an interior finds no source and gets -1.
  const insides = nearestSources(
    pixels,
    (pixel) => depths[pixel]! > 0,
    (pixel) => depths[pixel] === 0 && data[4 * pixel + 3]! > 8,
  );
  const excessAt = (pixel: number) => data[4 * pixel + 1]! - Math.max(data[4 * pixel]!, data[4 * pixel + 2]!);
  let changed = 0;
  for (let pixel = 0, at = 0; pixel < depths.length; pixel++, at += 4) {
    if (depths[pixel] === 0) continue;
    const green = data[at + 1]!;
    const others = green - excessAt(pixel);
    // Both the difference and the ratio must be large enough: 200 against 175 passes the first
    // with 25 but fails the second, as 1.16 * 175 = 203.
    if (green < 88 || green - others < 22 || green < 1.16 * others) continue;
    // Interior pixels have depth 0 and are never rewritten here, so reading them from the live
    // data gives their original excess.
    const own = insides[pixel] === -1 ? 0 : excessAt(insides[pixel]!);
    // Green that is no stronger than the interior's counts as the subject's own color.
    if (green - others <= own) continue;
    // With a band of 8, depth 1 gives 1, depth 5 gives 0.5 and depth 8 gives 0.125, which the next
    // step raises to 0.28.
    const strength = 1 - (depths[pixel]! - 1) / Math.max(1, band);
    data[at + 1] = Math.round(lerp(green, others + Math.max(6, own), Math.max(0.28, strength)));
    changed++;
  }
  return changed;
}
