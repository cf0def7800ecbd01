// `side`, `shift` and `direction` run from −1 (left) to 1 (right); an `amount` of 1 is the full pose.
import { lerp } from "../../../shell/numbers";
import { type BoneValues, mirrored, pose, withBones } from "../authoring";
import type { SkeletalPose } from "../clip";
import { leanOnPlantedFeet } from "./footing";
import { GUARD_ARM } from "./sparring-poses";

/**
 * Builds the body poses of a fight from a few numbers each. Punch, heavy strike, dodge and parry
 * lay their own bones over the guard stance, so a change to the guard shows in them too; block,
 * turn, spin kick and the reactions to a hit go through `pose` alone and do not start from it.
 * Where `leanOnPlantedFeet` is used it is spread first, so a bone named after it wins over the
 * lean's value.
 */
export function guardStancePose(shift = 0): SkeletalPose {
  return pose({
    root: [0.045 * shift, 1.2 * shift, 2],
    spineLow: -0.045 - 0.025 * shift,
    spineMid: -0.055 - 0.025 * shift,
    spineHigh: 0.025,
    neck: 0.035 + 0.02 * shift,
    head: 0.06 + 0.04 * shift,
    ...mirrored({ ...GUARD_ARM, thigh: 0.1, shin: -0.18, foot: 0.07 }),
  });
}

/** A straight punch; the three weights take upper arm, forearm and hand out of the guard. */
export function punchPose(side: "left" | "right", reach: number, extend = reach, wrist = extend): SkeletalPose {
  const sign = side === "left" ? -1 : 1;
  const suffix = side === "left" ? "L" : "R";
  // The right arm takes the left arm's values with the sign turned: a full left punch gives armL
  // 1.08 and clavicleL 0.26, a full right one armR −1.08 and clavicleR −0.26. As `extend` falls
  // back to `reach` and `wrist` to `extend`, a single weight moves the whole arm together, and
  // separate ones let the elbow or wrist lag behind the shoulder.
  const punchingArm: BoneValues = {
    [`clavicle${suffix}`]: -sign * 0.26 * reach,
    [`arm${suffix}`]: -sign * lerp(GUARD_ARM.arm, 1.08, reach),
    [`forearm${suffix}`]: -sign * lerp(GUARD_ARM.forearm, 0.1, extend),
    [`hand${suffix}`]: -sign * lerp(GUARD_ARM.hand, 0.05, wrist),
  };
  // The guard's shift is a fixed 0.35 towards the punching side and does not grow with `reach`, so
  // the weight is already over there when the arm is still in guard.
  return withBones(guardStancePose(0.35 * sign), {
    ...leanOnPlantedFeet(0.08 * sign * reach, 2 * sign, 1),
    spineLow: 0.1 * sign * reach,
    spineMid: -0.14 * sign * reach,
    head: 0.08 * sign * reach,
    ...punchingArm,
  });
}

export function blockPose(amount: number, shift = 0): SkeletalPose {
  const braced: BoneValues = {
    ...leanOnPlantedFeet(0.055 * shift, 2.5 * shift, 3),
    spineLow: 0.06,
    spineMid: -0.12 - 0.045 * shift,
    neck: [0.04, 0, 2],
    head: [0.06 + 0.08 * shift, 0, 3],
    ...mirrored({ clavicle: 0.06, arm: -0.85, forearm: -1.85, hand: 0.28, thigh: 0.16, shin: -0.3, foot: 0.14 }),
  };
  return pose(braced, amount);
}

export function heavyStrikePose(amount: number): SkeletalPose {
  const guard = guardStancePose(-0.55);
  // Of the arms only the right one is named here, which leaves the left in its guard.
  const strike: BoneValues = {
    ...leanOnPlantedFeet(-0.16, -4, 5),
    spineLow: 0.12,
    spineMid: 0.18,
    head: 0.08,
    clavicleR: -0.3,
    armR: -1.28,
    forearmR: 0.18,
    thighL: 0.34,
    shinL: -0.08,
    footL: -0.2,
    thighR: -0.36,
    shinR: 0.5,
    footR: -0.14,
  };
  return withBones(guard, strike, amount);
}

