/*
 * Builds the definitions of the four human characters. Each passes its traits through one builder,
 * which derives the body picture, room clothes, sprite pack path, face slot and constraints from
 * the id, the foreground path and the skeleton. The red scarf and fashion girl templates also
 * spread in a wardrobe; the two others have none, and without its `colorization` they can't be
 * recolored. Everything is built at import, after the geometry has been read.
 */
import { HUMAN_LIMB_PART_IDS } from "../../rig/cutout/cutout";
import { FASHION_GIRL_WARDROBE } from "./fashion-girl-wardrobe";
import { TEMPLATE_GEOMETRY } from "./geometry/template-geometry";
import { BODY_CORE_PART_ID, cutoutPartPath, JOINT_COVER_PREFIX } from "./part-paths";
import { RED_SCARF_WARDROBE } from "./red-scarf-wardrobe";
import {
  CHIBI_DETECTIVE_FEMALE_SKELETON,
  CHIBI_DETECTIVE_SKELETON,
  FASHION_GIRL_SKELETON,
  RED_SCARF_DETECTIVE_SKELETON,
} from "./skeleton-presets";
import { FASHION_GIRL_SPRITE_ACTION_IDS, RED_SCARF_SPRITE_ACTION_IDS } from "./sprite-action-ids";
import { humanTemplateConstraints } from "./template-constraints";
import type { FaceSlotBox, TemplateCutoutPartAsset, TemplateDefinition } from "./template-definition";
import { FASHION_GIRL_TEMPLATE_ID, type HumanTemplateId, RED_SCARF_TEMPLATE_ID, templateFolder } from "./template-ids";
import {
  DETECTIVE_FEMALE_SECONDARY_MOTION,
  DETECTIVE_SECONDARY_MOTION,
  FASHION_GIRL_SECONDARY_MOTION,
  RED_SCARF_SECONDARY_MOTION,
} from "./template-springs";
import { roomClothesArt } from "./wardrobe-art";

export const TEMPLATE_LIMB_CUTOUT_PART_IDS = HUMAN_LIMB_PART_IDS;

/** The felt that all four dolls' faces are sewn from. */
const DOLL_SKIN_TONE = "#f7d5bb";
/**
 * Shared by three of the dolls; the red scarf template has its own 512 by 512 picture.
 */
const TALL_PICTURE = { sourceWidth: 1086, sourceHeight: 1448 };
const RED_SCARF_FOLDER = templateFolder(RED_SCARF_TEMPLATE_ID);

/**
 * The omitted fields are the ones that the builder works out itself, so an entry can't set them.
 */
interface HumanTraits extends Omit<TemplateDefinition, "assetPath" | "roomClothes" | "faceSlot" | "constraints"> {
  id: HumanTemplateId;
  /**
   * Required here because the file name of the room clothes is taken from it.
   */
  foregroundAssetPath: string;
  /** Holds unless the art has measured another. */
  faceBox: FaceSlotBox;
}

