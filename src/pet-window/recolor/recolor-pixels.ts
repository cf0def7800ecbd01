/*
 * Recolors RGBA pixels in place by a plan made once from the settings. Each pixel is weighed first
 * as an outfit's grey, if the plan has a neutral target, and otherwise as a shade of the key
 * color. The weight blends the new color over the old one, so that cloth fades into its
 * surroundings without hard steps. Whole pictures go through a small cache by color, which calls
 * the function for single pixels only when it misses.
 */
import type { TemplateRecolorSettings } from "../../character/templates/appearance";
import type { Rgb } from "../../shell/color";
import { clamp, lerp, smoothstep } from "../../shell/numbers";
import { type Hsl, hslToRgb, hueDistance, rgbToHsl } from "./hsl";
import { buildRecolorPlan, GREY_SATURATION, type RecolorPlan } from "./recolor-plan";

const isSkin = ({ h, s, l }: Hsl) => h >= 12 && h <= 50 && s >= 0.18 && s <= 0.76 && l >= 0.46;

/** How much of a grey mid-tone the pixel is. */
function neutralWeight({ s, l }: Hsl, plan: RecolorPlan): number {
  const { neutralSaturationCeiling: ceiling, neutralLightnessFloor: darkest, neutralLightnessCeiling: lightest } = plan;
  // With a ceiling of 0.24, a pixel counts as fully grey up to a saturation of about 0.149 and not
  // at all from 0.24 on.
  const greyness = 1 - smoothstep(0.62 * ceiling, ceiling, s);
  return greyness * smoothstep(darkest, darkest + 0.065, l) * (1 - smoothstep(lightest - 0.12, lightest, l)) * 0.96;
}

function neutralColor({ l }: Hsl, target: Hsl): Rgb {
  // A grey target has no usable hue, so it must get no saturation here, or the added 0.08 would
  // tint it with hue 0.
  const saturation = target.s < GREY_SATURATION ? 0 : 0.88 * target.s + 0.08;
  return hslToRgb(target.h, saturation, clamp(0.62 * l + 0.38 * target.l, 0.035, 0.72));
}

/** How much of the key color the pixel is. */
function keyWeight({ h, s }: Hsl, { baseHue, tolerance, saturationFloor }: RecolorPlan): number {
  if (s <= saturationFloor) return 0;
  const nearness = 1 - smoothstep(0.58 * tolerance, tolerance, hueDistance(h, baseHue));
  return nearness * smoothstep(saturationFloor, Math.min(1, saturationFloor + 0.24), s);
}

function mixInto(data: Uint8ClampedArray, offset: number, color: Rgb, weight: number): void {
  for (let channel = 0; channel < 3; channel++) {
    data[offset + channel] = Math.round(lerp(data[offset + channel]!, color[channel]!, weight));
  }
}

/** Changes the RGBA pixel at `offset` in place; never its alpha. */
export function recolorPixel(data: Uint8ClampedArray, offset: number, plan: RecolorPlan): void {
  if (plan.identity || data[offset + 3] === 0) return;
  const pixel = rgbToHsl(data[offset]!, data[offset + 1]!, data[offset + 2]!);
  const greyWeight = plan.neutralTarget ? neutralWeight(pixel, plan) : 0;
  // Grey comes before the key color, and a pixel gets only one of the two changes.
  if (plan.neutralTarget && greyWeight > 0.01) {
    mixInto(data, offset, neutralColor(pixel, plan.neutralTarget), greyWeight);
    return;
  }
  const weight = isSkin(pixel) ? 0 : keyWeight(pixel, plan);
  if (weight <= 0) return;
  const lightness = clamp(pixel.l * plan.lightnessScale, 0.025, 0.96);
  mixInto(data, offset, hslToRgb(pixel.h + plan.hueShift, pixel.s * plan.saturationScale, lightness), weight);
}

const HASH_BITS = 16;

const packedColor = (data: Uint8ClampedArray, offset: number) =>
  (data[offset]! << 16) | (data[offset + 1]! << 8) | data[offset + 2]!;

/**
 * Changes `data` itself and returns it. Each slot holds one color: another with the same hash
 * overwrites it, which costs time but never gives a wrong result, since the full color is
 * compared. The initial -1 equals no packed color. Alpha can be left out of the key because only
 * clear pixels are treated differently, and those are skipped.
 */
export function recolorPixels(data: Uint8ClampedArray, settings: TemplateRecolorSettings): Uint8ClampedArray {
  const plan = buildRecolorPlan(settings);
  if (plan.identity) return data;
  // Felt repeats its colors, so most pixels find their result under a hash of theirs.
  const seen = new Int32Array(2 ** HASH_BITS).fill(-1);
  const results = new Int32Array(seen.length);
  for (let offset = 0; offset < data.length; offset += 4) {
    if (data[offset + 3] === 0) continue;
    const color = packedColor(data, offset);
    // Keeps the top 16 of the product's 32 bits, which gives an index from 0 to 65535.
    const slot = Math.imul(color, 0x9e3779b1) >>> (32 - HASH_BITS);
    if (seen[slot] !== color) {
      recolorPixel(data, offset, plan);
      seen[slot] = color;
      results[slot] = packedColor(data, offset);
    }
    const result = results[slot]!;
    data[offset] = result >> 16;
    data[offset + 1] = (result >> 8) & 255;
    data[offset + 2] = result & 255;
  }
  return data;
}
