/*
 * Turns a parsed weapon state into the rules for that attack. The weapon's attack style picks a
 * row of base numbers, and its variant (0, 1 or 2) scales them through small factors. The same row
 * gives the phases, the hit event and the hitbox, so the three stay in step. Nothing is kept
 * between calls. The result is a plain profile that `evaluateActionFrame` later reads at a given
 * progress.
 */
import { clamp } from "../../shell/numbers";
import type { ParsedWeaponState } from "../equipment/state-keys";
import type { AttackStyle } from "../equipment/weapon-catalog";
import { getWeaponFamilyStyle } from "../equipment/weapon-families";
import { type ActionWindow, type CombatActionProfile, phasesAround } from "./action-profile";
import type { AttackHitbox } from "./hitbox";
import { roundTo } from "./rounding";

interface AttackStyleProfile {
  durationMs: number;
  /**
   * Outside this window the frame carries no hitboxes.
   */
  active: ActionWindow;
  baseDamage: number;
  basePoiseDamage: number;
  knockback: number;
  hitstopMs: number;
  /** Times the weapon's own reach. */
  reach: number;
  hitbox: { kind: "arc"; halfAngle: number } | { kind: "capsule"; radius: number };
}

/**
 * Duration, window and reach are tied to the drawn clip: hit-resolution.test.ts compares them with
 * the weapon's motion for the whole catalogue.
 */
export const ATTACK_STYLE_PROFILES: Readonly<Record<AttackStyle, AttackStyleProfile>> = {
  slash: {
    durationMs: 800,
    active: [0.42, 0.61],
    baseDamage: 18,
    basePoiseDamage: 16,
    knockback: 1.05,
    hitstopMs: 76,
    reach: 1,
    hitbox: { kind: "arc", halfAngle: 0.82 },
  },
  thrust: {
    durationMs: 740,
    active: [0.44, 0.57],
    baseDamage: 20,
    basePoiseDamage: 14,
    knockback: 0.92,
    hitstopMs: 70,
    reach: 1.18,
    hitbox: { kind: "capsule", radius: 8 },
  },
  throw: {
    durationMs: 720,
    active: [0.43, 0.65],
    baseDamage: 15,
    basePoiseDamage: 9,
    knockback: 0.78,
    hitstopMs: 62,
    reach: 1.42,
    hitbox: { kind: "capsule", radius: 7 },
  },
  lash: {
    durationMs: 880,
    active: [0.4, 0.66],
    baseDamage: 14,
    basePoiseDamage: 12,
    knockback: 1.08,
    hitstopMs: 68,
    reach: 1.2,
    hitbox: { kind: "arc", halfAngle: 1.02 },
  },
  smash: {
    durationMs: 980,
    active: [0.47, 0.62],
    baseDamage: 28,
    basePoiseDamage: 34,
    knockback: 1.52,
    hitstopMs: 128,
    reach: 0.94,
    hitbox: { kind: "capsule", radius: 14 },
  },
  sweep: {
    durationMs: 920,
    active: [0.4, 0.66],
    baseDamage: 17,
    basePoiseDamage: 20,
    knockback: 1.2,
    hitstopMs: 86,
    reach: 1.08,
    hitbox: { kind: "arc", halfAngle: 1.16 },
  },
  hook: {
    durationMs: 840,
    active: [0.43, 0.64],
    baseDamage: 19,
    basePoiseDamage: 22,
    knockback: 1.28,
    hitstopMs: 92,
    reach: 1.04,
    hitbox: { kind: "arc", halfAngle: 0.76 },
  },
};

/**
 * Indexed by `weapon.variant`. A slash of variant 0 deals 18 * 0.9 = 16.2, rounded to 16.
 */
const POWER_BY_VARIANT = [0.9, 1, 1.15] as const;
const REACH_BY_VARIANT = [0.97, 1, 1.04] as const;
/** The poise damage that shakes the screen most. */
const HEAVIEST_BLOW = 34;

function attackHitbox({ state, weapon, direction: { angle } }: ParsedWeaponState): AttackHitbox {
  const style = ATTACK_STYLE_PROFILES[weapon.attackStyle];
  const reach = weapon.reach * style.reach * REACH_BY_VARIANT[weapon.variant];
  const identity = { id: `${state}:hit`, boneId: "weaponGrip" };
  if (style.hitbox.kind === "arc") {
    // The hole near the grip is at least 8 pixels, which takes effect for reaches below 50. At a
    // reach of 65.96 it is 10.5536 and stays unrounded.
    const radii = { innerRadius: Math.max(8, 0.16 * reach), outerRadius: roundTo(2, reach) };
    return { ...identity, ...style.hitbox, center: { x: 0, y: 0 }, aimAngle: angle, ...radii };
  }
  // The capsule is turned here because it has no angle of its own; an arc carries the direction as
  // `aimAngle`.
  const ahead = (length: number) => ({ x: length * Math.cos(angle), y: length * Math.sin(angle) });
  // A thrust of variant 2 gets 8 * 1.16 = 9.28.
  const radius = roundTo(2, style.hitbox.radius * (1 + 0.08 * weapon.variant));
  return { ...identity, kind: "capsule", from: ahead(0.12 * reach), to: ahead(reach), radius };
}

/**
 * The hit event lies midway through the active window, at 0.515 for a slash. Hitstop grows by
 * variant with factors 0.96, 1.04 and 1.12, apart from `POWER_BY_VARIANT`. Screen shake is
 * measured against the heaviest blow: a throw of variant 0 gives 9 / 34 * 0.72 = 0.19 and is
 * lifted to 0.2.
 */
export function buildWeaponAttackProfile(attack: ParsedWeaponState): CombatActionProfile {
  const { state, weapon, direction } = attack;
  const { variant } = weapon;
  const style = ATTACK_STYLE_PROFILES[weapon.attackStyle];
  const power = POWER_BY_VARIANT[variant];
  const { motif, impact } = getWeaponFamilyStyle(weapon);
  return {
    id: state,
    displayName: `${weapon.name} · ${direction.label}攻击`,
    category: "offense",
    durationMs: style.durationMs,
    sourceState: state,
    nextState: "idle",
    phases: phasesAround(style.active, "active", "startup"),
    events: [{ name: "hit", at: roundTo(3, (style.active[0] + style.active[1]) / 2) }],
    hitboxes: [attackHitbox(attack)],
    offense: {
      damage: roundTo(0, style.baseDamage * power),
      poiseDamage: roundTo(0, style.basePoiseDamage * power),
      knockback: roundTo(2, style.knockback * power),
      hitstopMs: roundTo(0, style.hitstopMs * (0.96 + 0.08 * variant)),
    },
    impactFeedback: {
      motif,
      geometry: impact,
      intensity: roundTo(2, 0.92 + 0.14 * variant),
      screenShake: roundTo(2, clamp((style.basePoiseDamage / HEAVIEST_BLOW) * (0.72 + 0.12 * variant), 0.2, 1)),
    },
  };
}
