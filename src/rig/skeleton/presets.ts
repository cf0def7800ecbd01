// Each row: id, parent, x, y, rest rotation, length.
import type { RigSpecies } from "../species";
import { createBone, type SkeletonDefinition } from "./definition";
import { addAuxiliaryBones } from "./extra-bones";

/** Faces the viewer; "L" bones lie on the left of the picture. */
export const DEFAULT_HUMAN_SKELETON: SkeletonDefinition = {
  rootId: "root",
  bones: [
    createBone("root", null, 0.5, 0.5, 0, 0.04),
    createBone("spineLow", "root", 0.5, 0.42, 0, 0.06),
    createBone("spineMid", "spineLow", 0.5, 0.32, 0, 0.06),
    createBone("spineHigh", "spineMid", 0.5, 0.22, 0, 0.04),
    createBone("neck", "spineHigh", 0.5, 0.16, 0, 0.03),
    createBone("head", "neck", 0.5, 0.09, 0, 0.07),
    createBone("headTop", "head", 0.5, 0.02, 0, 0.03),
    createBone("clavicleL", "spineHigh", 0.38, 0.2, 0.2, 0.05),
    createBone("armL", "clavicleL", 0.3, 0.24, 0.1, 0.1),
    createBone("forearmL", "armL", 0.27, 0.36, 0.05, 0.09),
    createBone("handL", "forearmL", 0.26, 0.46, 0, 0.04),
    createBone("clavicleR", "spineHigh", 0.62, 0.2, -0.2, 0.05),
    createBone("armR", "clavicleR", 0.7, 0.24, -0.1, 0.1),
    createBone("forearmR", "armR", 0.73, 0.36, -0.05, 0.09),
    createBone("handR", "forearmR", 0.74, 0.46, 0, 0.04),
    createBone("hipL", "root", 0.44, 0.52, 0.02, 0.04),
    createBone("thighL", "hipL", 0.42, 0.62, 0, 0.12),
    createBone("shinL", "thighL", 0.41, 0.76, 0, 0.12),
    createBone("footL", "shinL", 0.4, 0.92, 0.3, 0.05),
    createBone("hipR", "root", 0.56, 0.52, -0.02, 0.04),
    createBone("thighR", "hipR", 0.58, 0.62, 0, 0.12),
    createBone("shinR", "thighR", 0.59, 0.76, 0, 0.12),
    createBone("footR", "shinR", 0.6, 0.92, -0.3, 0.05),
    createBone("shoulderL", "spineHigh", 0.34, 0.19, 0, 0.03),
    createBone("shoulderR", "spineHigh", 0.66, 0.19, 0, 0.03),
    createBone("chest", "spineMid", 0.5, 0.27, 0, 0.04),
    createBone("waist", "spineLow", 0.5, 0.46, 0, 0.03),
  ],
};

/** Faces left; "Near" limbs are those nearer the viewer. */
export const QUADRUPED_SKELETON: SkeletonDefinition = {
  rootId: "root",
  bones: [
    createBone("root", null, 0.55, 0.57, 0, 0.06),
    createBone("spineBack", "root", 0.68, 0.56, 0, 0.11),
    createBone("spineMid", "root", 0.55, 0.55, 0, 0.11),
    createBone("chest", "spineMid", 0.41, 0.54, 0, 0.1),
    createBone("neck", "chest", 0.34, 0.45, 0, 0.08),
    createBone("head", "neck", 0.25, 0.32, 0, 0.13),
    createBone("muzzle", "head", 0.13, 0.39, 0, 0.08),
    createBone("earNear", "head", 0.27, 0.18, 0, 0.08),
    createBone("earTipNear", "earNear", 0.28, 0.1, 0, 0.07),
    createBone("earFar", "head", 0.2, 0.21, 0, 0.07),
    createBone("earTipFar", "earFar", 0.17, 0.14, 0, 0.06),
    createBone("tailRoot", "spineBack", 0.76, 0.55, 0, 0.09),
    createBone("tailMid", "tailRoot", 0.85, 0.47, 0, 0.11),
    createBone("tailTip", "tailMid", 0.91, 0.36, 0, 0.1),
    createBone("frontLegFar", "chest", 0.38, 0.65, 0, 0.1),
    createBone("frontKneeFar", "frontLegFar", 0.37, 0.78, 0, 0.09),
    createBone("frontPawFar", "frontKneeFar", 0.36, 0.88, 0, 0.07),
    createBone("frontToeFar", "frontPawFar", 0.33, 0.92, 0, 0.045),
    createBone("frontLegNear", "chest", 0.45, 0.66, 0, 0.1),
    createBone("frontKneeNear", "frontLegNear", 0.45, 0.8, 0, 0.09),
    createBone("frontPawNear", "frontKneeNear", 0.44, 0.9, 0, 0.07),
    createBone("frontToeNear", "frontPawNear", 0.41, 0.94, 0, 0.045),
    createBone("backLegFar", "spineBack", 0.64, 0.66, 0, 0.1),
    createBone("backKneeFar", "backLegFar", 0.63, 0.79, 0, 0.09),
    createBone("backPawFar", "backKneeFar", 0.62, 0.88, 0, 0.07),
    createBone("backToeFar", "backPawFar", 0.59, 0.92, 0, 0.045),
    createBone("backLegNear", "spineBack", 0.72, 0.66, 0, 0.1),
    createBone("backKneeNear", "backLegNear", 0.73, 0.8, 0, 0.09),
    createBone("backPawNear", "backKneeNear", 0.72, 0.9, 0, 0.07),
    createBone("backToeNear", "backPawNear", 0.69, 0.94, 0, 0.045),
  ],
};

