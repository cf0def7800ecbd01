/*
 * Runs the AI's choice on small made-up boards: one with a clear best swap, and the cases that
 * must return null.
 */
import { expect, it } from "vitest";
import { boardWith } from "./board/board.fixture";
import type { Match3Color } from "./board/match3-board";
import { chooseMatch3AiMove } from "./match3-ai";
import { createMatch3State } from "./match3-rules";

// The queue of 5000 aqua pieces keeps refilling with matches, so the preview gives null and the
// ranking stays empty.
it("takes the better swap in its own turn, and none that would never end", () => {
  const state = createMatch3State({ startingPlayer: "p2" });
  const board = boardWith("c/.cc///..a/aa.aa");
  const onBoard = (p2: typeof board) => ({ ...state, boards: { ...state.boards, p2 } });
  expect(chooseMatch3AiMove(onBoard(board))).toEqual({ from: { x: 2, y: 4 }, to: { x: 2, y: 5 } });
  expect(chooseMatch3AiMove({ ...onBoard(board), currentPlayer: "p1" })).toBeNull();
  const endless = { ...boardWith("c/.cc"), nextQueue: Array<Match3Color>(5000).fill("aqua") };
  expect(chooseMatch3AiMove(onBoard(endless))).toBeNull();
});
