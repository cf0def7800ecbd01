import { getAiDifficultyProfile } from "../host/session/ai-difficulty";
import { STEP_MS } from "../kit/fixed-step-clock";
import { type RandomMatch, randomInput } from "../kit/random-match.fixture";
import { stepClawState } from "./rules";
import { type ClawState, createClawState } from "./state";

export const clawMatch: RandomMatch<ClawState> = {
  create: (seed, difficulty) => createClawState({ seed, attempts: 5 + getAiDifficultyProfile(difficulty).assistLevel }),
  step(state, random) {
    const { moveX, primaryPressed } = randomInput(random);
    // The claw starts every aim over the chute, so a player without a leaning would never reach a toy.
    return stepClawState(state, STEP_MS * 4, { moveX: moveX || -1, dropPressed: primaryPressed });
  },
  isOver: ({ phase }) => phase === "round-over",
  maxSteps: 3000,
};
