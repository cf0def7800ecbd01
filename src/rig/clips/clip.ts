import type { ActionState } from "../../actions/actions";
import type { CONDITIONS } from "../../actions/conditions";
import type { ShieldStateKey, WeaponStateKey } from "../equipment/state-keys";
import type { Easing } from "./easings";

/** A clip that only plays in place of other states: nobody asks for it by name. */
type StandIn =
  | "animalQuadDangle"
  | "animalBirdDangle"
  | "animalBirdRest"
  | `condition${"Human" | "Quadruped" | "Bird"}${Capitalize<keyof typeof CONDITIONS>}`;

/** What the animation engine is asked to play. It ignores a state that the rig has no clip for. */
export type AnimationState = ActionState | StandIn | `rig:${string}` | WeaponStateKey | ShieldStateKey;

/** The pose of one bone relative to its rest placement. */
export interface BonePose {
  /** Radians about the shifted joint, clockwise on screen. */
  rotation: number;
  /** Layout pixels along the bone's own rest axes. */
  offsetX: number;
  offsetY: number;
}

/** Poses by bone id. A missing bone is neutral; a bone that the skeleton lacks is ignored. */
export type SkeletalPose = Record<string, BonePose>;

export interface SkeletalKeyframe {
  /** Position in the clip, 0..1. */
  time: number;
  poses: SkeletalPose;
  /** Pixels by which the whole figure is moved, y downwards. */
  globalOffsetX: number;
  globalOffsetY: number;
  /** 0..1, for the whole figure. */
  globalOpacity: number;
}

/** What clips of both kinds have in common. */
export interface ClipTiming {
  /** The state that plays the clip. */
  readonly name: AnimationState;
  /** Milliseconds, positive. */
  readonly duration: number;
  readonly loop: boolean;
  /** Maps the share of the duration that has passed to the time at which the keyframes are sampled. */
  readonly easing: Easing;
  /** Played when a one-shot ends; without it the clip holds its last keyframe. */
  readonly next?: AnimationState;
}

export interface SkeletalClip extends ClipTiming {
  readonly type: "skeletal";
  /** In ascending time. */
  readonly keyframes: readonly SkeletalKeyframe[];
}

export function createBonePose(rotation = 0, offsetX = 0, offsetY = 0): BonePose {
  return { rotation, offsetX, offsetY };
}

export const NEUTRAL_BONE_POSE: Readonly<BonePose> = Object.freeze(createBonePose());

/** The keyframe keeps `poses` itself, not a copy. */
export function createSkeletalKeyframe(
  time: number,
  poses: SkeletalPose = {},
  globalOffsetX = 0,
  globalOffsetY = 0,
  globalOpacity = 1,
): SkeletalKeyframe {
  return { time, poses, globalOffsetX, globalOffsetY, globalOpacity };
}

export function clonePose(pose: SkeletalPose): SkeletalPose {
  return Object.fromEntries(Object.entries(pose).map(([boneId, bonePose]) => [boneId, { ...bonePose }]));
}

/** A copy that shares no bone pose with the frame, and carries nothing but a keyframe's five fields. */
export function cloneSkeletalFrame(frame: SkeletalKeyframe): SkeletalKeyframe {
  const { time, poses, globalOffsetX, globalOffsetY, globalOpacity } = frame;
  return createSkeletalKeyframe(time, clonePose(poses), globalOffsetX, globalOffsetY, globalOpacity);
}
