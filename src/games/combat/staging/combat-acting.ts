// What a companion plays on its own skeleton for what its fighter does.
import { ATTACK_DIRECTIONS } from "../../../rig/equipment/attack-directions";
import { buildShieldStateKey, buildWeaponStateKey } from "../../../rig/equipment/state-keys";
import type { CompanionRole } from "../../kit/companion-role";
import type { CombatArenaState } from "../rules/arena-state";
import { fighterAttackDirection } from "../rules/attack";
import type { CombatFighter } from "../rules/fighter";
import type { BodyPose } from "./body-pose";
import { shownAttack } from "./shown-attack";

/** The share of a block's clip in which she ducks behind the shield. The rest takes a blow. */
const DUCKED = 0.46;

/** What is acted by sprites, which have to be there in time. */
export const SPRITE_STATES = ["getHit", "knockAway", "getBeaten", "cheer"] as const;

/** A companion always fights to the right: its picture is turned round. An animal has no hand for a weapon's clip. */
function attackRole(state: CombatArenaState, fighter: CombatFighter, isHuman: boolean): CompanionRole {
  const shown = shownAttack(state, fighter);
  if (!shown) return { state: "idle" };
  const { attack, progress } = shown;
  const { x, y } = fighterAttackDirection({ ...fighter, attack });
  const direction = ATTACK_DIRECTIONS.find((each) => each.x === Math.abs(x) && each.y === y)!;
  return {
    state: isHuman ? buildWeaponStateKey(fighter.weaponId, direction.id) : "punch",
    progress,
    take: attack.sequence,
  };
}

export function roleOf(
  state: CombatArenaState,
  fighter: CombatFighter,
  { doing, progress }: BodyPose,
  isHuman: boolean,
): CompanionRole {
  switch (doing) {
    case "down":
      return { state: isHuman ? "knockAway" : "getBeaten", isHeld: true };
    case "flying":
    case "hurt":
    case "guardBroken":
      // She winces at once: a hit stop would hold the moment before it.
      return { state: "getHit", from: 0.12, take: state.lastImpact?.attack.sequence };
    case "attack":
      return attackRole(state, fighter, isHuman);
    case "guard":
      return isHuman
        ? { state: buildShieldStateKey(fighter.shieldId, "block"), progress: 2 * DUCKED * progress }
        : { state: "idle" };
    case "parry":
      return isHuman ? { state: buildShieldStateKey(fighter.shieldId, "parry"), progress } : { state: "idle" };
    default:
      return state.winner === fighter.id ? { state: "cheer", every: 2000 } : { state: "idle" };
  }
}
