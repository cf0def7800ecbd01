/*
 * Plays rounds to the end against the rival at one expert profile, with a player that taps attack
 * on a fixed beat and ignores what the rival does. Both sides carry the same weapon, so the weapon
 * favours neither. The test then collects the weapons that won with at least one seed and expects
 * to find none.
 */
import { expect, it } from "vitest";
import { countTurns } from "../../../tools/count-turns";
import { WEAPON_CATALOG, type WeaponDefinition } from "../../rig/equipment/weapon-catalog";
import { getAiDifficultyProfile } from "../host/session/ai-difficulty";
import { CombatRival } from "./combat-ai";
import { createCombatState } from "./rules/arena-state";
import { NEUTRAL_COMBAT_INPUT } from "./rules/combat-input";
import { advanceCombat } from "./rules/combat-step";

const FRAME_MS = 1000 / 60;

/**
 * Returns who wins with the same weapon on both sides, if the player only taps the attack key every so often. Each round
 * may begin with the shield up.
 */
function tapAgainstExpert({ id }: WeaponDefinition, everyMs: number, shieldMs: number, seed: number) {
  const rival = new CombatRival(getAiDifficultyProfile("artificial-intelligence"), seed);
  let arena = createCombatState({ playerWeaponId: id, rivalWeaponId: id });
  const turn = countTurns(100_000, "the winner");
  for (let frame = 0; !arena.winner; turn(), frame++) {
    const guardHeld = arena.activeElapsedMs < shieldMs;
    // The beat is counted in frames: 1050 ms becomes 63 frames, 450 ms becomes 27. No tap falls
    // while the shield is up.
    const attackPressed = !guardHeld && frame % Math.round(everyMs / FRAME_MS) === 0;
    const player = { ...NEUTRAL_COMBAT_INPUT, guardHeld, attackPressed };
    arena = advanceCombat(arena, FRAME_MS, { player, rival: rival.act(arena) });
  }
  return arena.winner;
}

it.each([
  [1050, 0],
  [2200, 0],
  [450, 300],
])("no weapon wins by a blind tap every %i ms, after %i ms behind the shield", (everyMs, shieldMs) => {
  const winning = WEAPON_CATALOG.filter((weapon) =>
    [1, 2, 3].some((seed) => tapAgainstExpert(weapon, everyMs, shieldMs, seed) === "player"),
  );
  expect(winning.map(({ id }) => id)).toEqual([]);
});
