import { expect, it } from "vitest";
import { FixedStepClock, STEP_MS } from "./fixed-step-clock";

it.each([
  { stepMs: STEP_MS, cap: 7, frameMs: 40, steps: 2, interpolation: 0.4, droppedMs: 0 },
  // Six subtractions of the step from 100 fall just short, so the sixth step waits for the next frame.
  { stepMs: STEP_MS, cap: 6, frameMs: 250, steps: 5, interpolation: 1, droppedMs: 150 },
  { stepMs: 10, cap: 3, frameMs: 55, steps: 3, interpolation: 0.5, droppedMs: 20 },
  ...[-5, Number.NaN, Infinity].map((frameMs) => ({
    stepMs: 10,
    cap: 3,
    frameMs,
    steps: 0,
    interpolation: 0,
    droppedMs: 0,
  })),
])("plays $steps steps of a frame of $frameMs ms", ({ stepMs, cap, frameMs, steps, interpolation, droppedMs }) => {
  const indexes: number[] = [];
  const result = new FixedStepClock({ stepMs, maxStepsPerFrame: cap }).advance(frameMs, (_, index) =>
    indexes.push(index),
  );
  expect(result).toEqual({ steps, interpolation: expect.closeTo(interpolation), droppedMs });
  expect(indexes).toEqual([...Array(steps).keys()]);
});

it("owes no time after a step has reset it", () => {
  const clock = new FixedStepClock({ stepMs: 10 });
  expect(clock.advance(55, () => clock.reset()).steps).toBe(1);
  expect(clock.pendingMs).toBe(0);
});

it("refuses a step that is no length, and makes up for a cap that is no count", () => {
  for (const stepMs of [0, -1, Number.NaN, Infinity])
    expect(() => new FixedStepClock({ stepMs })).toThrow("positive finite");
  expect(new FixedStepClock({ stepMs: STEP_MS, maxStepsPerFrame: 2.5 }).maxStepsPerFrame).toBe(6);
});
