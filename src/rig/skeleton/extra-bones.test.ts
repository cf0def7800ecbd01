/*
 * Checks that the auxiliary bones are added completely, only once, inside the picture and only
 * where the bones they need exist.
 */
import { expect, it } from "vitest";
import { bonesById, bonesFromRoot, isValidSkeleton, type SkeletonDefinition } from "./definition";
import { addAuxiliaryBones } from "./extra-bones";
import { DEFAULT_HUMAN_RIG_SKELETON, DEFAULT_HUMAN_SKELETON } from "./presets";

const moved = (id: string, bindX: number): SkeletonDefinition => ({
  rootId: "root",
  bones: DEFAULT_HUMAN_SKELETON.bones.map((bone) => (bone.id === id ? { ...bone, bindX } : bone)),
});

it("completes the human skeleton once", () => {
  const bones = bonesById(DEFAULT_HUMAN_RIG_SKELETON);
  expect(bones.size).toBe(47);
  // The last weapon bone lies 0.205 right of the hand, so 0.945 means a hand at 0.74.
  expect(bones.get("itemGripBothL")).toMatchObject({ bindX: expect.closeTo(0.3752, 6), bindY: 0.37 });
  expect(bones.get("weaponFlexB")).toMatchObject({ parentId: "weaponFlexA", bindX: expect.closeTo(0.945, 6) });
  // `toBe` asks for the very same object, which is returned when nothing is appended.
  expect(addAuxiliaryBones(DEFAULT_HUMAN_RIG_SKELETON)).toBe(DEFAULT_HUMAN_RIG_SKELETON);
});

it("keeps added bones inside the picture, so that the rig can be saved", () => {
  expect(isValidSkeleton(addAuxiliaryBones(moved("handR", 0.95)))).toBe(true);
  // The hair tip would lie at 0.05 − 0.11 = −0.06 and is held at the margin of 0.02.
  expect(bonesById(addAuxiliaryBones(moved("head", 0.05))).get("hairTipL")?.bindX).toBe(0.02);
});

it.each([
  ["handR", /^(weapon|itemGrip)/],
  ["head", /^hair/],
  ["chest", /^itemGripBoth/],
])("without %s adds all but %s", (missing, leftOut) => {
  // Walking from the root also drops whatever hung from the missing bone.
  const bones = bonesFromRoot({
    rootId: "root",
    bones: DEFAULT_HUMAN_SKELETON.bones.filter(({ id }) => id !== missing),
  });
  const addedIds = (skeleton: SkeletonDefinition, from: number) => skeleton.bones.slice(from).map(({ id }) => id);
  expect(addedIds(addAuxiliaryBones({ rootId: "root", bones }), bones.length)).toEqual(
    addedIds(DEFAULT_HUMAN_RIG_SKELETON, 27).filter((id) => !leftOut.test(id)),
  );
});
