/*
 * Builds the poses for hugging, patting a head and holding binoculars. The closed hug keeps its
 * arms fixed and rocks only the body and head, while the others are weighed as a whole by
 * `amount`.
 */
import { mirrored, pose } from "../authoring";
import type { SkeletalPose } from "../clip";
import { leanOnPlantedFeet } from "./footing";

export function openArmsPose(amount: number): SkeletalPose {
  const arms = mirrored({ clavicle: 0.1, arm: 1.1, forearm: 0.35, hand: 0.15 });
  return pose({ spineMid: [0, 0, -2], head: -0.06, ...arms }, amount);
}

/** The arms closed over the chest. `rock` runs from −1 to 1. */
export function hugPose(rock: number): SkeletalPose {
  const arms = mirrored({ arm: -0.75, forearm: -1.5, hand: -0.3 });
  return pose({ ...leanOnPlantedFeet(0.07 * rock, 1.5 * rock, 2), head: [0.12 * rock, 0, 2], ...arms });
}

/** A hand held out over somebody's head; `press` (0..1) brings it down. */
export function headPatPose(amount: number, press = 0): SkeletalPose {
  // `press` works mostly from the elbow: going from 0 to 1 moves armR from −1.35 to −1.15, but
  // forearmR from −0.45 to 0.3. The hand turns back by 0.7 meanwhile.
  const pattingArm = {
    clavicleR: -0.14,
    armR: -1.35 + 0.2 * press,
    forearmR: -0.45 + 0.75 * press,
    handR: 0.5 - 0.7 * press,
  };
  return pose(
    { spineLow: 0.02, spineMid: 0.03, neck: 0.07, head: 0.1, armL: 0.16, forearmL: -0.24, ...pattingArm },
    amount,
  );
}

export function binocularsPose(amount: number): SkeletalPose {
  const arms = mirrored({ clavicle: 0.12, arm: 1.95, forearm: 2.15, hand: 0.3 });
  return pose({ root: [0.018, 0, 1.5], spineMid: -0.03, neck: 0.015, ...arms }, amount);
}
