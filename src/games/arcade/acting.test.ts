/*
 * Checks how the companions of two arcade games follow the action: prepared states go into
 * playerRole and sailorRole, and the tests compare the glance, facing and arms that come back.
 */
import { expect, it } from "vitest";
import { sailorRole } from "./catch/catch-acting";
import { CATCH_RULES, type CatchItem } from "./catch/catch-rules";
import { playerRole } from "./volleyball/volleyball-acting";
import { VOLLEYBALL_RULES, type VolleyballState } from "./volleyball/volleyball-rules";

const match = VOLLEYBALL_RULES.create(7, "homo-sapiens");
/**
 * The change is spread last, so it can override even the cleared serve time and the ball.
 */
const withBall = (x: number, y: number, change: Partial<VolleyballState> = {}) =>
  playerRole({ ...match, serveMs: 0, ball: { ...match.ball, x, y }, ...change });

it("keeps the companion's eyes on the ball, and lifts its arms as the ball comes", () => {
  expect(withBall(520, 60)).toMatchObject({ look: { glance: 1 }, facing: "right" });
  expect(withBall(40, 200)).toMatchObject({ look: { glance: -1 }, facing: "left" });
  // Since y grows downwards, the ball at 270 is the near one.
  const [far, near] = [withBall(120, 60), withBall(120, 270)].map(({ arms }) => arms![0]);
  expect(near).toBeGreaterThan(far!);
  expect(withBall(450, 100, { pointFor: "player" }).look).not.toBe(withBall(450, 100, { pointFor: "ai" }).look);
});

it("has the companion look out for whatever arrives first", () => {
  const item: CatchItem = { x: 40, y: 100, vy: 3, kind: "star", rotation: 0 };
  // Both fall at 3 a tick, so the star at y 250 arrives before the one at 100. Once it is gone,
  // the glance goes to the other side.
  const state = { ...CATCH_RULES.create(7, "homo-sapiens"), items: [{ ...item, x: 560, y: 250 }, item] };
  expect(sailorRole(state).look).toMatchObject({ glance: 1 });
  expect(sailorRole({ ...state, items: [item] }).look).toMatchObject({ glance: -1 });
});
