/*
 * Runs the cleanup routines on tiny pictures drawn as rows of letters, one letter per pixel. Each
 * routine changes its picture in place and returns a count, so the tests check the number, the
 * resulting bytes or both.
 */
import { expect, it } from "vitest";
import type { Pixels } from "../../pixels";
import { cleanWhiteFringe, suppressGreenSpill } from "./edge-cleanup";
import { fillSmallHoles, keepLargestComponent } from "./region-cleanup";

const COLORS: Record<string, number[]> = {
  ".": [0, 0, 0, 0],
  w: [250, 250, 250, 255],
  b: [20, 40, 160, 255],
  g: [100, 200, 90, 255],
};

/**
 * Rows must be equally long, because the first alone sets the width.
 */
const drawn = (...rows: string[]): Pixels => ({
  data: Uint8ClampedArray.from([...rows.join("")].flatMap((letter) => COLORS[letter]!)),
  width: rows[0]!.length,
  height: rows.length,
});

const repeated = (row: string, count: number) => new Array<string>(count).fill(row);

it("gives a white fringe the color behind it, but leaves what is white through and through", () => {
  const fringed = drawn(...repeated(".wbbbbbb", 9));
  expect(cleanWhiteFringe(fringed)).toBeGreaterThan(0);
  // Pixel 33 is column 1 of row 4. Its white neighbors lie at the same depth and are not sampled,
  // so the share is 1 and the blue replaces it fully.
  expect([...fringed.data.subarray(33 * 4, 34 * 4)]).toEqual(COLORS.b);
  expect(cleanWhiteFringe(drawn(...repeated(".wwwwwww", 9)))).toBe(0);
});

it("takes green out most at the edge and not at all further in, but leaves what is green through and through", () => {
  const greenAt = (pixels: Pixels) => [0, 7, 8].map((column) => pixels.data[(9 * 19 + column) * 4 + 1]);
  const spilled = drawn(...repeated("ggggggggbbbgggggggg", 19));
  suppressGreenSpill(spilled);
  // Column 0 drops to 100 + 6; column 7, at depth 8, moves by the minimum 0.28 from 200 towards
  // 106, giving 174.
  expect(greenAt(spilled)).toEqual([106, 174, 40]);
  const cloth = drawn(...repeated("g".repeat(19), 19));
  expect(suppressGreenSpill(cloth)).toBe(0);
});

// For 42 pixels the ratio allows less than one, so the floor of 16 decides.
it.each([
  ["a hole of 16 pixels", ["bbbbbbb", ...repeated("b....bb", 4), "bbbbbbb"], 16],
  ["no larger one", ["bbbbbbb", "b.....b", ...repeated("b....bb", 3), "bbbbbbb"], 0],
  ["none that is open to the outside", ["bbb", "b..", "bbb"], 0],
])("fills %s", (_, rows, filled) => {
  const pixels = drawn(...rows);
  expect(fillSmallHoles(pixels)).toBe(filled);
  expect(pixels).toEqual(drawn(...rows.map((row) => (filled ? row.replaceAll(".", "b") : row))));
});

it("keeps the first of the largest pieces", () => {
  const pixels = drawn("b.bb.bb");
  expect(keepLargestComponent(pixels)).toBe(3);
  expect([...pixels.data.filter((_, at) => at % 4 === 3)]).toEqual([0, 0, 255, 255, 0, 0, 0]);
});

it.each([cleanWhiteFringe, suppressGreenSpill, fillSmallHoles, keepLargestComponent])(
  "leaves too few bytes alone",
  (clean) => {
    // Five pixels are 20 bytes, while a height of 2 calls for 40.
    expect(clean({ ...drawn("g.w.b"), height: 2 })).toBe(0);
  },
);
