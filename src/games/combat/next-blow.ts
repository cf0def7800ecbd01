// What can be told of a fighter's next blow, and what it leaves time for.
import { ATTACK_STYLE_PROFILES } from "../../rig/combat/attack-profiles";
import { getWeapon } from "../../rig/equipment/weapon-catalog";
import { ATTACK_REST_MS } from "./rules/attack";
import { PARRIED_STUN_MS } from "./rules/contact";
import { type CombatFighter, opponentOf } from "./rules/fighter";

/** The share of an attack after which nobody needs to fear it. */
const SPENT = 0.62;
/** What a parry needs to protect, with a frame to spare. */
const PARRY_NEEDS_MS = 60;
/** For how long a parry may go on after the blow. */
const PARRY_REST_MS = 175;

const styleOf = ({ weaponId }: CombatFighter) => ATTACK_STYLE_PROFILES[getWeapon(weaponId)?.attackStyle ?? "slash"];

/** The distance from which a fighter's weapon reaches the other, roughly as a person would judge it. */
export function reachOf(fighter: CombatFighter): number {
  const { reach, hitbox } = styleOf(fighter);
  const length = (getWeapon(fighter.weaponId)?.reach ?? 87) * reach;
  return 37 + 0.92 * (length + (hitbox.kind === "capsule" ? hitbox.radius : 0));
}

interface NextBlow {
  /** Whether the fighter is striking, and the blow may still land. */
  isComing: boolean;
  /** For how long the fighter can't begin a blow, or isn't expected to, if none is coming. */
  openMs: number;
  /** When the blow lands, or the next one would if it began right after that. */
  landsInMs: number;
}

export function nextBlowOf(fighter: CombatFighter, expectedInMs: number): NextBlow {
  const { attack, stunMs, attackCooldownMs } = fighter;
  const { durationMs, active } = styleOf(fighter);
  const windupMs = durationMs * active[0];
  // A blow meets the opponent once at most.
  const hasMet = attack?.registeredEntities.includes(opponentOf(fighter.id));
  if (attack && !hasMet && attack.elapsedMs < SPENT * durationMs)
    return { isComing: true, openMs: 0, landsInMs: windupMs - attack.elapsedMs };
  const openMs = Math.max(stunMs, attackCooldownMs, expectedInMs);
  return { isComing: false, openMs, landsInMs: openMs + windupMs };
}

/** After which defense a fighter can strike back and still parry the attacker's next blow. */
export function counterChances(fighter: CombatFighter, attacker: CombatFighter) {
  const theirs = styleOf(attacker);
  const busyMs = styleOf(fighter).durationMs + PARRY_NEEDS_MS;
  return {
    /** How long a blow keeps the fighter from parrying. */
    busyMs,
    afterBlock: busyMs < theirs.durationMs + ATTACK_REST_MS,
    afterParry: busyMs + PARRY_REST_MS < PARRIED_STUN_MS + theirs.durationMs * theirs.active[0],
  };
}
