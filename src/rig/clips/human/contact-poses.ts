import { mirrored, pose } from "../authoring";
import type { SkeletalPose } from "../clip";

export function hugPose(amount: number): SkeletalPose {
  const arms = mirrored({ clavicle: 0.16, arm: 0.92, forearm: -1.72, hand: 0.22 });
  return pose({ root: [0.035, 0, 2], spineMid: -0.04, neck: 0.05, head: 0.09, ...arms }, amount);
}

export function headPatPose(amount: number): SkeletalPose {
  const pattingArm = { clavicleR: -0.14, armR: -1.22, forearmR: 0.82, handR: -0.18 };
  return pose(
    { spineLow: 0.02, spineMid: 0.03, neck: 0.07, head: 0.1, armL: 0.16, forearmL: -0.24, ...pattingArm },
    amount,
  );
}

export function binocularsPose(amount: number): SkeletalPose {
  const arms = mirrored({ clavicle: 0.12, arm: 1.95, forearm: 2.15, hand: 0.3 });
  return pose({ root: [0.018, 0, 1.5], spineMid: -0.03, neck: 0.015, ...arms }, amount);
}
