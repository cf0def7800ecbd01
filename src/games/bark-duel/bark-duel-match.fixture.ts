import { getAiDifficultyProfile } from "../host/session/ai-difficulty";
import type { RandomMatch } from "../kit/random-match.fixture";
import { chooseDuelAiActions } from "./ai";
import { DUEL_CHARACTER_IDS } from "./rules/characters";
import { type BarkDuelState, createBarkDuelState, DUEL_ACTIONS } from "./rules/duel-state";
import { stepBarkDuel } from "./rules/step";

export const barkDuelMatch: RandomMatch<{ duel: BarkDuelState; skill: number }> = {
  create: (seed, difficulty) => ({
    duel: createBarkDuelState(DUEL_CHARACTER_IDS[seed % 10], DUEL_CHARACTER_IDS[Math.floor(seed / 10) % 10]),
    skill: getAiDifficultyProfile(difficulty).skill,
  }),
  step({ duel, skill }, random) {
    const p1 = DUEL_ACTIONS.filter(() => random() < 0.04);
    const p2 = random() < 0.1 ? chooseDuelAiActions(duel, skill, random) : [];
    return { duel: stepBarkDuel(duel, 20 + 60 * random(), { p1, p2 }), skill };
  },
  isOver: ({ duel }) => duel.phase === "finished",
  maxSteps: 3200,
};
