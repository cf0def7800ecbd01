import { mirrored, pose, withBones } from "../authoring";
import type { SkeletalPose } from "../clip";

export function punchGuardPose(amount: number): SkeletalPose {
  const arms = { armL: 0.7, forearmL: -1.78, handL: 0.21, armR: -0.6, forearmR: 1.64, handR: -0.14 };
  const legs = mirrored({ thigh: 0.08, shin: -0.14 });
  return pose(
    { root: [0.015, 0, 2], spineLow: -0.03, spineMid: -0.04, neck: 0.03, head: 0.055, ...arms, ...legs },
    amount,
  );
}

export function punchStrikePose(arm: number, forearm = arm, hand = forearm): SkeletalPose {
  return withBones(punchGuardPose(1), {
    root: [0.08 * arm, 2.5 * arm, 1],
    spineLow: 0.07 * arm,
    spineMid: -0.14 * arm,
    neck: -0.03 * arm,
    head: 0.1 * arm,
    clavicleR: [-0.045 + 0.08 * arm, 0, -arm],
    armR: -0.6 - 0.48 * arm,
    forearmR: 1.64 * (1 - forearm) + 0.12 * forearm,
    handR: -0.14 * (1 - hand) - 0.04 * hand,
    thighL: 0.13,
    shinL: -0.2,
    thighR: -0.05,
    shinR: 0.09,
  });
}

export function kickGuardPose(amount = 1): SkeletalPose {
  const arms = { armL: 0.7, forearmL: -1.58, handL: 0.22, armR: -0.5, forearmR: 1.32, handR: -0.1 };
  const standingLeg = { hipL: -0.04, thighL: 0.12, shinL: -0.18, footL: 0.08 };
  const cockedLeg = { hipR: 0.05, thighR: -0.28, shinR: 0.52, footR: -0.18 };
  return pose({ root: [-0.05, -2, 4], spineMid: 0.04, head: 0.04, ...arms, ...standingLeg, ...cockedLeg }, amount);
}

export function kickStrikePose(): SkeletalPose {
  return withBones(kickGuardPose(1), {
    root: [-0.12, -3, 2],
    spineLow: -0.1,
    spineMid: 0.14,
    head: -0.12,
    armL: 0.9,
    forearmL: -1.22,
    handL: 0.08,
    clavicleR: [-0.06, 0, 1],
    armR: -0.78,
    forearmR: 1.18,
    handR: -0.22,
    thighL: 0.2,
    shinL: -0.28,
    hipR: -0.08,
    thighR: -0.85,
    shinR: 0.12,
    footR: -0.05,
  });
}
