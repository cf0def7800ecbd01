/*
 * Builds the keyframes of a wave: a few fixed poses lead into and out of a middle part made with
 * `wavingArmPose`. The rests at both ends are left to `fromRestToRest`.
 */
import { fromRestToRest, key, pose } from "../authoring";
import type { SkeletalKeyframe, SkeletalPose } from "../clip";

/** The right arm raised beside the head. The body sways against the hand. */
export function wavingArmPose(forearm: number, hand: number, sway = 0, arm = -1.08): SkeletalPose {
  // The constant parts lean the body even at sway 0; `sway` only varies that lean.
  return pose({
    root: [-0.012 + 0.01 * sway, -1.2 - 0.35 * sway, 0],
    spineLow: -0.008 - 0.008 * sway,
    spineMid: -0.022 - 0.016 * sway,
    spineHigh: -0.012 - 0.01 * sway,
    neck: -0.02 - 0.012 * sway,
    head: [-0.04 - 0.035 * sway, 0, -0.5],
    shoulderR: [-0.065 + 0.025 * sway, 0, -1.2],
    clavicleR: [-0.095 + 0.025 * sway, 0, -1.4],
    armR: arm + 0.04 * sway,
    forearmR: forearm,
    handR: hand,
    armL: 0.045 + 0.02 * sway,
    forearmL: -0.04 + 0.02 * sway,
  });
}

/** A small dip of the arm, five swings of the forearm, and down again. Every call makes new records. */
export function createWaveKeyframes(): SkeletalKeyframe[] {
  // The arm first moves the wrong way, 0.06 against the −0.48 of `rising`, to wind up for the
  // lift.
  const dip = pose({
    root: [0.008, 0.6, 0],
    spineMid: -0.014,
    head: 0.018,
    clavicleR: [0.018, 0, 0.3],
    armR: 0.06,
    forearmR: -0.08,
    handR: 0.025,
  });
  const rising = pose({
    root: 0.004,
    spineMid: -0.008,
    clavicleR: [-0.045, 0, -0.5],
    armR: -0.48,
    forearmR: -0.58,
    handR: 0.08,
  });
  const sinking = pose({
    spineMid: 0.01,
    head: -0.015,
    clavicleR: [-0.045, 0, -0.6],
    armR: -0.62,
    forearmR: -0.92,
    handR: 0.14,
  });
  // The forearm swings between about −1.1 and −1.55, and the swings shrink from 0.48 to 0.33
  // before it settles at −1.31. The sway changes sign with each full swing, and the hand bends
  // along, so the three must be edited together.
  return fromRestToRest(
    key(0.07, dip, 0, 0.5),
    key(0.16, rising, -0.5, 0),
    key(0.26, wavingArmPose(-1.24, 0.12, -0.35, -1.02), -1, -1.5),
    key(0.37, wavingArmPose(-1.56, -0.08, -0.5, -1.1), -0.8, -2.2),
    key(0.49, wavingArmPose(-1.08, 0.24, 0.58, -1.1), -1.4, -1.8),
    key(0.61, wavingArmPose(-1.54, -0.1, -0.44, -1.11), -0.7, -2.4),
    key(0.72, wavingArmPose(-1.1, 0.22, 0.42, -1.08), -1.3, -1.8),
    key(0.81, wavingArmPose(-1.43, -0.05, -0.18, -1.1), -0.8, -2.2),
    key(0.87, wavingArmPose(-1.31, 0.08, 0, -1.06), -1, -2),
    key(0.93, sinking, 0, -0.5),
    key(0.98, pose({ armR: -0.12, forearmR: -0.22, handR: 0.05 })),
  );
}
