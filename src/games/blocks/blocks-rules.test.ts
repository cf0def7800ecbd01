/*
 * Drives the match rules through whole steps and compares the returned records with figures worked
 * out by hand. The helpers send and stack each run one step with input for one side only, while
 * playing builds a match from a few drawn rows and stepsUntil runs neutral steps until a condition
 * holds. Because every step returns a new record, a test can branch several times from one state.
 * The cases go from the sender to the falling piece to the end of a match.
 */
import { describe, expect, test } from "vitest";
import { STEP_MS } from "../kit/fixed-step-clock";
import {
  NEUTRAL_SMASH_TETRIS_INPUT as NEUTRAL,
  type SenderInput,
  stepSmashTetris,
  withBatchSelection,
  withBatchSent,
  withSelectedPieceMoved,
} from "./blocks-rules";
import { createSmashTetrisState, type SmashTetrisState } from "./blocks-state";
import type { FallingPiece } from "./pieces";
import { type StackerInput, spawnedPiece } from "./stacker";
import { createBoard, stackHeight } from "./well";

const send = (state: SmashTetrisState, p1: Partial<SenderInput>) =>
  stepSmashTetris(state, STEP_MS, { ...NEUTRAL, p1: { ...NEUTRAL.p1, ...p1 } });

const stack = (state: SmashTetrisState, p2: Partial<StackerInput>, elapsedMs = STEP_MS) =>
  stepSmashTetris(state, elapsedMs, { ...NEUTRAL, p2: { ...NEUTRAL.p2, ...p2 } });

/** A match under way, with these rows at the bottom of the well. */
function playing(active: FallingPiece, rows: string[] = [], rest: Partial<SmashTetrisState> = {}): SmashTetrisState {
  // A "#" becomes a cell of type O and any other character an empty one; the type has no bearing
  // on whether a row is full.
  const filled = rows.map((row) => [...row].map((cell) => (cell === "#" ? ("O" as const) : null)));
  const board = [...createBoard().slice(rows.length), ...filled];
  // Three queued pieces keep the sender from launching until two of them have spawned. The
  // overrides come last, so a case can replace any field set here.
  return { ...createSmashTetrisState(1), phase: "playing", deliveryQueue: ["T", "S", "Z"], active, board, ...rest };
}

function stepsUntil(start: SmashTetrisState, done: (state: SmashTetrisState) => boolean) {
  let steps = 0;
  let state = start;
  // The limit of 1000 steps ends the loop when the condition is never met, so the test then fails
  // on its figures.
  for (; !done(state) && steps < 1000; steps++) state = stepSmashTetris(state, STEP_MS);
  return { steps, state };
}

const eventTypes = (state: SmashTetrisState) => state.events.map(({ type }) => type);

describe("the sender", () => {
  test("gets batches from shuffled bags, and launches them in the order chosen", () => {
    const fresh = createSmashTetrisState(1);
    const sent = withBatchSent(withSelectedPieceMoved(withBatchSelection(fresh, 2), -1));
    expect(fresh.p1Batch.join("")).toBe("ZOIST");
    expect([sent.active?.type, ...sent.deliveryQueue].join("")).toBe("ZIOST");
    // The first bag holds seven pieces, so L and J are left after ZOIST. Two are too few for a
    // batch, and a second shuffled bag supplies J, Z and S.
    expect(sent.p1Batch.join("")).toBe("LJJZS");
    expect(sent).toMatchObject({ rngState: 1_814_098_701, phase: "playing", p1Selection: 0, sendWindowMs: 8000 });
  });

  test("can't launch while two pieces wait, and the countdown stands still", () => {
    const waiting = withBatchSent(createSmashTetrisState(1));
    expect(send(waiting, { sendPressed: true })).toMatchObject({ batchesSent: 1, sendWindowMs: 8000, events: [] });
  });

  test("moves the selection once for a held direction, around the ends, but shifts no piece past them", () => {
    const fresh = createSmashTetrisState(1);
    const last = send(send(fresh, { cursorX: -1 }), { cursorX: -1 });
    expect(last.p1Selection).toBe(4);
    expect(send(last, { shiftRightPressed: true })).toMatchObject({ p1Selection: 4, p1Batch: fresh.p1Batch });
  });

  test("has the first batch launched automatically after ten seconds", () => {
    const { steps, state } = stepsUntil(createSmashTetrisState(1), ({ batchesSent }) => batchesSent > 0);
    // After 600 steps a remainder above zero is still on the clock, so the launch comes with step
    // 601.
    expect(steps).toBe(601);
    expect(state.events).toMatchObject([{ id: 1, type: "batch-sent", automatic: true }]);
  });
});

