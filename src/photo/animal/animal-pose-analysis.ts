/*
 * Joins the verdict on an animal's keypoints with the skeleton laid over them, both worked out
 * from the same list.
 */
import type { SkeletonDefinition } from "../../rig/skeleton/definition";
import { fitPhotoQuadrupedSkeleton } from "./fit-quadruped";
import { type AnimalKeypoint, type AnimalSpecies, assessAnimalPose } from "./keypoints";

export interface AnimalPoseAnalysis {
  accepted: boolean;
  landmarks: AnimalKeypoint[];
  confidence: number;
  /** Fitted to the keypoints, accepted or not. */
  skeleton: SkeletonDefinition;
}

export function analyzeKeypoints(
  landmarks: AnimalKeypoint[],
  template: SkeletonDefinition,
  species: AnimalSpecies,
): AnimalPoseAnalysis {
  // The fitting throws unless the list is complete, so a wrong number of keypoints gives no
  // analysis at all.
  return {
    ...assessAnimalPose(landmarks),
    landmarks,
    skeleton: fitPhotoQuadrupedSkeleton(landmarks, template, species),
  };
}
