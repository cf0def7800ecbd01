/*
 * Converts colors between RGB bytes and HSL, and measures how far apart two hues are. Recoloring
 * parses its colors here, changes them as HSL and turns them back into bytes.
 */
import { HEX_COLOR_PATTERN, hexToRgb, type Rgb } from "../../shell/color";
import { clamp01 } from "../../shell/numbers";

/** Hue in degrees from 0 up to 360; saturation and lightness 0..1. */
export interface Hsl {
  h: number;
  s: number;
  l: number;
}

export const isTemplateColor = (text: string) => HEX_COLOR_PATTERN.test(text);

export function parseTemplateColor(text: string): Rgb {
  if (!isTemplateColor(text)) throw new Error(`Not a template's color: ${text}`);
  return hexToRgb(text);
}

export function rgbToHsl(red: number, green: number, blue: number): Hsl {
  const r = red / 255;
  const g = green / 255;
  const b = blue / 255;
  const max = Math.max(r, g, b);
  const min = Math.min(r, g, b);
  const delta = max - min;
  const l = (max + min) / 2;
  // Greys leave here with hue 0, which means nothing. Going on would divide by zero, for the
  // sector and, with black or white, for the saturation.
  if (delta === 0) return { h: 0, s: 0, l };
  let sector = (r - g) / delta + 4;
  if (max === r) sector = (g - b) / delta;
  else if (max === g) sector = (b - r) / delta + 2;
  // For #c93038 the sector is (48 - 56) / 153, about -0.05, which gives -3.1° and so 356.9°.
  return { h: 60 * sector + (sector < 0 ? 360 : 0), s: delta / (1 - Math.abs(2 * l - 1)), l };
}

/**
 * Takes any finite hue, as shifted ones may be negative: -30 wraps to 330. Saturation and
 * lightness are clamped.
 */
export function hslToRgb(hue: number, saturation: number, lightness: number): Rgb {
  const l = clamp01(lightness);
  const chroma = (1 - Math.abs(2 * l - 1)) * clamp01(saturation);
  const sector = (((hue % 360) + 360) % 360) / 60;
  const base = l - chroma / 2;
  const high = Math.round((chroma + base) * 255);
  const middle = Math.round((chroma * (1 - Math.abs((sector % 2) - 1)) + base) * 255);
  const low = Math.round(base * 255);
  if (sector < 1) return [high, middle, low];
  if (sector < 2) return [middle, high, low];
  if (sector < 3) return [low, high, middle];
  if (sector < 4) return [low, middle, high];
  return sector < 5 ? [middle, low, high] : [high, low, middle];
}

/** The shorter way round the color wheel, in degrees. */
export function hueDistance(a: number, b: number): number {
  // For 350 and 10 this is 340, so the way across 0° wins with 20.
  const apart = Math.abs(a - b) % 360;
  return Math.min(apart, 360 - apart);
}
