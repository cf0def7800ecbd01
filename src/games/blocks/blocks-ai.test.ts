/*
 * Adds up the steps the pet survives over eight matches at each difficulty, and expects every
 * level to outlast the one below it by more than a tenth.
 */
import { expect, test } from "vitest";
import { countTurns } from "../../../tools/count-turns";
import { AI_DIFFICULTY_IDS, type AiDifficultyId } from "../host/session/ai-difficulty";
import { matchSeed } from "../kit/match-seed";
import { blocksMatch } from "./blocks-match.fixture";
import { NEUTRAL_SMASH_TETRIS_INPUT } from "./blocks-rules";

const MATCHES = 8;

/** The sender launches every batch as it comes. Returns how long the pet holds out. */
function playMatch(seed: number, difficulty: AiDifficultyId): number {
  let state = blocksMatch.create(seed, difficulty);
  let steps = 0;
  for (const turn = countTurns(100_000, "the full stack"); !blocksMatch.outcome(state); turn(), steps++)
    state = blocksMatch.step(state, { ...NEUTRAL_SMASH_TETRIS_INPUT.p1, sendPressed: true });
  return steps;
}

test("the pet holds out longer the higher its difficulty", () => {
  // All difficulties share the same seeds, so that skill is what differs between the sums.
  const lasting = AI_DIFFICULTY_IDS.map((difficulty) =>
    Array.from({ length: MATCHES }, (_, match) => playMatch(matchSeed(7, match), difficulty)).reduce((a, b) => a + b),
  );
  // Slicing shifts the index by one, so lasting[level] is the level below. With sums of 100, 120
  // and 150, 120 is held against 110 and 150 against 132.
  for (const [level, steps] of lasting.slice(1).entries()) expect(steps).toBeGreaterThan(lasting[level]! * 1.1);
});
