/*
 * Builds the template definitions of the animal characters from compact records, one for each
 * animal. A single builder turns a record into a full definition: it adds asset paths, cut-out
 * parts and rig materials by id, and derives the constraints and the spring motion from the
 * skeleton. The record's species picks the idle clip and the bones that spring. All of this runs
 * once, while the module loads, so the imported geometry and skeletons have to be ready by then.
 */
import { getAnimalTemplateParts, listAnimalCutoutAssets } from "./animal-parts";
import { TEMPLATE_GEOMETRY } from "./geometry/template-geometry";
import * as skeletons from "./skeleton-presets";
import { animalTemplateConstraints } from "./template-constraints";
import type { FaceSlotBox, TemplateDefinition } from "./template-definition";
import { type AnimalTemplateId, templateFolder } from "./template-ids";
import {
  BIRD_SPRING_BONE_IDS,
  QUADRUPED_SPRING_BONE_IDS,
  type SpringTuning,
  secondaryMotionForSkeleton,
} from "./template-springs";

/**
 * Spread into an entry as its picture size. The chick and the duckling take the upright 2:3 size
 * (1024 by 1536), the other animals the square one.
 */
const SQUARE_PICTURE = { sourceWidth: 1254, sourceHeight: 1254 };
const TALL_PICTURE = { sourceWidth: 1024, sourceHeight: 1536 };

/**
 * `as const` keeps the keys literal, and `AnimalTraits.species` is typed from them. A new species
 * therefore needs its idle clip and spring bones here before an entry can name it.
 */
const KINDS = {
  quadruped: { idleClip: "animalQuadIdle", springBoneIds: QUADRUPED_SPRING_BONE_IDS },
  bird: { idleClip: "animalBirdIdle", springBoneIds: BIRD_SPRING_BONE_IDS },
} as const;

/**
 * `face` and `springs` are inputs that the builder converts; the other fields pass into the
 * definition unchanged.
 */
interface AnimalTraits
  extends Pick<TemplateDefinition, "sourceWidth" | "sourceHeight" | "faceUploadPreset" | "skeleton"> {
  /**
   * Also selects the asset folder, the cut-out parts and the entry in `TEMPLATE_GEOMETRY`, so one
   * id ties the pictures to their measurements.
   */
  id: AnimalTemplateId;
  /**
   * Doubles as the definition's `rigProfile`, so a key of `KINDS` must be a value which that field
   * accepts.
   */
  species: keyof typeof KINDS;
  /** Holds unless the art has measured another. */
  face: FaceSlotBox & { skinTone: string };
  springs: SpringTuning;
}

/**
 * In `faceSlot` the measured box is spread last and so beats the record. For the pony, a measured
 * `centerX` replaces 0.28, while a measurement without a `skinTone` leaves "#d89b5d" in place. The
 * schema allows no blend or mask fields in a measurement, so 0.14 and the two scales of 1 hold for
 * each animal.
 */
function animalTemplate({ face, springs, ...traits }: AnimalTraits): TemplateDefinition {
  const { id, species, skeleton } = traits;
  return {
    ...traits,
    qualityTier: "production",
    assetPath: `${templateFolder(id)}/body.png`,
    cutoutPartAssets: listAnimalCutoutAssets(id),
    animalRigMaterials: getAnimalTemplateParts(id),
    faceSlot: { ...face, blendStrength: 0.14, maskScaleX: 1, maskScaleY: 1, ...TEMPLATE_GEOMETRY[id].faceSlot },
    rigProfile: species,
    constraints: animalTemplateConstraints(skeleton),
    secondaryMotion: secondaryMotionForSkeleton(skeleton, KINDS[species].springBoneIds, springs),
    preferSkeletalIdle: true,
    skeletalIdleAnimationId: KINDS[species].idleClip,
  };
}

/** The quadrupeds stand in profile, facing left. */
export const ANIMAL_TEMPLATES: readonly TemplateDefinition[] = [
  animalTemplate({
    id: "pet-pony-v1",
    species: "quadruped",
    ...SQUARE_PICTURE,
    face: { centerX: 0.28, centerY: 0.37, width: 0.3, height: 0.24, skinTone: "#d89b5d" },
    faceUploadPreset: { scale: 0.9, scaleX: 0.82, scaleY: 0.89, feather: 0.72, warmth: 0.08 },
    skeleton: skeletons.PONY_SKELETON,
    springs: { strength: 0.3, stiffness: 118, damping: 9 },
  }),
  animalTemplate({
    id: "pet-kitten-v1",
    species: "quadruped",
    ...SQUARE_PICTURE,
    face: { centerX: 0.29, centerY: 0.39, width: 0.3, height: 0.25, skinTone: "#f0d1aa" },
    faceUploadPreset: { scale: 0.9, scaleX: 0.84, scaleY: 0.9, feather: 0.7, warmth: 0.08 },
    skeleton: skeletons.KITTEN_SKELETON,
    springs: { strength: 0.34, stiffness: 112, damping: 8 },
  }),
  animalTemplate({
    id: "pet-puppy-v1",
    species: "quadruped",
    ...SQUARE_PICTURE,
    face: { centerX: 0.27, centerY: 0.4, width: 0.3, height: 0.24, skinTone: "#d9a653" },
    faceUploadPreset: { scale: 0.91, scaleX: 0.83, scaleY: 0.9, feather: 0.7, warmth: 0.07 },
    skeleton: skeletons.PUPPY_SKELETON,
    springs: { strength: 0.3, stiffness: 120, damping: 9 },
  }),
  animalTemplate({
    id: "pet-songbird-v1",
    species: "bird",
    ...SQUARE_PICTURE,
    face: { centerX: 0.5, centerY: 0.36, width: 0.46, height: 0.3, skinTone: "#a9b5eb" },
    faceUploadPreset: { scale: 0.94, scaleX: 0.9, scaleY: 0.92, feather: 0.7, warmth: 0.05 },
    skeleton: skeletons.SONGBIRD_SKELETON,
    springs: { strength: 0.28, stiffness: 126, damping: 10 },
  }),
  animalTemplate({
    id: "pet-chick-v1",
    species: "bird",
    ...TALL_PICTURE,
    face: { centerX: 0.5, centerY: 0.4, width: 0.56, height: 0.3, skinTone: "#f4c34b" },
    faceUploadPreset: { scale: 0.96, scaleX: 0.92, scaleY: 0.93, feather: 0.7, warmth: 0.06 },
    skeleton: skeletons.CHICK_SKELETON,
    springs: { strength: 0.3, stiffness: 120, damping: 9 },
  }),
  animalTemplate({
    id: "pet-duckling-v1",
    species: "bird",
    ...TALL_PICTURE,
    face: { centerX: 0.5, centerY: 0.42, width: 0.56, height: 0.3, skinTone: "#f1bf57" },
    faceUploadPreset: { scale: 0.95, scaleX: 0.9, scaleY: 0.92, feather: 0.7, warmth: 0.06 },
    skeleton: skeletons.DUCKLING_SKELETON,
    springs: { strength: 0.28, stiffness: 124, damping: 10 },
  }),
  animalTemplate({
    id: "pet-hedgehog-v1",
    species: "quadruped",
    ...SQUARE_PICTURE,
    face: { centerX: 0.24, centerY: 0.45, width: 0.28, height: 0.23, skinTone: "#e4c49b" },
    faceUploadPreset: { scale: 0.87, scaleX: 0.78, scaleY: 0.85, feather: 0.74, warmth: 0.08 },
    skeleton: skeletons.HEDGEHOG_SKELETON,
    springs: { strength: 0.26, stiffness: 132, damping: 11 },
  }),
];
