// The states that every companion has, as a human rig plays them.
import { key, looping, mirrored, pose, restToRest } from "../authoring";
import type { SkeletalClip, SkeletalPose } from "../clip";
import { SKELETAL_IDLE_CLIP } from "./idle-clip";
import { SKELETAL_WALK_CLIP } from "./walk-clip";

function jumpCrouchPose(depth: number): SkeletalPose {
  const spine = { spineLow: -0.055, spineMid: -0.04, spineHigh: 0.025, neck: 0.025 };
  const limbs = mirrored({ clavicle: 0.035, arm: 0.2, forearm: -0.16, thigh: 0.26, shin: -0.5, foot: 0.22 });
  return pose({ root: [0.025, 0, 4], head: [-0.045, 0, 1.5], ...spine, ...limbs }, depth);
}

/** `arms` is about 1 with the arms thrown up; `tuck` (0..1) draws the legs up. */
function jumpAirPose(arms: number, tuck: number): SkeletalPose {
  return pose({
    spineMid: -0.02,
    head: [0.035, 0, -1],
    ...mirrored({ clavicle: 0.1 * arms, arm: 1.25 * arms, forearm: 0.5 + 0.15 * tuck, hand: 0.1 + 0.25 * tuck }),
    ...mirrored({ thigh: 0.5 * tuck, shin: -0.8 * tuck, foot: 0.12 * tuck }),
  });
}

/** Curled up on one side. `breath` runs from −1 to 1. */
function sideSleepPose(breath: number): SkeletalPose {
  return pose({
    root: [1.48, 0, breath],
    spineLow: 0.03,
    spineMid: [0.02 - 0.012 * breath, 0, -0.6 * breath],
    neck: -0.05,
    head: [-0.13, 0.4 * breath, -0.5 * breath],
    ...mirrored({ clavicle: 0.02 * breath, arm: 0.56, forearm: -1.82, hand: 0.22 }),
    thighL: 0.24,
    shinL: -0.58,
    footL: 0.24,
    thighR: -0.17,
    shinR: 0.44,
    footR: -0.2,
  });
}

/** Hanging from the cursor; the limbs trail the body's `swing` (−1..1). */
function dragDanglePose(swing: number): SkeletalPose {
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

export const HUMAN_BASIC_CLIPS: readonly SkeletalClip[] = [
  { ...SKELETAL_IDLE_CLIP, name: "idle" },
  { ...SKELETAL_WALK_CLIP, name: "walk" },
  restToRest("jump", 1350, [
    key(0.12, jumpCrouchPose(0.58), 0, 4),
    key(0.24, jumpCrouchPose(1), 0, 9),
    key(0.35, jumpAirPose(0.82, 0.1), 0, -24),
    key(0.48, jumpAirPose(1.16, 0.28), 0, -59),
    key(0.57, jumpAirPose(1.2, 0.52), 0, -65),
    key(0.68, jumpAirPose(0.96, 0.72), 0, -51),
    key(0.79, jumpAirPose(0.58, 0.82), 0, -22),
    key(0.87, jumpCrouchPose(1.08), 0, 8),
    key(0.94, jumpCrouchPose(0.48), 0, 3),
  ]),
  looping("sleep", 4200, [
    key(0, sideSleepPose(0), -12, 24, 0.94),
    key(0.25, sideSleepPose(1), -12, 22, 0.96),
    key(0.5, sideSleepPose(0), -12, 24, 0.94),
    key(0.75, sideSleepPose(-1), -12, 26, 0.92),
    key(1, sideSleepPose(0), -12, 24, 0.94),
  ]),
  looping("drag", 720, [
    key(0, dragDanglePose(-1), -2, -10),
    key(0.22, dragDanglePose(0), 0, -9),
    key(0.5, dragDanglePose(1), 2, -10),
    key(0.78, dragDanglePose(0), 0, -9),
    key(1, dragDanglePose(-1), -2, -10),
  ]),
];
