// Sitting and sleeping as a grown person does them, where the clips have a doll's straddle and her propped-up head.
import type { Size } from "../../shell/geometry";
import { clamp01, smoothstep } from "../../shell/numbers";
import { type BoneValues, mirrored, pose } from "../clips/authoring";
import { type AnimationState, createBonePose, NEUTRAL_BONE_POSE, type SkeletalPose } from "../clips/clip";

/** What is added to the clip's pose. Offsets are in hundredths of the figure's height. */
interface Change {
  /** How far the pose has come, 0..1. */
  amountIn(poses: SkeletalPose): number;
  bones: BoneValues;
}

/** The thighs point at the viewer, and so look short. */
const SITTING: Change = {
  amountIn: ({ thighL }) => clamp01((thighL?.rotation ?? 0) / 0.5),
  bones: mirrored({ thigh: [-0.36, 0.8, -8], shin: 0.46, foot: -0.12, arm: 0.12, forearm: -0.3 }),
};

/** Flat on the cushions with the knees drawn up a little, one hand on the belly and the other under the cheek. */
const SLEEPING: Change = {
  amountIn: ({ root }) => smoothstep(0.5, 1.3, root?.rotation ?? 0),
  bones: {
    root: [0.2, 6, 1],
    neck: 0.1,
    head: 0.2,
    armR: 1.3,
    forearmR: 4,
    thighL: 0.1,
    shinL: -0.35,
    thighR: -0.08,
    shinR: 0.05,
  },
};

const CHANGES = new Map<AnimationState, Change>([
  ["sit", SITTING],
  ["sleep", SLEEPING],
  // Farther down, under the blanket.
  ["lieSleep", { ...SLEEPING, bones: { ...SLEEPING.bones, root: [0.2, -4, 0] } }],
]);

export function restLikeAPerson(poses: SkeletalPose, state: AnimationState, { height }: Size): SkeletalPose {
  const change = CHANGES.get(state);
  if (!change) return poses;
  const changed = Object.entries(pose(change.bones, change.amountIn(poses))).map(([boneId, added]) => {
    const { rotation, offsetX, offsetY } = poses[boneId] ?? NEUTRAL_BONE_POSE;
    const [x, y] = [offsetX + (added.offsetX * height) / 100, offsetY + (added.offsetY * height) / 100];
    return [boneId, createBonePose(rotation + added.rotation, x, y)];
  });
  return { ...poses, ...Object.fromEntries(changed) };
}
