/*
 * Decides what one attack frame does to one defender frame. The checks run in a fixed order: no
 * valid hit, dodge, parry, guard, then a full hit, and the first that applies gives the result. It
 * is pure: the caller finds overlap and arc beforehand and applies the outcome itself. Both
 * circumstances count as true when left out, so a caller without geometry gets a frontal hit.
 */
import type { CombatActionFrame, DefenseMultipliers, ImpactFeedback, Offense } from "./action-profile";
import { BARE_GUARD } from "./defense-profiles";
import { roundTo } from "./rounding";

export type HitOutcome = "miss" | "hit" | "blocked" | "parried" | "evaded";

export interface HitResolution extends Offense {
  readonly outcome: HitOutcome;
  readonly impactFeedback: ImpactFeedback | null;
  readonly attackerReaction: "none" | "stunned";
  readonly defenderReaction: "none" | "parry" | "guard" | "knockAway" | "getHit";
}

export interface HitCircumstances {
  overlaps?: boolean;
  /** See `isWithinGuardArc`. */
  insideDefenseArc?: boolean;
}

/**
 * Shared by all misses and the base of other results, hence frozen; change a copy instead.
 */
const MISS: HitResolution = Object.freeze({
  outcome: "miss",
  damage: 0,
  poiseDamage: 0,
  knockback: 0,
  hitstopMs: 0,
  impactFeedback: null,
  attackerReaction: "none",
  defenderReaction: "none",
});

const PARRY_FEEDBACK: ImpactFeedback = { motif: "sigil", geometry: "ring", intensity: 1.18, screenShake: 0.52 };
/** From this knockback on, a blow takes the defender off their feet. */
const KNOCK_AWAY = 1.35;

/**
 * Freezes for at least 124 ms: a smash of variant 0 has 123 and is raised, one of variant 1 keeps
 * its 133.
 */
function parried({ hitstopMs }: Offense): HitResolution {
  return {
    ...MISS,
    outcome: "parried",
    hitstopMs: Math.max(124, hitstopMs),
    impactFeedback: PARRY_FEEDBACK,
    attackerReaction: "stunned",
    defenderReaction: "parry",
  };
}

/**
 * Hitstop has a floor of 48 ms. A throw of variant 0 brings 60, which would shrink to 43.
 */
function blocked(offense: Offense, feedback: ImpactFeedback | null, guard: DefenseMultipliers): HitResolution {
  return {
    outcome: "blocked",
    damage: roundTo(0, offense.damage * guard.damageMultiplier),
    poiseDamage: roundTo(0, offense.poiseDamage * guard.poiseMultiplier),
    knockback: roundTo(2, offense.knockback * guard.knockbackMultiplier),
    hitstopMs: Math.max(48, roundTo(0, 0.72 * offense.hitstopMs)),
    impactFeedback: feedback && {
      ...feedback,
      intensity: roundTo(2, feedback.intensity * 0.72),
      screenShake: roundTo(2, feedback.screenShake * 0.62),
    },
    attackerReaction: "none",
    defenderReaction: "guard",
  };
}

/** What an attack does to a defender, before the multipliers of the hurtbox that it touched. */
export function resolveHit(
  attack: CombatActionFrame,
  defender: CombatActionFrame | null,
  { overlaps = true, insideDefenseArc = true }: HitCircumstances = {},
): HitResolution {
  const { offense, impactFeedback = null } = attack.profile;
  if (!offense || !attack.isActive || attack.hitboxes.length === 0 || !overlaps) return MISS;
  // Must stay ahead of the arc checks: a dodge works from any side.
  if (defender?.defenseState === "evade") return { ...MISS, outcome: "evaded" };
  if (insideDefenseArc && defender?.defenseState === "parry") return parried(offense);
  if (insideDefenseArc && defender?.defenseState === "guard") {
    // The multipliers come from the defender's own profile, so a shield's values replace the bare
    // ones.
    return blocked(offense, impactFeedback, defender.profile.defense ?? BARE_GUARD);
  }
  // The rounded knockback decides, so variant matters: a sweep has 1.2 at variant 1 but 1.38 at
  // variant 2.
  const defenderReaction = offense.knockback >= KNOCK_AWAY ? "knockAway" : "getHit";
  return { outcome: "hit", ...offense, impactFeedback, attackerReaction: "none", defenderReaction };
}
