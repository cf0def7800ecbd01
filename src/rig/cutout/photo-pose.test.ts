/*
 * Feeds exaggerated or spread poses through the pose correction and compares the results with
 * exact limits. One helper turns the named bones by the same large angle, another fills in a whole
 * input for a figure with limbs cut from one picture, and each case overrides the fields that lead
 * it into another branch. Later tests cover the choice of clips and the animal limits.
 */
import { describe, expect, it } from "vitest";
import { type AnimationState, createBonePose, type SkeletalPose } from "../clips/clip";
import { createStarterClip } from "../clips/starter-clip";
import { DEFAULT_HUMAN_SKELETON } from "../skeleton/presets";
import { Skeleton } from "../skeleton/skeleton";
import { adaptAnimalPose } from "./animal-pose";
import { correctPhotoPose, type PhotoPoseInput, shouldApplyNeutralCorrection } from "./photo-pose";

const layout = { x: 0, y: 0, width: 100, height: 100 };
/**
 * Two radians exceeds the joint caps even after scaling (2 * 0.72 = 1.44 against at most 0.34), so
 * the caps themselves show in the results.
 */
const turned = (...boneIds: string[]): SkeletalPose =>
  Object.fromEntries(boneIds.map((id) => [id, createBonePose(2, 9, 0)]));
const rotations = (pose: SkeletalPose) => Object.values(pose).map(({ rotation }) => Number(rotation.toFixed(4)));

const correct = (changes: Partial<PhotoPoseInput>) =>
  correctPhotoPose({
    ...{ poses: turned("head", "clavicleR", "armR", "forearmR", "handR"), state: "idle", layout },
    ...{ skeleton: DEFAULT_HUMAN_SKELETON, isPhotoProject: true, photoActionMode: "upper-limbs" },
    ...{ hasHumanoidSplitLimbs: true, hasAuthoredHumanoidSplitLimbs: false, applyNeutralCorrection: true },
    ...changes,
  });

describe("correctPhotoPose", () => {
  // In dance the joint caps leave 0.06, 0.28, 0.34 and 0.1. The chain caps then cut the forearm to
  // 0.56 - 0.34 = 0.22 and the hand to 0.62 - 0.56 = 0.06. The head has no such cap and is zeroed
  // at rest.
  it.each<[Partial<PhotoPoseInput>, number[]]>([
    [{ state: "idle" }, [0, 0, 0, 0, 0]],
    [{ state: "walk" }, [2, 0.0252, 0.0936, 0.0936, 0.072]],
    [{ state: "dance" }, [2, 0.06, 0.28, 0.22, 0.06]],
    [{ state: "cheer" }, [2, 0.11, 0.55, 0.44, 0.16]],
    [{ state: "blowKiss", isPhotoProject: false, hasAuthoredHumanoidSplitLimbs: true }, [2, 0.18, 1.12, 1.35, 0.24]],
  ])("limits the joints and their sums for %j", (changes, expected) => {
    expect(rotations(correct(changes))).toEqual(expected);
  });

  it("hands back the very pose that needs no limit", () => {
    const poses = turned("armR");
    expect(correct({ poses, state: "dance", hasAuthoredHumanoidSplitLimbs: true })).toBe(poses);
  });

  it("lowers the spread arm of a verified photo into the usual stance, its hand in line with it", () => {
    // The forearm points along (-10, 4), about 2.76 radians, and must reach (-1, 10), about 1.67;
    // that turn is within its limit of 2.5.
    const spread: Record<string, object> = { forearmL: { bindX: 0.2, bindY: 0.3 }, handL: { bindX: 0.1, bindY: 0.34 } };
    const bones = DEFAULT_HUMAN_SKELETON.bones.map((bone) => ({ ...bone, ...spread[bone.id] }));
    const skeleton = { rootId: "root", bones };
    const pose = correct({ poses: {}, skeleton, photoActionMode: "full-photo-skeleton" });
    const frames = new Skeleton(skeleton).computeCurrentWorldTransforms(pose, layout);
    const [elbow, hand] = [frames.get("forearmL")!, frames.get("handL")!];
    expect(Math.atan2(hand[5] - elbow[5], hand[4] - elbow[4])).toBeCloseTo(Math.atan2(10, -1));
    // An empty hand gets no turn of its own, since it already follows the forearm.
    expect(pose.handL).toBeUndefined();
  });

  it.each(["think", "blowKiss", "hug"] as const)("never turns a bounded arm towards the lap in %s", (state) => {
    const { armR, forearmR } = correct({ state });
    // Both rotations go in as +2, so a negative result shows that the gesture's factor sets the
    // sign.
    expect(Math.max(armR!.rotation, forearmR!.rotation)).toBeLessThan(0);
  });
});

it("corrects the stance for built-in and starter clips only", () => {
  const starter = createStarterClip(DEFAULT_HUMAN_SKELETON);
  // "mine" is a manual clip too, but lacks a starter's id; "gone" matches no clip.
  const states = ["walk", "rig:starter-wave", "rig:mine", "rig:gone"] as const;
  const clips = [starter, { ...starter, id: "mine" }];
  expect(states.map((state) => shouldApplyNeutralCorrection(state, clips))).toEqual([true, true, false, false]);
});

it.each<[AnimationState, number[], number]>([
  ["animalQuadIdle", [0.08, 0.08, 0.06, 0.24], 0.8],
  ["animalQuadHop", [0.38, 0.34, 0.16, 0.52], 2.8],
  ["animalQuadPawWave", [0.44, 0.32, 0.16, 0.52], 2.6],
])("limits an animal photo's leg and ear in %s", (state, expected, offset) => {
  const pose = adaptAnimalPose(turned("backLegFar", "backKneeFar", "backPawFar", "earNear"), state);
  expect([rotations(pose), pose.backLegFar?.offsetX]).toEqual([expected, offset]);
});
