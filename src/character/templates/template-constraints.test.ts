/*
 * Pins down how far animal bones may turn, where an IK chain is aimed and when a chain is left
 * out.
 */
import { expect, test } from "vitest";
import { FASHION_GIRL_SKELETON, KITTEN_SKELETON } from "./skeleton-presets";
import { animalRotationLimit, animalTemplateConstraints, humanTemplateConstraints } from "./template-constraints";

// The cases cover the patterns' edges: "headTop" is not the head itself and falls through to the
// trunk's 0.42.
test.each([
  ["root", 0.62],
  ["tailRoot", 0.72],
  ["wingFeatherL", 1.15],
  ["beakTip", 0.3],
  ["frontLegNear", 0.82],
  ["legL", 0.58],
  ["footL", 0.5],
  ["frontToeNear", 0.36],
  ["spineBack", 0.42],
  ["headTop", 0.42],
])("an animal's %s turns by up to %d", (boneId, reach) => {
  expect(animalRotationLimit(boneId)).toEqual([-reach, reach]);
});

test("an IK chain is aimed at where its end rests", () => {
  const foot = FASHION_GIRL_SKELETON.bones.find(({ id }) => id === "footR")!;
  // The last constraint is the right leg's chain, because IK chains follow the limits and that
  // chain is listed last.
  expect(humanTemplateConstraints(FASHION_GIRL_SKELETON).at(-1)).toMatchObject({
    id: "ik-thighR",
    targetX: foot.bindX,
    targetY: foot.bindY,
    bendDirection: -1,
  });
});

test("a leg without its knee gets no IK", () => {
  // Only the far front knee is removed, so the other three legs must keep their chains.
  const skeleton = { ...KITTEN_SKELETON, bones: KITTEN_SKELETON.bones.filter(({ id }) => id !== "frontKneeFar") };
  const chains = animalTemplateConstraints(skeleton).filter(({ type }) => type === "two-bone-ik");
  expect(chains.map(({ id }) => id)).toEqual(["ik-frontLegNear", "ik-backLegNear", "ik-backLegFar"]);
});
