import "../../../../tools/node-page";
import { expect, it } from "vitest";
import { RED_SCARF_TEMPLATE } from "../../../character/templates/human-templates";
import type { AnimationState } from "../../../rig/clips/clip";
import { freshDraft } from "../../character-draft";
import { paintPoses } from "./paint-poses";

const SOLID = 128;

/** Counts the pixels in which each picture differs from the one before. */
function changes(pictures: readonly Uint8ClampedArray[]): number[] {
  return pictures.slice(1).map((data, index) => {
    const before = pictures[index]!;
    return data.filter((level, offset) => offset % 4 === 3 && level > SOLID !== before[offset]! > SOLID).length;
  });
}

// The first is drawn from frames and the other moves on its skeleton.
it.each<AnimationState>(["cheer", "jump"])("shows the whole companion in ten poses of %s", async (state) => {
  const poses = await paintPoses(freshDraft(RED_SCARF_TEMPLATE), state);
  const pictures = poses.map((canvas) => canvas.getContext("2d")!.getImageData(0, 0, canvas.width, canvas.height).data);
  expect(pictures).toHaveLength(10);
  const sizes = pictures.map((data) => data.filter((level, offset) => offset % 4 === 3 && level > SOLID).length);
  expect(Math.min(...sizes)).toBeGreaterThan(0.6 * Math.max(...sizes));
  expect(changes(pictures).filter((count) => count > 200).length).toBeGreaterThan(4);
});
