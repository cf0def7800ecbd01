/*
 * Checks how a canvas measurement is rounded, compared with the one before and matched to a scale.
 */
import { expect, it } from "vitest";
import { measureSurface, surfaceShowsScale } from "./render-surface";

it("counts a revision only for a real change", () => {
  const first = measureSurface({ width: 300, height: 350 }, 1.25);
  // The height of 350 times 1.25 is 437.5, which rounds up to 438.
  expect(first).toMatchObject({ backingWidth: 375, backingHeight: 438, revision: 0 });
  expect(measureSurface({ width: 300.004, height: 350 }, 1.25, first)).toBe(first);
  // An unusable ratio counts as 1, so the backing width falls from 375 to 300.
  expect(measureSurface({ width: 300, height: 350 }, Number.NaN, first)).toMatchObject({
    backingWidth: 300,
    revision: 1,
  });
});

it("shows a scale only when the layout is within a pixel of it", () => {
  expect(surfaceShowsScale(measureSurface({ width: 300.8, height: 350.4 }, 1), 1)).toBe(true);
  expect(surfaceShowsScale(measureSurface({ width: 301.5, height: 350 }, 1), 1)).toBe(false);
});
