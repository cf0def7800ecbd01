import { mirrored, pose } from "../authoring";
import type { SkeletalPose } from "../clip";

export function crouchPose(depth: number): SkeletalPose {
  const limbs = mirrored({ arm: -0.16, forearm: -0.18, thigh: 0.28, shin: -0.5, foot: 0.22 });
  return pose({ root: [0.08, 0, 3], spineLow: -0.04, spineMid: -0.04, head: -0.03, ...limbs }, depth);
}

export function sitPose(legs: number, arms = legs, hands = arms): SkeletalPose {
  return pose({
    spineLow: -0.02 * legs,
    spineMid: 0.015 * legs,
    head: 0.04 * legs,
    armL: -0.08 * arms,
    forearmL: -0.28 * arms,
    handL: 0.1 * hands,
    armR: 0.07 * arms,
    forearmR: 0.26 * arms,
    handR: -0.08 * hands,
    ...mirrored({ hip: -0.035 * legs, thigh: 0.5 * legs, shin: -0.66 * legs, foot: 0.18 * legs }),
  });
}

/** On all fours, head to the right. `phase` is −1 or 1 at the two ends of a stride. */
export function crawlPose(phase: number): SkeletalPose {
  return pose({
    root: [1.12, 1.2 * phase, 4],
    spineLow: 0.03 * phase,
    spineMid: -0.035 * phase,
    neck: -0.25,
    head: [-0.62, 0, 1],
    // The upper side's limbs are moved across the body, or they would not reach the floor.
    armL: [-1.72 + 0.28 * phase, 24, 10],
    forearmL: 0.1 - 0.15 * phase,
    handL: -0.3,
    armR: [-0.95 - 0.28 * phase, -3, 0],
    forearmR: -0.25 + 0.15 * phase,
    handR: -0.3,
    thighL: [-1.15 - 0.26 * phase, 16, 4],
    shinL: 1.5 + 0.15 * phase,
    footL: -0.2,
    thighR: [-1.25 + 0.26 * phase, 0, 0],
    shinR: 1.5 - 0.15 * phase,
    footR: -0.2,
  });
}

/** Down on the left knee. */
export function kneelPose(): SkeletalPose {
  return pose({
    root: [0.035, 0, 4],
    spineLow: -0.03,
    neck: 0.02,
    head: 0.06,
    ...mirrored({ arm: -0.09, forearm: -0.56, hand: 0.12 }),
    thighL: 0.14,
    shinL: -1.86,
    footL: 0.82,
    thighR: -1.2,
    shinR: 1.34,
    footR: -0.42,
  });
}

/** On the tummy with the chin up and the heels in the air. */
export function pronePose(): SkeletalPose {
  return pose({
    root: 1.5,
    spineLow: -0.04,
    spineMid: -0.1,
    neck: -0.3,
    head: [-0.62, 0, 1],
    armL: [-2.1, 22, 8],
    forearmL: -1.3,
    armR: [-2.45, -10, 0],
    forearmR: -0.6,
    thighL: [-0.15, 10, 0],
    shinL: 1.45,
    footL: -0.3,
    thighR: -0.3,
    shinR: 0.7,
    footR: -0.3,
  });
}
