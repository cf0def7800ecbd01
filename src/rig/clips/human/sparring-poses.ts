/*
 * Guards and strikes for punching and kicking. Both strikes start from their guard at full weight
 * and replace single bones, so whatever they don't name, such as the punch's left arm, stays in
 * guard.
 */
import { lerp } from "../../../shell/numbers";
import { mirrored, pose, withBones } from "../authoring";
import type { SkeletalPose } from "../clip";

/** The left arm of a guard: the elbow at the ribs and the fist before the chin. */
export const GUARD_ARM = { arm: -0.2, forearm: -2.4, hand: -0.65 };

export function punchGuardPose(amount: number): SkeletalPose {
  const arms = mirrored(GUARD_ARM);
  const legs = mirrored({ thigh: 0.08, shin: -0.14 });
  return pose(
    { root: [0.015, 0, 2], spineLow: -0.03, spineMid: -0.04, neck: 0.03, head: 0.055, ...arms, ...legs },
    amount,
  );
}

/**
 * The right arm blends from the guard to the stretched punch. `GUARD_ARM` describes the left arm,
 * hence the minus signs. With a forearm weight of 0.34 the forearm is at 2.4 − 2.5 × 0.34 = 1.55.
 * Weights of 0 give a guard, not the rest pose.
 */
export function punchStrikePose(arm: number, forearm = arm, hand = forearm): SkeletalPose {
  return withBones(punchGuardPose(1), {
    root: [0.08 * arm, 2.5 * arm, 1],
    spineLow: 0.07 * arm,
    spineMid: -0.14 * arm,
    neck: -0.03 * arm,
    head: 0.1 * arm,
    clavicleR: [-0.045 + 0.08 * arm, 0, -arm],
    armR: lerp(-GUARD_ARM.arm, -1.3, arm),
    forearmR: lerp(-GUARD_ARM.forearm, -0.1, forearm),
    handR: lerp(-GUARD_ARM.hand, -0.04, hand),
    thighL: 0.13,
    shinL: -0.2,
    thighR: -0.05,
    shinR: 0.09,
  });
}

export function kickGuardPose(amount = 1): SkeletalPose {
  const arms = mirrored(GUARD_ARM);
  const standingLeg = { hipL: -0.04, thighL: 0.12, shinL: -0.18, footL: 0.08 };
  const cockedLeg = { hipR: 0.05, thighR: -0.28, shinR: 0.52, footR: -0.18 };
  return pose({ root: [-0.05, -2, 4], spineMid: 0.04, head: 0.04, ...arms, ...standingLeg, ...cockedLeg }, amount);
}

/**
 * The cocked knee opens from 0.52 to 0.12 as the thigh swings out to −1.2. The left arm is flung
 * out for balance; the right one keeps its guard.
 */
export function kickStrikePose(): SkeletalPose {
  return withBones(kickGuardPose(1), {
    root: [-0.12, -3, 2],
    spineLow: -0.1,
    spineMid: 0.14,
    head: -0.12,
    armL: 0.9,
    forearmL: 0.5,
    thighL: 0.2,
    shinL: -0.28,
    hipR: -0.08,
    thighR: -1.2,
    shinR: 0.12,
    footR: -0.05,
  });
}
