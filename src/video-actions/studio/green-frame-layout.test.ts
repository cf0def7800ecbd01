/*
 * Checks the size of the green frame and the subject's place in it, with the rounded pixels worked
 * out by hand.
 */
import { expect, it } from "vitest";
import { layoutGreenScreenFrame } from "./green-frame-layout";

// For the pet, the area is 608 by 492, so the width decides: 608 / 500 = 1.216, and 250 * 1.216 =
// 304.
it.each([
  ["a small person is enlarged", [4000, 3000], [100, 300], [1280, 960], { x: 509, y: 115, width: 262, height: 787 }],
  ["a long pet fits by its width", [800, 600], [500, 250], [800, 600], { x: 96, y: 260, width: 608, height: 304 }],
  [
    "an upright photo gets room for the arms",
    [64, 3000],
    [60, 1000],
    [1280, 1280],
    { x: 609, y: 153, width: 63, height: 1050 },
  ],
] as const)("%s", (_, photo, subject, frame, destination) => {
  const sizeOf = ([width, height]: readonly [number, number]) => ({ width, height });
  expect(layoutGreenScreenFrame(sizeOf(photo), sizeOf(subject))).toEqual({ ...sizeOf(frame), destination });
});
