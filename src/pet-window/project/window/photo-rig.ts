import type { CharacterProject } from "../../../character/project/character-project";
import { createRigDocument, createRigId } from "../../../rig/document/create";
import type { RigDocument } from "../../../rig/document/rig-document";
import { fitSkeletonToPhoto } from "../../../rig/fit/window/fit-skeleton";
import { naturalSize } from "../../../rig/mesh/mesh";
import { DEFAULT_SKELETON_BY_SPECIES } from "../../../rig/skeleton/presets";
import type { RigSpecies } from "../../../rig/species";
import type { Picture } from "../../../shell/window/surface";
import type { FittedSkeleton } from "../../figure/window/body-art";

/** A first rig for the species that the photo is known to show, or else for that which was made out in it. */
export function firstPhotoRig(
  picture: Picture,
  project: CharacterProject | null,
  detected: FittedSkeleton,
): RigDocument {
  const known = project?.mode === "photo-rig" ? project.species : undefined;
  const skeleton = known && fitSkeletonToPhoto(picture, DEFAULT_SKELETON_BY_SPECIES[known]).skeleton;
  const { width: imageWidth, height: imageHeight } = naturalSize(picture);
  const now = new Date();
  return createRigDocument({
    species: known ?? detected.species,
    skeleton: skeleton ?? detected.skeleton,
    selectionMode: known ? "explicit" : "auto",
    imageWidth,
    imageHeight,
    now,
    rigId: createRigId(now, Math.random),
  });
}

/** Whether a model can find the joints of such a creature in a photo. */
export const hasPoseModel = (species: RigSpecies) => ["human", "quadruped", "rabbit"].includes(species);
