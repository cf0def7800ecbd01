/*
 * Follows an animal from raw network output to a finished rig draft: decoding, judging the pose,
 * fitting the skeleton and then the draft as a whole. Apart from the hand-filled tensors of the
 * first test, the input is a drawn dog or rabbit whose keypoints are known, so no network runs.
 * Cases spoil a few of these points, often with a score of 0.1, and look at what the stage under
 * test makes of them.
 */
import { describe, expect, it } from "vitest";
import { drawnKeypoints } from "../../../tools/drawn/animals";
import { isValidRigDocument } from "../../rig/document/rig-document";
import { bonesById, findBindPoint, type SkeletonDefinition } from "../../rig/skeleton/definition";
import { QUADRUPED_SKELETON } from "../../rig/skeleton/presets";
import { fitPhotoQuadrupedSkeleton } from "./fit-quadruped";
import { cropAround, decodeAnimalSimcc, findAlphaSubjectBounds } from "./keypoint-tensors";
import { type AnimalKeypoint, AP10K_KEYPOINT_NAMES, assessAnimalPose, type KeypointName } from "./keypoints";
import { draftAnimalRig } from "./rig-draft";
import { drawnFindings } from "./window/drawn-animal.fixture";

type Changes = Partial<Record<KeypointName, Partial<AnimalKeypoint>>>;

/**
 * Relies on the drawn points standing in the order of `AP10K_KEYPOINT_NAMES`. A name without
 * changes spreads undefined, which adds nothing, and a change such as `{ x: 0.37 }` keeps the
 * point's y and score.
 */
const dogWith = (changes: Changes, facing: "left" | "right" = "left") =>
  drawnKeypoints("dog", facing).map((point, index) => ({ ...point, ...changes[AP10K_KEYPOINT_NAMES[index]!] }));

const jointOf = (skeleton: SkeletonDefinition, id: string) => findBindPoint(bonesById(skeleton), id)!;
const UNSEEN = { score: 0.1 };

it("finds a keypoint's first peak in the square around the subject", () => {
  // With 8 pixels to a row, 10 and 21 are (2, 1) and (5, 2). Each covers 100 by 100 of the
  // picture, so the subject spans 200 to 600 across and 100 to 300 down. The square around its
  // center (400, 200) has 1.25 times the longer side, 500, and may start above the picture.
  const data = new Uint8ClampedArray(4 * 8 * 4);
  for (const pixel of [10, 21]) data[4 * pixel + 3] = 13;
  const picture = { width: 800, height: 400 };
  const crop = cropAround(findAlphaSubjectBounds({ data, width: 8, height: 4 }, picture), picture);
  expect(crop).toMatchObject({ x: 150, y: -50, size: 500 });

  // One row of 512 bins for each of 17 keypoints. NaN must not count as a peak, and of two equal
  // peaks the earlier one, bin 128, wins: 150 + 500 * 128 / 512 = 275. Down, bin 256 gives -50 +
  // 250 = 200 of 400. The lower of both peaks, 0.7, is the score.
  const [across, down] = [new Float32Array(17 * 512).fill(Number.NaN), new Float32Array(17 * 512)];
  Object.assign(across, { 128: 0.9, 300: 0.9 });
  down[256] = 0.7;
  const [first, second] = decodeAnimalSimcc(across, down, crop);
  expect(first).toEqual({ x: 275 / 800, y: 0.5, score: expect.closeTo(0.7) });
  // A row without a peak falls back to bin 0 and score 0. Down, that would be -50, outside the
  // picture, so y is held at 0.001.
  expect(second).toEqual({ x: 150 / 800, y: 0.001, score: 0 });
  expect(() => decodeAnimalSimcc(across, [1], crop)).toThrow("sizes 8704/1");
});

// Without the left elbow and the right knee, the right foreleg and the left hind leg are still
// whole, which is enough. In the second case both forelegs lack a joint, and two whole hind legs
// don't make up for it.
it.each<[string, Changes, boolean]>([
  ["one whole leg at each end", { leftElbow: UNSEEN, rightKnee: UNSEEN }, true],
  ["no whole foreleg", { leftElbow: UNSEEN, rightFrontPaw: UNSEEN }, false],
  ["an unsure neck", { neck: { score: 0.29 } }, false],
  ["a trunk seen end-on", { leftHip: { x: 0.37 }, rightHip: { x: 0.44 } }, false],
])("judges a detection with %s", (_name, changes, accepted) => {
  expect(assessAnimalPose(dogWith(changes)).accepted).toBe(accepted);
});