describe("the falling piece", () => {
  // In this rotation the bar fills column 9, rows 16 to 19: exactly the gap that the nine-cell
  // rows leave open. It already stands on the floor, so the hard drop adds no points.
  const upright: FallingPiece = { type: "I", rotation: 1, x: 7, y: 16 };

  test.each([
    ["one row", 1, {}, 100],
    ["four rows", 4, {}, 800],
    ["four rows as the third clear in a row", 4, { combo: 1 }, 900],
    ["the row that reaches level 2", 1, { linesCleared: 9 }, 200],
  ])("scores %s", (_, count, rest, score) => {
    const cleared = stack(playing(upright, Array(count).fill("#########."), rest), { hardDropPressed: true });
    expect(cleared.score).toBe(score);
    expect(stackHeight(cleared)).toBe(4 - count);
    expect(eventTypes(cleared)).toEqual(["piece-locked", "lines-cleared"]);
  });

  test("repeats a held move after 155 ms, then every 45 ms", () => {
    let state = playing(spawnedPiece("T"));
    const columns = [1, 154, 1, 44, 1].map((elapsedMs) => {
      state = stack(state, { moveX: 1 }, elapsedMs);
      return state.active?.x;
    });
    expect(columns).toEqual([4, 4, 5, 5, 6]);
  });

  test("is kicked off the wall when it turns", () => {
    const turned = stack(playing({ ...upright, y: 5 }), { rotateClockwisePressed: true });
    expect(turned.active).toEqual({ type: "I", rotation: 2, x: 6, y: 5 });
  });

  test("can be kept from locking fifteen times and no more", () => {
    let state = playing({ ...spawnedPiece("T"), y: 18 });
    let moves = 0;
    for (; state.piecesPlaced === 0 && moves < 99; moves++) state = stack(state, { moveX: moves % 2 ? 1 : -1 }, 100);
    // Fifteen moves restart the delay, and the step of the last one already counts 100 ms. Four
    // more steps bring it to 500 ms.
    expect(moves).toBe(15 + 4);
  });

  test("is held once for each piece from the queue", () => {
    const held = stack(stack(playing(spawnedPiece("I")), { holdPressed: true }), { holdPressed: true });
    expect(held).toMatchObject({ held: "I", active: { type: "T" } });
    const swapped = stack(stack(held, { hardDropPressed: true }), { holdPressed: true });
    expect(swapped).toMatchObject({ held: "S", active: { type: "I" } });
  });
});

test.each([
  ["locks above the well", 19, spawnedPiece("O"), ["top-out"]],
  ["has no room to spawn", 20, { ...spawnedPiece("O"), x: -1 }, ["piece-locked", "top-out"]],
])("the match ends when a piece %s", (_, height, piece, events) => {
  const full = playing(piece, Array(height).fill("....##...."));
  // With 19 rows the square locks partly in row -1, which ends the match before a lock is
  // reported. With 20 rows the square lands in columns 0 and 1, and the next piece finds column 4
  // taken.
  const topped = stack(full, { hardDropPressed: true });
  expect(eventTypes(topped)).toEqual(events);
  expect(send(topped, { sendPressed: true, cursorX: 1 })).toMatchObject({ batchesSent: 0, p1Selection: 0 });
  expect(stepsUntil(topped, ({ phase }) => phase === "game-over").steps).toBe(114);
});
