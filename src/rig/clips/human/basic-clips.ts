// The states that every companion has, as a human rig plays them.
import { key, looping, mirrored, pose, restToRest } from "../authoring";
import type { SkeletalClip, SkeletalPose } from "../clip";
import { SKELETAL_IDLE_CLIP } from "./idle-clip";
import { SLEEP_CLIP } from "./sleep-clips";
import { SKELETAL_WALK_CLIP } from "./walk-clip";

/**
 * Builds the list of basic clips: jump and drag from keyframes set here, idle, walk and sleep from
 * imported clips. Small pose builders turn one or two numbers into bone values, and `key` places
 * each result at a fraction of the clip's length with an x and y offset, where negative y is up.
 * The jump runs from crouch through the air to crouch again, so a change to the crouch shows at
 * both take-off and landing.
 */
function jumpCrouchPose(depth: number): SkeletalPose {
  const spine = { spineLow: -0.055, spineMid: -0.04, spineHigh: 0.025, neck: 0.025 };
  const limbs = mirrored({ clavicle: 0.035, arm: 0.2, forearm: -0.16, thigh: 0.26, shin: -0.5, foot: 0.22 });
  return pose({ root: [0.025, 0, 4], head: [-0.045, 0, 1.5], ...spine, ...limbs }, depth);
}

/** One fist leads and the other stays at the chest. `reach` is 1 with that fist up; `tuck` (0..1) draws the legs up. */
function jumpAirPose(reach: number, tuck: number): SkeletalPose {
  // The forearm unfolds as the arm rises: 1.5 at `reach` 0, but 1.5 − 1.1 = 0.4 at 1. The jump
  // goes a little past 1, to 1.04, to stretch at the top.
  return pose({
    root: 0.06 * reach,
    spineMid: 0.02,
    head: [0.07 * reach, 0, -1],
    clavicleL: 0.12 * reach,
    armL: 1.9 * reach,
    forearmL: 1.5 - 1.1 * reach,
    armR: -0.25 - 0.2 * tuck,
    forearmR: 1.7,
    thighL: [0.55 * tuck, 0, -5 * tuck],
    shinL: -1.1 * tuck,
    footL: 0.12 * tuck,
    thighR: -0.15 * tuck,
    shinR: 0.5 * tuck,
  });
}

/** Hanging from the cursor; the limbs trail the body's `swing` (−1..1). */
function dragDanglePose(swing: number): SkeletalPose {
  // Both arms swing the same way around a spread of ±0.95: at `swing` 1 armL is 0.65 and armR
  // −1.25.
  return pose({
    root: [0.075 * swing, 1.2 * swing, 1.5],
    spineLow: -0.04 * swing,
    spineMid: -0.05 * swing,
    head: [0.1 * swing, -swing, 1],
    armL: 0.95 - 0.3 * swing,
    forearmL: 0.55 - 0.4 * swing,
    armR: -0.95 - 0.3 * swing,
    forearmR: -0.55 - 0.4 * swing,
    thighL: [0.12 - 0.2 * swing, 0, 2 * swing - 2],
    shinL: -0.16 * swing,
    footL: -0.2 - 0.1 * swing,
    thighR: [-0.12 - 0.2 * swing, 0, -2 * swing - 2],
    shinR: -0.16 * swing,
    footR: 0.2 - 0.1 * swing,
  });
}

/**
 * Each new name comes after the spread, or the imported clip's own name would win. The drag loop
 * has the same pose and offset at 0 and 1, so it restarts without a jump.
 */
export const HUMAN_BASIC_CLIPS: readonly SkeletalClip[] = [
  { ...SKELETAL_IDLE_CLIP, name: "idle" },
  { ...SKELETAL_WALK_CLIP, name: "walk" },
  restToRest("jump", 1350, [
    key(0.12, jumpCrouchPose(0.58), 0, 4),
    key(0.24, jumpCrouchPose(1), 0, 9),
    key(0.35, jumpAirPose(0.9, 0), 0, -24),
    key(0.48, jumpAirPose(1.04, 0.6), 0, -59),
    key(0.57, jumpAirPose(1.04, 1), 0, -65),
    key(0.68, jumpAirPose(1, 0.8), 0, -51),
    key(0.79, jumpAirPose(0.86, 0.15), 0, -22),
    key(0.87, jumpCrouchPose(1.08), 0, 8),
    key(0.94, jumpCrouchPose(0.48), 0, 3),
  ]),
  SLEEP_CLIP,
  looping("drag", 720, [
    key(0, dragDanglePose(-1), -2, -10),
    key(0.22, dragDanglePose(0), 0, -9),
    key(0.5, dragDanglePose(1), 2, -10),
    key(0.78, dragDanglePose(0), 0, -9),
    key(1, dragDanglePose(-1), -2, -10),
  ]),
];
