// The body's part in an attack: the right arm aims, the spine leans and the whole figure lunges.
import { key, pose, restToRest } from "../clips/authoring";
import type { AnimationState, SkeletalClip, SkeletalPose } from "../clips/clip";
import type { AttackDirectionId } from "./attack-directions";
import { type ParsedWeaponState, parseWeaponState } from "./state-keys";
import type { AttackStyle } from "./weapon-catalog";

export type WeaponAttackPhase = "guard" | "windup" | "impact" | "follow";

/** Radians. `torso` is the lean that the bones of the spine share out. */
type Aim = Record<"armR" | "forearmR" | "handR" | "torso", number>;

/**
 * Each direction has its own full row because the right arm does the work on both sides: `left` at
 * 1.2 is not the mirror of `right` at -1.08. The angles are targets, reached only when intensity
 * and the phase's aim are both 1.
 */
export const WEAPON_DIRECTION_POSES: Readonly<Record<AttackDirectionId, Aim>> = {
  up: { armR: -2.24, forearmR: 1.18, handR: -0.18, torso: -0.16 },
  upRight: { armR: -1.62, forearmR: 0.66, handR: -0.12, torso: -0.11 },
  right: { armR: -1.08, forearmR: 0.14, handR: -0.05, torso: -0.04 },
  downRight: { armR: -0.48, forearmR: -0.42, handR: 0.08, torso: 0.05 },
  down: { armR: 0.12, forearmR: -0.88, handR: 0.18, torso: 0.12 },
  downLeft: { armR: 0.68, forearmR: -1.45, handR: 0.32, torso: 0.2 },
  left: { armR: 1.2, forearmR: -1.98, handR: 0.42, torso: 0.26 },
  upLeft: { armR: 1.78, forearmR: -2.28, handR: 0.54, torso: 0.3 },
};

interface AttackMotion {
  /** Milliseconds. */
  duration: number;
  /** Shares of the twist before and after the blow. */
  windup: number;
  /**
   * May exceed 1: a lash swings on past its full twist, to 1.1 of it.
   */
  followThrough: number;
  /** Scales the lunge; it has nothing to do with the weapon's length. */
  reach: number;
  /** Radians. */
  gripTwist: number;
}

/**
 * A style's duration stretches the whole clip, since the key times are shares of it; the first
 * impact key of a slash comes at 0.46 * 800 = 368 ms.
 */
export const ATTACK_STYLE_MOTION: Readonly<Record<AttackStyle, AttackMotion>> = {
  slash: { duration: 800, windup: 0.72, followThrough: 0.76, reach: 1, gripTwist: 0.7 },
  thrust: { duration: 740, windup: 0.42, followThrough: 0.22, reach: 1.18, gripTwist: 0.16 },
  throw: { duration: 720, windup: 0.56, followThrough: 0.28, reach: 1.12, gripTwist: 1.2 },
  lash: { duration: 880, windup: 1, followThrough: 1.1, reach: 1.2, gripTwist: 1.45 },
  smash: { duration: 980, windup: 1.2, followThrough: 0.5, reach: 0.92, gripTwist: 0.44 },
  sweep: { duration: 920, windup: 0.88, followThrough: 0.9, reach: 1.08, gripTwist: 0.95 },
  hook: { duration: 840, windup: 0.76, followThrough: 0.84, reach: 1.04, gripTwist: 1.05 },
};

/** A straight blow keeps the wrist still. */
const TWIST_BY_STYLE = { slash: 1, sweep: 1, lash: 1.35, hook: 0.9, thrust: 0, throw: 0, smash: 0 } as const;

/**
 * The twist runs against the blow in the windup, has just crossed zero at the impact and peaks in
 * the follow-through. Extension stays at 0.35 until the impact throws the weapon out to the full
 * reach.
 */
function phaseShares(phase: WeaponAttackPhase, { windup, followThrough, reach }: AttackMotion) {
  return {
    guard: { twist: 0, extension: 0.35, shoulderLift: 0, aim: 1 },
    windup: { twist: -windup, extension: 0.35, shoulderLift: -0.55, aim: 0.68 },
    impact: { twist: 0.14, extension: reach, shoulderLift: 0, aim: 1 },
    follow: { twist: followThrough, extension: 0.72 * reach, shoulderLift: 0.38, aim: 0.82 },
  }[phase];
}

