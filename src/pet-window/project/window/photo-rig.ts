import { createRigDocument, createRigId } from "../../../rig/document/create";
import { rebaseRigDocument } from "../../../rig/document/edits";
import type { RigDocument } from "../../../rig/document/rig-document";
import { fitSkeletonToPhoto } from "../../../rig/fit/window/fit-skeleton";
import { naturalSize } from "../../../rig/mesh/mesh";
import { DEFAULT_SKELETON_BY_SPECIES } from "../../../rig/skeleton/presets";
import type { RigSpecies } from "../../../rig/species";
import type { Picture } from "../../../shell/window/surface";
import type { FittedSkeleton } from "../../figure/window/body-art";

function originOf(picture: Picture) {
  const { width: imageWidth, height: imageHeight } = naturalSize(picture);
  const now = new Date();
  return { imageWidth, imageHeight, now, rigId: createRigId(now, Math.random) };
}

/** A first rig for the species that was made out in the picture. */
export function rigForDetectedSpecies(picture: Picture, { skeleton, species }: FittedSkeleton): RigDocument {
  return createRigDocument({ ...originOf(picture), skeleton, species, selectionMode: "auto" });
}

/** A rig for the species that the user named. It keeps what still fits of the `current` one. */
export function rigForChosenSpecies(picture: Picture, species: RigSpecies, current: RigDocument | null): RigDocument {
  const { skeleton } = fitSkeletonToPhoto(picture, DEFAULT_SKELETON_BY_SPECIES[species]);
  const options = { ...originOf(picture), species, selectionMode: "explicit" } as const;
  return current ? rebaseRigDocument(current, skeleton, options) : createRigDocument({ ...options, skeleton });
}

/** Whether a model can find the joints of such a creature in a photo. */
export const hasPoseModel = (species: RigSpecies) => ["human", "quadruped", "rabbit"].includes(species);