function humanTemplate({ faceBox, ...traits }: HumanTraits): TemplateDefinition {
  const folder = templateFolder(traits.id);
  // Spread between the catalog's box and the measurement, so a measured skin tone replaces the
  // felt's, while the blend strength and mask scales always stand.
  const blend = { skinTone: DOLL_SKIN_TONE, blendStrength: 0.15, maskScaleX: 0.9, maskScaleY: 1.03 };
  // The pattern is greedy and removes everything up to the last slash: a path ending in
  // "/foreground-no-glasses.png" leaves "foreground-no-glasses.png", so the room clothes are
  // looked up under the same file name as the foreground.
  return {
    ...traits,
    assetPath: `${folder}/body.png`,
    roomClothes: roomClothesArt(traits.id, traits.foregroundAssetPath.replace(/^.*\//, "")),
    spritePackAssetPath: `${folder}/sprite-pack/manifest.json`,
    faceSlot: { ...faceBox, ...blend, ...TEMPLATE_GEOMETRY[traits.id].faceSlot },
    constraints: humanTemplateConstraints(traits.skeleton),
  };
}

/**
 * Lists the limbs, then one joint cover for each limb, then the body core: with n limbs that makes
 * 2n + 1 assets.
 */
function limbCutoutAssets(templateId: HumanTemplateId): TemplateCutoutPartAsset[] {
  const jointCovers = TEMPLATE_LIMB_CUTOUT_PART_IDS.map((partId) => JOINT_COVER_PREFIX + partId);
  return [...TEMPLATE_LIMB_CUTOUT_PART_IDS, ...jointCovers, BODY_CORE_PART_ID].map((partId) => ({
    partId,
    assetPath: cutoutPartPath(`${templateFolder(templateId)}/parts`, partId),
  }));
}

/**
 * Its sprite actions are limited to crawling and kneeling, and it doesn't ask for the skeletal
 * idle.
 */
export const DETECTIVE_TEMPLATE = humanTemplate({
  id: "chibi-detective-v1",
  qualityTier: "experimental",
  ...TALL_PICTURE,
  foregroundAssetPath: `${templateFolder("chibi-detective-v1")}/foreground.png`,
  cutoutPartAssets: limbCutoutAssets("chibi-detective-v1"),
  faceBox: { centerX: 0.5, centerY: 0.324, width: 0.39, height: 0.225 },
  spriteActionIds: ["crawl", "kneel"],
  skeleton: CHIBI_DETECTIVE_SKELETON,
  secondaryMotion: DETECTIVE_SECONDARY_MOTION,
});

/**
 * The wardrobe is spread last, so a field that it shares with the lines above would win. The
 * foreground is the one without glasses, and the scarf has an overlay picture of its own for
 * skeletal motion.
 */
export const RED_SCARF_TEMPLATE = humanTemplate({
  id: RED_SCARF_TEMPLATE_ID,
  qualityTier: "featured",
  productionLine: { id: "crimson-frame-v1", name: "侦探伙伴", version: 1 },
  sourceWidth: 512,
  sourceHeight: 512,
  foregroundAssetPath: `${RED_SCARF_FOLDER}/foreground-no-glasses.png`,
  skeletalOverlayAssetPath: `${RED_SCARF_FOLDER}/parts/overlays/scarf.png`,
  cutoutPartAssets: limbCutoutAssets(RED_SCARF_TEMPLATE_ID),
  faceBox: { centerX: 0.51044, centerY: 0.382508, width: 0.425783, height: 0.324083 },
  spriteActionIds: RED_SCARF_SPRITE_ACTION_IDS,
  supportsDirectionalLocomotion: true,
  skeleton: RED_SCARF_DETECTIVE_SKELETON,
  secondaryMotion: RED_SCARF_SECONDARY_MOTION,
  preferSkeletalIdle: true,
  skeletalIdleAnimationId: "skeletalIdle",
  ...RED_SCARF_WARDROBE,
});

/**
 * Unlike the red scarf template, this one doesn't prefer the skeletal idle. Its wardrobe also
 * comes last and would override fields set above it.
 */
export const FASHION_GIRL_TEMPLATE = humanTemplate({
  id: FASHION_GIRL_TEMPLATE_ID,
  qualityTier: "production",
  ...TALL_PICTURE,
  foregroundAssetPath: `${templateFolder(FASHION_GIRL_TEMPLATE_ID)}/foreground.png`,
  cutoutPartAssets: limbCutoutAssets(FASHION_GIRL_TEMPLATE_ID),
  faceBox: { centerX: 0.5, centerY: 0.295, width: 0.38, height: 0.225 },
  spriteActionIds: FASHION_GIRL_SPRITE_ACTION_IDS,
  supportsDirectionalLocomotion: true,
  skeleton: FASHION_GIRL_SKELETON,
  secondaryMotion: FASHION_GIRL_SECONDARY_MOTION,
  ...FASHION_GIRL_WARDROBE,
});

/**
 * Starts from the same face box as the fashion girl. On a picture of 1086 by 1448 its center lies
 * at x 543 and y 427, unless a measured box replaces it.
 */
export const FEMALE_DETECTIVE_TEMPLATE = humanTemplate({
  id: "chibi-detective-female-v1",
  qualityTier: "experimental",
  ...TALL_PICTURE,
  foregroundAssetPath: `${templateFolder("chibi-detective-female-v1")}/foreground.png`,
  cutoutPartAssets: limbCutoutAssets("chibi-detective-female-v1"),
  faceBox: { centerX: 0.5, centerY: 0.295, width: 0.38, height: 0.225 },
  spriteActionIds: ["crawl", "kneel"],
  skeleton: CHIBI_DETECTIVE_FEMALE_SKELETON,
  secondaryMotion: DETECTIVE_FEMALE_SECONDARY_MOTION,
});
