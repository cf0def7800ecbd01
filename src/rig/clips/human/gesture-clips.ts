/*
 * Sets the timing of the greeting, kiss, salute, punch and bow. Each key takes a fraction of the
 * clip's duration, a pose and, where the whole figure shifts, a horizontal and a vertical offset.
 * The lists given to `restToRest` begin after 0 and stop before 1, so they hold only what happens
 * between the two rests.
 */
import { key, oneShot, restToRest, withBones } from "../authoring";
import { blowKissPose, bowPose, salutePose } from "./gesture-poses";
import { punchGuardPose, punchStrikePose } from "./sparring-poses";
import { createWaveKeyframes } from "./wave";

/**
 * `greet` and `skeletalWave` are the same motion under two names. Each calls `createWaveKeyframes`
 * for itself, so they share no keyframe records.
 */
export const GREET_CLIP = oneShot("greet", 2100, createWaveKeyframes());

export const SKELETAL_WAVE_CLIP = oneShot("skeletalWave", 2100, createWaveKeyframes());

export const BLOW_KISS_CLIP = restToRest("blowKiss", 2450, [
  key(0.1, blowKissPose(0.35, 1.1, 0.1, 0.04, -0.8), -1, 1),
  key(0.22, blowKissPose(1.1, 2.15, 0.1, 0.1, -0.35), -1, -1),
  key(0.34, blowKissPose(1.18, 2.1, 0.16, 0.13, 0.12), 0, -2),
  key(0.44, blowKissPose(-0.6, 0.9, 0.3, 0.05, 0.9), 3, -2),
  key(0.55, blowKissPose(-1.4, -0.4, -0.3, -0.01, 1), 5, -1),
  key(0.66, blowKissPose(-1.35, -0.5, -0.1, -0.02, 0.72), 3, 0),
  key(0.78, blowKissPose(-0.9, -0.4, -0.14, 0.02, 0.2), 1, 1),
  key(0.91, blowKissPose(-0.18, -0.15, 0.05, 0.01, 0)),
]);

/**
 * On the way up the forearm and hand trail the arm (0.5, 0.18, 0.04 at 0.2); on the way down the
 * arm drops first (0.58, 0.74, 0.92 at 0.83).
 */
export const SALUTE_CLIP = restToRest("salute", 2250, [
  key(0.1, salutePose(0.22, 0.04, 0)),
  key(0.2, salutePose(0.5, 0.18, 0.04), 0, -1),
  key(0.3, salutePose(0.8, 0.58, 0.26), 0, -1),
  key(0.4, salutePose(1, 0.9, 0.68), 0, -2),
  key(0.5, salutePose(1, 1, 1), 0, -2),
  key(0.62, withBones(salutePose(1, 1, 0.86), { handR: 0.15 }), 0, -2),
  key(0.72, salutePose(0.96, 0.92, 1), 0, -2),
  key(0.83, salutePose(0.58, 0.74, 0.92), 0, -1),
  key(0.93, salutePose(0.16, 0.38, 0.62)),
  key(0.98, salutePose(0.02, 0.1, 0.26)),
]);

/**
 * The hand reaches full weight at 0.55, the arm already at 0.49, so the fist lands 111 ms late.
 */
export const PUNCH_CLIP = restToRest("punch", 1850, [
  key(0.1, punchGuardPose(0.34), 0, 1),
  key(0.22, punchGuardPose(0.82), -1, 2),
  key(
    0.34,
    withBones(punchGuardPose(1), { clavicleR: [-0.07, 0, 1], armR: -0.25, forearmR: 2.35, handR: -0.2 }),
    -2,
    2,
  ),
  key(0.42, punchStrikePose(0.7, 0.34, 0.08), 3, 1),
  key(0.49, punchStrikePose(1, 1, 0.62), 8, 0),
  key(0.55, punchStrikePose(0.98, 1, 1), 7, 0),
  key(0.63, punchStrikePose(0.56, 0.46, 0.82), 2, 1),
  key(0.72, withBones(punchGuardPose(1), { forearmR: 2.1, handR: -0.22 }), -1, 2),
  key(0.84, punchGuardPose(0.56), 0, 1),
  key(0.94, punchGuardPose(0.18)),
  key(0.98, punchGuardPose(0.04)),
]);

/**
 * Equal poses and offsets at 0.42 and 0.62 hold the bow for 440 ms.
 */
export const BOW_CLIP = restToRest("bow", 2200, [
  key(0.18, bowPose(0.28), 0, 1),
  key(0.42, bowPose(1), 0, 4),
  key(0.62, bowPose(1), 0, 4),
  key(0.78, bowPose(0.72), 0, 3),
  key(0.92, bowPose(0.2)),
]);
