/*
 * Turns a preset skeleton, whose bind coordinates are fractions of a whole figure, into one that
 * lies over a detected subject. The pose decides first whether the lower bones go and the rest are
 * stretched. Placement must come last, since the cut height is measured on the unplaced skeleton.
 */
import type { Rect } from "../../shell/geometry";
import { bonesFromRoot, type SkeletonDefinition } from "../skeleton/definition";
import { clampBindCoordinate } from "../skeleton/extra-bones";
import type { RigSpecies } from "../species";
import type { PhotoSubjectAnalysis } from "./subject-analysis";

export type SkeletonsBySpecies = Record<RigSpecies, SkeletonDefinition>;

/** A half-body photo ends about here on the whole skeleton. */
const HALF_BODY_CUT_Y = 0.65;

/** Drops the lower bones, with whatever hangs from them, and spreads the rest over the whole height. */
export function squeezeUpperBody(skeleton: SkeletonDefinition): SkeletonDefinition {
  const upper = skeleton.bones.filter(({ bindY }) => bindY < HALF_BODY_CUT_Y);
  const attached = bonesFromRoot({ rootId: skeleton.rootId, bones: upper });
  const kept = upper.filter((bone) => attached.includes(bone));
  // With fewer than three bones left, the whole skeleton serves instead.
  if (kept.length < 3) return skeleton;
  const heights = kept.map(({ bindY }) => bindY);
  const top = Math.min(...heights);
  // The fallback to 1 avoids a division by zero when the kept bones share one height.
  const range = Math.max(...heights) - top || 1;
  const bones = kept.map((bone) => ({ ...bone, bindY: clampBindCoordinate((bone.bindY - top) / range) }));
  return { rootId: skeleton.rootId, bones };
}

export function chooseSpeciesSkeleton({ species, pose }: PhotoSubjectAnalysis, skeletons: SkeletonsBySpecies) {
  return pose === "halfBody" ? squeezeUpperBody(skeletons[species]) : skeletons[species];
}

/**
 * Maps fractions of the region to fractions of the picture: 0.5 in a region from 0.2 with width
 * 0.4 becomes 0.4.
 */
export function placeSkeletonInRegion(skeleton: SkeletonDefinition, region: Rect): SkeletonDefinition {
  const bones = skeleton.bones.map((bone) => ({
    ...bone,
    bindX: region.x + bone.bindX * region.width,
    bindY: region.y + bone.bindY * region.height,
  }));
  return { rootId: skeleton.rootId, bones };
}
