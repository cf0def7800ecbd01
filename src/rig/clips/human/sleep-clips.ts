import { key, looping, mirrored, pose } from "../authoring";
import type { SkeletalPose } from "../clip";

/** Curled up on one side, the head propped on a pillow and a hand by the cheek. `breath` runs from −1 to 1. */
function sideSleepPose(breath: number): SkeletalPose {
  return pose({
    root: 1.3,
    spineLow: [-0.06, -0.5 * breath, 0],
    spineMid: [-0.08 - 0.012 * breath, -0.6 * breath, -0.7 * breath],
    spineHigh: -0.06,
    neck: -0.08,
    head: [-0.14 + 0.022 * breath, 0.6 * breath, -2 + 0.3 * breath],
    clavicleL: 0.05 * breath,
    armL: -0.3,
    forearmL: -1 - 0.05 * breath,
    handL: -0.2,
    armR: -0.55,
    forearmR: -1.7,
    handR: 0.2,
    thighL: [-0.62, 2, -3],
    shinL: 1.05,
    footL: 0.1,
    thighR: [-0.3, 0, -1],
    shinR: 0.75,
    footR: 0.1,
  });
}

/** On the way up from the pillow, pushing with the lower arm; the heavy head comes last. */
const proppedUp = pose({
  root: 0.55,
  spineMid: -0.08,
  neck: 0.06,
  head: [0.16, 0, 2],
  armL: -0.2,
  forearmL: -1.2,
  armR: -0.5,
  forearmR: 0.2,
  thighL: [0.3, 0, -3],
  shinL: 0.3,
  thighR: [0.45, 0, -2],
  shinR: 0.3,
});

/** On the edge of the seat with dangling legs. `stretch` (0..1) reaches for the ceiling. */
function sittingUp(stretch: number): SkeletalPose {
  return pose({
    root: -0.05 * stretch,
    spineMid: [0, 0, 2 - 4 * stretch],
    head: [-0.1 * stretch, 0, 2 - 3 * stretch],
    ...mirrored({ arm: 0.1 + 1.9 * stretch, forearm: -0.5 + 0.9 * stretch }),
    ...mirrored({ thigh: [0.2 + 0.15 * stretch, 0, -7], shin: -0.15 }),
  });
}

const hopping = pose(mirrored({ arm: 0.45, forearm: 0.3, thigh: [0.2, 0, -2], shin: -0.3 }));
const landing = pose({
  root: [0, 0, 4],
  head: [0.03, 0, 2.5],
  ...mirrored({ arm: 0.15, thigh: [0.26, 0, -2], shin: -0.5, foot: 0.22 }),
});

/** The breath is drawn in more quickly than it is let out. */
export const SLEEP_CLIP = looping("sleep", 4200, [
  key(0, sideSleepPose(-1), -12, 24),
  key(0.2, sideSleepPose(0), -12, 24),
  key(0.4, sideSleepPose(1), -12, 24),
  key(0.68, sideSleepPose(-0.2), -12, 24),
  key(1, sideSleepPose(-1), -12, 24),
]);

/**
 * From the pillow to the floor. It is no state: it is shown before whatever has ended the sleep, and backwards before a
 * sleep begins.
 */
export const WAKING_CLIP = {
  duration: 1100,
  keyframes: [
    key(0, sideSleepPose(0)),
    key(0.17, proppedUp),
    key(0.3, sittingUp(0.2)),
    key(0.43, sittingUp(0.95)),
    key(0.54, sittingUp(1)),
    key(0.65, sittingUp(0)),
    key(0.77, hopping, 0, -34),
    key(0.89, landing),
    key(1),
  ],
};
