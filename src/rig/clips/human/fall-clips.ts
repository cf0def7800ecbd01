/*
 * Builds the clips for being knocked away, falling and getting up. Each key pairs a pose with an
 * offset that carries the body sideways and down to the floor, so the root's rotation and the
 * offset must be changed together or the body floats or sinks. The way up is shared: both the fall
 * and the get-up clip pass through `risingPose` with shrinking tilt and bend.
 */
import { key, mirrored, pose, restToRest, withBones } from "../authoring";
import type { SkeletalClip, SkeletalPose } from "../clip";
import { guardStancePose, hitRecoilPose } from "./combat-poses";

function knockAwayPose(amount: number): SkeletalPose {
  const arms = { armL: -0.84, forearmL: -1.3, armR: 0.74, forearmR: 1.3 };
  const legs = { thighL: 0.52, shinL: -0.82, footL: 0.2, thighR: -0.44, shinR: 0.72, footR: -0.2 };
  return pose({ root: [-0.92, 0, 2], spineLow: 0.1, spineMid: 0.12, head: -0.34, ...arms, ...legs }, amount);
}

function fallenPose(amount: number): SkeletalPose {
  const arms = { armL: 0.7, forearmL: 0.5, armR: 0.5, forearmR: 0.36 };
  const legs = { thighL: 0.28, shinL: -0.62, footL: 0.2, thighR: -0.18, shinR: 0.46, footR: -0.16 };
  return pose({ root: [1.34, 0, 3], spineMid: -0.05, neck: -0.1, head: -0.2, ...arms, ...legs }, amount);
}

function getUpPose(amount: number): SkeletalPose {
  const arms = { armL: -0.52, forearmL: -0.72, armR: -0.7, forearmR: 0.5 };
  const legs = { thighL: 0.42, shinL: -0.78, footL: 0.24, thighR: -0.34, shinR: 0.66, footR: -0.22 };
  // The root's 1.32 is close to the 1.34 of `fallenPose`, so getting up begins from nearly the
  // same lying angle.
  return pose({ root: [1.32, 0, 4], spineMid: -0.1, neck: -0.1, head: -0.16, ...arms, ...legs }, amount);
}

/** On the way up, with the feet drawn under the body: `tilt` is the root's rotation, `bend` (0..1) that of the knees. */
function risingPose(tilt: number, sink: number, bend: number): SkeletalPose {
  // The hips turn back 0.7 of the root's tilt to bring the legs under the body: at `tilt` 0.72
  // they get −0.504, which leaves the legs only about 0.22 off upright before the knees bend.
  // Spine and head also counter the tilt, by a fifth and a quarter of it.
  return pose({
    root: [tilt, 0, sink],
    spineMid: -0.2 * tilt,
    head: -0.25 * tilt,
    armL: 0.4 * bend,
    forearmL: -0.6 * bend,
    armR: -0.8 * bend,
    forearmR: 0.4 * bend,
    hipL: -0.7 * tilt,
    hipR: -0.7 * tilt,
    ...mirrored({ thigh: 0.45 * bend, shin: -0.85 * bend, foot: 0.36 * bend }),
  });
}

const stumblePose = pose({ root: [0.12, 2, 2], spineMid: -0.08, head: -0.1, ...mirrored({ arm: -0.32 }) });

const fallDownClip = restToRest("fallDown", 2850, [
  key(0.1, stumblePose, 3, 2),
  key(0.22, fallenPose(0.38), 8, 22),
  key(0.34, fallenPose(0.72), -4, 52),
  key(0.43, fallenPose(1), -28, 82),
  key(0.55, fallenPose(1), -30, 84),
  key(0.65, fallenPose(0.92), -24, 78),
  key(0.75, risingPose(0.72, 5, 1), -10, 48),
  key(0.84, risingPose(0.24, 4, 0.7), 1, 19),
  key(0.92, risingPose(0.05, 2, 0.3), 0, 6),
]);

/**
 * The root first tips one way in the recoil, then far the other way in flight, and the last key
 * turns it towards the fall. The x offset grows up to 78 before it drops back to 54.
 */
const knockAwayClip = restToRest("skeletalKnockAway", 1160, [
  key(0.1, hitRecoilPose(1, 0.46), 5, 1),
  key(0.22, knockAwayPose(0.48), 16, -18),
  key(0.36, knockAwayPose(0.78), 34, -42),
  key(0.5, knockAwayPose(1), 52, -56),
  key(0.64, knockAwayPose(0.92), 68, -48),
  key(0.78, knockAwayPose(0.72), 78, -22),
  key(0.9, fallenPose(0.42), 54, 20),
]);

/**
 * `next` names the shorter copy of the fall, so the two names must stay in step. That copy shares
 * its keys with `fallDown`, and since key times are fractions, the key at 0.75 comes at 1260
 * instead of 2137.5.
 */
export const HUMAN_FALL_CLIPS: readonly SkeletalClip[] = [
  { ...knockAwayClip, next: "skeletalFallDown" },
  fallDownClip,
  { ...fallDownClip, name: "skeletalFallDown", duration: 1680 },
  restToRest("skeletalGetUp", 1520, [
    key(0.08, getUpPose(1), -26, 82),
    key(0.22, getUpPose(0.88), -22, 72),
    key(0.38, withBones(getUpPose(0.62), { armL: -0.72, forearmL: -0.9, thighL: 0.54, shinL: -0.9 }), -15, 53),
    key(0.55, risingPose(0.48, 4, 1), -8, 34),
    key(0.7, risingPose(0.2, 3, 0.7), -3, 18),
    key(0.82, guardStancePose(0.35), 0, 6),
    key(0.92, guardStancePose(0.12), 0, 2),
  ]),
];
