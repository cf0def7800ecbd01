// The plush toys that a cabinet can hold: twelve families, each in a standard and a starlight edition.
import { CLAW_TOY_NAMES } from "./claw-phrases";

export type ClawToyFamily =
  | "bunny"
  | "bear"
  | "cat"
  | "puppy"
  | "duck"
  | "frog"
  | "fox"
  | "penguin"
  | "alpaca"
  | "dinosaur"
  | "whale"
  | "detective";
export type ClawRarity = "common" | "rare" | "epic";
export type ClawVariant = "standard" | "starlight";

export interface ClawToyDefinition {
  /** Stored in collections and sent to friends. */
  id: string;
  family: ClawToyFamily;
  /** Simplified Chinese. */
  displayName: string;
  variant: ClawVariant;
  rarity: ClawRarity;
  /** The toy's frame in the atlas. */
  assetFrame: number;
  weight: number;
  /** How far to its side the claw still touches it, in pixels. */
  grabRadius: number;
  value: number;
}

type FamilyRow = readonly [
  family: ClawToyFamily,
  standardRarity: "common" | "rare",
  weight: number,
  grabRadius: number,
  value: number,
];

/** A cabinet is a shuffle of this list: another order lays out another cabinet from the same seed. */
const FAMILY_ROWS: readonly FamilyRow[] = [
  ["bunny", "common", 0.78, 66, 100],
  ["bear", "common", 1.02, 62, 110],
  ["cat", "common", 0.88, 60, 105],
  ["puppy", "common", 1.08, 64, 115],
  ["duck", "common", 0.72, 68, 95],
  ["frog", "common", 0.82, 67, 100],
  ["fox", "common", 0.94, 58, 110],
  ["penguin", "common", 1.1, 63, 120],
  ["alpaca", "rare", 0.96, 60, 150],
  ["dinosaur", "rare", 1.18, 58, 160],
  ["whale", "rare", 1.24, 65, 170],
  ["detective", "rare", 1.28, 56, 185],
];

export const CLAW_TOY_FAMILIES = FAMILY_ROWS.map(([family]) => family);

export const CLAW_TOY_CATALOGUE: readonly ClawToyDefinition[] = FAMILY_ROWS.flatMap(
  ([family, rarity, weight, grabRadius, value], index) => [
    {
      id: `${family}-standard`,
      family,
      displayName: CLAW_TOY_NAMES[family].standard,
      variant: "standard",
      rarity,
      assetFrame: index * 2,
      weight,
      grabRadius,
      value,
    },
    {
      id: `${family}-starlight`,
      family,
      displayName: CLAW_TOY_NAMES[family].starlight,
      variant: "starlight",
      rarity: rarity === "rare" ? "epic" : "rare",
      assetFrame: index * 2 + 1,
      weight: Math.round((weight + 0.06) * 100) / 100,
      grabRadius,
      value: value + (rarity === "rare" ? 120 : 65),
    },
  ],
);

const TOYS_BY_ID = new Map(CLAW_TOY_CATALOGUE.map((toy) => [toy.id, toy]));

/** For an id that comes from a round's own record, which holds none but the catalog's. */
export const clawToyOf = (id: string) => TOYS_BY_ID.get(id)!;

/** Returns the ids that the catalog knows, each once, in their first order. */
export const knownToyIds = (ids: readonly unknown[]) =>
  [...new Set(ids)].filter((id): id is string => typeof id === "string" && TOYS_BY_ID.has(id));
