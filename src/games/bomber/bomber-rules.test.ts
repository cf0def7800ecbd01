/*
 * Checks the rules by running real states through `stepBomberState` and comparing what comes out.
 * Most cases start from `openBoard`, change the few fields they are about, and let `after` pass
 * the time without any input, so people stand still and only bombs, flames and the clock act. One
 * case plays whole solo matches instead, and the last one tests `BomberKeys` without a board.
 */
import { expect, it } from "vitest";
import { STEP_MS } from "../kit/fixed-step-clock";
import { matchSeed } from "../kit/match-seed";
import { bomberCellKey } from "./bomber-board";
import { BomberKeys } from "./bomber-keys";
import { stepBomberState } from "./bomber-rules";
import { type BomberBomb, type BomberState, createBomberState, isWall } from "./bomber-state";

/** Two people on a board without crates, in play and unprotected. */
function openBoard(...bombs: Partial<BomberBomb>[]): BomberState {
  const state = createBomberState("versus", 1);
  state.phase = "playing";
  state.grid = state.grid.map((kinds, row) => kinds.map((_, column) => (isWall({ row, column }) ? "wall" : "floor")));
  for (const player of state.players) Object.assign(player, { invulnerableMs: 0, shieldCharges: 0 });
  // Unless told otherwise, a bomb belongs to p2, lies at 7:2 and goes off in the first step. The
  // index serves as its id.
  state.bombs = bombs.map((bomb, id) => ({ id, ownerId: "p2", row: 7, column: 2, fuseMs: 1, range: 2, ...bomb }));
  return state;
}

function after(ms: number, start: BomberState, skill = 1): BomberState {
  let state = start;
  // Time is rounded up to whole steps, so `after(1, …)` is a single step.
  for (let passed = 0; passed < ms; passed += STEP_MS) state = stepBomberState(state, STEP_MS, {}, skill);
  return state;
}

it("stops a blast at walls and on the first crate, which no longer stops the bomb that it sets off", () => {
  // The long fuse leaves only the chain to set off the second bomb. The first stops on the crate
  // at 1:3; the second, with range 3 from 1:2, then gets through to 1:5.
  const state = openBoard({ row: 1, column: 1, range: 3 }, { row: 1, column: 2, range: 3, fuseMs: 1900 });
  state.grid[1]![3] = "crate";
  const { flames, bombs } = after(1, state);
  expect(flames.map(bomberCellKey).sort()).toEqual(["1:1", "1:2", "1:3", "1:4", "1:5", "2:1", "3:1", "4:1"]);
  expect(bombs).toEqual([]);
});

it("spends a shield instead of a life, once for one flame", () => {
  const state = openBoard({});
  // Two charges, so that a second loss to the same flame would show as 0.
  state.players[0]!.shieldCharges = 2;
  expect(after(600, state).players).toMatchObject([{ lives: 3, shieldCharges: 1 }, { score: 0 }]);
});

it("brings a knocked-out player back beside a corner that is about to burn", () => {
  // After 1100 ms the second bomb has some 800 ms left and reaches from 5:1 to 7:1. The corner is
  // therefore passed over for 7:2.
  const { players } = after(1100, openBoard({}, { row: 5, column: 1, fuseMs: 1900 }));
  expect(players).toMatchObject([{ alive: true, lives: 2, row: 7, column: 2 }, { score: 1 }]);
});

it.each([
  ["the last life of both", { lives: 1, row: 7, column: 1 }, 1, 9000, null],
  ["the last life of one", {}, 1, 9000, "rivals"],
  ["the time, a life behind", {}, 3, 1, "rivals"],
  ["the time, with fewer hearts lost", { heartsLost: 2 }, 3, 1, "heroes"],
])("ends with %s", (_case, rival, lives, remainingMs, winnerTeam) => {
  const state = { ...openBoard({}), remainingMs };
  state.players[0]!.lives = lives;
  Object.assign(state.players[1]!, rival);
  // The bomb strikes before the clock is judged: three lives become two and `heartsLost` becomes
  // 1, which beats the rival's 2 in the last row.
  expect(after(1, state)).toMatchObject({ phase: "round-over", winnerTeam });
});

it("has AI bombers that clear their way to a player who stands still, and mostly outlive their own bombs", () => {
  const winners = [1, 2, 3, 4, 5, 6].map(
    (match) => after(107_000, createBomberState("solo", matchSeed(9, match))).winnerTeam,
  );
  expect(winners.filter((team) => team === "rivals").length).toBeGreaterThanOrEqual(5);
});

it("walks the way of the newest key that is held, and loses no press between two steps", () => {
  const keys = new BomberKeys();
  for (const code of ["KeyA", "KeyD", "Space"]) keys.press(code);
  keys.release("Space");
  expect(keys.readBomberKeys()).toEqual({ direction: "right", placeBomb: true });
  keys.release("KeyD");
  expect(keys.readBomberKeys()).toEqual({ direction: "left", placeBomb: false });
});
