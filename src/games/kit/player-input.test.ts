/*
 * Checks that a latch fed once a frame gives a press or tap to a single step, however many frames
 * pass before it.
 */
import { expect, it } from "vitest";
import { type Direction, NEUTRAL_PLAYER_INPUT, PressLatch } from "./player-input";

it("keeps a press through a frame without a step, and hands it to one step only", () => {
  const latch = new PressLatch();
  latch.feed({ ...NEUTRAL_PLAYER_INPUT, moveX: -1, primaryPressed: true, targetHoleIndex: 0 });
  latch.feed({ ...NEUTRAL_PLAYER_INPUT, moveX: 1 });
  expect(latch.take()).toEqual({ ...NEUTRAL_PLAYER_INPUT, moveX: 1, primaryPressed: true, targetHoleIndex: 0 });
  expect(latch.take()).toEqual({ ...NEUTRAL_PLAYER_INPUT, moveX: 1 });
});

it("keeps a tapped direction until a step has seen it, and no longer", () => {
  const latch = new PressLatch();
  const stepAfter = (...samples: Direction[]) => {
    for (const moveY of samples) latch.feed({ ...NEUTRAL_PLAYER_INPUT, moveY });
    return latch.take().moveY;
  };
  // The last call yields 0: -1 was already the latest sample and a step had seen it, so feeding it
  // again is no new tap, and the 0 after it ends the hold.
  expect([stepAfter(1, 0), stepAfter(0), stepAfter(-1), stepAfter(-1, 0)]).toEqual([1, 0, -1, 0]);
  // Let go and tapped again before the next step.
  expect([stepAfter(1), stepAfter(0, 1, 0), stepAfter(0)]).toEqual([1, 1, 0]);
});
