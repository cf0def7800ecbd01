// From a weapon that touches a body to damage, knockback, stun and a winner.
import { detectSweptHits, type HitContact, isWithinGuardArc } from "../../../rig/combat/hit-detection";
import { type HitResolution, resolveHit } from "../../../rig/combat/hit-resolution";
import { COMBAT_COLLISION_LAYERS } from "../../../rig/combat/hitbox";
import type { CombatArenaState } from "./arena-state";
import { fighterAttackFrame, fighterHitboxes } from "./attack";
import { fighterDefenseFrame, lowerDefense, stunFighter } from "./defense";
import { type CombatFighter, fighterHurtboxes } from "./fighter";

export const HIT_FLASH_MS = 155;
/**
 * Every blow starts this wait anew, so poise returns only after 1350 ms without one.
 */
const POISE_RECOVERY_DELAY_MS = 1350;
/** Speeds for each unit of knockback. */
const KNOCKBACK = { along: 72, up: 78 };
const POISE_BREAK = { restored: 0.28, along: 165, up: 155, stunMs: 540 };
export const PARRIED_STUN_MS = 620;
const PARRIED_BACK = 92;

/** The earliest contact; of those the one that hurts most; of those the deepest. */
function pickFirstContact(contacts: HitContact[]): HitContact | undefined {
  // Sorts the given array in place. An empty one gives undefined, which means no hit.
  return contacts.sort(
    (a, b) =>
      a.timeOfImpact - b.timeOfImpact || b.damageMultiplier - a.damageMultiplier || b.penetration - a.penetration,
  )[0];
}

/** `way` is the direction of the push, 1 to the right. */
function takeBlow(defender: CombatFighter, blow: HitResolution, way: number): void {
  const { outcome, knockback, defenderReaction } = blow;
  // Stops at exactly 0, because a knockout is recognised elsewhere by hp === 0.
  defender.hp = Math.max(0, defender.hp - blow.damage);
  defender.poise = Math.max(0, defender.poise - blow.poiseDamage);
  defender.poiseRecoveryDelayMs = POISE_RECOVERY_DELAY_MS;
  defender.hitFlashMs = outcome === "evaded" ? 0 : HIT_FLASH_MS;
  defender.reaction = defenderReaction;
  // Adds to the speed the defender already has: a knockback of 2 gives 144 units a second away
  // from the attacker.
  defender.velocity.x += way * knockback * KNOCKBACK.along;
  if (outcome === "hit") {
    // Other outcomes, such as a block, leave the defense up.
    lowerDefense(defender);
    stunFighter(defender, defenderReaction === "knockAway" ? 280 : 135);
  }
  if (defenderReaction === "knockAway") defender.velocity.y -= knockback * KNOCKBACK.up;

  // Runs for any outcome that empties the poise, even if the guard held. With a maxPoise of 100 it
  // refills to 28, so the next small blow doesn't break it again. A knocked-out defender is left
  // to applyCombatHit.
  if (defender.poise === 0 && defender.hp > 0) {
    defender.poise = POISE_BREAK.restored * defender.maxPoise;
    defender.velocity.x += way * POISE_BREAK.along;
    defender.velocity.y -= POISE_BREAK.up;
    defender.reaction = "knockAway";
    stunFighter(defender, POISE_BREAK.stunMs);
  }
}

function applyCombatHit(
  state: CombatArenaState,
  attacker: CombatFighter,
  defender: CombatFighter,
  contact: HitContact,
  resolved: HitResolution,
): void {
  // Scales by the part of the body that was met, then rounds: 10 damage at 1.25 is 12.5 and
  // becomes 13.
  const resolution = {
    ...resolved,
    damage: Math.round(resolved.damage * contact.damageMultiplier),
    poiseDamage: Math.round(resolved.poiseDamage * contact.poiseMultiplier),
  };
  const way = defender.position.x >= attacker.position.x ? 1 : -1;
  // Kept in a constant because a parry or a knockout sets attacker.attack to null below, while
  // lastImpact still needs the attack so that shownAttack can finish drawing it.
  const attack = attacker.attack!;
  // An attack stays active for several steps; without this entry it would hit again in each of
  // them.
  attack.registeredEntities.push(defender.id);
  takeBlow(defender, resolution, way);
  if (resolution.attackerReaction === "stunned") {
    stunFighter(attacker, PARRIED_STUN_MS);
    attacker.attack = null;
    attacker.velocity.x -= way * PARRIED_BACK;
    attacker.reaction = "parry";
  }
  // A weaker blow can't shorten a stop that is already set, such as that of a guard break in this
  // step.
  state.globalHitstopMs = Math.max(state.globalHitstopMs, resolution.hitstopMs);
  state.lastImpact = { attackerId: attacker.id, defenderId: defender.id, contact, resolution, ageMs: 0, attack };

  if (defender.hp === 0 && !state.winner) {
    state.winner = attacker.id;
    state.scores[attacker.id]++;
    // Subtracting a step from infinity leaves infinity, so tickFighterTimers never ends this stun
    // or clears the reaction set below.
    defender.stunMs = Number.POSITIVE_INFINITY;
    defender.reaction = "knockAway";
    attacker.attack = null;
  }
}

/** Hits are tested along the defender's way from `defenderBefore`, so that no body is too fast for a blow. */
export function resolveAttackContact(
  state: CombatArenaState,
  attacker: CombatFighter,
  defender: CombatFighter,
  defenderBefore: CombatFighter,
): void {
  const frame = fighterAttackFrame(attacker);
  if (!frame?.isActive || attacker.attack?.registeredEntities.includes(defender.id) || defender.hp === 0) return;
  const layers = {
    attackLayer: COMBAT_COLLISION_LAYERS[attacker.id],
    attackMask: COMBAT_COLLISION_LAYERS[defender.id],
  };
  const contact = pickFirstContact(
    detectSweptHits(fighterHitboxes(attacker), fighterHurtboxes(defenderBefore), fighterHurtboxes(defender), layers),
  );
  if (!contact) return;

  const defense = fighterDefenseFrame(defender);
  // Without an arc of its own a defense covers the full circle, and the attacker's side doesn't
  // matter.
  const arc = defense?.profile.defense?.guardArcDegrees ?? 360;
  const insideDefenseArc = isWithinGuardArc(
    attacker.position,
    defender.position,
    defender.facing > 0 ? 0 : Math.PI,
    arc,
  );
  applyCombatHit(state, attacker, defender, contact, resolveHit(frame, defense, { insideDefenseArc }));
}
