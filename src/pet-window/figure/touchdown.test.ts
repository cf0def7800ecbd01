/*
 * Checks that `Touchdown` changes the height only after a drag ends in idle.
 */
import { expect, it } from "vitest";
import type { AnimationState } from "../../rig/clips/clip";
import { FRAME_MS } from "../../shell/frame-clock.fixture";
import { Touchdown } from "./touchdown";

const MOMENT = { elapsedMs: FRAME_MS, hasTime: true, isWaiting: false, looksBack: false };

it("gives and springs back where it is put down, and only there", () => {
  const touchdown = new Touchdown();
  const heightsDuring = (state: AnimationState, frames: number) =>
    Array.from({ length: frames }, () => touchdown.advance({ ...MOMENT, state }).height);
  expect(new Set([...heightsDuring("idle", 30), ...heightsDuring("drag", 30)])).toEqual(new Set([1]));
  // The same instance still remembers the drag. The height dips towards 0.915, rises towards 1.025
  // and is exactly 1 after 360 ms.
  const heights = heightsDuring("idle", 30);
  expect([Math.min(...heights) < 0.93, Math.max(...heights) > 1.01, heights.at(-1)]).toEqual([true, true, 1]);
});
