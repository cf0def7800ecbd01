import type { Pixels } from "../../rig/pixels";
import { clamp01 } from "../../shell/numbers";

export interface ChromaKeyReport {
  /** Screen green, out of all pixels. */
  sourceGreenFraction: number;
  /** Made transparent, out of the screen green. */
  keyedGreenFraction: number;
  /** Screen green that is still almost opaque, out of what stays visible. */
  residualOpaqueGreenFraction: number;
  /** What stays visible, out of all pixels. */
  visibleFraction: number;
}

// Channel values are 0..255.
const MINIMUM_GREEN = 72;
const DOMINANCE_START = 20;
const DOMINANCE_RANGE = 86;
/**
 * The one definition of screen green, by which frames are shown, videos reviewed and characters accepted.
 * @param dominance How far green lies above the larger of red and blue.
 */
export const isScreenGreen = (green: number, dominance: number) =>
  green >= MINIMUM_GREEN && dominance >= DOMINANCE_START;

/** How far green spill is pulled towards grey. */
const DESPILL = 0.72;
const INVISIBLE_ALPHA = 24;
const OPAQUE_ALPHA = 176;

/** Shadows on the screen are dark, but green clearly dominates in them. */
function darkGreenStrength(green: number, dominance: number): number {
  return clamp01((green - 52) / 70) * clamp01((dominance - 24) / 50) * clamp01((dominance / green - 0.62) / 0.24);
}

function keyStrength(green: number, dominance: number): number {
  const bright =
    clamp01((green - MINIMUM_GREEN) / (255 - MINIMUM_GREEN)) * clamp01((dominance - DOMINANCE_START) / DOMINANCE_RANGE);
  return Math.max(bright, darkGreenStrength(green, dominance));
}

/** How much of a pixel is screen, at 256 × its green + its dominance. */
const STRENGTHS = Float32Array.from({ length: 256 * 256 }, (_, at) => keyStrength(at >> 8, at & 255));

/** A prime, so that the pixels looked at don't line up in columns. */
const PROBE_STEP = 53;
/** What keys more weakly than this is no screen, but something greenish before it. */
const DULLEST_SCREEN = 0.3;

/**
 * How much harder than usual a frame must be keyed for its screen to go: 1 for the pure green of a generated video,
 * 2 or more for filmed cloth.
 */
export function gainForScreen(data: Uint8ClampedArray): number {
  const strengths: number[] = [];
  for (let offset = 0; offset + 3 < data.length; offset += 4 * PROBE_STEP) {
    const green = data[offset + 1]!;
    const dominance = green - Math.max(data[offset]!, data[offset + 2]!);
    const strength = dominance > 0 ? STRENGTHS[(green << 8) | dominance]! : 0;
    if (strength >= DULLEST_SCREEN) strengths.push(strength);
  }
  // Not the very dullest, which lie on the figure's outline.
  const dull = Float32Array.from(strengths).sort()[strengths.length >> 4] ?? 1;
  // The duller the screen, the more room is left for its creases and the camera's noise.
  return dull ** -1.6;
}

/** Keys the green screen out of RGBA pixels, in place. */
export function chromaKeyPixels(data: Uint8ClampedArray, gain = 1): ChromaKeyReport {
  let screenGreen = 0;
  let keyed = 0;
  let residual = 0;
  let visible = 0;
  for (let offset = 0; offset + 3 < data.length; offset += 4) {
    const red = data[offset]!;
    const green = data[offset + 1]!;
    const blue = data[offset + 2]!;
    let alpha = data[offset + 3]!;
    const dominance = green - Math.max(red, blue);
    if (dominance >= DOMINANCE_START) {
      const strength = Math.min(1, gain * STRENGTHS[(green << 8) | dominance]!);
      if (strength > 0) {
        const spill = green - ((red + blue + 1) >> 1);
        alpha = (alpha * (1 - strength) + 0.5) | 0;
        data[offset + 1] = (green - spill * strength * DESPILL + 0.5) | 0;
        data[offset + 3] = alpha;
        if (alpha <= INVISIBLE_ALPHA) keyed++;
      }
      if (isScreenGreen(green, dominance)) {
        screenGreen++;
        if (alpha > OPAQUE_ALPHA) residual++;
      }
    }
    if (alpha > INVISIBLE_ALPHA) visible++;
  }
  const total = Math.max(1, Math.floor(data.length / 4));
  return {
    sourceGreenFraction: screenGreen / total,
    keyedGreenFraction: keyed / Math.max(1, screenGreen),
    residualOpaqueGreenFraction: residual / Math.max(1, visible),
    visibleFraction: visible / total,
  };
}

/** How far, in pixels, a video's compression smears the screen's color into a figure that is shown at this width. */
const fringeReach = (width: number) => Math.max(2, Math.round(width / 170));
/** How far a filmed screen's green lies above its red and blue. */
const SCREEN_DOMINANCE = 200;

function isNearScreen(data: Uint8ClampedArray, alpha: number, steps: readonly number[]): boolean {
  for (const step of steps) if ((data[alpha + step] ?? 255) <= OPAQUE_ALPHA) return true;
  return false;
}

/** Takes the last green out of a keyed figure's outline. Green further inside is the figure's own, and stays. */
export function clearGreenFringe(data: Uint8ClampedArray, width: number): void {
  const reach = fringeReach(width);
  const around = [0, ...[1, width, reach, reach * width].flatMap((pixels) => [-4 * pixels, 4 * pixels])];
  /** Pairs of a position and the alpha that it is to get. */
  const edge: number[] = [];
  for (let alpha = 3; alpha < data.length; alpha += 4) {
    if (data[alpha] === 0) continue;
    const red = data[alpha - 3]!;
    const blue = data[alpha - 1]!;
    const greenest = (red + blue) / 2;
    if (data[alpha - 2]! <= greenest) continue;
    if (!isNearScreen(data, alpha, around)) continue;
    // The pixel is part screen. Merely without its green it would be dark, and draw a line round the figure.
    const coverage = Math.max(0.25, 1 - (data[alpha - 2]! - greenest) / SCREEN_DOMINANCE);
    data[alpha - 3] = red / coverage;
    data[alpha - 2] = greenest / coverage;
    data[alpha - 1] = blue / coverage;
    edge.push(alpha, data[alpha]! <= OPAQUE_ALPHA ? data[alpha]! / 3 : data[alpha]! * coverage);
  }
  // Only now, or each pixel that fades would make an outline of its neighbors.
  for (let at = 0; at < edge.length; at += 2) data[edge[at]!] = edge[at + 1]!;
}

/** Whether a keyed figure is cut off on the left or on the right. */
export function reachesSides({ data, width, height }: Pixels): boolean {
  for (let row = 0; row < height; row++) {
    const first = 4 * row * width + 3;
    if (data[first]! > OPAQUE_ALPHA || data[first + 4 * (width - 1)]! > OPAQUE_ALPHA) return true;
  }
  return false;
}

/** A frame may be shown when it had a green screen, the screen went, no green stayed behind and somebody is left. */
export function isChromaKeySafe(report: ChromaKeyReport): boolean {
  return (
    report.sourceGreenFraction >= 0.16 &&
    report.keyedGreenFraction >= 0.72 &&
    report.residualOpaqueGreenFraction <= 0.06 &&
    report.visibleFraction >= 0.005
  );
}
