import type { Size } from "../../shell/geometry";
import { type AnimationState, createBonePose, NEUTRAL_BONE_POSE, type SkeletalPose } from "../clips/clip";
import type { RigClip } from "../document/rig-clip";
import { wrapAngle } from "../skeleton/affine";
import type { SkeletonDefinition } from "../skeleton/definition";
import type { ImageLayout } from "../skeleton/image-layout";
import { DEFAULT_HUMAN_SKELETON } from "../skeleton/presets";
import { ACTION_LIMITS, both, OUTWARD_GESTURES } from "./action-limits";
import { fitArmsToPerson } from "./lifelike-arms";
import { fitPostureToPerson } from "./lifelike-postures";
import { LIMB_SIDES } from "./limb-cutout";
import { PoseLimiter, within } from "./pose-limits";
import { type PhotoActionDrawPath, UPPER_BODY_ACTION_STATES } from "./render-mode";

export interface PhotoPoseInput {
  poses: SkeletalPose;
  state: AnimationState;
  skeleton: SkeletonDefinition;
  layout: ImageLayout;
  isPhotoProject: boolean;
  photoActionMode: PhotoActionDrawPath;
  /** Whether the cutout is enabled and has all of `SPLIT_LIMB_PART_IDS`. */
  hasHumanoidSplitLimbs: boolean;
  /** Whether those parts have pictures of their own. */
  hasAuthoredHumanoidSplitLimbs: boolean;
  applyNeutralCorrection: boolean;
  /** A weapon or a shield is laid out for the pose as it is written, and turns with the hand's bone. */
  holdsItem?: boolean;
}

/**
 * Each limb with the most, in radians, by which its two segments are turned towards the neutral stance.
 * Arms may have been photographed above the shoulders, as in a star jump.
 */
const NEUTRAL_LIMB_CHAINS = [
  { bones: ["armL", "forearmL", "handL"], limits: [2.3, 2.5] },
  { bones: ["armR", "forearmR", "handR"], limits: [2.3, 2.5] },
  { bones: ["thighL", "shinL", "footL"], limits: [0.65, 0.8] },
  { bones: ["thighR", "shinR", "footR"], limits: [0.65, 0.8] },
] as const;

const RESTING_STATES = new Set(["idle", "skeletalIdle", "sleep", "lieSleep"]);
const TRUNK_BONES = ["spineLow", "spineMid", "spineHigh", "chest", "waist", "neck", "head"];

/** Radians that each joint of limbs cut from one picture may turn: when the arms alone move, and otherwise. */
const BOUNDED_JOINTS = [
  { bones: both("shoulder", "clavicle"), wide: 0.11, usual: 0.06 },
  { bones: both("arm"), wide: 0.56, usual: 0.28 },
  { bones: both("forearm"), wide: 0.68, usual: 0.34 },
  { bones: both("hand"), wide: 0.18, usual: 0.1 },
  { bones: both("hip"), wide: 0.05, usual: 0.05 },
  { bones: both("thigh"), wide: 0.24, usual: 0.24 },
  { bones: both("shin"), wide: 0.28, usual: 0.28 },
  { bones: both("foot"), wide: 0.12, usual: 0.12 },
];

/** The same for the sum of the rotations from the shoulder down to a joint. */
const BOUNDED_ARM_CHAINS = LIMB_SIDES.flatMap((side) => {
  const arm = ["shoulder", "clavicle", "arm", "forearm", "hand"].map((name) => name + side);
  return [
    { bones: arm.slice(0, 3), wide: 0.66, usual: 0.36 },
    { bones: arm.slice(0, 4), wide: 1.1, usual: 0.56 },
    { bones: arm, wide: 1.26, usual: 0.62 },
  ];
});

/** Clips are made for hanging limbs, except those that the user posed or captured on this very figure. */
export function shouldApplyNeutralCorrection(state: AnimationState, clips: readonly RigClip[]): boolean {
  if (!state.startsWith("rig:")) return true;
  const clip = clips.find(({ id }) => state === `rig:${id}`);
  return clip?.source === "manual" && (clip.id === "starter-wave" || clip.id === "starter-breathe");
}

function segmentDirection({ bones }: SkeletonDefinition, fromId: string, toId: string, size: Size): number | null {
  const from = bones.find(({ id }) => id === fromId);
  const to = bones.find(({ id }) => id === toId);
  if (!from || !to) return null;
  const dx = (to.bindX - from.bindX) * size.width;
  const dy = (to.bindY - from.bindY) * size.height;
  return Math.hypot(dx, dy) >= 1e-6 ? Math.atan2(dy, dx) : null;
}

