// Guard, parry and evade, with their timers and meters. Each function changes a step's copy of the fighter.
import { type CombatActionFrame, evaluateActionFrame } from "../../../rig/combat/action-profile";
import { buildDefenseProfile, buildShieldDefenseProfile } from "../../../rig/combat/defense-profiles";
import { getShield } from "../../../rig/equipment/shield-catalog";
import type { CombatInput } from "./combat-input";
import type { CombatFighter } from "./fighter";

export const PARRY_MS = 310;
export const EVADE_MS = 430;
export const GUARD_BREAK_MS = 560;

const PARRY_COST = 20;
const EVADE_COST = 25;
const EVADE_SPEED = 245;
const BARE_GUARD_DRAIN = 15;
const STAMINA_PER_SECOND = 23;
const POISE_PER_SECOND = 18;

export const NO_DEFENSE = { defenseMode: "none", defenseRemainingMs: 0, defenseElapsedMs: 0 } as const;

/**
 * These count down to 0. defenseElapsedMs is missing because it counts up, and only while a
 * defense lasts.
 */
const TIMERS = [
  "attackCooldownMs",
  "attackBufferMs",
  "defenseRemainingMs",
  "guardBreakMs",
  "stunMs",
  "hitFlashMs",
  "poiseRecoveryDelayMs",
] as const;

const isTimedDefense = ({ defenseMode }: CombatFighter) => defenseMode === "parry" || defenseMode === "evade";
const showsDefense = ({ reaction }: CombatFighter) => reaction === "guard" || reaction === "parry";

/**
 * Leaves reaction alone; callers clear it where the pose should end as well.
 */
export function lowerDefense(fighter: CombatFighter): void {
  Object.assign(fighter, NO_DEFENSE);
}

/**
 * Never shortens a stun: 135 ms on top of 540 leaves 540, and a knockout's infinite stun stays.
 */
export function stunFighter(fighter: CombatFighter, leastMs: number): void {
  fighter.stunMs = Math.max(fighter.stunMs, leastMs);
}

export function tickFighterTimers(fighter: CombatFighter, stepMs: number, guardHeld = false): void {
  const seconds = stepMs / 1000;
  // The floor of 0 matters, since the checks below and elsewhere compare with 0 exactly.
  for (const timer of TIMERS) fighter[timer] = Math.max(0, fighter[timer] - stepMs);
  if (fighter.poiseRecoveryDelayMs === 0 && fighter.hp > 0) {
    fighter.poise = Math.min(fighter.maxPoise, fighter.poise + POISE_PER_SECOND * seconds);
  }
  // Holding the guard button stops recovery even when no guard is up, so an exhausted fighter has
  // to let go first. A parry or an evade doesn't stop it.
  if (fighter.defenseMode !== "guard" && !guardHeld && fighter.stunMs === 0 && !fighter.attack) {
    fighter.stamina = Math.min(fighter.maxStamina, fighter.stamina + STAMINA_PER_SECOND * seconds);
  }
  if (isTimedDefense(fighter) && fighter.defenseRemainingMs === 0) {
    lowerDefense(fighter);
    if (fighter.reaction === "parry") fighter.reaction = "none";
  }
  // Guard and parry poses outlast stun and flash; they are cleared when their defense ends.
  if (fighter.stunMs === 0 && fighter.hitFlashMs === 0 && !showsDefense(fighter)) fighter.reaction = "none";
}

/**
 * The caller has checked that stamina covers the cost, so it can't fall below 0 here.
 */
function beginTimedDefense(fighter: CombatFighter, mode: "parry" | "evade", durationMs: number, cost: number): void {
  fighter.stamina -= cost;
  fighter.defenseMode = mode;
  fighter.defenseRemainingMs = durationMs;
  fighter.defenseElapsedMs = 0;
  fighter.reaction = mode === "parry" ? "parry" : "none";
}

/** Returns whether the guard broke. */
function holdGuard(fighter: CombatFighter, stepMs: number): boolean {
  // A guard that is raised anew starts at 0, which makes fighterDefenseFrame show it being lifted
  // again.
  fighter.defenseElapsedMs = fighter.defenseMode === "guard" ? fighter.defenseElapsedMs + stepMs : 0;
  fighter.defenseMode = "guard";
  fighter.reaction = "guard";
  // At the fallback of 15 a second, a full 100 of stamina lasts about 6.7 seconds.
  const drain = getShield(fighter.shieldId)?.staminaPerSecond ?? BARE_GUARD_DRAIN;
  fighter.stamina = Math.max(0, fighter.stamina - (drain * stepMs) / 1000);
  if (fighter.stamina > 0) return false;

  lowerDefense(fighter);
  // The stun ends after 420 ms, but guardBreakMs keeps every defense down for 560. Stamina can
  // thus recover for the last 140 ms, if the guard button is released.
  stunFighter(fighter, 420);
  fighter.guardBreakMs = GUARD_BREAK_MS;
  fighter.hitFlashMs = Math.max(fighter.hitFlashMs, 120);
  fighter.velocity.x -= fighter.facing * 118;
  fighter.reaction = "none";
  return true;
}

/** An evade wins over a parry, and a parry over a guard. Returns whether the guard broke. */
export function updateFighterDefense(fighter: CombatFighter, input: CombatInput, stepMs: number): boolean {
  // Comes before any press is read, so stun, a broken guard or an own attack cancels even a parry
  // under way.
  if (fighter.guardBreakMs > 0 || fighter.stunMs > 0 || fighter.attack) {
    lowerDefense(fighter);
  } else if (isTimedDefense(fighter) && fighter.defenseRemainingMs > 0) {
    // A parry or an evade runs its full time; new presses and a held guard are ignored until then.
    fighter.defenseElapsedMs += stepMs;
  } else if (input.evadePressed && fighter.stamina >= EVADE_COST) {
    beginTimedDefense(fighter, "evade", EVADE_MS, EVADE_COST);
    fighter.velocity.x -= fighter.facing * EVADE_SPEED;
  } else if (input.parryPressed && fighter.stamina >= PARRY_COST) {
    beginTimedDefense(fighter, "parry", PARRY_MS, PARRY_COST);
  } else if (input.guardHeld && fighter.stamina > 0) {
    return holdGuard(fighter, stepMs);
  } else {
    lowerDefense(fighter);
    if (showsDefense(fighter)) fighter.reaction = "none";
  }
  return false;
}

/** The present frame of the fighter's defense, for testing hits and for drawing the shield. */
export function fighterDefenseFrame({
  defenseMode,
  defenseElapsedMs,
  shieldId,
}: CombatFighter): CombatActionFrame | null {
  if (defenseMode === "none") return null;
  if (defenseMode === "evade") return evaluateActionFrame(buildDefenseProfile("evade"), defenseElapsedMs / EVADE_MS);
  const shield = getShield(shieldId);
  const profile = shield ? buildShieldDefenseProfile(shield, defenseMode) : buildDefenseProfile(defenseMode);
  if (defenseMode === "parry") return evaluateActionFrame(profile, defenseElapsedMs / PARRY_MS);

  // A guard has no fixed length, so its frame rises with time and then rests in the middle of the
  // guard phase. With a phase from 0.2 to 0.8 it plays up to 0.2 and then stays at 0.5.
  const { start, end } = profile.phases.find(({ role }) => role === "guard")!;
  const raised = defenseElapsedMs / profile.durationMs;
  return evaluateActionFrame(profile, raised < start ? raised : (start + end) / 2);
}
