import { hexToRgb, rgbToHex } from "../../src/shell/color";
import type { Tint } from "../felt/materials";
import type { PieceStyle, PlushPile } from "../felt/piece";
import type { Vec } from "../felt/points";

/** Coarser than would suit the full-size picture: the animal is mostly seen at a fifth of it, and must look furry then. */
const PILES = {
  velvet: { length: 5.5, density: 0.03, width: 0.75, vary: 0.07, clump: 0.7, edge: 0.7 },
  plush: { length: 8.5, density: 0.02, width: 0.92, vary: 0.09, clump: 1.1 },
  shaggy: { length: 11, density: 0.024, width: 1, vary: 0.08, clump: 1.3, edge: 0.55 },
} satisfies Record<string, PlushPile>;

/** The colors are "#rrggbb". */
export interface Coat {
  fur: string;
  /** Muzzle, chest and belly. */
  pale: string;
  /** Every coat needs its own, or cream and yellow turn grey in the shade. */
  tint: Tint;
  pile: keyof typeof PILES;
}

/** `comb` is the way the hair lies. */
export function plushOf(coat: Coat, comb: Vec, pile: PlushPile = {}) {
  return {
    color: coat.fur,
    material: "fleece",
    fuzz: 2,
    shadeTint: coat.tint,
    plush: { ...PILES[coat.pile], comb, ...pile },
  } satisfies PieceStyle;
}

/** A color as it looks on the side that is turned away. */
export function farSide({ tint }: Coat, color: string): string {
  const [red, green, blue] = hexToRgb(color).map((level, channel) => level * 0.43 * (1 + tint[channel]! / tint[0]));
  return rgbToHex([red!, green!, blue!]);
}

export const CREAM_THREAD = "#fff6e0";
