import { getAiDifficultyProfile } from "../host/session/ai-difficulty";
import { type RandomMatch, randomInput } from "../kit/random-match.fixture";
import { createWhackState, stepWhackDuel } from "./rules";
import type { WhackDuelState } from "./state";

export const whackMatch: RandomMatch<{ match: WhackDuelState; skill: number }> = {
  create: (seed, difficulty) => ({
    match: createWhackState({ seed }),
    skill: getAiDifficultyProfile(difficulty).skill,
  }),
  step: ({ match, skill }, random) => ({ match: stepWhackDuel(match, 50, { p1: randomInput(random) }, skill), skill }),
  isOver: ({ match }) => match.phase === "match-over",
  maxSteps: 1800,
};
