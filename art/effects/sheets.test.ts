/*
 * Checks the finished sheets on disk, one test for each interaction, so they must have been drawn
 * beforehand. Each sheet is cut back into frames, whose visible bounds are then measured.
 */
import { posix } from "node:path";
import { loadImage } from "@napi-rs/canvas";
import { expect, test } from "vitest";
import { INTERACTION_EFFECTS, reducedMotionInteractionFrame } from "../../src/pet-window/effects/interaction-effects";
import { blank, visibleBounds } from "../felt/pictures";

test.each(Object.values(INTERACTION_EFFECTS))(
  "$state: nothing is cut off by a frame's edge, and the still frame shows a prop",
  async ({ assetUrl, frameCount, frameSize }) => {
    const sheet = await loadImage(posix.join("public", assetUrl));
    expect([sheet.width, sheet.height]).toEqual([frameCount * frameSize, frameSize]);

    const contents = Array.from({ length: frameCount }, (_, index) => {
      const frame = blank(frameSize, frameSize);
      frame.drawImage(sheet, -index * frameSize, 0);
      return visibleBounds(frame.canvas, 128);
    });
    const cutOff = contents.flatMap((box, index) => {
      // The smallest distance to any of the four edges. In a frame of 100, a box at x 10 that is
      // 90 wide gives 0 and is reported; an empty frame has no box and passes.
      const margin = box && Math.min(box.x, box.y, frameSize - box.x - box.width, frameSize - box.y - box.height);
      return margin === 0 ? [`frame ${index}: ${JSON.stringify(box)}`] : [];
    });
    expect(cutOff).toEqual([]);
    expect(contents[reducedMotionInteractionFrame()]?.width).toBeGreaterThan(frameSize / 5);
  },
);
