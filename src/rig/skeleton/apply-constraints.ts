/*
 * Changes a skeletal pose so that two-bone chains reach for their targets and single bones keep
 * within rotation bounds. The constraint list is walked twice, and each chain is solved against
 * the pose as altered so far, so the order of chains matters. The solver measures the joints
 * through a Skeleton cached per definition, and its rotations are then blended in by weight.
 */
import type { Size } from "../../shell/geometry";
import { clamp, clamp01 } from "../../shell/numbers";
import { clonePose, createBonePose, type SkeletalPose } from "../clips/clip";
import { wrapAngle } from "./affine";
import { isBoneChain, type RigConstraint, type TwoBoneIkConstraint } from "./constraints";
import type { SkeletonDefinition } from "./definition";
import { Skeleton } from "./skeleton";

/** Pixels. Keeps the triangle of the two bones from collapsing into a line. */
const SLACK = 1e-6;

/** Pose rotations in radians. */
export interface TwoBoneIkSolution {
  rootRotation: number;
  midRotation: number;
}

/** Solving runs every frame, and definitions are never changed in place. */
const skeletons = new WeakMap<SkeletonDefinition, Skeleton>();

function skeletonOf(definition: SkeletonDefinition): Skeleton {
  const skeleton = skeletons.get(definition) ?? new Skeleton(definition);
  skeletons.set(definition, skeleton);
  return skeleton;
}

/** The rotations that bring the end joint as near to the target as it can get; null for a broken or empty chain. */
export function solveTwoBoneIk(
  definition: SkeletonDefinition,
  constraint: TwoBoneIkConstraint,
  { width, height }: Size,
  pose: SkeletalPose = {},
): TwoBoneIkSolution | null {
  const skeleton = skeletonOf(definition);
  if (!isBoneChain(constraint, skeleton.bones)) return null;

  const { rootBoneId, midBoneId, endBoneId } = constraint;
  // Both bones are measured at rotation 0, so the result is a full pose rotation, not an addition
  // to the present one. Their offsets stay, because they move the joints.
  const unbent = { ...pose };
  for (const id of [rootBoneId, midBoneId]) unbent[id] = createBonePose(0, pose[id]?.offsetX, pose[id]?.offsetY);
  const frames = skeleton.computeCurrentWorldTransforms(unbent, { x: 0, y: 0, width, height });
  const [root, mid, end] = [rootBoneId, midBoneId, endBoneId].map((id) => frames.get(id));
  if (!root || !mid || !end) return null;

  // Entries 4 and 5 of a frame are its translation, here the joint's position in pixels.
  const upper = { x: mid[4] - root[4], y: mid[5] - root[5] };
  const lower = { x: end[4] - mid[4], y: end[5] - mid[5] };
  const target = { x: constraint.targetX * width - root[4], y: constraint.targetY * height - root[5] };
  const upperLength = Math.hypot(upper.x, upper.y);
  const lowerLength = Math.hypot(lower.x, lower.y);
  if (upperLength <= SLACK || lowerLength <= SLACK) return null;

  const aim = Math.atan2(target.y, target.x);
  const shortest = Math.abs(upperLength - lowerLength) + SLACK;
  // Bones of 100 and 60 can reach from 40 to 160 pixels, so a target 200 away is aimed at with an
  // almost straight chain. The slack also keeps `reach` above 0 for equal bones, as it is divided
  // by below.
  const reach = clamp(Math.hypot(target.x, target.y), shortest, upperLength + lowerLength - SLACK);
  // The law of cosines gives the angle at the root joint: bones of 30 and 40 with a reach of 50
  // give 1800 / 3000 = 0.6, about 53°.
  const openingCosine = (reach ** 2 + upperLength ** 2 - lowerLength ** 2) / (2 * reach * upperLength);
  const upperAngle = aim + Math.acos(clamp(openingCosine, -1, 1)) * constraint.bendDirection;
  const lowerAngle = Math.atan2(
    reach * Math.sin(aim) - upperLength * Math.sin(upperAngle),
    reach * Math.cos(aim) - upperLength * Math.cos(upperAngle),
  );
  const rootRotation = wrapAngle(upperAngle - Math.atan2(upper.y, upper.x));
  // The middle bone inherits the root's turn, so that is taken off: a lower bone that must turn
  // 50° under a root turned 30° gets 20°.
  return { rootRotation, midRotation: wrapAngle(lowerAngle - Math.atan2(lower.y, lower.x) - rootRotation) };
}

/** A copy of the pose with all inverse kinematics applied and then all limits, so that limits always win. */
export function applyRigConstraints(
  pose: SkeletalPose,
  definition: SkeletonDefinition,
  constraints: readonly RigConstraint[],
  layout: Size,
): SkeletalPose {
  const result = clonePose(pose);
  const entry = (boneId: string) => {
    result[boneId] ??= createBonePose();
    return result[boneId];
  };
  const turnTowards = (boneId: string, rotation: number, weight: number) => {
    const bone = entry(boneId);
    // Wrapping the difference takes the shorter way: from 170° to −170° is 20° onward, so a weight
    // of 0.5 adds 10°.
    bone.rotation += wrapAngle(rotation - bone.rotation) * clamp01(weight);
  };

  for (const constraint of constraints) {
    if (!constraint.enabled || constraint.type !== "two-bone-ik") continue;
    const solution = solveTwoBoneIk(definition, constraint, layout, result);
    if (!solution) continue;
    turnTowards(constraint.rootBoneId, solution.rootRotation, constraint.weight);
    turnTowards(constraint.midBoneId, solution.midRotation, constraint.weight);
  }
  for (const constraint of constraints) {
    if (!constraint.enabled || constraint.type !== "rotation-limit") continue;
    const bone = entry(constraint.boneId);
    // With several limits on one bone, the last in the list has the final say.
    bone.rotation = clamp(bone.rotation, constraint.minRotation, constraint.maxRotation);
  }
  return result;
}
