import { WEAPON_CATALOG } from "../../rig/equipment/weapon-catalog";
import { getAiDifficultyProfile } from "../host/session/ai-difficulty";
import { type RandomMatch, randomInput } from "../kit/random-match.fixture";
import { decideRivalInput } from "./ai";
import { type CombatArenaState, createCombatState } from "./rules/arena-state";
import { advanceCombat } from "./rules/step";

export const combatMatch: RandomMatch<{ arena: CombatArenaState; skill: number }> = {
  create: (seed, difficulty) => ({
    arena: createCombatState({ playerWeaponId: WEAPON_CATALOG[seed % WEAPON_CATALOG.length]!.id }),
    skill: getAiDifficultyProfile(difficulty).skill,
  }),
  step({ arena, skill }, random) {
    const { moveX, moveY, primaryPressed, secondaryHeld, secondaryPressed, abilityPressed } = randomInput(random);
    const player = {
      moveX,
      aimY: moveY,
      attackPressed: primaryPressed,
      guardHeld: secondaryHeld,
      parryPressed: secondaryPressed,
      evadePressed: abilityPressed,
    };
    return { arena: advanceCombat(arena, 5 + random() * 40, { player, rival: decideRivalInput(arena, skill) }), skill };
  },
  isOver: ({ arena }) => arena.winner !== null,
  maxSteps: 4000,
  endless: true,
};
