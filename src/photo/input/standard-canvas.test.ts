/*
 * Checks how a subject is measured, judged and placed, using small pictures painted from boxes and
 * sizes worked out by hand.
 */
import { expect, it } from "vitest";
import type { Pixels } from "../../rig/pixels";
import { checkSubject, measureSubjectBounds, planStandardCanvasPlacement } from "./standard-canvas";

type Box = [x: number, y: number, width: number, height: number, color?: number[]];

function picture(side: number, ...boxes: Box[]): Pixels {
  const data = new Uint8ClampedArray(4 * side * side);
  for (const [left, top, width, height, color = [90, 60, 40, 255]] of boxes) {
    for (let y = top; y < top + height; y++)
      for (let x = left; x < left + width; x++) data.set(color, 4 * (y * side + x));
  }
  return { data, width: side, height: side };
}

// The box covers columns 100 to 199 and rows 50 to 299. Margins of 1.2% round to 1 and 3 pixels,
// and the lone pixel falls within the share ignored as specks.
it("measures a subject with a margin and without a far speck", () => {
  const measure = measureSubjectBounds(picture(400, [100, 50, 100, 250], [390, 390, 1, 1]));
  expect(measure?.bounds).toEqual({ x: 99, y: 47, width: 102, height: 256 });
  expect(measureSubjectBounds(picture(10))).toBeNull();
});

// The shares are 0.0016 of the picture, 0.9408 of it, and 80 of 1600 subject pixels at the edge,
// or 0.05.
it.each<[Box, string | null]>([
  [[20, 10, 50, 80], null],
  [[40, 40, 4, 4], "tooSmall"],
  [[1, 1, 98, 96], "backgroundLeft"],
  [[0, 10, 20, 80], "cutOff"],
])("judges a subject at %j as %s", (box, verdict) => {
  expect(checkSubject(measureSubjectBounds(picture(100, box))!)).toBe(verdict);
});

// In the second case the body needs 1223.424 plus margins of 163.84, so the canvas grows to 1388.
// The third would need 1796, is held at 1536, and the body shrinks.
it.each([
  ["human", { width: 600, height: 1500 }, [1024, 240.128, 84.48, 543.744]],
  // Arms held out make the body no smaller.
  ["human", { width: 1350, height: 1500 }, [1388, 82.288, 84.48, 1223.424]],
  ["human", { width: 1800, height: 1500 }, [1536, 81.92, 300.373, 1372.16]],
  ["rabbit", { width: 200, height: 100 }, [1536, 92.16, 256, 1351.68]],
] as const)("stands a %s on its ground line", (species, subject, expected) => {
  const { width, destination } = planStandardCanvasPlacement(subject, species);
  expect([width, destination.x, destination.y, destination.width]).toEqual(
    expected.map((value) => expect.closeTo(value)),
  );
});
