/*
 * Checks the match-3 AI's choice of swap on hand-built boards, then plays whole seeded matches to
 * compare the difficulties by games won.
 */
import { expect, it } from "vitest";
import { AI_DIFFICULTY_IDS, getAiDifficultyProfile } from "../host/session/ai-difficulty";
import { matchSeed } from "../kit/match-seed";
import { chooseMatch3AiMove, rankMatch3Moves } from "./ai";
import type { Match3Color } from "./board/board";
import { boardWith } from "./board/board.fixture";
import { applyMatch3Swap, createMatch3State } from "./rules";

it("takes the better swap in its own turn, and none that would never end", () => {
  const state = createMatch3State({ startingPlayer: "p2" });
  const board = boardWith("c/.cc///..a/aa.aa");
  const onBoard = (p2: typeof board) => ({ ...state, boards: { ...state.boards, p2 } });
  expect(chooseMatch3AiMove(onBoard(board))).toEqual({ from: { x: 2, y: 4 }, to: { x: 2, y: 5 } });
  expect(chooseMatch3AiMove({ ...onBoard(board), currentPlayer: "p1" })).toBeNull();
  // With 5000 queued pieces of one colour, refills would keep matching, so the only swap on offer
  // must be refused.
  const endless = { ...boardWith("c/.cc"), nextQueue: Array<Match3Color>(5000).fill("aqua") };
  expect(chooseMatch3AiMove(onBoard(endless))).toBeNull();
});

it("beats a player who takes the third best swap more often at each difficulty", () => {
  const wins = AI_DIFFICULTY_IDS.map((difficulty) => {
    const { skill } = getAiDifficultyProfile(difficulty);
    return Array.from({ length: 60 }, (_, match) => {
      // The seeds depend only on the match index, so each difficulty meets the same 60 starts.
      let state = createMatch3State({ seed: matchSeed(1, match) });
      while (!state.result) {
        // A null on p1's turn hands the move to the ranking; with just two ranked swaps, the
        // second is taken.
        const { from, to } = chooseMatch3AiMove(state, skill) ?? rankMatch3Moves(state, "p1").slice(0, 3).at(-1)!;
        state = applyMatch3Swap(state, state.currentPlayer, from, to);
      }
      return state.result.winner;
    }).filter((winner) => winner === "p2").length;
  });
  // The set drops ties, so wins must strictly rise: 20, 30, 30 would fail.
  expect(wins).toEqual([...new Set(wins)].sort((a, b) => a - b));
});
