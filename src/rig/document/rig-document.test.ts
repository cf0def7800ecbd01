/*
 * Checks what `isValidRigDocument` lets through and what it refuses. The cases start from the same
 * valid human document, change one thing in place and validate the result, so a wrong answer
 * points at the rule named in the title. Accepted cases sit just inside a limit and several
 * refused ones just outside it. Two further tests cover new documents of the different species and
 * the form of a rig id.
 */
import { expect, it } from "vitest";
import { createBonePose } from "../clips/clip";
import type { RigConstraint } from "../skeleton/constraints";
import { DEFAULT_SKELETON_BY_SPECIES } from "../skeleton/presets";
import { RIG_SPECIES } from "../species";
import { createRigId } from "./create";
import { isValidRigDocument, type RigDocument } from "./rig-document";
import { HEAD_LIMIT, rigDocument } from "./rig-document.fixture";

/**
 * The title and a change made in place; what the change returns is ignored.
 */
type Case = [string, (document: RigDocument) => unknown];

/**
 * Replaces the influences of the first vertex alone, so the count of weights still fits the grid.
 */
const weigh = (document: RigDocument, head: number, neck: number) => {
  document.rig.mesh.weights[0] = [
    { boneId: "head", weight: head },
    { boneId: "neck", weight: neck },
  ];
};

/**
 * The root is on the left arm, the middle and end on the right, so the three don't form one chain.
 */
const BROKEN_IK: RigConstraint = {
  ...{ id: "ik", type: "two-bone-ik", enabled: true, rootBoneId: "armL", midBoneId: "forearmR", endBoneId: "handR" },
  ...{ targetX: 0, targetY: 0, bendDirection: 1, weight: 1 },
};

it.each(RIG_SPECIES)("creates a %s document that is valid once stored", (species) => {
  const document = rigDocument(undefined, { species, skeleton: DEFAULT_SKELETON_BY_SPECIES[species], imageWidth: 9.6 });
  // Going through JSON tests what a stored file would hold: members that are undefined vanish on
  // the way.
  expect(isValidRigDocument(JSON.parse(JSON.stringify(document)))).toBe(true);
  // The width of 9.6 comes out as 10, since the schema takes whole pixels only.
  expect([document.image.width, document.rig.cutout.enabled]).toEqual([10, species === "human"]);
});

it("names a rig by its time and eight random characters", () => {
  // 36² is written 100 in base 36, and a random value just below 1 gives the last digit, z.
  expect(createRigId(36 ** 2, () => 0.999)).toBe("rig-100-zzzzzzzz");
});

// The sum of 0.99991 here passes, whereas 0.9998 among the refused cases doesn't; the tolerance
// lies between these two.
it.each<Case>([
  ["weights that sum to almost 1", (document) => weigh(document, 0.5, 0.49991)],
  ["two keyframes at one time", ({ clips }) => Object.assign(clips[0]!.keyframes[1]!, { time: 0 })],
  ["a limit without play", ({ constraints }) => constraints.push(HEAD_LIMIT)],
  ["members of a later version", ({ rig }) => Object.assign(rig.mesh, { smoothing: 3 })],
])("accepts %s", (_, change) => {
  expect(isValidRigDocument(rigDocument(change))).toBe(true);
});

// The changes avoid breaking a second rule where they can: the weight of 0 stands beside a 1, so
// the sum is right, and `fill` renames the layer of the first triangle without altering the number
// of triangles. The two equal constraints are valid one by one and clash only in their id.
it.each<Case>([
  ["weights that fall short", (document) => weigh(document, 0.5, 0.4998)],
  ["a weight of 0", (document) => weigh(document, 1, 0)],
  ["a vertex too few", ({ rig }) => rig.mesh.weights.pop()],
  ["a triangle on no layer", ({ rig }) => rig.mesh.triangleLayerIds.fill("gone", 0, 1)],
  ["a clip that doesn't end at 1", ({ clips }) => clips[0]!.keyframes.pop()],
  ["keyframes out of order", ({ clips }) => Object.assign(clips[0]!.keyframes[1]!, { time: 1 })],
  ["a pose of a missing bone", ({ clips }) => Object.assign(clips[0]!.keyframes[0]!.poses, { tail: createBonePose() })],
  ["a captured clip without its record", ({ clips }) => Object.assign(clips[0]!, { source: "video-mocap" })],
  ["a repeated constraint id", ({ constraints }) => constraints.push(HEAD_LIMIT, HEAD_LIMIT)],
  ["inverse kinematics across two arms", ({ constraints }) => constraints.push(BROKEN_IK)],
  ["a repeated spring bone", ({ rig }) => rig.secondaryMotion.boneIds.push("head")],
  ["a part on a missing bone", ({ rig }) => Object.assign(rig.cutout.parts[0]!, { parentBoneId: "tail" })],
  ["a part with a radius too few", ({ rig }) => rig.cutout.parts[0]!.radii.pop()],
  ["a selected keyframe that is gone", ({ editor }) => Object.assign(editor, { selectedKeyframeId: "gone" })],
  ["no selected layer", ({ editor }) => Object.assign(editor, { selectedLayerId: null })],
  ["an endless pan", ({ editor }) => Object.assign(editor, { panX: Number.POSITIVE_INFINITY })],
])("refuses %s", (_, change) => {
  expect(isValidRigDocument(rigDocument(change))).toBe(false);
});
