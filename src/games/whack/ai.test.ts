/*
 * Checks that the pet's skill shows in the scores. A simple scripted player meets the pet in the
 * same six seeded matches at each difficulty, and the pet's summed lead must grow from one
 * difficulty to the next.
 */
import { expect, test } from "vitest";
import { AI_DIFFICULTY_IDS, getAiDifficultyProfile } from "../host/session/ai-difficulty";
import { STEP_MS } from "../kit/fixed-step-clock";
import { matchSeed } from "../kit/match-seed";
import { NEUTRAL_PLAYER_INPUT, type PlayerInput } from "../kit/player-input";
import { directionToward } from "./holes";
import { createWhackState, stepWhackDuel } from "./rules";
import type { WhackDuelState } from "./state";

const MATCHES = 6;
/**
 * The player acts on steps 0, 17, 34 and so on, which limits how fast it can react.
 */
const STEPS_BETWEEN_MOVES = 17;

/** As the mole it runs for the star; as the hammer it strikes where the mole shows. */
function simplePlayer({ roles, mole, star }: WhackDuelState): Partial<PlayerInput> {
  // With the mole down there is no target, and the empty input means doing nothing.
  if (roles.p1 === "hammer") return mole.surfaced ? { targetHoleIndex: mole.holeIndex, primaryPressed: true } : {};
  if (mole.surfaced || mole.holeIndex === star.holeIndex) return { primaryPressed: true };
  return directionToward(mole.holeIndex, star.holeIndex);
}

function playMatch(seed: number, skill: number) {
  let state = createWhackState({ seed });
  for (let step = 0; state.phase !== "match-over"; step++) {
    // Between moves the input is neutral, so a press lasts for a single step.
    const move = step % STEPS_BETWEEN_MOVES === 0 ? simplePlayer(state) : {};
    state = stepWhackDuel(state, STEP_MS, { p1: { ...NEUTRAL_PLAYER_INPUT, ...move } }, skill);
  }
  return state.scores;
}

test("the pet does better against a simple player at each difficulty than at the one below", () => {
  // Lets the first difficulty pass with any finite lead, even a negative one.
  let easierLead = -Infinity;
  for (const difficulty of AI_DIFFICULTY_IDS) {
    let lead = 0;
    for (let match = 0; match < MATCHES; match++) {
      const { p1, p2 } = playMatch(matchSeed(7, match), getAiDifficultyProfile(difficulty).skill);
      lead += p2.total - p1.total;
    }
    // An equal lead fails too. The comparison depends on AI_DIFFICULTY_IDS running from the
    // easiest to the hardest.
    expect(lead, difficulty).toBeGreaterThan(easierLead);
    easierLead = lead;
  }
});
