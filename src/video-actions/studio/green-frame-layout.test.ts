import { expect, it } from "vitest";
import { layoutGreenScreenFrame } from "./green-frame-layout";

it.each([
  ["a small person is enlarged", [4000, 3000], [100, 300], [1280, 960], { x: 509, y: 115, width: 262, height: 787 }],
  ["a long pet fits by its width", [600, 800], [500, 250], [600, 800], { x: 72, y: 524, width: 456, height: 228 }],
  ["a narrow photo is widened", [64, 3000], [60, 1000], [240, 1280], { x: 89, y: 153, width: 63, height: 1050 }],
] as const)("%s", (_, photo, subject, frame, destination) => {
  const sizeOf = ([width, height]: readonly [number, number]) => ({ width, height });
  expect(layoutGreenScreenFrame(sizeOf(photo), sizeOf(subject))).toEqual({ ...sizeOf(frame), destination });
});
