import { expect, it } from "vitest";
import { paintYuvFrame, type YuvFrame } from "./yuv-frame";

// Four by two pixels: the screen's green on the left, red on the right.
const LUMA = [173, 173, 63, 63, 173, 173, 63, 63];
const plane = (offset: number, stride: number, step = 1) => ({ offset, stride, step });

it.each<[string, number[], YuvFrame["planes"]]>([
  ["apart", [42, 102, 26, 240], [plane(0, 4), plane(8, 2), plane(10, 2)]],
  ["interleaved", [42, 26, 102, 240], [plane(0, 4), plane(8, 4, 2), plane(9, 4, 2)]],
])("scales a frame whose colors lie %s", (_, colors, planes) => {
  const bytes = Uint8Array.of(...LUMA, ...colors);
  const frame = { width: 4, height: 2, bytes, planes, weights: { red: 0.2126, blue: 0.0722 }, isFullRange: false };
  const pixels = new Uint8ClampedArray(8);
  paintYuvFrame(frame, pixels, { width: 2, height: 1 });
  expect([...pixels]).toEqual([0, 255, 0, 255, 255, 0, 0, 255].map((level) => expect.closeTo(level, -0.5)));
});
