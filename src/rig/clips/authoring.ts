// The notation in which clips are written.
import {
  type AnimationState,
  createBonePose,
  createSkeletalKeyframe,
  type SkeletalClip,
  type SkeletalKeyframe,
  type SkeletalPose,
} from "./clip";
import { ANIMATION_EASINGS, type Easing } from "./easings";

/** A rotation in radians alone, or with the joint's shift in pixels. */
export type BoneValue = number | readonly [rotation: number, offsetX: number, offsetY: number];
export type BoneValues = Readonly<Record<string, BoneValue>>;

const channelsOf = (value: BoneValue) => (typeof value === "number" ? ([value, 0, 0] as const) : value);

/** A fresh pose with every value multiplied by `weight`: 0 is the rest pose and 1 the pose as written. */
export function pose(bones: BoneValues, weight = 1): SkeletalPose {
  const result: SkeletalPose = {};
  for (const [boneId, value] of Object.entries(bones)) {
    // Adding 0 turns −0 into 0, so that a pose equals itself after a trip through JSON.
    result[boneId] = createBonePose(...channelsOf(value).map((channel) => channel * weight + 0));
  }
  return result;
}

/** `base` with the given bones replaced. */
export function withBones(base: SkeletalPose, bones: BoneValues, weight = 1): SkeletalPose {
  return { ...base, ...pose(bones, weight) };
}

/** `{ arm: 0.3 }` gives `armL` the value and `armR` its mirror image. */
export function mirrored(leftBones: BoneValues): BoneValues {
  const bones: Record<string, BoneValue> = {};
  for (const [name, value] of Object.entries(leftBones)) {
    const [rotation, offsetX, offsetY] = channelsOf(value);
    bones[`${name}L`] = value;
    bones[`${name}R`] = [-rotation, -offsetX, offsetY];
  }
  return bones;
}

const otherSide = (boneId: string) => boneId.replace(/[LR]$/, (side) => (side === "L" ? "R" : "L"));

/** The keyframe as a symmetrical figure acts it in a mirror. */
export function mirrorKeyframe(keyframe: SkeletalKeyframe): SkeletalKeyframe {
  const bones = Object.entries(keyframe.poses).map(
    ([boneId, { rotation, offsetX, offsetY }]) => [otherSide(boneId), [-rotation, -offsetX, offsetY]] as const,
  );
  return { ...keyframe, poses: pose(Object.fromEntries(bones)), globalOffsetX: -keyframe.globalOffsetX };
}

/** A keyframe: time 0..1, pose, and the whole figure's shift in pixels and opacity. */
export const key = createSkeletalKeyframe;

/** The keyframes of a movement that starts and ends in the rest pose, given those between. */
export function fromRestToRest(...between: SkeletalKeyframe[]): SkeletalKeyframe[] {
  return [key(0), ...between, key(1)];
}

export function oneShot(
  name: AnimationState,
  duration: number,
  keyframes: readonly SkeletalKeyframe[],
  { easing = ANIMATION_EASINGS.linear, next = "idle" }: { easing?: Easing; next?: AnimationState } = {},
): SkeletalClip {
  return { name, type: "skeletal", duration, loop: false, easing, next, keyframes };
}

export function looping(
  name: AnimationState,
  duration: number,
  keyframes: readonly SkeletalKeyframe[],
  easing: Easing = ANIMATION_EASINGS.linear,
): SkeletalClip {
  return { name, type: "skeletal", duration, loop: true, easing, keyframes };
}

/** The usual one-shot: out of the rest pose, through the given keyframes, back to rest and on to "idle". */
export function restToRest(name: AnimationState, duration: number, between: SkeletalKeyframe[]): SkeletalClip {
  return oneShot(name, duration, fromRestToRest(...between));
}
