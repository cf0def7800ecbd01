/*
 * Decides whether an animal photo may play skeletal actions and, if not, says why with a code and
 * a message to show. The checks run from the species over the skeleton to the cutout's parts,
 * bindings and quality, and the first failure ends them. Their order matters to callers, since a
 * rig with several faults reports only the earliest.
 */
import { haveDistinctIds } from "../schema-parts";
import { hasBonesOf, type RigBone, type SkeletonDefinition } from "../skeleton/definition";
import { QUADRUPED_SKELETON } from "../skeleton/presets";
import type { RigSpecies } from "../species";
import { ANIMAL_SEGMENT_PARTS } from "./animal-segments";
import { findPart, type RigCutout } from "./cutout";

export interface AnimalRigReadiness {
  ready: boolean;
  code:
    | "unsupported-species"
    | "skeleton-mismatch"
    | "invalid-bone-positions"
    | "cutout-disabled"
    | "incomplete-parts"
    | "invalid-part-binding"
    | "cutout-quality"
    | "ready";
  message: string;
}

export interface AnimalRig {
  species: RigSpecies;
  skeleton: SkeletonDefinition;
  cutout: Pick<RigCutout, "enabled" | "parts" | "torsoPolygon" | "quality">;
}

/**
 * `ready` is derived from the code, so the two can't contradict each other.
 */
const verdict = (code: AnimalRigReadiness["code"], message: string): AnimalRigReadiness => ({
  ready: code === "ready",
  code,
  message,
});

function isWellPlaced({ bindX, bindY, bindRotation, length }: RigBone): boolean {
  // NaN fails these comparisons by itself. The length below does need its own test for finiteness,
  // because Infinity would pass `>= 0`; a length of 0 is accepted.
  const isInPicture = bindX >= 0 && bindX <= 1 && bindY >= 0 && bindY <= 1;
  return isInPicture && Number.isFinite(bindRotation) && Number.isFinite(length) && length >= 0;
}

/** Whether an animal photo may play skeletal actions; the first thing that is wrong decides. */
export function checkAnimalRigReadiness({ species, skeleton, cutout }: AnimalRig): AnimalRigReadiness {
  if (species !== "quadruped" && species !== "rabbit") {
    return verdict("unsupported-species", "当前物种不使用四足动物照片骨骼契约。");
  }
  if (!hasBonesOf(skeleton, QUADRUPED_SKELETON))
    return verdict("skeleton-mismatch", "动物骨架不完整，无法启用四足骨骼动作。");
  if (!skeleton.bones.every(isWellPlaced))
    return verdict("invalid-bone-positions", "动物骨骼坐标无效，请重新绑定照片。");
  if (!cutout.enabled) return verdict("cutout-disabled", "动物拆件未启用，无法让四肢独立跟随骨骼。");
  // The right count and distinct ids, together with the search for every template id below, mean
  // that the parts are exactly those of the template, with none extra or doubled.
  if (cutout.parts.length !== ANIMAL_SEGMENT_PARTS.length || !haveDistinctIds(cutout.parts)) {
    return verdict("incomplete-parts", "动物拆件数量异常，无法保证四肢动作完整。");
  }
  // A part that isn't found gives undefined and fails just like a disabled one.
  if (!ANIMAL_SEGMENT_PARTS.every(({ id }) => findPart(cutout, id)?.enabled)) {
    return verdict("incomplete-parts", "动物四肢拆件不完整，暂不能启用骨骼动作。");
  }
  const isBoundRightly = ANIMAL_SEGMENT_PARTS.every(({ id, boneId, parentBoneId }) => {
    const part = findPart(cutout, id);
    return part?.boneId === boneId && part.parentBoneId === parentBoneId;
  });
  if (!isBoundRightly) return verdict("invalid-part-binding", "动物拆件与骨骼映射不一致，请重新生成绑定。");
  // The limits themselves still pass: a score of 0.52 and an overlap of 0.5, which is two of four
  // leg roots outside the torso.
  if (cutout.torsoPolygon.length < 3 || cutout.quality.score < 0.52 || cutout.quality.limbTorsoOverlap > 0.5) {
    return verdict("cutout-quality", "动物拆件质量不足，暂不启用可能撕裂的骨骼动作。");
  }
  return verdict("ready", "动物骨骼、拆件与动作映射已就绪。");
}
