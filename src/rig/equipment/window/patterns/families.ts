/*
 * Gathers the patterns of all weapon families and the rectangle that each family's sewn picture
 * occupies. `drawShape` looks up both by family, then picks the pattern by variant, so one
 * rectangle has to hold all variants of its family. The whip's is small because its lash is drawn
 * outside the picture. The dart's is centered on the origin, and needs no room for spinning, as
 * the finished picture is what turns.
 */
import type { Rect } from "../../../../shell/geometry";
import type { WeaponFamilyId } from "../../weapon-families";
import type { FamilyPatterns } from "../weapon-parts";
import { BLADE_PATTERNS, SWORD_PATTERNS } from "./blades";
import { HAMMER_PATTERNS } from "./hammers";
import { HOOK_PATTERNS } from "./hooks";
import { ARROW_PATTERNS, DART_PATTERNS } from "./missiles";
import { HALBERD_PATTERNS, SPEAR_PATTERNS, STAFF_PATTERNS } from "./polearms";
import { WHIP_PATTERNS } from "./whips";

/**
 * The record type makes a family without patterns a compile error.
 */
export const PATTERNS: Readonly<Record<WeaponFamilyId, FamilyPatterns>> = {
  blade: BLADE_PATTERNS,
  sword: SWORD_PATTERNS,
  spear: SPEAR_PATTERNS,
  arrow: ARROW_PATTERNS,
  dart: DART_PATTERNS,
  whip: WHIP_PATTERNS,
  hammer: HAMMER_PATTERNS,
  staff: STAFF_PATTERNS,
  halberd: HALBERD_PATTERNS,
  hook: HOOK_PATTERNS,
};

/** Design units. Every pattern stays inside, and a frame pays for all of the area. */
export const PATTERN_BOUNDS: Readonly<Record<WeaponFamilyId, Rect>> = {
  blade: { x: -76, y: -70, width: 284, height: 126 },
  sword: { x: -56, y: -60, width: 266, height: 120 },
  spear: { x: -62, y: -54, width: 272, height: 126 },
  arrow: { x: -84, y: -40, width: 294, height: 80 },
  dart: { x: -84, y: -84, width: 168, height: 168 },
  whip: { x: -56, y: -18, width: 92, height: 38 },
  hammer: { x: -56, y: -82, width: 276, height: 168 },
  staff: { x: -82, y: -48, width: 284, height: 70 },
  halberd: { x: -62, y: -66, width: 272, height: 134 },
  hook: { x: -80, y: -92, width: 290, height: 162 },
};
