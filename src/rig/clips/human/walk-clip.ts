// In all three poses `side` is 1 or −1 and tells which leg is ahead.
import { key, looping, mirrored, pose, withBones } from "../authoring";
import type { SkeletalPose } from "../clip";

/** Both feet are down and the stride is at its widest. */
export function walkContactPose(side: number): SkeletalPose {
  return pose({
    root: [0.034 * side, 0.8 * side, 0.8],
    spineLow: -0.02 * side,
    spineMid: -0.024 * side,
    head: 0.02 * side,
    shoulderL: [-0.055 * side, 0, -0.6 * side],
    shoulderR: [0.055 * side, 0, 0.6 * side],
    ...mirrored({ arm: 0.1 + 0.48 * side, forearm: 0.14 + 0.28 * side, hand: 0.04 + 0.08 * side }),
    ...mirrored({ hip: -0.045 * side, thigh: -0.6 * side, shin: 0.16 * side, foot: -0.23 * side }),
  });
}

/** The weight sinks onto the front leg. */
export function walkPassingPose(side: number): SkeletalPose {
  return withBones(walkContactPose(side), {
    root: [0.022 * side, 0.35 * side, 2],
    spineLow: [-0.02 * side, 0, 0.8],
    spineMid: [-0.024 * side, 0, 0.7],
    head: [0.02 * side, 0, -0.25],
    ...mirrored({ arm: 0.06 + 0.34 * side, forearm: 0.1 + 0.18 * side, hand: 0.03 + 0.05 * side }),
    ...mirrored({ thigh: -0.38 * side, shin: 0.3 * side, foot: -0.12 * side }),
  });
}

/** The body rises while the free leg swings through. */
export function walkLiftPose(side: number): SkeletalPose {
  return pose({
    root: [0.012 * side, 0, -1.4],
    spineLow: [-0.008 * side, 0, -0.7],
    spineMid: [-0.01 * side, 0, -1],
    chest: [0, 0, -0.6],
    waist: [0, 0, -0.35],
    head: [0.024 * side, 0, -0.45],
    shoulderL: [-0.028 * side, 0, -0.28 * side],
    shoulderR: [0.028 * side, 0, 0.28 * side],
    ...mirrored({ arm: 0.22 * side, forearm: 0.12 * side, hand: 0.06 * side }),
    thighL: -0.28 * side,
    shinL: -0.44 * side,
    footL: 0.12 * side,
    thighR: 0.24 * side,
    shinR: 0.24 * side,
    footR: -0.1 * side,
  });
}

export const SKELETAL_WALK_CLIP = looping("skeletalWalk", 1120, [
  key(0, walkContactPose(1)),
  key(0.12, walkPassingPose(1), 0, 1.5),
  key(0.25, walkLiftPose(1), 0, -3.5),
  key(0.38, walkContactPose(-1)),
  key(0.5, walkPassingPose(-1), 0, 1.5),
  key(0.63, walkLiftPose(-1), 0, -3.5),
  key(0.76, walkContactPose(1)),
  key(0.88, walkPassingPose(1), 0, 1.5),
  key(1, walkContactPose(1)),
]);
