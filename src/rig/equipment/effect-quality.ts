export const EFFECT_QUALITY_LEVELS = {
  low: { trailLayers: 1, particleCount: 2, auraOpacity: 0.22, engravingOpacity: 0.45 },
  balanced: { trailLayers: 2, particleCount: 4, auraOpacity: 0.34, engravingOpacity: 0.62 },
  high: { trailLayers: 3, particleCount: 6, auraOpacity: 0.46, engravingOpacity: 0.78 },
  ultra: { trailLayers: 4, particleCount: 9, auraOpacity: 0.58, engravingOpacity: 0.92 },
} as const;

export type EffectQuality = keyof typeof EFFECT_QUALITY_LEVELS;
export type EffectLevels = (typeof EFFECT_QUALITY_LEVELS)[EffectQuality];

/** "reduced" when the user asks the system for less motion. */
export type MotionMode = "full" | "reduced";

/** What the drawing of a weapon and of a shield have in common. */
export interface EquipmentDrawOptions {
  /** How far the attack, block or parry has got, 0..1. */
  progress: number;
  /** "high" when absent. */
  quality?: EffectQuality;
  /** "full" when absent. */
  motion?: MotionMode;
  /** Multiplies the context's alpha. */
  opacity?: number;
}
