// What a companion plays on its own skeleton for what its fighter does.
import { LOOKS } from "../../../actions/faces/looks";
import { ATTACK_DIRECTIONS } from "../../../rig/equipment/attack-directions";
import { buildShieldStateKey, buildWeaponStateKey } from "../../../rig/equipment/state-keys";
import type { CompanionRole } from "../../kit/companion-role";
import type { CombatArenaState } from "../rules/arena-state";
import { fighterAttackDirection } from "../rules/attack";
import type { CombatFighter } from "../rules/fighter";
import type { BodyPose } from "./body-pose";
import { shownAttack } from "./shown-attack";

/** The share of a block's clip in which the companion ducks behind the shield. In the rest it takes a blow. */
const DUCKED = 0.46;

/** The states that a doll may play as sprites, which are loaded before the fight. */
export const SPRITE_STATES = ["getHit", "knockAway", "getBeaten", "cheer"] as const;

/** How an animal on four legs lies when it is beaten. The clip's own face would be too grim for a game. */
const FLAT_OUT: CompanionRole = { state: "dead", isHeld: true, look: LOOKS.dazed };

/** Attacks are played to the right; the picture is mirrored. An animal has no hand for a weapon, and punches. */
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

/** `isLying` is an animal that is beaten and too long to be thrown on its back. */
export function roleOf(
  state: CombatArenaState,
  fighter: CombatFighter,
  { doing, progress }: BodyPose,
  { isHuman, isLying }: { isHuman: boolean; isLying: boolean },
): CompanionRole {
  if (isLying) return FLAT_OUT;
  switch (doing) {
    case "down":
      return { state: isHuman ? "knockAway" : "getBeaten", isHeld: true };
    case "flying":
    case "hurt":
    case "guardBroken":
      // Starts where the companion winces. The hit stop would otherwise freeze it just before that.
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
