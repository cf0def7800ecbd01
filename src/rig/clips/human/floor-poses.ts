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
    root: [1.42, 1.2 * phase, 4],
    spineLow: 0.03 * phase,
    spineMid: -0.035 * phase,
    neck: -0.48,
    head: [-1.02, 0, 1],
    ...mirrored({ clavicle: [-0.04 + 0.025 * phase, 0.4 * phase, 0] }),
    armL: -1.82 + 0.08 * phase,
    forearmL: 0.38 - 0.5 * phase,
    handL: 0.34 + 0.12 * phase,
    armR: -1.57 - 0.22 * phase,
    forearmR: 0.3 + 0.28 * phase,
    handR: 0.28 - 0.08 * phase,
    thighL: -0.54 + 0.18 * phase,
    shinL: -0.74 - 0.16 * phase,
    footL: [0.58, 0.7 * phase, 0],
    thighR: -1.72 - 0.18 * phase,
    shinR: 1.58 - 0.16 * phase,
    footR: [-0.62, -0.7 * phase, 0],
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

export function pronePose(): SkeletalPose {
  return pose({
    root: 1.5,
    spineLow: -0.04,
    spineMid: -0.06,
    neck: -0.1,
    head: [-0.12, 0, 1],
    armL: -0.42,
    forearmL: 0.82,
    handL: -0.18,
    armR: 0.22,
    forearmR: -0.58,
    handR: 0.14,
    thighL: 0.18,
    shinL: -0.3,
    footL: 0.12,
    thighR: -0.14,
    shinR: 0.24,
    footR: -0.1,
  });
}
