/*
 * Checks gomoku from single lines up to whole games. Boards are drawn as rows of text, then handed
 * to the win test, the cell scores, the pet's choice or the rules. The later tests drive the rules
 * through `play` and `elapse`, with time passed in as numbers, so no real clock is involved.
 */
import { expect, it } from "vitest";
import { getAiDifficultyProfile } from "../../host/session/ai-difficulty";
import { playOut } from "../tabletop-match.fixture";
import { NORMAL_PACE, type Side } from "../tabletop-rules";
import { choosePetGomokuMove, scoreGomokuCell } from "./gomoku-ai";
import { type Board, createGomokuBoard, findGomokuWin, GOMOKU_CENTER } from "./gomoku-board";
import { GOMOKU_RULES, gomokuPhase } from "./gomoku-rules";

/**
 * Any other mark, such as ".", and any place beyond the given text finds no side here and becomes
 * an empty cell.
 */
const STONES: Record<string, Side> = { x: "player", o: "pet" };
/** The upper left corner of a board: "x" is the user's, "o" the pet's. */
const boardOf = (...rows: string[]): Board =>
  createGomokuBoard().map((cells, row) => cells.map((_, column) => STONES[rows[row]?.[column] ?? ""] ?? null));
const start = (difficulty = "homo-sapiens", seed = 7) => GOMOKU_RULES.create(seed, getAiDifficultyProfile(difficulty));
const CENTER = { row: GOMOKU_CENTER, column: GOMOKU_CENTER };

// The last case would be a five if column -1 meant the last column, as it does for `at`. Plain
// indexing gives undefined there, so the run stops at the edge with three stones.
it.each([
  ["four", ["xxxx"], undefined],
  ["a broken five", ["xxxoxx"], undefined],
  ["six", ["xxxxxx"], "0,0 0,1 0,2 0,3 0,4 0,5"],
  ["a column", Array(5).fill("..o"), "0,2 1,2 2,2 3,2 4,2"],
  ["a diagonal", ["..x", "...x", "....x", ".....x", "......x"], "0,2 1,3 2,4 3,5 4,6"],
  ["a diagonal that runs off the edge", ["..x", ".x", "x", "..............x", ".............x"], undefined],
])("judges %s", (_, rows, line) => {
  // This cell belongs to the drawn line in each case, though not always at its end, so the run has
  // to be followed both ways.
  const win = findGomokuWin(boardOf(...rows), { row: 0, column: 2 });
  expect(win?.line.map(({ row, column }) => `${row},${column}`).join(" ")).toBe(line);
});

it.each([
  [".ooo.", 90_000],
  ["xooo.", 24_000],
  ["xooo.x", 8],
])("scores the row %s as %i", (row, score) => {
  // Across the other three directions the stone stands alone with both ends open, worth 8 + 4 * 2
  // = 16 each. A four closed at both ends has no entry in the score table and falls back to 8.
  const threeLoneStones = 3 * 16;
  expect(scoreGomokuCell(boardOf("", row), { row: 1, column: 4 }, "pet")).toBe(score + threeLoneStones);
});

it.each([
  ["completes its own five before it blocks", ["xxxx", "", "oooo"], { row: 2, column: 4 }],
  ["blocks the user's five", ["xxxx", "", ".ooo"], { row: 0, column: 4 }],
  ["blocks an open three", ["", "", ".xxx"], { row: 2, column: 4 }],
])("from the standard difficulty on the pet always %s", (_, rows, cell) => {
  // The two distant stones bring cells around the middle among the moves, so the expected cell has
  // to prevail over them.
  const board = boardOf(...rows, "", "", "", "", "......x.....o");
  const { skill } = getAiDifficultyProfile("homo-sapiens");
  // Several seeds are tried because a less watchful pet overlooks a threat only on some draws.
  for (let seed = 1; seed <= 20; seed++) expect(choosePetGomokuMove(board, seed, skill).value).toEqual(cell);
});

it("lets the quickest pet's stone drop for the full time, and keeps the user waiting until then", () => {
  let { state } = GOMOKU_RULES.play(start("artificial-intelligence"), CENTER, NORMAL_PACE);
  // The pet's stone falls at 150 ms, while the user's still has 160 of its 310 ms to go. The drop
  // then starts again at 310, so the user's turn comes at 460 ms in all.
  const seen = [149, 1, 309, 1].map((ms) => {
    expect(GOMOKU_RULES.play(state, { row: 0, column: 0 }, NORMAL_PACE).state).toBe(state);
    const step = GOMOKU_RULES.elapse(state, ms, NORMAL_PACE);
    state = step.state;
    return [gomokuPhase(state), ...step.cues].join();
  });
  expect(seen).toEqual(["placing", "placing,stone-pet", "placing", "player-turn"]);
  // It is the user's turn now, but the centre is taken, so the very same state comes back.
  expect(GOMOKU_RULES.play(state, CENTER, NORMAL_PACE).state).toBe(state);
});

it("ends in a draw when the last cell makes no line", () => {
  // Pairs shifted by two columns from row to row leave no run longer than two. Each text has 16
  // marks, of which the board reads 15. The user's stone in the blank corner makes 113 against
  // 112.
  const rows = Array.from({ length: 15 }, (_, row) => (row % 2 ? "ooxx" : "xxoo").repeat(4));
  const board = boardOf(`.${rows[0]!.slice(1)}`, ...rows.slice(1));
  expect(GOMOKU_RULES.settlement(playOut(GOMOKU_RULES, { ...start(), board }, { row: 0, column: 0 }))).toEqual({
    mode: "solo",
    outcomeForLocalPlayer: "draw",
    score: { player: 113, pet: 112 },
  });
});