/** Faces the viewer. */
export const BIRD_SKELETON: SkeletonDefinition = {
  rootId: "root",
  bones: [
    createBone("root", null, 0.5, 0.5, 0, 0.06),
    createBone("chest", "root", 0.5, 0.4, 0, 0.08),
    createBone("head", "chest", 0.5, 0.22, 0, 0.08),
    createBone("beak", "head", 0.5, 0.14, 0, 0.04),
    createBone("wingL", "chest", 0.32, 0.4, 0.4, 0.12),
    createBone("wingTipL", "wingL", 0.18, 0.45, 0.3, 0.1),
    createBone("wingR", "chest", 0.68, 0.4, -0.4, 0.12),
    createBone("wingTipR", "wingR", 0.82, 0.45, -0.3, 0.1),
    createBone("tail", "root", 0.5, 0.68, 0, 0.1),
    createBone("legL", "root", 0.44, 0.65, 0.05, 0.08),
    createBone("footL", "legL", 0.42, 0.78, 0.3, 0.05),
    createBone("legR", "root", 0.56, 0.65, -0.05, 0.08),
    createBone("footR", "legR", 0.58, 0.78, -0.3, 0.05),
  ],
};

/** Faces left. */
export const FISH_SKELETON: SkeletonDefinition = {
  rootId: "root",
  bones: [
    createBone("root", null, 0.5, 0.5, 0, 0.06),
    createBone("bodyFront", "root", 0.32, 0.48, 0, 0.1),
    createBone("head", "bodyFront", 0.18, 0.46, 0, 0.08),
    createBone("bodyBack", "root", 0.65, 0.5, 0, 0.1),
    createBone("tailBase", "bodyBack", 0.78, 0.5, 0, 0.06),
    createBone("tailFin", "tailBase", 0.9, 0.5, 0, 0.08),
    createBone("dorsalFin", "root", 0.5, 0.32, 0, 0.06),
    createBone("pectoralL", "bodyFront", 0.35, 0.62, 0.5, 0.06),
    createBone("pectoralR", "bodyFront", 0.35, 0.38, -0.5, 0.06),
    createBone("analFin", "bodyBack", 0.65, 0.65, 0.3, 0.05),
  ],
};

/** Faces left. */
export const SNAKE_SKELETON: SkeletonDefinition = {
  rootId: "root",
  bones: [
    createBone("root", null, 0.5, 0.5, 0, 0.05),
    createBone("spine1", "root", 0.4, 0.48, 0, 0.06),
    createBone("spine2", "spine1", 0.32, 0.46, 0, 0.06),
    createBone("head", "spine2", 0.2, 0.44, 0, 0.08),
    createBone("spine3", "root", 0.6, 0.52, 0, 0.06),
    createBone("spine4", "spine3", 0.68, 0.54, 0, 0.06),
    createBone("spine5", "spine4", 0.76, 0.52, 0, 0.06),
    createBone("spine6", "spine5", 0.84, 0.5, 0, 0.05),
    createBone("tail", "spine6", 0.92, 0.48, 0, 0.04),
  ],
};

/** The human skeleton that rigs start from: with hair, coat, scarf, item grip and weapon bones. */
export const DEFAULT_HUMAN_RIG_SKELETON = addAuxiliaryBones(DEFAULT_HUMAN_SKELETON);

/**
 * The keys are typed as `RigSpecies`, so a species added to `RIG_SPECIES` without a row here fails
 * to compile. The quadruped and rabbit rows hold the same object, so a change made to one in place
 * would show in the other. The human row has the auxiliary bones, while `new Skeleton()` without
 * an argument takes the plain `DEFAULT_HUMAN_SKELETON`; pass this row's definition when hair, coat
 * or scarf bones must move. Joint places are fractions of the layout, measured from its corner and
 * not from the parent: a root at x 0.5 in a layout with x 20 and width 200 lands at 20 + 0.5 · 200
 * = 120.
 */
export const DEFAULT_SKELETON_BY_SPECIES: Record<RigSpecies, SkeletonDefinition> = {
  human: DEFAULT_HUMAN_RIG_SKELETON,
  quadruped: QUADRUPED_SKELETON,
  rabbit: QUADRUPED_SKELETON,
  bird: BIRD_SKELETON,
  fish: FISH_SKELETON,
  snake: SNAKE_SKELETON,
};
