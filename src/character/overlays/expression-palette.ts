/*
 * Derives the overlays' colors from at most two given ones, an accent and a skin tone. Each is
 * checked first and replaced by a fallback if it doesn't fit, and the mixes are then made from the
 * results, so another accent shifts every color but `skin`.
 */
import { HEX_COLOR_PATTERN, mixHex } from "../../shell/color";

export interface ExpressionPaletteInput {
  accentColor?: string | null;
  skinTone?: string | null;
}

function colorOr(fallback: string, given: string | null | undefined): string {
  const color = given?.trim() ?? "";
  return HEX_COLOR_PATTERN.test(color) ? color : fallback;
}

/** The overlays' colors, all "#rrggbb", each with a little of the character's accent in it. */
export function expressionPalette({ accentColor, skinTone }: ExpressionPaletteInput = {}) {
  const accent = colorOr("#8b62ad", accentColor);
  const skin = colorOr("#efc8ae", skinTone);
  return {
    accent,
    ink: mixHex(accent, "#2c2532", 0.66),
    softAccent: mixHex(accent, "#ffffff", 0.62),
    blush: mixHex(accent, "#f05f7b", 0.62),
    danger: mixHex(accent, "#e34455", 0.72),
    glow: mixHex(accent, "#ffd86c", 0.74),
    water: mixHex(accent, "#8edcff", 0.8),
    skin,
    faceTint: mixHex(skin, accent, 0.24),
  };
}

/**
 * Follows what the function returns, so a color added there joins the type by itself.
 */
export type ExpressionPalette = ReturnType<typeof expressionPalette>;