/** `intensity` is 0..1. */
export function weaponAttackPose(attack: ParsedWeaponState, phase: WeaponAttackPhase, intensity: number): SkeletalPose {
  const { attackStyle } = attack.weapon;
  const { id, x, y } = attack.direction;
  const aim = WEAPON_DIRECTION_POSES[id];
  const motion = ATTACK_STYLE_MOTION[attackStyle];
  const shares = phaseShares(phase, motion);
  const { extension } = shares;
  // Straight up and down have x = 0, which would cancel the twist, so they turn as a blow to the
  // right does. A slash downwards winds up by 0.7 * 1 * -0.72 = -0.504.
  const twist = (x || 1) * motion.gripTwist * TWIST_BY_STYLE[attackStyle] * shares.twist;
  // The arm holds back in the windup: at full intensity it goes to only 68% of its aim.
  const aimed = intensity * shares.aim;
  // Uses the intensity without the phase's aim, so the spine is already leaning in full while the
  // arm is still drawn back.
  const lean = aim.torso * intensity;
  // Zero for straight up and down, which keeps the legs and the sideways shift of the root still.
  const step = x * intensity;
  // Only a lash moves the flex bones outwards and bends them strongly; other weapons merely give a
  // little.
  const isLash = attackStyle === "lash";
  return pose({
    root: [-0.45 * lean, -2.8 * step, 1.4 * intensity * Math.max(0, y)],
    spineLow: 0.56 * lean,
    spineMid: lean,
    spineHigh: 0.62 * lean,
    neck: -0.34 * lean,
    head: -0.46 * lean,
    clavicleR: 0.12 * aim.armR * aimed + 0.08 * shares.shoulderLift,
    armR: aim.armR * aimed + 0.25 * twist,
    forearmR: aim.forearmR * aimed - 0.34 * twist,
    handR: aim.handR * aimed + 0.22 * twist,
    clavicleL: -0.22 * lean,
    armL: 0.28 + 0.3 * lean,
    forearmL: -0.64 - 0.24 * lean,
    handL: 0.12,
    thighL: 0.16 * step,
    shinL: -0.12 * step,
    thighR: -0.12 * step,
    shinR: 0.1 * step,
    weaponGrip: 0.16 * twist,
    weaponTip: [-0.26 * twist, 7.5 * extension, 0],
    weaponFlexA: isLash ? [0.42 * twist, 5 * extension, 0] : 0.08 * twist,
    weaponFlexB: isLash ? [-0.58 * twist, 6 * extension, 0] : -0.06 * twist,
  });
}

/** Null for every state but a weapon's. */
export function buildWeaponAttackClip(state: AnimationState): SkeletalClip | null {
  const attack = parseWeaponState(state);
  if (!attack) return null;
  const { duration, reach } = ATTACK_STYLE_MOTION[attack.weapon.attackStyle];
  const { x, y } = attack.direction;
  // Rounding comes before the sign because Math.round takes halves upwards; this way left and
  // right stay exact mirrors. A lash gives round(10.8) = 11.
  const lunge = x * Math.round(9 * reach);
  // Negative is up: a rising blow lifts the figure by 3, a falling one sinks it by 2, and a level
  // one leaves it at 0.
  const lift = y < 0 ? -3 : 2 * y;
  const posed = (phase: WeaponAttackPhase, intensity: number) => weaponAttackPose(attack, phase, intensity);
  // The figure first backs off by up to a quarter of the lunge, then shoots forward and overshoots
  // by 8%. With a lunge of 11 that runs -1.32, -2.75, 11, 11.88, 4.62, 1.1. The outer keys carry
  // no offset, so the figure starts and ends in place.
  return restToRest(attack.state, duration, [
    key(0.08, posed("guard", 0.22)),
    key(0.22, posed("windup", 0.68), -0.12 * lunge, 2),
    key(0.34, posed("windup", 1), -0.25 * lunge, 4),
    key(0.46, posed("impact", 1), lunge, lift),
    key(0.56, posed("impact", 0.96), 1.08 * lunge, lift),
    key(0.68, posed("follow", 0.74), 0.42 * lunge, 2),
    key(0.82, posed("guard", 0.36), 0.1 * lunge, 1),
    key(0.94, posed("guard", 0.1)),
  ]);
}
