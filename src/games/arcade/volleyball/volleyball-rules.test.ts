/*
 * Checks the match through VOLLEYBALL_RULES alone, by placing the ball and stepping the state. The
 * tests share one start state, which works because a step copies the bodies before it moves them.
 */
import { expect, it } from "vitest";
import { countTurns } from "../../../../tools/count-turns";
import { NO_ARCADE_INPUT } from "../arcade-rules";
import type { VolleyBody } from "./bodies";
import { VOLLEYBALL_RULES, type VolleyballState } from "./volleyball-rules";

const start = { ...VOLLEYBALL_RULES.create(7, "homo-sapiens"), hasBegun: true };
const step = (state: VolleyballState) => VOLLEYBALL_RULES.step(state, NO_ARCADE_INPUT);
/**
 * The ball is in play at once and has no sideways speed unless given one; its vy stays at the -3
 * of the start.
 */
const withBall = (ball: Partial<VolleyBody>, change: Partial<VolleyballState> = {}) => ({
  ...start,
  serveMs: 0,
  ball: { ...start.ball, vx: 0, ...ball },
  ...change,
});

it("holds the serve through the tick in which its time runs out", () => {
  const last = step({ ...start, serveMs: 10 });
  expect(last).toMatchObject({ serveMs: 0, ball: start.ball });
  expect(step(last).ball.x).toBe(152);
});

it("lets the first ball hang until a key is found", () => {
  const waiting = VOLLEYBALL_RULES.create(7, "homo-sapiens");
  expect(step(waiting).serveMs).toBe(waiting.serveMs);
  const begun = VOLLEYBALL_RULES.step(waiting, { ...NO_ARCADE_INPUT, jump: true });
  expect(step(begun).serveMs).toBeLessThan(begun.serveMs);
});

it("turns a low ball away from the net, and keeps the player on their side", () => {
  // The ball moves to x 286, within 18 of the net and below its top, so 4 becomes -(4 + 1). At y
  // 200 it passes above.
  expect(step(withBall({ x: 282, y: 280, vx: 4 })).ball.vx).toBe(-5);
  expect(step(withBall({ x: 282, y: 200, vx: 4 })).ball.vx).toBe(4);
  const atNet = { ...start, player: { ...start.player, x: 248 } };
  expect(VOLLEYBALL_RULES.step(atNet, { ...NO_ARCADE_INPUT, moveX: 1 }).player.x).toBe(250);
});

it("scores for the other side of where the ball lands, serves to the loser, and ends at five", () => {
  expect(step(withBall({ x: 220, y: 342, vy: 5 }))).toMatchObject({
    aiScore: 1,
    pointFor: "ai",
    serveMs: 1100,
    ball: { x: 150 },
  });
  // A ball at exactly x 300 counts as on the AI's side, because awardPoint tests for less than
  // NET.x.
  const won = step(withBall({ x: 300, y: 342, vy: 5 }, { playerScore: 4 }));
  expect([won.outcome, VOLLEYBALL_RULES.score(won)]).toEqual(["win", { player: 5, ai: 0 }]);
});

it("lets nobody ride on the ball", () => {
  // The centres are 38 apart and the radii add up to 40, so the player starts out touching the
  // ball from above.
  let state = withBall({ x: 120, y: 200, vy: 0 }, { player: { ...start.player, y: 162 } });
  while (state.ticks < 120 && state.aiScore === 0) state = step(state);
  expect(state.aiScore).toBe(1);
});

it("has an AI that gets some of its serves over the net, but not all", () => {
  const returned = Array.from({ length: 21 }, (_, index) => {
    // The misreadings run from -1 to 1 in steps of 0.1, and each holds until the first hit, net
    // touch or point draws a new one.
    let state = withBall({ x: 450, y: 100, vx: 1, vy: -2 }, { serveMs: 1100, misreading: index / 10 - 1 });
    const turn = countTurns(5000, "the ball to cross the net or to land");
    for (; state.ball.x > 300 && state.playerScore === 0; turn()) state = step(state);
    return state.playerScore === 0;
  }).filter(Boolean).length;
  expect(returned).toBeGreaterThan(2);
  expect(returned).toBeLessThan(21);
});
