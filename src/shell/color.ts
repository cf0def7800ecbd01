import { clamp, lerp } from "./numbers";

/** Red, green and blue, each 0..255. */
export type Rgb = readonly [red: number, green: number, blue: number];

/** "#rrggbb", in either case. */
export const HEX_COLOR_PATTERN = /^#[0-9a-f]{6}$/i;

/** Reads "#rrggbb". */
export function hexToRgb(hex: string): Rgb {
  const value = Number.parseInt(hex.slice(1, 7), 16);
  return [(value >> 16) & 255, (value >> 8) & 255, value & 255];
}

export function rgbToHex(rgb: Rgb): string {
  return `#${rgb.map((channel) => clamp(Math.round(channel), 0, 255).toString(16).padStart(2, "0")).join("")}`;
}

/** The color `amount` (0..1) of the way from one "#rrggbb" to another. */
export function mixHex(from: string, to: string, amount: number): string {
  const [a, b] = [hexToRgb(from), hexToRgb(to)];
  return rgbToHex([lerp(a[0], b[0], amount), lerp(a[1], b[1], amount), lerp(a[2], b[2], amount)]);
}

export function withAlpha(hex: string, alpha: number): string {
  return `rgba(${hexToRgb(hex).join(", ")}, ${alpha})`;
}
