import type { BoneValues } from "../authoring";

/**
 * A root pose that moves only the body above the legs. The hips hang from the root, so they are turned and shifted
 * back by as much; without that the feet would skate over the floor whenever the figure leans.
 */
export function leanOnPlantedFeet(rotation: number, offsetX = 0, offsetY = 0): BoneValues {
  const hip = [-rotation, -offsetX, 0] as const;
  return { root: [rotation, offsetX, offsetY], hipL: hip, hipR: hip };
}
