/*
 * Checks that no bare strip shows beside the room in extreme previews.
 */
import { expect, it } from "vitest";
import { STAGE_WIDTH } from "../canvas/stage";
import { placeCamera, ROOM_MARGIN } from "./camera";

it.each([
  ["a low window", { width: 640, height: 190 }],
  ["a very wide one", { width: 3600, height: 1700 }],
])("shows the sewing room from edge to edge in %s", (_, size) => {
  // 3600 / 1000 asks for a scale of 3.6, which overrides the cap of 2.8.
  const { left, scale } = placeCamera(size, null);
  expect(left - ROOM_MARGIN * scale).toBeLessThanOrEqual(0);
  expect(left + (STAGE_WIDTH + ROOM_MARGIN) * scale).toBeGreaterThanOrEqual(size.width);
});