describe("the fitted skeleton", () => {
  it("has its near legs on the side that was seen better, and a chest at the one shoulder that was seen", () => {
    const landmarks = dogWith({ leftShoulder: UNSEEN });
    const skeleton = fitPhotoQuadrupedSkeleton(landmarks);
    // Index 10 is the right front paw and 8 the right shoulder. The hidden left shoulder makes the
    // right foreleg the near one, while the far leg's upper joint stays where the preset has it.
    expect(landmarks[10]).toMatchObject(jointOf(skeleton, "frontPawNear"));
    expect(landmarks[8]).toMatchObject(jointOf(skeleton, "chest"));
    expect(jointOf(skeleton, "frontLegFar")).toEqual(jointOf(QUADRUPED_SKELETON, "frontLegFar"));
  });

  it("puts a hidden foreleg under the chest of an animal that faces right", () => {
    const skeleton = fitPhotoQuadrupedSkeleton(dogWith({ rightElbow: UNSEEN, rightFrontPaw: UNSEEN }, "right"));
    // Facing right, the forequarters have the greater x, so a far paw left of the root would hang
    // under the wrong end.
    expect(jointOf(skeleton, "frontPawFar").x).toBeGreaterThan(jointOf(skeleton, "root").x);
  });
});

describe("a draft", () => {
  it.each([
    ["dog", "left"],
    ["dog", "right"],
    ["rabbit", "right"],
  ] as const)("of a %s facing %s holds a valid rig", async (animal, facing) => {
    const draft = draftAnimalRig((await drawnFindings(animal, facing)).findings);
    expect(draft).toMatchObject({ accepted: true, reliableKeypointCount: 17 });
    // This text is added to assisted drafts alone, so these are accepted although a separation
    // check was not. 4/4 says that the pixels bear out each leg, and the next line that no missing
    // gap was reported.
    expect(draft.warnings.join()).toMatch(/已按可用关键点直接绑骨：4\/4/);
    expect(draft.warnings.join()).not.toMatch(/没有连续透明背景缝隙/);
    expect(draft.document?.rig.automation.keypointConfidence).toBe(0.5);
    expect(isValidRigDocument(draft.document)).toBe(true);
  });

  it("is assisted, not refused, where the legs run into one another", async () => {
    const { findings } = await drawnFindings("dog");
    // Filling every byte makes each pixel opaque, so no transparent gap is left between the legs.
    // It is a new array, so the picture in `findings` stays as it was.
    const picture = { ...findings.picture, data: new Uint8Array(findings.picture.data.length).fill(255) };
    const draft = draftAnimalRig({ ...findings, picture });
    expect(draft).toMatchObject({ accepted: true, assistedBinding: true });
    expect(draft.document?.rig.automation.warnings).toEqual(
      expect.arrayContaining([expect.stringContaining("前腿在膝部"), expect.stringContaining("只有 0/6 组")]),
    );
    // Without the demand no separation is judged, so the same opaque picture counts as unassisted.
    expect(draftAnimalRig({ ...findings, picture, requireSeparatedLimbs: false }).assistedBinding).toBe(false);
  });

  it("is refused where the commit would refuse it, also in the cloud's pose", async () => {
    const { findings } = await drawnFindings("dog");
    // The paw is moved but keeps its score, so detection succeeds and it is the contract that
    // refuses. Therefore the fitted skeleton comes back, unlike below, where the unseen neck fails
    // detection itself and the template is returned.
    const hiddenPaw = draftAnimalRig({ ...findings, landmarks: dogWith({ rightFrontPaw: { x: 0.272 } }) });
    expect(hiddenPaw).toMatchObject({ accepted: false, document: null });
    expect(hiddenPaw.skeleton).not.toBe(findings.template);

    const undetected = draftAnimalRig({ ...findings, landmarks: dogWith({ neck: UNSEEN }) });
    expect(undetected).toMatchObject({ accepted: false, skeleton: findings.template });
    expect(undetected.warnings).toContain("较弱关键点：颈部。");
  });
});
