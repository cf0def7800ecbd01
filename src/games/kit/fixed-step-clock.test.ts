/*
 * Feeds the clock uneven frame times and counts the steps it plays. The cases cover the cap on
 * steps, time carried over between frames, useless frame times, a reset from within a step, and
 * bad options.
 */
import { expect, it } from "vitest";
import { FixedStepClock, STEP_MS } from "./fixed-step-clock";

// In the third case, 55 ms allow only three steps of 10. Of the 25 ms left, whole steps are
// dropped and 5 stay; 4 more make 9, and the last 1 completes a step.
it.each<[stepMs: number, cap: number, frames: number[], steps: number[]]>([
  [STEP_MS, 7, [40, 11], [2, 1]],
  // Six subtractions of the step from 100 fall just short, so the sixth step waits for the next frame.
  [STEP_MS, 6, [250, 0.1], [5, 1]],
  [10, 3, [55, 4, 1], [3, 0, 1]],
  [10, 3, [-5, Number.NaN, Infinity], [0, 0, 0]],
])("plays in steps of %f ms, at most %i a frame, of frames of %j ms %j", (stepMs, cap, frames, steps) => {
  const clock = new FixedStepClock({ stepMs, maxStepsPerFrame: cap });
  const played = frames.map((frameMs) => {
    const indexes: number[] = [];
    clock.advance(frameMs, (_, index) => indexes.push(index));
    // The index starts again at 0 in every frame and has no gaps.
    expect(indexes).toEqual([...indexes.keys()]);
    return indexes.length;
  });
  expect(played).toEqual(steps);
});

it("owes no time after a step has reset it", () => {
  const clock = new FixedStepClock({ stepMs: 10 });
  let steps = 0;
  clock.advance(55, () => {
    steps++;
    clock.reset();
  });
  // 9 ms fall short of a step by themselves, so a single millisecond left over from the 55 would
  // show up as a second step.
  clock.advance(9, () => steps++);
  expect(steps).toBe(1);
});

it("refuses a step that is no length, and makes up for a cap that is no count", () => {
  for (const stepMs of [0, -1, Number.NaN, Infinity])
    expect(() => new FixedStepClock({ stepMs })).toThrow("positive finite");
  // A cap of 2.5 is replaced by the number of steps that fit into the default longest frame: 100
  // ms at 60 steps a second make 6.
  expect(new FixedStepClock({ stepMs: STEP_MS, maxStepsPerFrame: 2.5 }).maxStepsPerFrame).toBe(6);
});
