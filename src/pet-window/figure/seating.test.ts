/*
 * Steps one `Seating` through runs of states, frame by frame, and checks how firmly the furniture
 * holds the figure. `seatedDuring` gives one number per frame, and `longestStep` finds the largest
 * change between neighbours.
 */
import { expect, it } from "vitest";
import type { AnimationState } from "../../rig/clips/clip";
import { FRAME_MS } from "../../shell/frame-clock.fixture";
import { Seating } from "./seating";

const UNHURRIED = { elapsedMs: FRAME_MS, hasTime: true, isWaiting: false, looksBack: false };

/** Frames of the states in turn, each held for so many ms: how firmly the furniture holds the figure in every one. */
function seatedDuring(...states: [state: AnimationState, ms: number][]): number[] {
  const seating = new Seating();
  return states.flatMap(([state, ms]) =>
    Array.from({ length: Math.round(ms / FRAME_MS) }, () => {
      seating.advance({ ...UNHURRIED, state });
      // `way` is null once a state is reached, so the state itself then decides: 1 for sleep or
      // sit, otherwise 0.
      return seating.way?.seated ?? Number(["sleep", "sit"].includes(state));
    }),
  );
}

const longestStep = (places: number[]) =>
  Math.max(...places.slice(1).map((place, index) => Math.abs(place - places[index]!)));

it("goes to bed and gets up again, and turns round half way without a jump", () => {
  // The first sleep and the second idle are cut short, so each reversal starts from the middle of
  // the clip.
  const seated = seatedDuring(["idle", 50], ["sleep", 500], ["idle", 200], ["sleep", 3000], ["idle", 2000]);
  expect([seated[0], Math.max(...seated), seated.at(-1)]).toEqual([0, 1, 0]);
  expect(longestStep(seated)).toBeLessThan(0.15);
});

it("hops onto a chair and off it, without the yawns of a bedtime", () => {
  const seated = seatedDuring(["idle", 50], ["sit", 700], ["idle", 500]);
  // Three idle frames come first, so index 42 is the 40th frame of sitting.
  expect([seated[0], seated[42], seated.at(-1)]).toEqual([0, 1, 0]);
  expect(longestStep(seated)).toBeLessThan(0.15);
});

it("moves from the sofa to the chair at once, since it has no way to show that", () => {
  const seating = new Seating();
  for (const state of ["sleep", "sleep", "sit", "sit"] as const) {
    seating.advance({ ...UNHURRIED, state });
    expect(seating.isRunning).toBe(false);
  }
});

it.each(["drag", "readBook", "dying"] as const)("neither goes to bed from %s nor gets up for it", (state) => {
  // 50 ms make three frames. No time to get up means the place changes within one frame.
  expect(seatedDuring([state, 50], ["sleep", 50], [state, 50])).toEqual([0, 0, 0, 1, 1, 1, 0, 0, 0]);
});
