import { createRigId } from "../../../rig/document/create";
import { fitSkeletonToPhoto } from "../../../rig/fit/window/fit-skeleton";
import { naturalSize } from "../../../rig/mesh/mesh";
import { QUADRUPED_SKELETON } from "../../../rig/skeleton/presets";
import { readPixels } from "../../../rig/window/read-pixels";
import type { Picture } from "../../../shell/window/surface";
import type { AnimalSpecies } from "../keypoints";
import { type AnimalFacing, buildRegistrationSkeleton } from "../registration-skeleton";
import { type AnimalPhotoRigDraft, draftAnimalRig } from "../rig-draft";
import { findAnimalKeypoints } from "./animal-pose";

interface Options {
  /** For a picture that the cloud has drawn in the registration pose. */
  registrationFacing?: AnimalFacing;
  requireSeparatedLimbs?: boolean;
  signal?: AbortSignal;
}

/** Rigs a normalized cut-out. A picture that gives no usable rig is no failure: its draft is not `accepted`. */
export async function buildAnimalPhotoRig(
  picture: Picture,
  species: AnimalSpecies,
  { registrationFacing, requireSeparatedLimbs = false, signal }: Options = {},
): Promise<AnimalPhotoRigDraft> {
  const template = registrationFacing
    ? buildRegistrationSkeleton(species, registrationFacing)
    : fitSkeletonToPhoto(picture, QUADRUPED_SKELETON).skeleton;
  const landmarks = await findAnimalKeypoints(picture, signal);
  const now = new Date();
  return draftAnimalRig({
    picture: readPixels(picture, naturalSize(picture)),
    species,
    landmarks,
    template,
    requireSeparatedLimbs,
    rigId: createRigId(now, Math.random),
    now,
  });
}
