/*
 * Sends the output of one PointerAim through the rules, with p1 at the hammer, to see when a
 * pointed hole becomes the aim. Each frame starts from the state of an earlier one, so the misses
 * add up.
 */
import { expect, test } from "vitest";
import { NEUTRAL_PLAYER_INPUT, type PlayerInput } from "../kit/player-input";
import { nearestHole } from "./garden-layout";
import { PointerAim } from "./pointer-aim";
import { createWhackState, stepWhackDuel } from "./whack-rules";
import type { WhackDuelState } from "./whack-state";

test("the pointer aims only with a strike, by click or key, and a key takes the aim back", () => {
  const pointer = new PointerAim();
  const frame = (state: WhackDuelState, keys: Partial<PlayerInput> = {}) =>
    stepWhackDuel(state, 250, { p1: pointer.addTo({ ...NEUTRAL_PLAYER_INPUT, ...keys }) });
  const start = createWhackState({ seed: 1, mode: "local", startingMoleId: "p2" });

  pointer.point(nearestHole(700, 300));
  const pointed = frame({ ...start, phase: "playing" });
  expect(pointed.hammer.aimHoleIndex).toBe(start.hammer.aimHoleIndex);
  // The pointer was set a frame earlier without a strike, and its hole 5 is still remembered when
  // the key strikes.
  const struck = frame(pointed, { primaryPressed: true });
  expect(struck.events).toMatchObject([{ type: "hammer-miss", holeIndex: 5 }]);

  // The key step from 5 to 4 drops the pointed hole, so this strike lands at 4.
  const moved = frame(frame(struck, { moveX: -1 }), { primaryPressed: true });
  expect(moved).toMatchObject({ hammer: { aimHoleIndex: 4 }, scores: { p1: { misses: 2 } } });
  pointer.point(nearestHole(700, 100), "quick");
  expect(frame(frame(moved)).hammer.aimHoleIndex).toBe(2);
});
