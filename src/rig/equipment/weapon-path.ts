// Where a weapon is during its attack, in the weapon frame: the origin is the grip and +x the attack's direction.
import { clamp01, lerp, smoothstep } from "../../shell/numbers";
import { ATTACK_STYLE_PROFILES } from "../combat/attack-profiles";
import type { AttackDirection } from "./attack-directions";
import { ramp } from "./attack-envelope";
import type { MotionMode } from "./effect-quality";
import type { AttackStyle, WeaponDefinition } from "./weapon-catalog";
import type { WeaponFamilyId } from "./weapon-families";

interface Swing {
  /** Radians off the aim at the end of the windup, and after the blow. */
  back: number;
  through: number;
  /** The progress at which the weapon lies along the aim: no later than it can hit, since a hit stop freezes it there. */
  landsAt: number;
}

/** While an attack can hit, its swing stays on its hitbox. A hook rises; a hammer stops dead and bounces. */
const SWINGS: Readonly<Record<AttackStyle, Swing>> = {
  slash: { back: -1.05, through: 0.6, landsAt: 0.42 },
  sweep: { back: -1.15, through: 0.7, landsAt: 0.4 },
  lash: { back: -1.1, through: 0.45, landsAt: 0.4 },
  hook: { back: 0.9, through: -0.6, landsAt: 0.43 },
  smash: { back: -1.3, through: -0.1, landsAt: 0.47 },
  thrust: { back: -0.3, through: 0, landsAt: 0.44 },
  throw: { back: -0.45, through: 0, landsAt: 0.41 },
};

export const weaponLandsAt = ({ attackStyle }: WeaponDefinition) => SWINGS[attackStyle].landsAt;

const WOUND_UP_AT = 0.32;
const FOLLOWED_THROUGH_AT = 0.72;

/** Radians by which the weapon is turned off its aim. */
export function weaponSwing({ attackStyle }: WeaponDefinition, progress: number, motion: MotionMode = "full"): number {
  if (motion === "reduced") return 0;
  const { back, through, landsAt } = SWINGS[attackStyle];
  if (progress < WOUND_UP_AT) return back * smoothstep(0, WOUND_UP_AT - 0.06, progress);
  if (progress < landsAt) return back * (1 - ((progress - WOUND_UP_AT) / (landsAt - WOUND_UP_AT)) ** 2);
  // It hangs for a moment where it lands, as if it had met something.
  const following = smoothstep(landsAt + 0.02, FOLLOWED_THROUGH_AT, progress);
  return through * following * (1 - ramp(progress, FOLLOWED_THROUGH_AT + 0.04, 1) ** 2);
}

/** −1 where the weapon frame is mirrored: to the left, and for a blow upwards, which would be wound up in the face. */
export function weaponHandedness({ attackStyle }: WeaponDefinition, { x, y }: AttackDirection): 1 | -1 {
  const turnsToRise = y < 0 && SWINGS[attackStyle].back < 0;
  return x < 0 === turnsToRise ? 1 : -1;
}

const THROWN_AT = 0.4;

/** `distance` in reaches, `duration` as a share of the attack. */
const FLIGHTS: Partial<Record<WeaponFamilyId, { distance: number; duration: number }>> = {
  arrow: { distance: 1.55, duration: 0.28 },
  dart: { distance: 1.7, duration: 0.25 },
};

/** In reaches from the grip. */
const STRIKING_POINTS: Partial<Record<WeaponFamilyId, number>> = { arrow: 1, dart: 0.24, whip: 0.94 };

export const isThrown = ({ family }: WeaponDefinition) => family in FLIGHTS;

/** How far a thrown weapon has left the hand; `flightShare` (0..1) shortens the throw. 0 for the others. */
export function weaponFlight({ family, reach }: WeaponDefinition, progress: number, flightShare = 1): number {
  const flight = FLIGHTS[family];
  return flight ? reach * flight.distance * flightShare * clamp01((progress - THROWN_AT) / flight.duration) : 0;
}

/** The distance from the grip at which the blow lands. */
export function weaponEffectReach(weapon: WeaponDefinition, progress: number, flightShare = 1): number {
  return weapon.reach * (STRIKING_POINTS[weapon.family] ?? 0.86) + weaponFlight(weapon, progress, flightShare);
}

/**
 * For a caller that resolves hits: what to draw a thrown weapon with, so that it has flown to `distance` from the grip
 * at the first moment at which it can hit. Other weapons keep their progress.
 */
export function timedThrow(
  weapon: WeaponDefinition,
  progress: number,
  distance: number,
): { progress: number; flightShare: number } {
  const flight = FLIGHTS[weapon.family];
  if (!flight) return { progress, flightShare: 1 };
  const [hitsAt] = ATTACK_STYLE_PROFILES[weapon.attackStyle].active;
  const arrivesAt = THROWN_AT + flight.duration;
  const leavesAt = hitsAt - 0.1;
  const flightShare = clamp01((distance - weaponEffectReach(weapon, 0)) / (weapon.reach * flight.distance));
  if (progress < leavesAt) return { progress: (THROWN_AT * progress) / leavesAt, flightShare };
  if (progress < hitsAt)
    return { progress: lerp(THROWN_AT, arrivesAt, (progress - leavesAt) / (hitsAt - leavesAt)), flightShare };
  return { progress: lerp(arrivesAt, 1, (progress - hitsAt) / (1 - hitsAt)), flightShare };
}
