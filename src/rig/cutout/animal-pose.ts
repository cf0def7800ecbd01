import { type AnimationState, createBonePose, type SkeletalKeyframe, type SkeletalPose } from "../clips/clip";
import { isRigClipState } from "../clips/stored-clips";
import { ANIMAL_LEG_JOINTS } from "./animal-segments";
import { PoseLimiter } from "./pose-limits";

/** Radians, but `offset` in pixels; `chains` limit the sums of the rotations down to the knee, the paw and the toe. */
const LEG_LIMITS = {
  idle: { scale: 0.25, upper: 0.08, knee: 0.1, paw: 0.08, offset: 0.8, chains: [0.16, 0.22, 0.26] },
  rest: { scale: 0.72, upper: 0.28, knee: 0.38, paw: 0.22, offset: 1.6, chains: [0.52, 0.68, 0.76] },
  hop: { scale: 0.78, upper: 0.38, knee: 0.46, paw: 0.28, offset: 2.8, chains: [0.72, 0.88, 0.98] },
  move: { scale: 0.78, upper: 0.38, knee: 0.46, paw: 0.27, offset: 2, chains: [0.68, 0.82, 0.92] },
  stretch: { scale: 0.82, upper: 0.44, knee: 0.56, paw: 0.34, offset: 2.6, chains: [0.76, 0.92, 1.02] },
  other: { scale: 0.7, upper: 0.3, knee: 0.38, paw: 0.22, offset: 1.8, chains: [0.58, 0.72, 0.82] },
};

type Activity = keyof typeof LEG_LIMITS;

const STRETCH_LIKE = /stretch|playbow|pawwave|groom|scratch|dig/i;

/** The first that matches the state's name counts. */
const ACTIVITY_NAMES: [Activity, RegExp][] = [
  ["idle", /^(skeletal|animalquad)?idle$/i],
  ["rest", /^(sleep|liesleep|animalquad(rest|sit|liedown))$/i],
  ["hop", /hop|jump/i],
  ["move", /walk|run/i],
  ["stretch", STRETCH_LIKE],
];

const LEGS = ["front", "back"].flatMap((end) =>
  ["Near", "Far"].map((depth) => ANIMAL_LEG_JOINTS.map((joint) => end + joint + depth)),
);
const EARS = ["earNear", "earTipNear", "earFar", "earTipFar"];
const TAIL = ["tailRoot", "tailMid", "tailTip"];

/** The legs of one mesh can't fold under the body, which therefore may tip and sink only a little. */
const TRUNK = { scale: 0.3, pitch: 0.12, drop: 6 };

/** The same movement for an animal that looks the other way. */
export function mirrorKeyframe(keyframe: SkeletalKeyframe): SkeletalKeyframe {
  const poses = Object.entries(keyframe.poses).map(([boneId, { rotation, offsetX, offsetY }]) => [
    boneId,
    createBonePose(-rotation, -offsetX, offsetY),
  ]);
  return { ...keyframe, poses: Object.fromEntries(poses), globalOffsetX: -keyframe.globalOffsetX };
}

/** Limits the pose of a four-legged photo to what its one continuous mesh can follow without folding. */
export function adaptAnimalPose(poses: SkeletalPose, state: AnimationState): SkeletalPose {
  const activity = ACTIVITY_NAMES.find(([, name]) => name.test(state))?.[0] ?? "other";
  const { scale, upper, knee, paw, chains } = LEG_LIMITS[activity];
  const { offset } = LEG_LIMITS[activity === "move" && STRETCH_LIKE.test(state) ? "stretch" : activity];
  const limiter = new PoseLimiter(poses);
  if (!isRigClipState(state)) limiter.limit([["root"], TRUNK.scale, TRUNK.pitch], TRUNK.scale, TRUNK.drop);
  for (const leg of LEGS) {
    for (const [joint, limit] of [upper, knee, paw, 0.8 * paw].entries()) {
      limiter.limit([[leg[joint]!], scale, limit], 1, offset);
    }
    for (const [joint, limit] of chains.entries()) limiter.limitChain(leg.slice(0, joint + 2), limit);
  }
  limiter.limit(activity === "idle" ? [EARS, 0.65, 0.24] : [EARS, 0.85, 0.52], 1, 1.5);
  limiter.limit(activity === "idle" ? [TAIL, 0.72, 0.34] : [TAIL, 0.9, 0.72], 1, 1.5);
  return limiter.result;
}
