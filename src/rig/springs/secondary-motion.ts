/*
 * Defines the settings for spring motion and fits their bone list to a skeleton. The schema checks
 * shape and ranges, and the two bone lists say which bones get springs by default and, in the
 * spring tuning, how soft those are. Merging adds the defaults to a rig's own choice and then
 * passes the result through the filter, which drops repeats and absent bones.
 */
import { z } from "zod";
import { areDistinct, between } from "../../shell/value-schemas";
import { fractionSchema, matches } from "../schema-parts";
import { boneIdsOf, type SkeletonDefinition } from "../skeleton/definition";

/**
 * The upper bounds also keep `SpringBones.update` stable at its longest step of 1/30 s. Trunk
 * bones come closest to the edge: their factors turn 300 and 40 into 312.5 and about 41.7 per unit
 * of mass. Before raising a bound, check that step again.
 */
export const secondaryMotionSchema = z.object({
  enabled: z.boolean(),
  /** The share of a spring's lag that is added to the pose. */
  strength: fractionSchema,
  stiffness: between(20, 300),
  damping: between(1, 40),
  boneIds: z.array(z.string()).refine(areDistinct),
});

export type SecondaryMotionSettings = z.infer<typeof secondaryMotionSchema>;

/**
 * Names from several body plans stand together here; those a skeleton lacks are dropped later.
 * Being listed here also gives a bone the softer factors in `factorsFor`.
 */
export const SPRING_APPENDAGE_BONES: readonly string[] = [
  ...["head", "headTop", "tail", "tailRoot", "tailMid", "tailTip", "earL", "earR", "earNear", "earFar"],
  ...["maneRoot", "maneTip", "quillRoot", "quillTip", "crestRoot", "crestTip", "wingL", "wingR"],
  ...["forearmL", "forearmR", "handL", "handR", "tailFin", "wingTipL", "wingTipR", "footL", "footR"],
  ...["hairRootL", "hairTipL", "hairRootR", "hairTipR", "coatTailL", "coatHemL", "coatTailR", "coatHemR"],
  ...["scarfRoot", "scarfMid", "scarfTip"],
];

/**
 * These bones get the stiffer, heavier factors, so the body sways less freely than what hangs from
 * it.
 */
export const SPRING_TRUNK_BONES: readonly string[] = [
  ...["spineMid", "spineHigh", "spineLow", "spineFront", "spineBack", "chest", "bodyFront", "bodyBack"],
  ...["neck", "clavicleL", "clavicleR", "shoulderL", "shoulderR"],
];

/**
 * No id occurs in both lists, so defaults drawn from here satisfy the schema's demand for distinct
 * bones.
 */
export const SPRING_ELIGIBLE_BONES: readonly string[] = [...SPRING_APPENDAGE_BONES, ...SPRING_TRUNK_BONES];

export function createDefaultSecondaryMotion(skeletonBoneIds: Iterable<string>): SecondaryMotionSettings {
  const present = new Set(skeletonBoneIds);
  // Filtering the eligible list, not the skeleton, fixes the order and ignores repeated input. The
  // snake preset yields just `head` and `tail`, as its numbered spine bones are not eligible.
  const boneIds = SPRING_ELIGIBLE_BONES.filter((id) => present.has(id));
  return { enabled: true, strength: 0.3, stiffness: 120, damping: 8, boneIds };
}

export function isValidSecondaryMotion(
  settings: unknown,
  boneIds: ReadonlySet<string>,
): settings is SecondaryMotionSettings {
  // The schema check has to come first: until it passes, `settings` may be anything and `boneIds`
  // may not exist.
  return matches(secondaryMotionSchema, settings) && settings.boneIds.every((id) => boneIds.has(id));
}

/** The settings without repeated bones and without those that the skeleton lacks. */
export function filterSecondaryMotionBones(
  settings: SecondaryMotionSettings,
  skeleton: SkeletonDefinition,
): SecondaryMotionSettings {
  const present = boneIdsOf(skeleton);
  // A set keeps the first of equal ids in its place, so the order of the settings survives.
  return { ...settings, boneIds: [...new Set(settings.boneIds)].filter((id) => present.has(id)) };
}

/** The settings' own bones, followed by the skeleton's default spring bones that they lack. */
export function mergeSecondaryMotionBones(
  settings: SecondaryMotionSettings,
  skeleton: SkeletonDefinition,
): SecondaryMotionSettings {
  const defaults = createDefaultSecondaryMotion(boneIdsOf(skeleton));
  // For a snake whose settings list `tail`, the joined list is `tail`, `head`, `tail`, and the
  // filter reduces it to `tail`, `head`.
  return filterSecondaryMotionBones({ ...settings, boneIds: [...settings.boneIds, ...defaults.boneIds] }, skeleton);
}
