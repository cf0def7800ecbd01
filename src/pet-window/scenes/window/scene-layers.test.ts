/*
 * Draws whole frames of a scene on a 300 by 350 canvas and judges them by their pixels. `frameOf`
 * runs the backdrop, the character layer and the foreground in the order that a caller must keep.
 * Pictures come from a cache that the tests share, so a test preloads its activity before it
 * expects anything to show.
 */
import { expect, it } from "vitest";
import { allPixels, coverage, drawn, pixelAt } from "../../../shell/window/pixels.fixture";
import { getSustainedActivity, SUSTAINED_ACTIVITY_CATALOG } from "../activity-catalog";
import { SUSTAINED_SCENE_MOTION_PROFILES } from "../motion-profiles";
import { getSustainedActivityCharacterFrame } from "../scene-timeline";
import type { SustainedActivity } from "../sustained-activity";
import {
  beginSustainedActivityCharacterLayer,
  drawSustainedActivityBackdrop,
  drawSustainedActivityForeground,
  isSustainedActivityReady,
  preloadSustainedActivity,
} from "./scene-layers";

const MAGENTA = [255, 0, 255, 255];

/** The character, when there is one, is magenta and as large as the canvas. */
function frameOf(activity: SustainedActivity, timestamp: number, hasCharacter = false) {
  const timing = { startedAt: 0, timestamp };
  return drawn(300, 350, (context) => {
    drawSustainedActivityBackdrop(context, activity, timing, 300, 350);
    beginSustainedActivityCharacterLayer(
      context,
      activity,
      getSustainedActivityCharacterFrame(activity, timing),
      300,
      350,
    );
    context.fillStyle = "#ff00ff";
    if (hasCharacter) context.fillRect(0, 0, 300, 350);
    // Ends the save made by beginSustainedActivityCharacterLayer; without it the character's clip
    // and alpha would carry over into the foreground.
    context.restore();
    drawSustainedActivityForeground(context, activity, timing, 300, 350);
    // Checks in every frame that no layer leaves its alpha or scale behind.
    expect([context.globalAlpha, context.getTransform().a]).toEqual([1, 1]);
  });
}

it.each(SUSTAINED_ACTIVITY_CATALOG)("$state has its pictures, stays on its card and moves", async (activity) => {
  await preloadSustainedActivity(activity);
  const { durationMs } = SUSTAINED_SCENE_MOTION_PROFILES[activity.state];
  // The frames are 0.3 of a cycle apart; a whole number of cycles could show the same picture
  // twice.
  const [early, late] = [frameOf(activity, 2 * durationMs), frameOf(activity, 2.3 * durationMs)];
  // A 288-pixel square less its four rounded corners of radius 20, about 82,601 pixels. The
  // tolerance allows for soft edges.
  expect(Math.abs(coverage(early) - (288 ** 2 - (4 - Math.PI) * 20 ** 2))).toBeLessThan(60);
  expect(allPixels(early).equals(allPixels(late))).toBe(false);
});

it("clips the character and covers it with the hold picture, fading in from the cover's upper edge", async () => {
  const activity: SustainedActivity = {
    ...getSustainedActivity("watchTV")!,
    presentation: {
      characterScale: 1,
      offsetX: 0,
      offsetY: 0,
      characterClip: { x: 0.5, y: 0, width: 0.5, height: 1 },
      foregroundRegions: [{ rect: { x: 0, y: 0.5, width: 1, height: 0.5 }, featherTop: 0.4 }],
    },
  };
  await preloadSustainedActivity(activity);
  const [empty, filled] = [frameOf(activity, 9000), frameOf(activity, 9000, true)];
  expect(pixelAt(filled, 250, 100)).toEqual(MAGENTA);
  // This point is left of the clip, which starts at the middle, so the character must not change
  // it.
  expect(pixelAt(filled, 50, 170)).toEqual(pixelAt(empty, 50, 170));
  expect(pixelAt(filled, 250, 280)).toEqual(pixelAt(empty, 250, 280));
  // The feather covers 0.4 of the region's height, about 58 pixels. This point lies within it, so
  // it must be a blend: neither pure magenta nor the picture alone.
  expect([MAGENTA, pixelAt(empty, 250, 203)]).not.toContainEqual(pixelAt(filled, 250, 203));
});

it("shows nothing while a picture loads, and a plain card when it is missing", async () => {
  const activity = { ...getSustainedActivity("cook")!, entryAsset: "./lost.jpg", holdAsset: "./lost-too.jpg" };
  // The readiness check starts the loads, and the frame is drawn before they can settle.
  expect([isSustainedActivityReady(activity), coverage(frameOf(activity, 9000))]).toEqual([false, 0]);
  await preloadSustainedActivity(activity);
  // Ready means settled, not found: missing pictures count too, and the opaque pixel comes from
  // the felt card.
  expect([isSustainedActivityReady(activity), pixelAt(frameOf(activity, 9000), 150, 180)[3]]).toEqual([true, 255]);
});
