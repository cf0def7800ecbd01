/*
 * Draws tiny pictures from signs, runs the removal on them in place and reads the result back from
 * the alpha values.
 */
import { expect, it } from "vitest";
import { removeUniformLightBackground } from "./light-background";

/**
 * The pale yellow `y` is bright enough, but its channels lie 35 apart, more than the 28 a
 * near-white may have.
 */
const COLORS: Record<string, number[]> = { ".": [240, 236, 230, 255], "#": [90, 60, 40, 255], y: [255, 255, 220, 255] };

/** Returns the picture after the attempt, with blanks for what was cleared, or null when it was declined. */
function cleared(rows: string[]): string[] | null {
  const width = rows[0]!.length;
  const data = new Uint8ClampedArray([...rows.join("")].flatMap((sign) => COLORS[sign]!));
  if (!removeUniformLightBackground({ data, width, height: rows.length })) return null;
  return rows.map((row, y) => row.replace(/./g, (sign, x) => (data[4 * (y * width + x) + 3] ? sign : " ")));
}

it("clears the light around the subject, but neither what it encloses nor a pale color", () => {
  expect(cleared([".....", ".###.", ".#.#.", ".##y.", "....."])).toEqual(["     ", " ### ", " #.# ", " ##y ", "     "]);
});

// 11 of the 16 border pixels are light, just below the 11.2 that 70 % asks for.
it("declines a picture with less than 70 % of light border", () => {
  expect(cleared([".....", ".###.", ".###.", ".###.", "#####"])).toBeNull();
});
