/*
 * Turns a picture of a person into a graded rig. The default human skeleton is first laid over the
 * picture and wrapped in a fresh document, which the local models then refine into the candidate.
 * That candidate is graded against the picture's pixels, read at the same size that the document
 * was created with.
 */
import { createRigDocument, createRigId } from "../../../rig/document/create";
import { fitSkeletonToPhoto } from "../../../rig/fit/window/fit-skeleton";
import { naturalSize } from "../../../rig/mesh/mesh";
import { DEFAULT_HUMAN_RIG_SKELETON } from "../../../rig/skeleton/presets";
import { readPixels } from "../../../rig/window/read-pixels";
import type { Picture } from "../../../shell/window/surface";
import { gradeHumanRig, type HumanPhotoRigAnalysis } from "../verification";
import { type RiggingStage, refinePhotoRigDocument } from "./automatic-rigging";

/** Rigs and grades a person on the standard canvas. A refused rig is a result like any other. */
export async function analyzeHumanPhotoRig(
  picture: Picture,
  onProgress?: (stage: "outline" | RiggingStage) => void,
  signal?: AbortSignal,
): Promise<HumanPhotoRigAnalysis> {
  const size = naturalSize(picture);
  onProgress?.("outline");
  const now = new Date();
  // When no pose is found, refinement keeps the skeleton it is given, so this outline fit is what
  // the candidate then carries.
  const outlined = createRigDocument({
    skeleton: fitSkeletonToPhoto(picture, DEFAULT_HUMAN_RIG_SKELETON).skeleton,
    rigId: createRigId(now, Math.random),
    now,
    selectionMode: "explicit",
    imageWidth: size.width,
    imageHeight: size.height,
    hasAlpha: true,
    cutoutEnabled: false,
  });
  const candidate = await refinePhotoRigDocument(picture, outlined, onProgress, signal);
  // The models take time, so the start's `now` would date the verification before the refinement.
  return gradeHumanRig(candidate, readPixels(picture, size), new Date());
}
