/*
 * Checks that looks are shared objects and that a delayed gesture is not cut short.
 */
import { expect, it } from "vitest";
import { FRAME_MS } from "../../shell/frame-clock.fixture";
import { lookAbout, RestingGestures } from "./resting-gestures";

it("looks about with the same few looks, so that no frame has a face sewn anew", () => {
  const looks = Array.from({ length: 420 }, (_, frame) => lookAbout(frame * FRAME_MS).mood);
  // Four views give three moods, because looking ahead comes twice.
  expect(new Set(looks).size).toBe(3);
});

it("shows a drawn gesture from its beginning, however late its pictures come", () => {
  const gestures = new RestingGestures(() => 0);
  const shown: number[] = [];
  for (let now = 0; now < 10_000; now += FRAME_MS) {
    // With a random of 0 the gesture is due at 6000 ms, but its start moves along with the clock
    // until it can begin.
    gestures.advance(true, now, true, () => now > 7000);
    if (gestures.drawnProgress !== null) shown.push(gestures.drawnProgress);
  }
  expect(shown[0]).toBeLessThan(0.01);
  // The first of three drawn gestures ends at 1/3.
  expect(shown.at(-1)).toBeGreaterThan(0.32);
});
