import { walksOnAllFours } from "../../character/overlays/conditions";
import type { SkeletalPose } from "../../rig/clips/clip";
import { adaptAnimalPose } from "../../rig/cutout/animal-pose";
import { correctPhotoPose, type PhotoPoseInput, shouldApplyNeutralCorrection } from "../../rig/cutout/photo-pose";
import type { RigClip } from "../../rig/document/rig-clip";
import { applyRigConstraints } from "../../rig/skeleton/apply-constraints";
import type { RigConstraint } from "../../rig/skeleton/constraints";
import type { ImageLayout } from "../../rig/skeleton/image-layout";
import type { RigSpecies } from "../../rig/species";

interface PhotoPosture extends Omit<PhotoPoseInput, "isPhotoProject" | "applyNeutralCorrection"> {
  layout: ImageLayout;
  species: RigSpecies;
  constraints: readonly RigConstraint[];
  clips: readonly RigClip[];
}

/** The pose of a clip, limited to what a photo can show: on the desktop and in the rig editor alike. */
export function fitPoseToPhoto({ species, constraints, clips, ...input }: PhotoPosture): SkeletalPose {
  const { state, skeleton, layout } = input;
  const constrain = (pose: SkeletalPose) => applyRigConstraints(pose, skeleton, constraints, layout);
  // An animal's one mesh would fold, whatever its user has pinned.
  if (walksOnAllFours(species)) return adaptAnimalPose(constrain(input.poses), state);
  const applyNeutralCorrection = shouldApplyNeutralCorrection(state, clips);
  // Last, so that a pinned hand stays where the user has put it in every action.
  return constrain(correctPhotoPose({ ...input, isPhotoProject: true, applyNeutralCorrection }));
}
