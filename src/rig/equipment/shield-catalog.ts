/*
 * Holds the fixed data of the shields: their look, drawn size, guard strength and stamina cost,
 * along with the two actions a shield can take. The rows leave out the texts, and the catalog adds
 * the simplified Chinese ones by id, once, when the module loads. The id and action types are
 * derived from the data, so the compiler ties the tables keyed by them to these lists. Lookups
 * hand out the catalog's own objects, which callers share and must not change.
 */
import { shieldDescriptions, shieldNames, shieldSubtitles } from "./shield-texts";

/**
 * The ids become the last piece of a shield's state key, and parseShieldState accepts no others. A
 * third action would also need a duration, steps and swings in shield-clip.ts, whose records are
 * keyed by ShieldActionId and won't compile without them.
 */
export const SHIELD_ACTIONS = [
  { id: "block", label: "格挡", shortLabel: "挡" },
  { id: "parry", label: "弹反", shortLabel: "反" },
] as const;

export type ShieldAction = (typeof SHIELD_ACTIONS)[number];
export type ShieldActionId = ShieldAction["id"];

export type ShieldShape = "buckler" | "round" | "kite" | "tower" | "crescent" | "dragon" | "crystal" | "aegis";
export type ShieldEmblem = "sun" | "oak" | "crown" | "fortress" | "moon" | "dragon" | "star" | "wing";

export interface ShieldDefinition {
  /**
   * Also the middle piece of the state key, so it must not contain a colon: the parser wants
   * exactly two pieces after the prefix.
   */
  readonly id: keyof typeof shieldNames;
  /** In simplified Chinese, like the next two; shield-texts.ts has every locale. */
  readonly name: string;
  readonly subtitle: string;
  readonly description: string;
  readonly shape: ShieldShape;
  readonly emblem: ShieldEmblem;
  /** Drawn size in canvas units at scale 1. */
  readonly width: number;
  /**
   * Sets the recoil of a block as well as the drawing: shoveOf divides it by 92, the tower
   * shield's height, so a taller shield would recoil beyond the full 3.5 pixels.
   */
  readonly height: number;
  readonly primary: string;
  readonly secondary: string;
  readonly rim: string;
  readonly accent: string;
  readonly glow: string;
  /** The shares, 0..1, of damage, poise damage and knockback that pass the guard. */
  readonly damageMultiplier: number;
  /**
   * Lower means a stronger guard: of 100 poise damage the tower shield lets 34 through, the
   * buckler 62.
   */
  readonly poiseMultiplier: number;
  readonly knockbackMultiplier: number;
  /** Width of the guarded arc in front of the holder; may exceed 180. */
  readonly guardArcDegrees: number;
  /** What holding the guard costs. */
  readonly staminaPerSecond: number;
}

/**
 * The order here is the order of SHIELD_CATALOG. The omitted fields keep a row from carrying its
 * own wording, and the type of `id` rejects a row that has no entry in shieldNames.
 */
const SHIELDS: readonly Omit<ShieldDefinition, "name" | "subtitle" | "description">[] = [
  {
    id: "bronze-round-buckler",
    shape: "buckler",
    emblem: "sun",
    width: 46,
    height: 46,
    primary: "#9a6035",
    secondary: "#d49a54",
    rim: "#f0c776",
    accent: "#493020",
    glow: "#ffd98c",
    damageMultiplier: 0.42,
    poiseMultiplier: 0.62,
    knockbackMultiplier: 0.58,
    guardArcDegrees: 128,
    staminaPerSecond: 9,
  },
  {
    id: "oak-iron-shield",
    shape: "round",
    emblem: "oak",
    width: 58,
    height: 62,
    primary: "#6f4529",
    secondary: "#a66c3d",
    rim: "#9eabb2",
    accent: "#d2d9dc",
    glow: "#ffd29a",
    damageMultiplier: 0.34,
    poiseMultiplier: 0.55,
    knockbackMultiplier: 0.5,
    guardArcDegrees: 145,
    staminaPerSecond: 11,
  },
  {
    id: "royal-kite-shield",
    shape: "kite",
    emblem: "crown",
    width: 58,
    height: 78,
    primary: "#254f83",
    secondary: "#4f83bd",
    rim: "#e8d49a",
    accent: "#f4e5b0",
    glow: "#93cfff",
    damageMultiplier: 0.28,
    poiseMultiplier: 0.48,
    knockbackMultiplier: 0.43,
    guardArcDegrees: 155,
    staminaPerSecond: 13,
  },
  {
    id: "guardian-tower-shield",
    shape: "tower",
    emblem: "fortress",
    width: 64,
    height: 92,
    primary: "#3f4854",
    secondary: "#697581",
    rim: "#c0c8ce",
    accent: "#d8a64a",
    glow: "#dceaff",
    damageMultiplier: 0.16,
    poiseMultiplier: 0.34,
    knockbackMultiplier: 0.28,
    guardArcDegrees: 132,
    staminaPerSecond: 18,
  },
  {
    id: "moon-crescent-shield",
    shape: "crescent",
    emblem: "moon",
    width: 70,
    height: 68,
    primary: "#385d70",
    secondary: "#68a5b4",
    rim: "#d7f3ef",
    accent: "#9fe7dd",
    glow: "#8cfff0",
    damageMultiplier: 0.31,
    poiseMultiplier: 0.46,
    knockbackMultiplier: 0.4,
    guardArcDegrees: 178,
    staminaPerSecond: 14,
  },
  {
    id: "dragon-scale-shield",
    shape: "dragon",
    emblem: "dragon",
    width: 66,
    height: 78,
    primary: "#6d2328",
    secondary: "#b5473e",
    rim: "#e8b55f",
    accent: "#ffdc7c",
    glow: "#ff8b6d",
    damageMultiplier: 0.22,
    poiseMultiplier: 0.36,
    knockbackMultiplier: 0.32,
    guardArcDegrees: 160,
    staminaPerSecond: 16,
  },
  {
    id: "crystal-prism-shield",
    shape: "crystal",
    emblem: "star",
    width: 64,
    height: 76,
    primary: "#493c91",
    secondary: "#8374db",
    rim: "#d8d1ff",
    accent: "#8fe8ff",
    glow: "#bf9dff",
    damageMultiplier: 0.24,
    poiseMultiplier: 0.4,
    knockbackMultiplier: 0.34,
    guardArcDegrees: 170,
    staminaPerSecond: 15,
  },
  {
    id: "azure-aegis-shield",
    shape: "aegis",
    emblem: "wing",
    width: 72,
    height: 80,
    primary: "#164f78",
    secondary: "#2e91b5",
    rim: "#d9f6ff",
    accent: "#ffd879",
    glow: "#65e8ff",
    damageMultiplier: 0.18,
    poiseMultiplier: 0.32,
    knockbackMultiplier: 0.25,
    guardArcDegrees: 190,
    staminaPerSecond: 16.5,
  },
];

/**
 * The locale is fixed at this point; a caller that shows another language has to look the id up in
 * shield-texts.ts.
 */
export const SHIELD_CATALOG: readonly ShieldDefinition[] = SHIELDS.map((shield) => ({
  ...shield,
  name: shieldNames[shield.id]["zh-CN"],
  subtitle: shieldSubtitles[shield.id]["zh-CN"],
  description: shieldDescriptions[shield.id]["zh-CN"],
}));

export function getShield(id: string | null | undefined): ShieldDefinition | null {
  // Null, undefined and unknown ids match no row and all give null. The comparison is exact,
  // including case.
  return SHIELD_CATALOG.find((shield) => shield.id === id) ?? null;
}
