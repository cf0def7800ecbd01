/*
 * Checks where windows and the pet are placed, with numbers that can be worked out by hand. Most
 * cases share one work area that starts at 100, 50 rather than at zero, so that a formula which
 * forgets the area's own offset fails. Its right edge lies at 1466 and its lower edge at 778.
 */
import { expect, it } from "vitest";
import {
  boundsBesidePet,
  boundsInARow,
  exactPlace,
  importWindowSize,
  normalizePetScale,
  openingBounds,
  petHomeBounds,
  stepWithinDesktop,
} from "./window-geometry";

const workArea = { x: 100, y: 50, width: 1366, height: 728 };

it.each([
  [1.304, 1.3],
  [0.446, 0.45],
  [0.444, null],
  [2.01, null],
  [Number.NaN, null],
  ["1", null],
])("takes the scale %s as %s", (given, scale) => {
  expect(normalizePetScale(given)).toBe(scale);
});

it("keeps a pet that is larger than its work area at that area's corner", () => {
  expect(petHomeBounds({ width: 600, height: 700 }, { ...workArea, width: 500 })).toMatchObject({ x: 100, y: 50 });
});

// With the pet at 300 the window starts at 300 + 300 + 14 = 614. At 1100 only 52 pixels remain on
// the right, so it ends at 1086 and starts at 678. Level lower edges give y = 400 + 350 - 548 =
// 202.
it.each([
  ["to the right where there is room", { x: 300, y: 400 }, { x: 614, y: 202 }],
  ["to the left at the right edge", { x: 1100, y: 400 }, { x: 678, y: 202 }],
  ["not above the work area", { x: 300, y: 60 }, { x: 614, y: 50 }],
  ["not below the work area", { x: 300, y: 700 }, { x: 614, y: 230 }],
])("places a window beside the pet: %s", (_name, pet, place) => {
  expect(boundsBesidePet({ width: 408, height: 548 }, { ...pet, width: 300, height: 350 }, workArea)).toMatchObject(
    place,
  );
});

// In the last case the right side has 552 pixels and the left 486. The least width of 600 fits
// neither, so the window is pushed back to 1466 - 600 = 866 and overlaps the pet by 34 pixels.
it.each([
  ["a narrower one to the left", 900, 200, { x: 100, width: 786 }],
  ["a narrower one to the right", 300, 200, { x: 614, width: 852 }],
  ["one that can’t be narrower where it covers least", 600, 600, { x: 866, width: 600 }],
])("places a wide window beside the pet: %s", (_name, x, minWidth, place) => {
  const pet = { x, y: 400, width: 300, height: 350 };
  expect(boundsBesidePet({ width: 900, height: 548, minWidth }, pet, workArea)).toMatchObject(place);
});

// The full row takes 860 + 14 + 300 = 1174 pixels. On 1100 the window gives way to 786; on 900 it
// stops at its minimum of 720 and reaches under the pet.
it.each([
  [1366, { window: { x: 196, width: 860 }, pet: { x: 1070 } }],
  [1100, { window: { x: 100, width: 786 }, pet: { x: 900 } }],
  [900, { window: { x: 100, width: 720 }, pet: { x: 700 } }],
])("puts a window and the pet in a row on a desktop %i wide", (width, row) => {
  const guide = { width: 860, height: 760, minWidth: 720 };
  expect(boundsInARow(guide, { width: 300, height: 350 }, { ...workArea, width })).toMatchObject(row);
});

// The height is cut to 728 before y is worked out; lower edges in line would give 22, which is
// raised to 50.
it("keeps the title bar of a tall window beside the pet on the display", () => {
  const pet = { x: 200, y: 400, width: 300, height: 350 };
  expect(boundsBesidePet({ width: 720, height: 860 }, pet, workArea)).toMatchObject({ y: 50, height: 728 });
});

it("opens a window in the middle of a work area that is smaller than its least size", () => {
  const guide = { width: 860, height: 760, minWidth: 720, minHeight: 620 };
  const area = { x: 100, y: 50, width: 700, height: 492 };
  expect(openingBounds(guide, area)).toEqual({ ...area, minWidth: 700, minHeight: 492 });
});

it("fits the import window to the display, but never below its minimum", () => {
  expect(importWindowSize(workArea)).toEqual({ width: 1280, height: 680 });
  expect(importWindowSize({ width: 800, height: 600 })).toEqual({ width: 860, height: 680 });
});

it.each([
  ["stops at an edge and slides along it", { x: 102, y: 400 }, { x: -4, y: -4 }, { x: 0, y: -4 }],
  ["steps onto the task bar towards the display below", { x: 600, y: 427 }, { x: 0, y: 5 }, { x: 0, y: 5 }],
  ["doesn't where no display lies below", { x: 1100, y: 427 }, { x: 0, y: 5 }, { x: 0, y: 0 }],
  ["comes back from where it was dragged, but goes no further", { x: -90, y: -150 }, { x: 4, y: -4 }, { x: 4, y: 0 }],
])("a walking pet %s", (_name, place, step, taken) => {
  // This display begins 72 pixels below the work area and ends at x = 1100. The pet's lower edge
  // at 777, moved on by the 160 pixels allowed for a bar, lands on it from a center of x = 750,
  // but not from 1250.
  const below = { x: 100, y: 850, width: 1000, height: 700 };
  expect(stepWithinDesktop({ ...place, width: 300, height: 350 }, step, [workArea, below])).toEqual(taken);
});

it("overlooks a pixel of rounding in a window's place, but not a move", () => {
  const sentTo = { x: 301, y: 203 };
  expect(exactPlace({ x: 300, y: 202 }, sentTo)).toEqual(sentTo);
  expect(exactPlace({ x: 301, y: 150 }, sentTo)).toEqual({ x: 301, y: 150 });
});
