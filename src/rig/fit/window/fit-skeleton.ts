/*
 * Finds the subject of a picture on a small copy and lays a skeleton over it. Because the analysis
 * answers in fractions, its region applies to the picture at full size without conversion.
 */
import type { Picture } from "../../../shell/window/surface";
import { naturalSize } from "../../mesh/mesh";
import type { SkeletonDefinition } from "../../skeleton/definition";
import { readPixels, scaledSize } from "../../window/read-pixels";
import { chooseSpeciesSkeleton, placeSkeletonInRegion, type SkeletonsBySpecies } from "../place-skeleton";
import { analyzeThumbnail, defaultSubjectAnalysis, type PhotoSubjectAnalysis } from "../subject-analysis";

const THUMBNAIL_SIDE = 150;

export function analyzeSubject(picture: Picture): PhotoSubjectAnalysis {
  const size = naturalSize(picture);
  // A picture without a size would make the scale below infinite.
  if (size.width <= 0 || size.height <= 0) return defaultSubjectAnalysis();
  // The longer side becomes 150: a 600 × 300 picture is scaled by 0.25.
  const scale = THUMBNAIL_SIDE / Math.max(size.width, size.height);
  return analyzeThumbnail(readPixels(picture, scaledSize(size, scale)));
}

/** Lays a first skeleton over the subject: that of the detected species when `bySpecies` is given, else `skeleton`. */
export function fitSkeletonToPhoto(picture: Picture, skeleton: SkeletonDefinition, bySpecies?: SkeletonsBySpecies) {
  // Detection runs even when the caller chose the skeleton, since its region is still needed for
  // placement.
  const detection = analyzeSubject(picture);
  const chosen = bySpecies ? chooseSpeciesSkeleton(detection, bySpecies) : skeleton;
  return { skeleton: placeSkeletonInRegion(chosen, detection.region), detection };
}