export function dodgePose(side: number, amount: number): SkeletalPose {
  // The head tilts against the lean to stay more level: at `side` 1 the lean is 0.22 and the head
  // −0.1.
  const ducked: BoneValues = {
    ...leanOnPlantedFeet(0.22 * side, 4 * side, 8),
    spineLow: 0.06 * side,
    head: [-0.1 * side, 0, 3],
    ...mirrored({ thigh: 0.28, shin: -0.48, foot: 0.2 }),
  };
  return withBones(guardStancePose(0.5 * side), ducked, amount);
}

export function parryPose(side: number, amount: number): SkeletalPose {
  // The lean goes against the guard's shift, −0.1 against 0.35 at `side` 1. The arm values do not
  // depend on `side`, so both parries sweep the hands the same way.
  const sweep: BoneValues = {
    ...leanOnPlantedFeet(-0.1 * side, -2 * side, 3),
    spineMid: 0.05 * side,
    head: 0.1 * side,
    clavicleL: 0.2,
    armL: 0.96,
    forearmL: -2.18,
    handL: 0.34,
    armR: -0.54,
    forearmR: 1.46,
  };
  return withBones(guardStancePose(0.35 * side), sweep, amount);
}

export function stunnedSwayPose(side: number, amount: number): SkeletalPose {
  const dazed: BoneValues = {
    ...leanOnPlantedFeet(0.18 * side, 3 * side, 7),
    spineMid: -0.12 * side,
    neck: 0.04 * side,
    head: [0.28 * side, 2 * side, 1.5],
    ...mirrored({ arm: 0.7, forearm: 0.6, hand: 0.2, thigh: 0.24, shin: -0.46, foot: 0.22 }),
  };
  return pose(dazed, amount);
}

export function turnPose(direction: number, amount: number): SkeletalPose {
  // The arms open alike for both directions, while the thigh, shin and foot values change sign
  // with `direction`.
  const turned: BoneValues = {
    ...leanOnPlantedFeet(0.48 * direction, 5 * direction, 3),
    spineLow: -0.12 * direction,
    spineMid: -0.24 * direction,
    head: 0.1 * direction,
    ...mirrored({ arm: 0.4, forearm: -0.3, thigh: 0.34 * direction, shin: -0.5 * direction, foot: 0.16 * direction }),
  };
  return pose(turned, amount);
}

export function spinKickPose(amount: number): SkeletalPose {
  const kickingLeg = { hipL: 0.72, thighL: 1.18, shinL: -0.12, footL: -0.2 };
  // Hip, thigh and shin add up to 0.76, which nearly cancels the root's −0.72 and keeps this leg
  // close to upright under the tilted body. Change the root's tilt and these values have to
  // follow.
  const standingLeg = { hipR: 0.5, thighR: 0.1, shinR: 0.16 };
  const body = { spineLow: 0.55, spineMid: 0.45, head: 0.1, armL: -0.52, forearmL: -1.9, armR: 0.64, forearmR: 1.9 };
  return pose({ root: [-0.72, -2, 5], ...body, ...kickingLeg, ...standingLeg }, amount);
}

export function hitRecoilPose(side: number, amount: number): SkeletalPose {
  const recoil: BoneValues = {
    ...leanOnPlantedFeet(0.16 * side, 4 * side, 2),
    spineMid: -0.06 * side,
    head: [0.34 * side, 2 * side, 1.5],
    ...mirrored({ arm: 1.05, forearm: 0.7, hand: 0.2, thigh: 0.1, shin: -0.18, foot: 0.08 }),
  };
  return pose(recoil, amount);
}

export function beatenFlinchPose(side: number, amount: number): SkeletalPose {
  // The added 0.08 makes the head's two sides unequal: 0.28 at `side` 1 but −0.12 at −1.
  const flinch: BoneValues = {
    ...leanOnPlantedFeet(0.1 * side, 2.5 * side, 4),
    spineMid: [-0.05 * side, 0, 2],
    head: [0.2 * side + 0.08, 1.5 * side, 2],
    ...mirrored({ clavicle: 0.1, arm: -0.85, forearm: -2.1, hand: -0.2, thigh: 0.18, shin: -0.34, foot: 0.16 }),
  };
  return pose(flinch, amount);
}
