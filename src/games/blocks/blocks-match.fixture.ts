import { getAiDifficultyProfile } from "../host/session/ai-difficulty";
import { type RandomMatch, randomInput } from "../kit/random-match.fixture";
import { planAiStackerInput } from "./ai";
import { senderInputOf, stepSmashTetris } from "./rules";
import { createSmashTetrisState, type SmashTetrisState } from "./state";

export const blocksMatch: RandomMatch<{ match: SmashTetrisState; skill: number }> = {
  create: (seed, difficulty) => ({
    match: createSmashTetrisState(seed),
    skill: getAiDifficultyProfile(difficulty).skill,
  }),
  step({ match, skill }, random) {
    const input = { p1: senderInputOf(randomInput(random)), p2: planAiStackerInput(match, true, skill) };
    return { match: stepSmashTetris(match, 100, input), skill };
  },
  isOver: ({ match }) => match.phase === "game-over",
  maxSteps: 30_000,
};
