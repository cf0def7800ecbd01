/*
 * Samples the alpha channel at even steps and judges from the shares of clear, translucent and
 * visible pixels whether transparency can outline a subject.
 */
import type { Pixels } from "../pixels";

export interface PhotoAlphaStats {
  visibleFraction: number;
  /** Whether the picture comes with a transparent background of its own. */
  hasMeaningfulAlpha: boolean;
}

/** A pixel up to this alpha counts as not there. */
export const INVISIBLE_ALPHA = 10;

export function measureAlphaStats({ data, width, height }: Pixels, sampleLimit = 65_536): PhotoAlphaStats {
  const pixelCount = Math.min(width * height, Math.floor(data.length / 4));
  // Rounding up keeps the samples within the limit: 1,000,000 pixels give a stride of 16 and
  // 62,500 samples.
  const stride = Math.max(1, Math.ceil(pixelCount / Math.max(1, sampleLimit)));
  const alphas: number[] = [];
  for (let pixel = 0; pixel < pixelCount; pixel += stride) alphas.push(data[pixel * 4 + 3]!);

  const share = (counts: (alpha: number) => boolean) => alphas.filter(counts).length / Math.max(1, alphas.length);
  const transparentFraction = share((alpha) => alpha <= INVISIBLE_ALPHA);
  const nonOpaqueFraction = share((alpha) => alpha < 250);
  const visibleFraction = share((alpha) => alpha > INVISIBLE_ALPHA);
  // Something must be visible and something not opaque; an empty picture fails the first test, and
  // a few stray soft pixels fail the others.
  const hasMeaningfulAlpha =
    visibleFraction >= 0.005 &&
    nonOpaqueFraction >= 0.005 &&
    (transparentFraction >= 0.001 || nonOpaqueFraction >= 0.01);
  return { visibleFraction, hasMeaningfulAlpha };
}
