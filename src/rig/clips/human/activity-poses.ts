// `sway`, `step`, `stroke` and `breath` run from −1 to 1; the weights of the arms from 0 (hanging) to 1 (in front).
import { mirrored, pose, withBones } from "../authoring";
import type { SkeletalPose } from "../clip";
import { leanOnPlantedFeet } from "./footing";

export function standingSwayPose(sway: number, arms = 0.18): SkeletalPose {
  // The arms open by opposite amounts but take the same sway term, so both swing one way: with the
  // defaults and a sway of 1, `armL` is 0.215 and `armR` −0.145.
  return pose({
    ...leanOnPlantedFeet(0.025 * sway, 0.7 * sway, 0.5 * Math.abs(sway)),
    spineMid: 0.03 * sway,
    neck: 0.03 * sway,
    head: [0.055 * sway, -0.7 * sway, -Math.abs(sway)],
    armL: arms + 0.035 * sway,
    armR: -arms + 0.035 * sway,
    ...mirrored({ forearm: -1.9 * arms, hand: 0.35 * arms }),
  });
}

export function seatedPose(sway: number, leftArm: number, rightArm: number, lean = 0.08): SkeletalPose {
  // Each arm has a `pose` call of its own because its weight must scale that arm alone. A
  // `leftArm` of 0.28 turns `armL` by about 0.134 and `forearmL` by about −0.426.
  return {
    ...pose({
      ...leanOnPlantedFeet(0.025 + 0.015 * sway, 0.5 * sway, 5),
      spineLow: -lean,
      spineMid: 0.7 * lean + 0.08 * sway,
      neck: 0.1 * sway,
      head: [0.3 * lean + 0.25 * sway, 0, 12 * lean],
      ...mirrored({ thigh: 0.48, shin: -0.72, foot: 0.2 }),
    }),
    ...pose({ armL: 0.48, forearmL: -1.52, handL: 0.16 }, leftArm),
    ...pose({ armR: -0.48, forearmR: 1.52, handR: -0.16 }, rightArm),
  };
}

export function standingWorkPose(sway: number, arms: number, lean = 0.08): SkeletalPose {
  // The hands carry most of the stroke, 0.5 per unit of sway against 0.04 in the upper arms.
  return pose({
    ...leanOnPlantedFeet(0.2 * lean + 0.02 * sway, sway, Math.abs(sway)),
    spineLow: -0.2 * lean + 0.05 * sway,
    spineMid: [0.05 * sway, 0, 8 * lean],
    head: [0.3 * lean + 0.12 * sway, 0, 10 * lean],
    armL: 0.58 * arms + 0.04 * sway,
    forearmL: -1.44 * arms,
    handL: 0.15 * arms + 0.5 * sway,
    armR: -0.5 * arms + 0.04 * sway,
    forearmR: 1.36 * arms,
    handR: -0.15 * arms + 0.5 * sway,
  });
}

export function phoneCallPose(sway: number, gesture: number): SkeletalPose {
  // `withBones` replaces whole bones and adds nothing to them, so both arms take their pose from
  // the values here; the legs and lower spine stay seated.
  return withBones(seatedPose(sway, 0.28, 1, 0.04), {
    neck: 0.06,
    head: [0.14 + 0.12 * sway, -sway, -gesture],
    clavicleR: -0.14,
    armR: -1.65,
    forearmR: -2.15,
    handR: -0.28,
    armL: 0.2 + 0.18 * gesture,
    forearmL: -0.48 - 0.5 * gesture,
    handL: 0.3 * gesture,
  });
}

export function shoppingStepPose(step: number): SkeletalPose {
  // The shins switch with the sign of `step` instead of scaling with it. At 0 they are −0.1 and
  // 0.1; below 0 the left one jumps to 0.28, above 0 the right one to −0.28.
  return pose({
    root: [0.02 * step, 1.5 * step, 2 * Math.abs(step)],
    spineMid: -0.04 * step,
    head: 0.06 * step,
    armL: -0.34 * step,
    forearmL: -0.2,
    armR: -0.34 * step,
    forearmR: 0.2,
    thighL: 0.34 * step,
    shinL: step < 0 ? 0.28 : -0.1,
    footL: -0.14 * step,
    thighR: 0.34 * step,
    shinR: step > 0 ? -0.28 : 0.1,
    footR: -0.14 * step,
  });
}

export function workoutPose(effort: number): SkeletalPose {
  // An effort of 0 is the ready position, not the rest pose: the forearms are already bent by
  // 1.48, and reach 1.9 at full effort.
  return pose({
    root: [0, 0, 4 * effort],
    spineMid: [0, 0, 2 * effort],
    head: [0, 0, 2 * effort],
    ...mirrored({
      clavicle: 0.14 * effort,
      arm: 0.55 + 0.16 * effort,
      forearm: -1.48 - 0.42 * effort,
      hand: -0.3 * effort,
    }),
    ...mirrored({ thigh: 0.08 + 0.12 * effort, shin: -0.14 - 0.24 * effort, foot: 0.06 + 0.12 * effort }),
  });
}

/** Rotations of the left limbs, which the right ones mirror, and the body's `lift` in pixels. */
export function swimPose(arm: number, forearm: number, thigh: number, shin: number, lift: number): SkeletalPose {
  // The root's turn of −1.5 radians, about 86 degrees, lays the figure nearly flat. Clavicles,
  // hands and feet follow the limbs they belong to: a shin of 0.5 turns its foot by −0.11.
  return pose({
    root: [-1.5, 0, lift],
    spineMid: 0.05,
    neck: 0.14,
    head: 0.2 - 0.04 * lift,
    ...mirrored({ clavicle: 0.3 * arm, arm, forearm, hand: 0.18 * forearm, thigh, shin, foot: -0.22 * shin }),
  });
}

export function bedSleepPose(breath: number): SkeletalPose {
  // Breathing moves only the root, spine and head; the limbs hold fixed, uneven angles.
  return pose({
    root: [-1.26 - 0.012 * breath, 0, breath],
    spineMid: [0.012 * breath, 0, -0.6 * breath],
    head: [0.08, breath, -1],
    armL: 0.56,
    forearmL: -1.32,
    armR: -0.34,
    forearmR: 1.06,
    thighL: 0.42,
    shinL: -0.56,
    thighR: -0.26,
    shinR: 0.44,
  });
}

export function sweepingPose(stroke: number): SkeletalPose {
  // Both upper arms get the same stroke term, so they stay 1.04 radians apart as they sweep: 0.54
  // and −0.5 at one end, 0.3 and −0.74 at the other.
  return withBones(standingWorkPose(stroke, 0.9, 0.16), {
    armL: 0.42 + 0.12 * stroke,
    forearmL: -1.12,
    handL: 0.12,
    armR: -0.62 + 0.12 * stroke,
    forearmR: 1.5,
    handR: -0.12,
  });
}
