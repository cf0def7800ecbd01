// The fixed pose in which the cloud is asked to draw an animal.
import type { SkeletonDefinition } from "../../rig/skeleton/definition";
import { QUADRUPED_SKELETON } from "../../rig/skeleton/presets";
import type { AnimalSpecies } from "./keypoints";

export type AnimalFacing = "left" | "right";

/**
 * Keyed by bone id, in fractions of the picture with y growing downwards.
 */
type BindPoints = Readonly<Record<string, readonly [x: number, y: number]>>;

/** Facing left. The ears stay where the quadruped skeleton has them. */
const ANIMAL_REGISTRATION_BIND_POINTS: BindPoints = {
  root: [0.56, 0.53],
  spineBack: [0.7, 0.52],
  spineMid: [0.56, 0.52],
  chest: [0.4, 0.53],
  neck: [0.31, 0.42],
  head: [0.22, 0.3],
  muzzle: [0.1, 0.37],
  tailRoot: [0.77, 0.48],
  tailMid: [0.86, 0.38],
  tailTip: [0.93, 0.22],
  frontLegNear: [0.34, 0.57],
  frontKneeNear: [0.27, 0.73],
  frontPawNear: [0.2, 0.88],
  frontToeNear: [0.17, 0.9],
  frontLegFar: [0.43, 0.58],
  frontKneeFar: [0.43, 0.74],
  frontPawFar: [0.42, 0.89],
  frontToeFar: [0.39, 0.91],
  backLegFar: [0.64, 0.57],
  backKneeFar: [0.66, 0.73],
  backPawFar: [0.65, 0.88],
  backToeFar: [0.62, 0.9],
  backLegNear: [0.75, 0.57],
  backKneeNear: [0.84, 0.72],
  backPawNear: [0.86, 0.88],
  backToeNear: [0.89, 0.9],
};

/**
 * Takes over the general pose and replaces some points, so a change above also reaches the rabbit
 * wherever it has no entry here. Its tail ends at 0.86 instead of 0.93 and rises less.
 */
const RABBIT_REGISTRATION_BIND_POINTS: BindPoints = {
  ...ANIMAL_REGISTRATION_BIND_POINTS,
  head: [0.23, 0.31],
  muzzle: [0.12, 0.37],
  tailRoot: [0.78, 0.48],
  tailMid: [0.83, 0.43],
  tailTip: [0.86, 0.4],
  backLegFar: [0.63, 0.56],
  backKneeFar: [0.67, 0.72],
  backLegNear: [0.75, 0.56],
  backKneeNear: [0.84, 0.71],
  backPawNear: [0.87, 0.88],
};

/**
 * Bones and root are those of the quadruped skeleton; only the bind points differ.
 */
export function buildRegistrationSkeleton(species: AnimalSpecies, facing: AnimalFacing): SkeletonDefinition {
  const points = species === "rabbit" ? RABBIT_REGISTRATION_BIND_POINTS : ANIMAL_REGISTRATION_BIND_POINTS;
  const bones = QUADRUPED_SKELETON.bones.map((bone) => {
    // A bone without an entry keeps its own bind point, and that is mirrored as well when the
    // animal faces right.
    const [x, bindY] = points[bone.id] ?? [bone.bindX, bone.bindY];
    // Facing right, the muzzle's 0.1 becomes 0.9. Heights stay, and near legs remain near, since a
    // mirror image shows the same side to the viewer.
    return { ...bone, bindX: facing === "left" ? x : 1 - x, bindY };
  });
  return { rootId: QUADRUPED_SKELETON.rootId, bones };
}
