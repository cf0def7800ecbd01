/*
 * Renders small scenes through the real stage and judges them by the pixels that come out. Single
 * pixels are probed for light, shadow and holes, while whole pictures are compared within a
 * tolerance. `finish` frees its stage, so a picture needed from halfway is taken with `snapshot`
 * first.
 */
import type { Canvas } from "@napi-rs/canvas";
import { expect, test } from "vitest";
import { translation } from "./matrix";
import { blank, cropped, pixelsOf } from "./pictures";
import type { Piece } from "./piece";
import { ellipse, frameShape } from "./shapes";
import { Stage } from "./stage";

const GINGER: Piece = { color: "#f2a65e", puff: 30 };

const pixel = (picture: Canvas, x: number, y: number) => [...picture.getContext("2d").getImageData(x, y, 1, 1).data];

/**
 * Both pictures go over the same opaque grey, so the color stored in a clear pixel can't count and
 * a change in alpha shows as a change in color. The result is the worst single channel. A smaller
 * `b` gives NaN, which fails the limit.
 */
function largestDifference(a: Canvas, b: Canvas): number {
  const overGrey = (picture: Canvas) => {
    const context = blank(picture.width, picture.height);
    context.fillStyle = "#808080";
    context.fillRect(0, 0, picture.width, picture.height);
    context.drawImage(picture, 0, 0);
    return pixelsOf(context.canvas);
  };
  const others = overGrey(b);
  return overGrey(a).reduce((most, level, at) => Math.max(most, Math.abs(level - others[at]!)), 0);
}

test("a piece is lit from the upper left, and its shadow falls on cloth but not on the desktop", () => {
  const stage = new Stage(140, 100).piece(ellipse(40, 50, 36), GINGER);
  const before = stage.snapshot();
  const after = stage.piece(ellipse(85, 30, 24), { ...GINGER, shadow: { alpha: 0.8, dy: 12 } }).finish();

  expect(pixel(before, 25, 33)[1]).toBeGreaterThan(pixel(before, 58, 70)[1]! + 30);
  // (71, 57) lies on the first disc but outside the second, about 30 from its center with radius
  // 24. (90, 61) lies outside both, yet a disc moved down by 12 would cover either.
  expect(pixel(after, 71, 57)[1]).toBeLessThan(pixel(before, 71, 57)[1]! - 20);
  expect(pixel(after, 90, 61)[3]).toBe(0);
});

test("overlapping outlines fill as one whichever way they run, and a frame keeps its hole", () => {
  const picture = new Stage(160, 60)
    .piece([ellipse(30, 30, 20), ellipse(50, 30, 20).reverse()], GINGER)
    .piece(frameShape(ellipse(120, 30, 26), ellipse(120, 30, 14)), GINGER)
    .finish();
  // At x 40 the two discs overlap and run opposite ways, so plain winding would cancel to a hole.
  // 100 is in the ring (94 to 106) and 120 in its opening.
  expect([40, 100, 120].map((x) => pixel(picture, x, 30)[3])).toEqual([255, 255, 0]);
});

test("fibers and plush move with their piece instead of flickering", () => {
  const drawnAt = (x: number) => {
    const stage = new Stage(140, 80);
    // A new stage counts pieces from 0, so both drawings get the same fiber seed; the crop then
    // undoes the shift.
    stage.at(translation(x, 0), () => stage.piece(ellipse(40, 40, 26), { ...GINGER, material: "fleece", plush: {} }));
    return cropped(stage.finish(), { x, y: 0, width: 80, height: 80 });
  };
  expect(largestDifference(drawnAt(0), drawnAt(37))).toBeLessThan(26);
});

test("a part drawn over a ground and laid on it looks as if both were drawn together", () => {
  const body = (stage: Stage) => stage.piece(ellipse(50, 40, 44, 34), GINGER);
  const leg = (stage: Stage) => {
    // On its own stage the leg would be piece 1, but after the body it is piece 2. Setting the
    // count gives both the same fibers.
    stage.pieceCount = 1;
    return stage.piece(ellipse(50, 62, 14, 34), { color: "#3f8f9c", melt: [50, 30, 50, 56], shadow: { alpha: 0.9 } });
  };
  const ground = body(new Stage(100, 100)).finish();
  // The leg is rendered before `drawImage` runs, so it melts into a ground that doesn't hold it
  // yet.
  ground.getContext("2d").drawImage(leg(new Stage(100, 100, { ground })).finish(), 0, 0);
  expect(largestDifference(ground, leg(body(new Stage(100, 100))).finish())).toBeLessThan(24);
});
