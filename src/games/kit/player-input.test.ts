import { expect, it } from "vitest";
import { NEUTRAL_PLAYER_INPUT, PressLatch } from "./player-input";

it("keeps a press through a frame without a step, and hands it to one step only", () => {
  const latch = new PressLatch();
  latch.feed({ ...NEUTRAL_PLAYER_INPUT, moveX: -1, primaryPressed: true, targetHoleIndex: 0 });
  latch.feed({ ...NEUTRAL_PLAYER_INPUT, moveX: 1 });
  expect(latch.take()).toEqual({ ...NEUTRAL_PLAYER_INPUT, moveX: 1, primaryPressed: true, targetHoleIndex: 0 });
  expect(latch.take()).toEqual({ ...NEUTRAL_PLAYER_INPUT, moveX: 1 });
});
