/*
 * Builds keyframes and clips for animal skeletons whose bones go by different names. Each pose
 * passes through the alias table on its way into a keyframe, so one authored pose can drive either
 * naming. The finished keyframes then go to a one-shot or loop helper that eases the clip.
 */
import { looping, oneShot } from "../authoring";
import {
  type AnimationState,
  createSkeletalKeyframe,
  type SkeletalClip,
  type SkeletalKeyframe,
  type SkeletalPose,
} from "../clip";
import { ANIMATION_EASINGS } from "../easings";

/** Some four-legged skeletons name their bones left and right instead of near and far. */
export const QUAD_BONE_ALIASES: readonly (readonly [alias: string, source: string])[] = [
  ["spineFront", "chest"],
  ["spine", "spineMid"],
  ["earL", "earNear"],
  ["earR", "earFar"],
  ["tail", "tailMid"],
  ["frontLegL", "frontLegNear"],
  ["frontShinL", "frontKneeNear"],
  ["frontLegR", "frontLegFar"],
  ["frontShinR", "frontKneeFar"],
  ["backLegL", "backLegNear"],
  ["backShinL", "backKneeNear"],
  ["backFootL", "backPawNear"],
  ["backLegR", "backLegFar"],
  ["backShinR", "backKneeFar"],
  ["backFootR", "backPawFar"],
];

/** Gives each alias that the pose does not name a copy of its source's pose. `poses` itself is never changed. */
export function fillQuadBoneAliases(poses: SkeletalPose): SkeletalPose {
  let filled = poses;
  for (const [alias, source] of QUAD_BONE_ALIASES) {
    const sourcePose = poses[source];
    // The test reads `poses`, not `filled`, so a bone the author named keeps its own value. The
    // spread makes a new object, and without a gap to fill the caller's own object comes back.
    if (sourcePose && !poses[alias]) filled = { ...filled, [alias]: { ...sourcePose } };
  }
  return filled;
}

export function createAnimalKeyframe(
  time: number,
  poses: SkeletalPose = {},
  globalOffsetX = 0,
  globalOffsetY = 0,
): SkeletalKeyframe {
  return createSkeletalKeyframe(time, fillQuadBoneAliases(poses), globalOffsetX, globalOffsetY);
}

/**
 * The easing runs over the whole clip, not between neighbouring keyframes. When it ends, "idle"
 * follows.
 */
export function easedOneShot(name: AnimationState, duration: number, keyframes: SkeletalKeyframe[]): SkeletalClip {
  return oneShot(name, duration, keyframes, { easing: ANIMATION_EASINGS.easeInOut });
}

export function easedLoop(name: AnimationState, duration: number, keyframes: SkeletalKeyframe[]): SkeletalClip {
  return looping(name, duration, keyframes, ANIMATION_EASINGS.easeInOut);
}
