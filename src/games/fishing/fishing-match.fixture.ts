import { getAiDifficultyProfile } from "../host/session/ai-difficulty";
import { type RandomMatch, randomInput } from "../kit/random-match.fixture";
import { FISHING_STEP_MS } from "./constants";
import { createFishingDuelState, stepFishingDuel } from "./rules";
import type { FishingDuelState } from "./state";

export const fishingMatch: RandomMatch<{ duel: FishingDuelState; skill: number }> = {
  create: (seed, difficulty) => ({
    duel: createFishingDuelState({ startingFishId: seed % 2 ? "p1" : "p2" }),
    skill: getAiDifficultyProfile(difficulty).skill,
  }),
  step: ({ duel, skill }, random) => ({
    duel: stepFishingDuel(duel, FISHING_STEP_MS, { p1: randomInput(random) }, skill),
    skill,
  }),
  isOver: ({ duel }) => duel.phase === "match-over",
  maxSteps: 4400,
};