/** The rotations that bring the spread limbs of a photographed figure into the stance that clips start from. */
export function computeNeutralLimbCorrection(
  skeleton: SkeletonDefinition,
  layout: Size,
  holdsItem = false,
): SkeletalPose {
  const correction: SkeletalPose = {};
  const correct = (boneId: string, angle: number) => {
    if (Math.abs(wrapAngle(angle)) >= 1e-6) correction[boneId] = createBonePose(wrapAngle(angle));
  };
  for (const { bones, limits } of NEUTRAL_LIMB_CHAINS) {
    let applied = 0;
    for (const [segment, limit] of limits.entries()) {
      const ends = [bones[segment]!, bones[segment + 1]!] as const;
      const own = segmentDirection(skeleton, ...ends, layout);
      const neutral = segmentDirection(DEFAULT_HUMAN_SKELETON, ...ends, layout);
      if (own === null || neutral === null) continue;
      const target = within(wrapAngle(neutral - own), limit);
      correct(ends[0], target - applied);
      applied = target;
    }
    // A foot stays flat on the floor, while a hand that is empty follows its forearm.
    if (holdsItem || bones[2].startsWith("foot")) correct(bones[2], -applied);
  }
  return correction;
}

function turnedOutwards(poses: SkeletalPose, state: AnimationState): SkeletalPose {
  const turned = Object.entries(OUTWARD_GESTURES.get(state) ?? {}).flatMap(([boneId, factor]) => {
    const own = poses[boneId];
    return own ? [[boneId, { ...own, rotation: factor * Math.abs(own.rotation) }] as const] : [];
  });
  return turned.length === 0 ? poses : { ...poses, ...Object.fromEntries(turned) };
}

/** Limits a humanoid's pose. `bounded`: its limbs were cut from one picture. Gives `poses` itself when all is well. */
export function adaptPhotoPose(poses: SkeletalPose, state: AnimationState, bounded = false, fullUpperBody = false) {
  const limiter = new PoseLimiter(bounded && fullUpperBody ? turnedOutwards(poses, state) : poses);
  const action = ACTION_LIMITS.get(state);
  const actionLimits = (bounded && fullUpperBody ? action?.wide : undefined) ?? action?.usual ?? [];
  for (const limit of actionLimits) limiter.limit(limit);
  if (!bounded) return limiter.result;

  if (RESTING_STATES.has(state)) {
    limiter.limit([[...TRUNK_BONES, ...BOUNDED_JOINTS.flatMap(({ bones }) => bones)], 0, 0], 0);
    return limiter.result;
  }
  const range = fullUpperBody ? "wide" : "usual";
  const scale = fullUpperBody ? 0.86 : 0.72;
  for (const joint of BOUNDED_JOINTS) limiter.limit([joint.bones, scale, joint[range]], scale, 2);
  for (const chain of BOUNDED_ARM_CHAINS) limiter.limitChain(chain.bones, chain[range]);
  return limiter.result;
}

/** Call every frame before the constraints and the springs. */
export function correctPhotoPose(input: PhotoPoseInput): SkeletalPose {
  const { poses, state, isPhotoProject, hasHumanoidSplitLimbs } = input;
  if (!isPhotoProject || input.photoActionMode !== "full-photo-skeleton") {
    if (!hasHumanoidSplitLimbs) return poses;
    const bounded = !input.hasAuthoredHumanoidSplitLimbs;
    return adaptPhotoPose(poses, state, bounded, isPhotoProject && UPPER_BODY_ACTION_STATES.has(state));
  }
  if (!input.applyNeutralCorrection) return poses;
  const { skeleton, layout, holdsItem } = input;
  const fitted = holdsItem ? poses : fitArmsToPerson(fitPostureToPerson(poses, state, layout), state, skeleton, layout);
  const corrected = Object.entries(computeNeutralLimbCorrection(skeleton, layout, holdsItem)).map(([boneId, turn]) => {
    const own = fitted[boneId] ?? NEUTRAL_BONE_POSE;
    return [boneId, { ...own, rotation: own.rotation + turn.rotation }] as const;
  });
  return { ...fitted, ...Object.fromEntries(corrected) };
}
