/*
 * Loops one breath over four seconds through four poses a quarter apart. The trunk is lifted in
 * steps up to the full breath and let down again, with a slight lean one way while breathing in
 * and the other way while breathing out. The rotations stay within a few hundredths, so small
 * edits show.
 */
import { key, looping, pose } from "../authoring";
import { ANIMATION_EASINGS } from "../easings";
import { leanOnPlantedFeet } from "./footing";

/**
 * Serves as both the first and the last keyframe, which closes the loop without a jump.
 */
const breathedOut = pose({ armL: 0.02, forearmL: 0.01, armR: -0.02, forearmR: -0.01 });

const breathingIn = pose({
  ...leanOnPlantedFeet(0.003, 0.2),
  spineLow: [0.005, 0, -1],
  spineMid: [0.008, 0, -0.8],
  spineHigh: [0.005, 0, -0.3],
  neck: -0.003,
  head: [-0.01, 0.1, -0.3],
  chest: [0.01, 0, -0.5],
  waist: [0.003, 0, -0.3],
  shoulderL: [0.005, 0, -0.3],
  shoulderR: [-0.005, 0, -0.3],
  clavicleL: 0.005,
  clavicleR: -0.005,
  armL: [0.03, 0, -0.3],
  forearmL: 0.02,
  handL: 0.01,
  armR: [-0.03, 0, -0.3],
  forearmR: -0.02,
  handR: -0.01,
  thighL: 0.003,
  thighR: -0.003,
});

/**
 * The highest point of the breath: `spineLow` is shifted by −2 here, against −1 before and −0.8
 * after. Root and hips are left out, so the lean passes through the middle.
 */
const breathedIn = pose({
  spineLow: [-0.003, 0, -2],
  spineMid: [-0.005, 0, -1.5],
  spineHigh: [-0.003, 0, -0.5],
  neck: 0.003,
  head: [0.008, -0.1, -0.5],
  chest: [-0.008, 0, -1],
  waist: [-0.003, 0, -0.5],
  shoulderL: [-0.003, 0, -0.5],
  shoulderR: [0.003, 0, -0.5],
  clavicleL: -0.003,
  clavicleR: 0.003,
  armL: [0.025, 0, -0.5],
  forearmL: 0.015,
  handL: 0.005,
  armR: [-0.035, 0, -0.5],
  forearmR: -0.025,
  handR: -0.01,
  shinL: 0.003,
  shinR: -0.003,
});

/**
 * The lean is that of `breathingIn` with its signs turned, again with the hips countering it.
 */
const breathingOut = pose({
  ...leanOnPlantedFeet(-0.003, -0.2),
  spineLow: [-0.005, 0, -0.8],
  spineMid: [-0.008, 0, -0.5],
  spineHigh: [-0.005, 0, -0.2],
  neck: 0.005,
  head: [0.01, 0.1, -0.2],
  chest: [-0.005, 0, -0.3],
  waist: [-0.003, 0, -0.2],
  shoulderL: [-0.005, 0, -0.2],
  shoulderR: [0.005, 0, -0.2],
  clavicleL: -0.005,
  clavicleR: 0.005,
  armL: [0.015, 0, -0.2],
  forearmL: 0.01,
  armR: [-0.02, 0, -0.2],
  forearmR: -0.01,
  thighL: -0.003,
  thighR: 0.003,
});

/** Only the trunk rises with the breath: the boots stay on the floor. */
export const SKELETAL_IDLE_CLIP = looping(
  "skeletalIdle",
  4000,
  [key(0, breathedOut), key(0.25, breathingIn), key(0.5, breathedIn), key(0.75, breathingOut), key(1, breathedOut)],
  ANIMATION_EASINGS.easeInOut,
);
