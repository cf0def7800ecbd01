import { getAiDifficultyProfile } from "../host/session/ai-difficulty";
import { STEP_MS } from "../kit/fixed-step-clock";
import type { RandomMatch } from "../kit/random-match.fixture";
import { BOMBER_DIRECTIONS } from "./board";
import { type BomberState, createBomberState } from "./bomber-state";
import { stepBomberState } from "./rules";

export const bomberMatch: RandomMatch<{ state: BomberState; skill: number }> = {
  create: (seed, difficulty) => ({
    state: createBomberState("solo", seed),
    skill: getAiDifficultyProfile(difficulty).skill,
  }),
  step({ state, skill }, random) {
    const p1 = { direction: BOMBER_DIRECTIONS[Math.floor(random() * 5)] ?? null, placeBomb: random() < 0.02 };
    return { state: stepBomberState(state, STEP_MS, { p1 }, skill), skill };
  },
  isOver: ({ state }) => state.phase === "round-over",
  maxSteps: 6500,
};
