/*
 * Checks the way from pose landmarks to a graded rig: fitting the skeleton, deciding whether the
 * points show a person, sorting the mesh into layers, and stamping or refusing the document.
 * Landmarks and rigs come from the star pose fixture, and the refusal cases each spoil one thing
 * in a rig that would otherwise pass.
 */
import { expect, it } from "vitest";
import { findPart } from "../../rig/cutout/cutout";
import type { RigDocument } from "../../rig/document/rig-document";
import { bonesById, createBone } from "../../rig/skeleton/definition";
import { DEFAULT_HUMAN_RIG_SKELETON } from "../../rig/skeleton/presets";
import { assessHumanPhotoPresenceLandmarks } from "../vision/pose";
import { PERSON_CATEGORIES } from "../vision/sightings";
import { generateSemanticLayers } from "./semantic-layers";
import { fitHumanoidSkeletonFromLandmarks } from "./skeleton-fit";
import { riggedPerson, starPose } from "./star-pose.fixture";
import { gradeHumanRig } from "./verification";

const fit = (landmarks = starPose()) => fitHumanoidSkeletonFromLandmarks(DEFAULT_HUMAN_RIG_SKELETON, landmarks);

it("gives the L bones the limbs on the picture's left, seen from the front or from behind", () => {
  // Mirrors the places but keeps the indexes, so the subject's left now lies on the picture's left
  // and bodySides takes its other branch. The same numbers fit both views because the drawn hands
  // and feet are symmetric.
  const fromBehind = starPose().map((point) => ({ ...point, x: 1 - point.x }));
  for (const landmarks of [starPose(), fromBehind]) {
    const bones = bonesById(fit(landmarks)!.skeleton);
    expect([bones.get("handL")!.bindX, bones.get("footR")!.bindX]).toEqual([
      expect.closeTo(219 / 1400),
      expect.closeTo(890 / 1400),
    ]);
    expect(bones.get("weaponGrip")).toMatchObject({ bindX: bones.get("handR")!.bindX, length: 0.01 });
  }
});

it("trusts a pose as far as its weakest chain, and not at all with a hidden ankle", () => {
  // Index 28 is the right ankle. At 0.6 the confidence is still 0.8, so a chain isn't rated by its
  // worst point alone. 0.34 would satisfy usableLandmark, which asks for 0.2, but the fit wants
  // more.
  const withAnkle = (presence: number) =>
    starPose().map((point, index) => (index === 28 ? { ...point, presence } : point));
  expect(fit(withAnkle(0.6))?.confidence).toBeCloseTo(0.8);
  expect(fit(withAnkle(0.34))).toBeNull();
});

// A face needs a shoulder with it: ears don't replace one. Without a face, points of both sides
// are needed, as an arm and hip of one side don't suffice.
it.each([
  [[0, 2, 5, 11], 0.675],
  [[11, 12, 13, 14, 23, 24], 0.9],
  [[0, 2, 5, 7, 8], undefined],
  [[11, 13, 15, 23], undefined],
])("takes the points %j for a person with confidence %s", (seen, confidence) => {
  const landmarks = starPose().map((point, index) => ({ ...point, visibility: seen.includes(index) ? 0.9 : 0.29 }));
  expect(assessHumanPhotoPresenceLandmarks(landmarks)?.confidence).toEqual(confidence && expect.closeTo(confidence));
});

// The order of the word checks matters: "frontPawFar" has a paw but goes to the back for its
// "far", while "earTipFar" stays with the head because ears are looked for first.
it.each([
  ["forearmL", "front-limbs"],
  ["backKneeNear", "front-limbs"],
  ["frontPawFar", "back-limbs"],
  ["earTipFar", "head-detail"],
  ["coatTailL", "back-limbs"],
  ["hairTipL", "head-detail"],
  ["muzzle", "head-detail"],
  ["scarfTip", "base"],
])("puts what lies at %s on the layer %s, unless it is hair", (id, layerId) => {
  // One grid cell makes two triangles, one over each pixel. Clothes have no layer of their own, so
  // the only bone decides there; hair overrules it.
  const mask = { width: 2, height: 1, categories: Uint8Array.of(PERSON_CATEGORIES.clothes, PERSON_CATEGORIES.hair) };
  const skeleton = { rootId: id, bones: [createBone(id, null, 0.5, 0.5, 0, 0.1)] };
  expect(generateSemanticLayers(skeleton, 1, 1, mask).triangleLayerIds).toEqual([layerId, "head-detail"]);
});

it("stamps a copy of a sound rig", async () => {
  const { document, pixels } = await riggedPerson();
  const graded = gradeHumanRig(document, pixels, 5000);
  expect(graded.warnings).toEqual([]);
  // The second value shows that grading has left the document it was given unstamped.
  expect([graded.document, document].map((rig) => rig?.rig.cutout.automatedArticulationVerified)).toEqual([
    true,
    false,
  ]);
});

it.each<[string, (document: RigDocument) => unknown, RegExp]>([
  ["a guessed skeleton", ({ rig }) => (rig.automation.keypointSource = "heuristic"), /^未稳定识别/],
  ["unsure joints", ({ rig }) => (rig.automation.keypointConfidence = 0.64), /65%/],
  ["an arm on the body", ({ rig }) => (rig.cutout.quality.limbTorsoOverlap = 0.12), /重叠/],
  ["a part that is off", ({ rig }) => (findPart(rig.cutout, "hand-L")!.enabled = false), /hand-L/],
  ["closed legs", ({ rig }) => (bonesById(rig.skeleton).get("footL")!.bindX = 0.45), /双腿/],
])("refuses %s", async (_case, spoil, warning) => {
  // Spoiling changes the document in place, so each case asks for its own rig.
  const { document, pixels } = await riggedPerson();
  spoil(document);
  const graded = gradeHumanRig(document, pixels, 0);
  expect([graded.document, graded.warnings[0]]).toEqual([null, expect.stringMatching(warning)]);
});
