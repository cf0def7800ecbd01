/*
 * Gives the numbers and colours for showing the outcome of a hit. Both tables are keyed by
 * outcome, so a new outcome in hit-resolution.ts won't compile until it has a row in each. The
 * function adds the player's motion setting to a row; colours are read from their table directly.
 */
import type { MotionMode } from "../equipment/effect-quality";
import type { HitOutcome, HitResolution } from "./hit-resolution";

export interface ImpactMotionProfile {
  durationMs: number;
  coreScale: number;
  flashStrength: number;
  coreOpacity: number;
  rayCount: number;
  shardCount: number;
  /** For the caller's own screen shake. */
  shakeMultiplier: number;
  /** The mark that tells the outcome at a glance. */
  signature: "none" | "strike" | "shield" | "counter" | "phase";
  /** Below 1 under reduced motion. */
  motionScale: number;
}

/**
 * `motionScale` is left out because it depends on the setting, not on the outcome. A miss is all
 * zeros, so code that divides by the duration must handle 0.
 */
export const IMPACT_MOTION_PROFILES: Readonly<Record<HitOutcome, Omit<ImpactMotionProfile, "motionScale">>> = {
  miss: {
    durationMs: 0,
    coreScale: 0,
    flashStrength: 0,
    coreOpacity: 0,
    rayCount: 0,
    shardCount: 0,
    shakeMultiplier: 0,
    signature: "none",
  },
  hit: {
    durationMs: 360,
    coreScale: 1,
    flashStrength: 0.88,
    coreOpacity: 0.9,
    rayCount: 8,
    shardCount: 8,
    shakeMultiplier: 1,
    signature: "strike",
  },
  blocked: {
    durationMs: 405,
    coreScale: 0.84,
    flashStrength: 0.42,
    coreOpacity: 0.56,
    rayCount: 4,
    shardCount: 5,
    shakeMultiplier: 0.58,
    signature: "shield",
  },
  parried: {
    durationMs: 490,
    coreScale: 1.08,
    flashStrength: 0.66,
    coreOpacity: 0.82,
    rayCount: 6,
    shardCount: 10,
    shakeMultiplier: 0.84,
    signature: "counter",
  },
  evaded: {
    durationMs: 320,
    coreScale: 0.7,
    flashStrength: 0.28,
    coreOpacity: 0.35,
    rayCount: 3,
    shardCount: 3,
    shakeMultiplier: 0.14,
    signature: "phase",
  },
};

export const IMPACT_PALETTES: Readonly<Record<HitOutcome, Record<"core" | "glow" | "edge", string>>> = {
  miss: { core: "#ffffff", glow: "#8d9aaa", edge: "#607084" },
  hit: { core: "#fff5dc", glow: "#ffb24d", edge: "#ff5c76" },
  blocked: { core: "#f6ffff", glow: "#75e8ff", edge: "#4b93ff" },
  parried: { core: "#ffffff", glow: "#dfbdff", edge: "#9c68ff" },
  evaded: { core: "#eaffff", glow: "#72f5dd", edge: "#3cbeb5" },
};

/**
 * Returns a fresh object, so changing it leaves the table alone. Reduced motion changes
 * `motionScale` only: a hit still reports 360 ms and 8 rays, and the caller has to apply the 0.46.
 */
export function getImpactMotionProfile(
  { outcome }: Pick<HitResolution, "outcome">,
  motion: MotionMode = "full",
): ImpactMotionProfile {
  return { ...IMPACT_MOTION_PROFILES[outcome], motionScale: motion === "reduced" ? 0.46 : 1 };
}
