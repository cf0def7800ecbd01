/*
 * Checks the catch rules one tick at a time. Each case overrides a few fields of one fresh state,
 * steps it once and compares the result, so cases share no progress.
 */
import { expect, it } from "vitest";
import { type ArcadeInput, NO_ARCADE_INPUT } from "../arcade-rules";
import { CATCH_RULES, type CatchItem, type CatchState } from "./catch-rules";

const start = CATCH_RULES.create(7, "homo-sapiens");
/**
 * The spawn timer starts at 0 and one tick cannot reach the shortest interval of 28, so no random
 * item disturbs the expected lists.
 */
const tick = (change: Partial<CatchState>, input: Partial<ArcadeInput> = {}) =>
  CATCH_RULES.step({ ...start, ...change }, { ...NO_ARCADE_INPUT, ...input });
/**
 * After falling it is at y 303, 17 units from the catcher's center at (300, 320).
 */
const inReach: CatchItem = { x: 300, y: 300, vy: 3, kind: "star", rotation: 0 };
/**
 * One step takes it to 414, past the limit of 412.
 */
const lost: CatchItem = { ...inReach, x: 40, y: 411 };

it("follows the pointer at walking speed, inside the field, unless a key is held", () => {
  expect(tick({}, { pointerX: 303 }).petX).toBe(273);
  expect(tick({}, { pointerX: 900 }).petX).toBe(276);
  expect(tick({ petX: 528 }, { pointerX: 900 }).petX).toBe(530);
  expect(tick({}, { pointerX: 900, moveX: -1 }).petX).toBe(264);
});

it("raises the level with every fifth catch, and ends a streak with a miss", () => {
  expect(tick({ score: 4, streak: 2, items: [inReach] })).toMatchObject({
    score: 5,
    difficulty: 2,
    streak: 3,
    items: [],
  });
  expect(tick({ streak: 2, items: [lost] })).toMatchObject({ lives: 2, streak: 0, feedback: [{ caught: false }] });
  expect(tick({ items: Array(6).fill(inReach) }).feedback).toHaveLength(4);
});

it("lets the first decision of a tick stand", () => {
  // The catch brings the score to 20 and wins, so the lost item behind it costs no life.
  const won = tick({ score: 19, lives: 1, items: [inReach, lost] });
  expect([won.outcome, CATCH_RULES.score(won)]).toEqual(["win", { collected: 20, target: 20, livesRemaining: 1 }]);
  expect(tick({ score: 19, lives: 1, items: [lost, inReach] })).toMatchObject({ outcome: "loss", score: 19 });
});
