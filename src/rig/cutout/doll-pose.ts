import { smoothstep } from "../../shell/numbers";
import { createBonePose, NEUTRAL_BONE_POSE, type SkeletalPose } from "../clips/clip";

/** Radians by which a doll's arms stand farther out at rest than those that the clips are written for. */
const REST_SPREAD = 0.36;
/** An arm counts as raised between these rotations. */
const RAISED = [0.35, 1.15] as const;
/** Pixels, outwards and down, by which each joint of a raised arm is pulled. Cloth gives that much. */
const PULL = { arm: [3.5, 0], forearm: [3, 4.5], hand: [1, 2.5] } as const;

const SIDES = [
  ["L", 1],
  ["R", -1],
] as const;

/**
 * Fits a pose to a doll, whose short arms would be lost before its large head: a raised arm points where it would
 * on a person, and stretches.
 */
export function adaptDollPose(poses: SkeletalPose): SkeletalPose {
  let adapted = poses;
  for (const [side, outwards] of SIDES) {
    const raised = smoothstep(...RAISED, outwards * (poses[`arm${side}`]?.rotation ?? 0));
    if (raised === 0) continue;
    adapted = { ...adapted };
    for (const [joint, [out, down]] of Object.entries(PULL)) {
      const { rotation, offsetX, offsetY } = poses[joint + side] ?? NEUTRAL_BONE_POSE;
      const lowering = joint === "arm" ? outwards * REST_SPREAD * raised : 0;
      adapted[joint + side] = createBonePose(
        rotation - lowering,
        offsetX - outwards * out * raised,
        offsetY + down * raised,
      );
    }
  }
  return adapted;
}
