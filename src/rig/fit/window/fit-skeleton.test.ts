/*
 * Checks subject detection and skeleton fitting on drawn boxes instead of photos. Each picture is
 * 150 pixels square, the thumbnail's own longest side, so box coordinates can be followed directly
 * into the expected regions. The cases cover species and pose, background removal, and the
 * half-body skeleton.
 */
import "../../../../tools/node-canvas";
import { expect, it } from "vitest";
import { createSurface } from "../../../shell/window/surface";
import { bonesById, isValidSkeleton } from "../../skeleton/definition";
import { DEFAULT_HUMAN_RIG_SKELETON, DEFAULT_SKELETON_BY_SPECIES } from "../../skeleton/presets";
import { defaultSubjectAnalysis } from "../subject-analysis";
import { analyzeSubject, fitSkeletonToPhoto } from "./fit-skeleton";

/** Brown boxes, each x, y, width and height, on 150 × 150 pixels. */
function photo(boxes: number[][], background = "transparent") {
  const surface = createSurface(150, 150);
  surface.fillStyle = background;
  surface.fillRect(0, 0, 150, 150);
  surface.fillStyle = "#753";
  for (const [x, y, width, height] of boxes) surface.fillRect(x!, y!, width!, height!);
  return surface.canvas;
}

// The shapes are chosen for the ratios that tell species apart: the fish box comes to 130 × 64
// with its margin, an aspect of about 2, and the snake's to 142 × 22.
it.each<[string, string, number[][]]>([
  ["human", "standing", [[55, 10, 40, 130]]],
  [
    "rabbit",
    "standing",
    [
      [70, 10, 10, 50],
      [50, 50, 50, 70],
    ],
  ],
  ["bird", "standing", [[25, 25, 100, 100]]],
  ["quadruped", "horizontal", [[20, 40, 105, 70]]],
  [
    "fish",
    "horizontal",
    [
      [60, 45, 30, 60],
      [15, 65, 120, 20],
    ],
  ],
  ["snake", "horizontal", [[10, 60, 130, 20]]],
])("sees a %s, %s", (species, pose, boxes) => {
  expect(analyzeSubject(photo(boxes))).toMatchObject({ species, pose });
});

it("finds the subject before a plain background and past a speck, and nothing in an empty picture", () => {
  const { region } = analyzeSubject(
    photo(
      [
        [50, 20, 50, 100],
        [5, 5, 1, 1],
      ],
      "#dde",
    ),
  );
  // Columns 50 to 99 and rows 20 to 119 each gain a margin of 2 cells per side. The speck has no
  // set neighbors, so it doesn't stretch the box.
  expect(region).toEqual({ x: 48 / 150, y: 18 / 150, width: 54 / 150, height: 104 / 150 });
  expect(analyzeSubject(photo([]))).toEqual(defaultSubjectAnalysis());
});

it("gives a half-body photo a whole skeleton without shins, unless the caller chose the skeleton", () => {
  const bust = photo([
    [50, 10, 50, 45],
    [70, 55, 10, 30],
  ]);
  const { skeleton, detection } = fitSkeletonToPhoto(bust, DEFAULT_HUMAN_RIG_SKELETON, DEFAULT_SKELETON_BY_SPECIES);
  const bones = bonesById(skeleton);
  expect([detection.pose, isValidSkeleton(skeleton), bones.has("shinL")]).toEqual(["halfBody", true, false]);
  // The thigh ends up near the region's foot, which shows that the kept bones were spread over its
  // height.
  expect(bones.get("thighL")?.bindY).toBeCloseTo(detection.region.y + 0.98 * detection.region.height);
  // Without the presets by species, the pose has no say and no bone is dropped.
  expect(fitSkeletonToPhoto(bust, DEFAULT_HUMAN_RIG_SKELETON).skeleton.bones).toHaveLength(47);
});
