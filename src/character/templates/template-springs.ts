/*
 * Holds the spring settings for secondary motion: complete ones for four human templates, and
 * lists of candidate bones for quadrupeds and birds. A candidate list may name bones that a given
 * skeleton lacks, so secondaryMotionForSkeleton narrows it to those present and adds the caller's
 * tuning. The complete settings go through no such filter here.
 */
import { boneIdsOf, type SkeletonDefinition } from "../../rig/skeleton/definition";
import type { SecondaryMotionSettings } from "../../rig/springs/secondary-motion";

export type SpringTuning = Pick<SecondaryMotionSettings, "strength" | "stiffness" | "damping">;

const LOWER_ARMS = ["forearmL", "forearmR", "handL", "handR"];
const UPPER_SPINE = ["spineMid", "spineHigh", "neck"];
const CLAVICLES = ["clavicleL", "clavicleR"];
const HAIR_LOCKS = ["hairRootL", "hairTipL", "hairRootR", "hairTipR"];

export const DETECTIVE_SECONDARY_MOTION: SecondaryMotionSettings = {
  enabled: true,
  strength: 0.3,
  stiffness: 120,
  damping: 8,
  boneIds: ["head", ...LOWER_ARMS, "footL", "footR", ...UPPER_SPINE, ...CLAVICLES],
};

/**
 * Takes over the bones of DETECTIVE_SECONDARY_MOTION, so a bone added there swings here too.
 */
export const DETECTIVE_FEMALE_SECONDARY_MOTION: SecondaryMotionSettings = {
  enabled: true,
  strength: 0.36,
  stiffness: 108,
  damping: 9,
  boneIds: [...DETECTIVE_SECONDARY_MOTION.boneIds, ...HAIR_LOCKS],
};

/**
 * Unlike the other human settings, this one leaves arms and clavicles out.
 */
export const FASHION_GIRL_SECONDARY_MOTION: SecondaryMotionSettings = {
  enabled: true,
  strength: 0.24,
  stiffness: 126,
  damping: 12,
  boneIds: ["head", ...UPPER_SPINE, ...HAIR_LOCKS],
};

export const RED_SCARF_SECONDARY_MOTION: SecondaryMotionSettings = {
  enabled: true,
  strength: 0.28,
  stiffness: 132,
  damping: 11,
  boneIds: ["head", ...LOWER_ARMS, ...UPPER_SPINE, ...CLAVICLES, "scarfRoot", "scarfMid", "scarfTip"],
};

export const QUADRUPED_SPRING_BONE_IDS = [
  "head",
  "earNear",
  "earTipNear",
  "earFar",
  "earTipFar",
  "maneRoot",
  "maneTip",
  "quillRoot",
  "quillTip",
  "tailRoot",
  "tailMid",
  "tailTip",
  "scarfRoot",
  "scarfTip",
];

export const BIRD_SPRING_BONE_IDS = [
  "head",
  "beakTip",
  "crestRoot",
  "crestTip",
  "wingL",
  "wingTipL",
  "wingFeatherL",
  "wingR",
  "wingTipR",
  "wingFeatherR",
  "tailRoot",
  "tailTip",
  "tailFan",
  "scarfRoot",
  "scarfTip",
];

/** Lets those of `boneIds` swing that the skeleton has. */
export function secondaryMotionForSkeleton(
  skeleton: SkeletonDefinition,
  boneIds: readonly string[],
  tuning: SpringTuning,
): SecondaryMotionSettings {
  const present = boneIdsOf(skeleton);
  // Keeps the order of the list. boneIds stands after the spread, so a whole settings object
  // passed as tuning cannot replace the filtered list. If no bone is present, the list is empty
  // while enabled stays true.
  return { enabled: true, ...tuning, boneIds: boneIds.filter((id) => present.has(id)) };
}
