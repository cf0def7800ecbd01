// How strong each light of an attack is as the attack goes on.
import { clamp01 } from "../../shell/numbers";
import type { MotionMode } from "./effect-quality";
import type { AttackStyle, WeaponDefinition } from "./weapon-catalog";

/** Shares of the attack's duration. */
type AttackTiming = readonly [
  chargeStart: number,
  chargePeak: number,
  releaseStart: number,
  impactPeak: number,
  impactEnd: number,
  recoverEnd: number,
];

export const ATTACK_ENVELOPES: Readonly<Record<AttackStyle, AttackTiming>> = {
  slash: [0.08, 0.29, 0.27, 0.52, 0.66, 0.94],
  thrust: [0.1, 0.32, 0.3, 0.54, 0.64, 0.9],
  throw: [0.1, 0.34, 0.36, 0.58, 0.7, 0.96],
  lash: [0.06, 0.26, 0.24, 0.55, 0.7, 0.94],
  smash: [0.06, 0.38, 0.36, 0.58, 0.74, 0.98],
  sweep: [0.08, 0.31, 0.28, 0.54, 0.7, 0.95],
  hook: [0.1, 0.33, 0.3, 0.56, 0.7, 0.95],
};

/** Each 0..1. */
export type AttackEnvelope = Record<"charge" | "release" | "impact" | "dissipate" | "sheen", number>;

/** 0 up to `start` and 1 from `end` on; it rises fast and arrives softly. */
export const ramp = (value: number, start: number, end: number) =>
  1 - (1 - clamp01((value - start) / (end - start))) ** 3;

const pulse = (value: number, start: number, peak: number, end: number) =>
  value <= peak ? ramp(value, start, peak) : 1 - ramp(value, peak, end);

export function attackEnvelope(
  weapon: WeaponDefinition,
  progress: number,
  motion: MotionMode = "full",
): AttackEnvelope {
  const [chargeStart, chargePeak, releaseStart, impactPeak, impactEnd, recoverEnd] =
    ATTACK_ENVELOPES[weapon.attackStyle];
  const strength = motion === "reduced" ? 0.42 : 1;
  const lingering = 1 - ramp(progress, impactEnd, recoverEnd);
  return {
    charge: pulse(progress, chargeStart, chargePeak, releaseStart + 0.1) * strength,
    release: pulse(progress, releaseStart, impactPeak, impactEnd) * strength,
    impact: pulse(progress, impactPeak - 0.1, impactPeak, impactEnd) * strength,
    dissipate: ramp(progress, impactPeak, impactEnd) * lingering * strength,
    sheen: ramp(progress, chargeStart, impactPeak) * lingering * (motion === "reduced" ? 0.76 : 1),
  };
}

/** A number in 0..1 that scatters a weapon's sparkles in its own way: the FNV-1a hash of its id. */
export function weaponSeed({ id }: WeaponDefinition): number {
  let hash = 2166136261;
  for (let index = 0; index < id.length; index++) hash = Math.imul(hash ^ id.charCodeAt(index), 16777619);
  return (hash >>> 0) / 0xffffffff;
}
