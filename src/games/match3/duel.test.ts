/*
 * Runs whole duels step by step with fixed boards and checks what the players see and when. One
 * part measures planned timelines without a duel; the other drives the duel through taps, drags
 * and held input, and reads its phase, cursors and shown state. The rules' state runs ahead of the
 * shown one, so several tests compare the two at a chosen moment.
 */
import { describe, expect, it } from "vitest";
import { countTurns } from "../../../tools/count-turns";
import { STEP_MS } from "../kit/fixed-step-clock";
import { NEUTRAL_PLAYER_INPUT, type PlayerInput } from "../kit/player-input";
import type { Match3State } from "./battle/match3-state";
import { boardWith } from "./board/board.fixture";
import type { Match3Color } from "./board/match3-board";
import { Match3Duel } from "./duel";
import { applyMatch3Swap, createMatch3State } from "./match3-rules";
import { planTimeline } from "./presentation/timeline";

const [FROM, TO] = [
  { x: 0, y: 0 },
  { x: 0, y: 1 },
];

/** Both boards have one legal swap, which clears three pieces in one cascade. */
function plainMatch(refill: Match3Color[] = ["aqua", "coral", "aqua"]): Match3State {
  // The refill puts aqua, coral, aqua side by side into row 0, so no second cascade follows. The
  // aqua pieces at the lower right are untouched by the swap in the corner and leave the board a
  // legal swap after it.
  const board = { ...boardWith("c/.cc/////......a/.....a.a"), nextQueue: refill };
  // Both sides can hold the same board object because a swap leaves the board it is given
  // unchanged.
  return { ...createMatch3State(), boards: { p1: board, p2: board } };
}

function start(state = plainMatch()) {
  const landed: string[] = [];
  const duel = new Match3Duel(
    state,
    { aiSkill: 1, aiReactionMs: 680, reducedMotion: false },
    {
      onEventStart() {},
      onBoardSettled() {},
      onEventLanded: ({ type }) => landed.push(type),
    },
  );
  const step = (input: Partial<PlayerInput> = {}) => duel.step({ ...NEUTRAL_PLAYER_INPUT, ...input }, STEP_MS);
  /** Returns how long it took. */
  const until = (isDone: () => boolean, input?: Partial<PlayerInput>) => {
    let ms = 0;
    // The condition is tested before each step, so one that already holds takes 0 ms. Times are
    // rounded at the end: a single step counts as 17.
    for (const turn = countTurns(3600, String(isDone)); !isDone(); turn()) {
      step(input);
      ms += STEP_MS;
    }
    return Math.round(ms);
  };
  return { duel, step, until, landed };
}

describe("the timeline", () => {
  // The second move builds on the state after the first, so it is the one that completes the pair
  // of turns.
  const first = applyMatch3Swap(plainMatch(), "p1", FROM, TO);
  const second = applyMatch3Swap(first, "p2", FROM, TO);

  it.each([
    ["a plain move", first, false, 1000],
    ["a plain move with reduced motion", first, true, 450],
    ["a move that completes a pair", second, false, 2385],
    ["a refused swap", applyMatch3Swap(plainMatch(), "p1", TO, { x: 0, y: 2 }), false, 310],
  ])("keeps everybody waiting for %s", (_, { events }, reducedMotion, lockMs) => {
    expect(planTimeline(events, reducedMotion).lockMs).toBe(lockMs);
  });

  it("shows a skipped turn only once the freeze has landed", () => {
    const frozen = { ...first, players: { ...first.players, p1: { ...first.players.p1, frozen: 1 } } };
    const { events } = planTimeline(applyMatch3Swap(frozen, "p2", FROM, TO).events, false);
    // The same 2385 ms for which the completed pair above keeps everybody waiting.
    expect(events.find(({ event }) => event.type === "frozen-turn-skipped")?.atMs).toBe(2385);
  });
});

describe("a duel", () => {
  it("repeats a held direction after a wait, and stops at the edge", () => {
    const { duel, until } = start();
    const held = { moveX: 1, moveY: -1 } as const;
    // The calls follow one another on one duel, so each number is the time since the previous
    // column: the first move comes with the first step, the next after 300 ms, then one every 100.
    expect([4, 5, 6, 7].map((x) => until(() => duel.cursors.p1.cell.x === x, held))).toEqual([17, 300, 100, 100]);
    until(() => duel.state.elapsedMs > 2000, held);
    // Row 3 is not at an edge, so the held `moveY` has not carried the cursor on as `moveX` did.
    expect(duel.cursors.p1.cell).toEqual({ x: 7, y: 3 });
  });

  it("moves, drops and swaps a selection", () => {
    const { duel, step } = start();
    // A tap on a distant cell moves the selection, a second tap on the same cell drops it, and a
    // third selects it again. A refused tap would show up as false.
    const selections = [{ x: 5, y: 5 }, FROM, FROM, FROM].map((cell) => duel.tap(cell) && duel.cursors.p1.selected);
    expect(selections).toEqual([{ x: 5, y: 5 }, FROM, null, FROM]);
    step({ secondaryPressed: true });
    expect(duel.cursors.p1.selected).toBeNull();
    // The drag ends three rows down and one column across. From the corner only the swap downward
    // is legal, so a played turn shows that this one was chosen.
    duel.drag(FROM, { x: 1, y: 3 });
    expect(duel.state.turnsPlayed).toBe(1);
  });

  it("holds input, clocks and the AI during a move, and takes the hp when the attack lands", () => {
    const { duel, until, landed } = start();
    duel.drag(FROM, TO);
    // A precision of −2 allows a difference of less than 50 ms. The button is pressed in every
    // step of the move, and the next check shows that nothing was selected by it.
    expect(until(() => duel.phase === "pet-thinking", { primaryPressed: true })).toBeCloseTo(1000, -2);
    // The battle clock has advanced by a single step although about a second has passed.
    expect([duel.tap(FROM), duel.cursors.p1.selected, duel.state.elapsedMs]).toEqual([false, null, STEP_MS]);
    const thinkingMs = until(() => duel.cursors.p2.selected !== null);
    const previewMs = until(() => duel.phase === "resolving");
    expect(previewMs).toBeCloseTo(360, -2);
    expect(thinkingMs + previewMs).toSatisfy((ms: number) => ms > 660 && ms < 830);
    expect(duel.shown.players.p2.hp).toBe(140);
    until(() => landed.includes("attack"));
    // A plain group of three deals 8, so 140 becomes 132, while the move is still being played
    // out.
    expect([duel.phase, duel.shown.players.p2.hp]).toEqual(["resolving", 132]);
  });

  it("is settled before the last attack is shown", () => {
    const state = plainMatch();
    const { duel, until } = start({ ...state, players: { ...state.players, p2: { ...state.players.p2, hp: 1 } } });
    duel.drag(FROM, TO);
    until(() => duel.settlement !== null);
    expect(duel.settlement).toMatchObject({ mode: "pet-duel", outcomeForLocalPlayer: "win", score: { moves: 1 } });
    // The settlement is there as soon as the rules have decided, while the shown state does not
    // know the result yet.
    expect(duel.shown.result).toBeNull();
  });

  it("refuses a swap whose cascades would not end", () => {
    const { duel, landed } = start(plainMatch(Array<Match3Color>(5000).fill("aqua")));
    duel.drag(FROM, TO);
    // No step runs between the drag and this check, so the refusal lands at once and uses up no
    // turn.
    expect([landed.at(-1), duel.state.turnsPlayed]).toEqual(["swap-rejected", 0]);
  });
});
