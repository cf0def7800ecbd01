// The figure faces the viewer whichever way it goes, so it marches: the feet take turns to leave the floor, and the
// one that bears the weight stays where it is. `side` is 1 while the right leg bears it and −1 for the left.
import { type BoneValues, key, looping, pose } from "../authoring";
import type { SkeletalPose } from "../clip";
import { leanOnPlantedFeet } from "./footing";

/** `lean` (−1..1) shifts the weight, `swing` (−1..1) the arms; `lift` (0..1) raises the free leg. */
function stridePose(side: number, lean: number, swing: number, lift: number): SkeletalPose {
  const tilt = side * lean;
  const arms = side * swing;
  const freeSide = side > 0 ? "L" : "R";
  const freeLeg: BoneValues = {
    [`thigh${freeSide}`]: [0.5 * side * lift, 0, -5 * lift],
    [`shin${freeSide}`]: [-0.8 * side * lift, 0, -3 * lift],
    [`foot${freeSide}`]: 0.16 * side * lift,
  };
  return pose({
    ...leanOnPlantedFeet(0.045 * tilt, 2.5 * tilt),
    spineLow: [-0.012 * tilt, 0, 1 - 2 * lift],
    spineMid: [-0.024 * tilt, 0, 0.7 - 1.5 * lift],
    head: [0.028 * tilt, 0, 0.6 - lift],
    shoulderL: [-0.04 * arms, 0, 0.6 * arms],
    shoulderR: [-0.04 * arms, 0, -0.6 * arms],
    armL: 0.04 - 0.26 * arms,
    forearmL: -0.22 - 0.3 * arms,
    handL: -0.08 * arms,
    armR: -0.04 - 0.26 * arms,
    forearmR: 0.22 - 0.3 * arms,
    handR: -0.08 * arms,
    ...freeLeg,
  });
}

/** Both feet are down; the arms still trail the step before. */
export function walkContactPose(side: number): SkeletalPose {
  return stridePose(side, 0, -0.2, 0);
}

/** The free leg is half way up or down. */
export function walkPassingPose(side: number, swing: number): SkeletalPose {
  return stridePose(side, 0.75, swing, 0.55);
}

export function walkLiftPose(side: number): SkeletalPose {
  return stridePose(side, 1, 1, 1);
}

export const SKELETAL_WALK_CLIP = looping("skeletalWalk", 1120, [
  key(0, walkContactPose(1), 0, 1.5),
  key(0.12, walkPassingPose(1, 0.55)),
  key(0.25, walkLiftPose(1), 0, -1.5),
  key(0.38, walkPassingPose(1, 0.8)),
  key(0.5, walkContactPose(-1), 0, 1.5),
  key(0.62, walkPassingPose(-1, 0.55)),
  key(0.75, walkLiftPose(-1), 0, -1.5),
  key(0.88, walkPassingPose(-1, 0.8)),
  key(1, walkContactPose(1), 0, 1.5),
]);
