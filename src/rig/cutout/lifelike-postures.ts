// Walking, sitting and sleeping as a grown person does them, where the clips have a doll's waddle and straddle.
import type { Size } from "../../shell/geometry";
import { clamp01, smoothstep } from "../../shell/numbers";
import { type BoneValues, key, mirrored, mirrorKeyframe, pose } from "../clips/authoring";
import { type AnimationState, createBonePose, NEUTRAL_BONE_POSE, type SkeletalPose } from "../clips/clip";

/** What is added to the clip's pose. Offsets are in hundredths of the figure's height. */
interface Change {
  /** The factor on the change: how far the clip's pose has come. */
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

/** A knee that is lifted comes towards the viewer too, and doesn't swing out to the side. */
const WALKING: Change[] = [
  {
    amountIn: ({ thighL }) => clamp01((thighL?.rotation ?? 0) / 0.5),
    bones: { thighL: [-0.4, 0, -1.6], shinL: [0.62, 0, -0.6] },
  },
  {
    amountIn: ({ thighR }) => clamp01((thighR?.rotation ?? 0) / -0.5),
    bones: { thighR: [0.4, 0, -1.6], shinR: [-0.62, 0, -0.6] },
  },
  // Long arms swing less, and stay beside the hips.
  {
    amountIn: ({ handL }) => (handL?.rotation ?? 0) / 0.08,
    bones: { armL: -0.17, armR: -0.17, forearmL: -0.16, forearmR: -0.16 },
  },
  { amountIn: () => 1, bones: mirrored({ forearm: 0.14 }) },
];

const CHANGES = new Map<AnimationState, Change[]>([
  ["walk", WALKING],
  ["skeletalWalk", WALKING],
  ["run", WALKING],
  // A long arm would leave the window at the top.
  ["jump", [{ amountIn: ({ armL }) => clamp01((armL?.rotation ?? 0) / 2), bones: { armL: -0.4 } }]],
  ["sit", [SITTING]],
  ["sleep", [SLEEPING]],
  // Farther down, under the blanket.
  ["lieSleep", [{ ...SLEEPING, bones: { ...SLEEPING.bones, root: [0.2, -4, 0] } }]],
]);

export function fitPostureToPerson(poses: SkeletalPose, state: AnimationState, { height }: Size): SkeletalPose {
  // The room puts the receiver to the other ear.
  if (state === "phoneCall") return mirrorKeyframe(key(0, poses)).poses;
  const fitted = { ...poses };
  for (const { bones, amountIn } of CHANGES.get(state) ?? []) {
    for (const [boneId, added] of Object.entries(pose(bones, amountIn(poses)))) {
      const { rotation, offsetX, offsetY } = fitted[boneId] ?? NEUTRAL_BONE_POSE;
      const [x, y] = [offsetX + (added.offsetX * height) / 100, offsetY + (added.offsetY * height) / 100];
      fitted[boneId] = createBonePose(rotation + added.rotation, x, y);
    }
  }
  return fitted;
}
