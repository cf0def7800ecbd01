/*
 * Plays whole matches at each difficulty and compares the pieces placed and lines cleared in
 * total. The comparison runs from one level to the next, so it relies on the difficulties being
 * listed from easiest to hardest.
 */
import { expect, test } from "vitest";
import { AI_DIFFICULTY_IDS, getAiDifficultyProfile } from "../host/session/ai-difficulty";
import { matchSeed } from "../kit/match-seed";
import { planAiStackerInput } from "./ai";
import { NEUTRAL_SMASH_TETRIS_INPUT, stepSmashTetris } from "./rules";
import { createSmashTetrisState, isMatchOver } from "./state";

const MATCHES = 8;

/** The sender launches every batch as it comes. */
function playMatch(seed: number, skill: number) {
  const p1 = { ...NEUTRAL_SMASH_TETRIS_INPUT.p1, sendPressed: true };
  let state = createSmashTetrisState(seed);
  while (!isMatchOver(state)) state = stepSmashTetris(state, 50, { p1, p2: planAiStackerInput(state, true, skill) });
  return state;
}

test("the pet clears lines, and lasts longer the higher its difficulty", () => {
  // Starting from zero, the easiest level need only place a piece and clear a line.
  let easier = { pieces: 0, lines: 0 };
  for (const difficulty of AI_DIFFICULTY_IDS) {
    const played = { pieces: 0, lines: 0 };
    for (let match = 0; match < MATCHES; match++) {
      // The seed depends on the match number alone, so every difficulty meets the same eight
      // seeds.
      const end = playMatch(matchSeed(7, match), getAiDifficultyProfile(difficulty).skill);
      played.pieces += end.piecesPlaced;
      played.lines += end.linesCleared;
    }
    expect(played.pieces, difficulty).toBeGreaterThan(easier.pieces * 1.15);
    expect(played.lines, difficulty).toBeGreaterThan(easier.lines);
    // Each level becomes the bar for the next: after 100 pieces, more than 115 are needed.
    easier = played;
  }
});
