/*
 * Checks the layout's arithmetic for one room against expected rectangles, with upright and wide
 * videos and one smaller than the room.
 */
import { expect, it } from "vitest";
import type { Rect, Size } from "../../shell/geometry";
import { layOutFrame } from "./frame-layout";

const ROOM = { width: 300, height: 350 };
const UPRIGHT = { width: 720, height: 1280 };
const WIDE = { width: 1280, height: 720 };

// The smallest of three scales wins. In the second row that is 0.75 * 350 / 1280, about 0.205, so
// the frame is 148 by 263 and starts at y = 350 - 263 = 87.
it.each<[name: string, video: Size, figure: [number, number], place: Rect, widthShare: number]>([
  ["an upright frame", UPRIGHT, [0.2, 0.7], { x: 52, y: 0, width: 197, height: 350 }, 1],
  ["one that its figure fills, below the bubble", UPRIGHT, [0.2, 1], { x: 76, y: 87, width: 148, height: 263 }, 1],
  ["a wide frame whose figure stays in its middle", WIDE, [0.4, 0.7], { x: 0, y: 0, ...ROOM }, 0.482],
  ["a wide frame that a figure crosses", WIDE, [1, 0.7], { x: 0, y: 181, width: 300, height: 169 }, 1],
])("fits %s", (_, video, [width, height], place, widthShare) => {
  const layout = layOutFrame(video, ROOM, { width, height });
  expect(layout).toEqual({ stage: ROOM, place, widthShare: expect.closeTo(widthShare, 3) });
});

it("has no more pixels than the video", () => {
  // The scale would be 2, so the stage shrinks by half instead.
  expect(layOutFrame({ width: 150, height: 175 }, ROOM)).toMatchObject({
    stage: { width: 150, height: 175 },
    place: { width: 150, height: 175 },
  });
});
