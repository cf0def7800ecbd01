/*
 * Pins the exact limits at which a pixel changes its kind, along with color distance and content
 * bounds. Pixels under test sit at offset 4, behind an empty one, so code that ignored the offset
 * would fail.
 */
import { expect, test } from "vitest";
import { alphaContentBounds, classifyBackgroundPixel, rgbDistanceAt } from "./background-pixels";

test.each([
  [[0, 255, 0, 24], "transparent"],
  [[0, 255, 0, 25], "green-screen"],
  [[0, 76, 0, 255], "green-screen"],
  [[60, 76, 50, 255], null],
  [[210, 231, 0, 255], "green-screen"],
  [[220, 241, 0, 255], null],
  [[229, 255, 255, 255], "blank-white"],
  [[228, 255, 255, 255], null],
  [[227, 240, 240, 255], null],
])("the pixel %j is %s", (pixel, kind) => {
  expect(classifyBackgroundPixel(Uint8Array.of(0, 0, 0, 0, ...pixel), 4)).toBe(kind);
});

test("color distance leaves alpha out", () => {
  // The differences are 2, 3 and 6, and the root of 4 + 9 + 36 is 7.
  expect(rgbDistanceAt(Uint8Array.of(0, 0, 0, 0, 12, 23, 36, 99), 4, 10, 20, 30)).toBe(7);
});

test("content bounds hold every pixel whose alpha is above 8", () => {
  const picture = { width: 100, height: 200, pixels: new Uint8Array(100 * 200 * 4) };
  const setAlpha = (column: number, row: number, alpha: number) =>
    picture.pixels.set([alpha], (row * 100 + column) * 4 + 3);
  setAlpha(0, 0, 8);
  expect(alphaContentBounds(picture)).toEqual({ x: 0, y: 0, width: 1, height: 1 });
  setAlpha(10, 20, 9);
  expect(alphaContentBounds(picture)).toEqual({ x: 0.1, y: 0.1, width: 0.01, height: 0.005 });
  // Columns 1 to 10 and rows 20 to 39, both ends included, make 10 of 100 and 20 of 200.
  setAlpha(1, 39, 255);
  expect(alphaContentBounds(picture)).toEqual({ x: 0.01, y: 0.1, width: 0.1, height: 0.1 });
});
