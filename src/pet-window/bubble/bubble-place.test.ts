/*
 * Checks the width and the shift that bubbleInSight gives a bubble at either edge.
 */
import { expect, it } from "vitest";
import { bubbleInSight } from "./bubble-place";

// Last row: room is 200 - 12 = 188, so the 260 pixels shrink about their middle to 56–244, and 194
// - 244 = -50.
it.each([
  ["stays where all of it is seen", { left: 70, right: 230 }, { left: 0, right: 300 }, { room: 288, shift: 0 }],
  ["moves in from the right", { left: 70, right: 230 }, { left: 0, right: 215 }, { room: 203, shift: -21 }],
  ["moves in from the left", { left: 70, right: 230 }, { left: 85, right: 300 }, { room: 203, shift: 21 }],
  ["is narrowed to what is seen", { left: 20, right: 280 }, { left: 0, right: 200 }, { room: 188, shift: -50 }],
])("a bubble %s", (_, bubble, inSight, place) => {
  expect(bubbleInSight(bubble, inSight)).toEqual(place);
});
