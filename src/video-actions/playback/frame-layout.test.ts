import { expect, it } from "vitest";
import { layOutFrame } from "./frame-layout";

const ROOM = { width: 300, height: 350 };

it.each([
  ["an upright frame", { width: 720, height: 1280 }, 0.2, { x: 52, y: 0, width: 197, height: 350 }, 1],
  ["a wide frame whose figure stays in its middle", { width: 1280, height: 720 }, 0.4, { x: 0, y: 0, ...ROOM }, 0.482],
  ["a wide frame that a figure crosses", { width: 1280, height: 720 }, 1, { x: 0, y: 181, width: 300, height: 169 }, 1],
])("fits %s", (_, video, spread, place, widthShare) => {
  const layout = layOutFrame(video, ROOM, spread);
  expect(layout).toEqual({ stage: ROOM, place, widthShare: expect.closeTo(widthShare, 3) });
});

it("has no more pixels than the video", () => {
  expect(layOutFrame({ width: 150, height: 175 }, ROOM)).toMatchObject({
    stage: { width: 150, height: 175 },
    place: { width: 150, height: 175 },
  });
});
