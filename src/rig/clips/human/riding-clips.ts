/*
 * Takes the figure into the saddle, lets it ride in a loop and brings it down again. The mount
 * hands over to the ride through `next`, and its last keyframe equals the first of the ride in
 * pose and offset (bounce 0, shifted down by 12), so the change can't be seen. Edit these
 * together, along with the ride's last keyframe.
 */
import { key, looping, mirrored, oneShot, pose, restToRest, withBones } from "../authoring";
import type { SkeletalClip, SkeletalPose } from "../clip";
import { guardStancePose } from "./combat-poses";

/** Astride with the reins in both hands. `bounce` runs from −1 to 1. */
function horseRidePose(bounce = 0): SkeletalPose {
  return pose({
    root: [0.035 * bounce, 1.5 * bounce, 0],
    spineMid: [-0.06 * bounce, 0, 1.5 * bounce],
    head: [0.1 * bounce, 0, 2 * bounce],
    ...mirrored({ clavicle: -0.08 * bounce, arm: 0.56, forearm: -1.46, hand: 0.22 }),
    ...mirrored({ thigh: 0.86, shin: -1.18, foot: 0.32 }),
  });
}

// The way into the saddle; dismounting passes through the same poses backwards.
const reachingForReins = withBones(guardStancePose(0.1), { armR: -0.32, forearmR: 0.58 });
/**
 * Used as it is when dismounting and as the base of `holdingSaddle` when mounting, so a change
 * shows in both clips.
 */
const footInStirrup = pose({ root: -0.08, spineLow: 0.06, thighL: 0.62, shinL: -0.9, thighR: 0.04, shinR: 0.08 });
const holdingSaddle = withBones(footInStirrup, { armL: 1, forearmL: -0.5, armR: -0.3, forearmR: 1.2 });
const pullingUp = pose({
  root: -0.22,
  spineLow: 0.12,
  armL: 1.2,
  forearmL: -0.9,
  armR: -0.2,
  forearmR: 1.5,
  thighL: 1.05,
  shinL: -1.3,
  thighR: -0.1,
  shinR: 0.5,
});
/**
 * Built on the riding pose, so the left leg is already astride while the right one is still on its
 * way: its thigh goes from 0.34 here to −0.3 in `settling` and ends at −0.86.
 */
const swingingOver = withBones(horseRidePose(-0.5), {
  root: -0.38,
  thighR: 0.34,
  shinR: -0.58,
  armL: 0.82,
  forearmL: -1.18,
});
const settling = withBones(horseRidePose(-0.25), { thighR: -0.3, shinR: 0.48, armR: -0.82 });

/**
 * Written with both ends, because it starts at rest but ends seated; `restToRest` would not fit.
 */
const mountKeyframes = [
  key(0),
  key(0.12, reachingForReins, 0, 1),
  key(0.28, holdingSaddle, -8, 8),
  key(0.46, pullingUp, -24, 26),
  key(0.64, swingingOver, -12, 20),
  key(0.82, settling, -3, 10),
  key(0.94, horseRidePose(-0.12), -1, 11),
  key(1, horseRidePose(0), 0, 12),
];

export const HUMAN_RIDING_CLIPS: readonly SkeletalClip[] = [
  oneShot("skeletalMountHorse", 1580, mountKeyframes, { next: "skeletalHorseRide" }),
  looping("skeletalHorseRide", 920, [
    key(0, horseRidePose(0), 0, 12),
    key(0.18, horseRidePose(-0.5), -1, 5),
    key(0.36, horseRidePose(0.35), 1, 9),
    key(0.54, horseRidePose(0.62), 2, 14),
    key(0.72, horseRidePose(-0.25), 0, 7),
    key(0.86, horseRidePose(-0.35), -1, 6),
    key(1, horseRidePose(0), 0, 12),
  ]),
  restToRest("skeletalDismountHorse", 1580, [
    key(0.08, horseRidePose(0), 0, 12),
    key(0.22, settling, -3, 10),
    key(0.38, swingingOver, -12, 20),
    key(0.54, pullingUp, -24, 26),
    key(0.7, footInStirrup, -16, 12),
    key(0.84, guardStancePose(0.24), -5, 4),
    key(0.94, guardStancePose(0.08), -1, 1),
  ]),
];
