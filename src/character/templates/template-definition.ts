import type { AnimationState } from "../../rig/clips/clip";
import type { RigConstraint } from "../../rig/skeleton/constraints";
import type { SkeletonDefinition } from "../../rig/skeleton/definition";
import type { RigSpecies, TemplateRigProfile } from "../../rig/species";
import type { SecondaryMotionSettings } from "../../rig/springs/secondary-motion";
import type { Circle, Point, Rect } from "../../shell/geometry";
import type { FaceFit } from "../project/face-fit";
import type { ProductionLine } from "../sprites/sprite-pack";
import type { RoomClothes } from "./room-clothes";
import type { TemplateId } from "./template-ids";
import type { WARDROBE_NAMES } from "./template-name-texts";

// Colors are "#rrggbb" in lower case. Paths are relative to the page. Descriptions are simplified Chinese;
// the names are in template-name-texts.ts.

export type TemplateQualityTier = "featured" | "production" | "experimental";

/** Whether the sprite pack keeps playing under a worn hairstyle, accessory or eyewear. */
export type AppearanceMotionPolicy = "sprite-compatible" | "skeletal-only";

export interface AppearanceCompatibility {
  customLayerMotion: AppearanceMotionPolicy;
}

/** An upright box in fractions of the body image. */
export interface FaceSlotBox {
  centerX: number;
  centerY: number;
  width: number;
  height: number;
}

/** Where and how a face is composited. */
export interface TemplateFaceSlot extends FaceSlotBox {
  skinTone: string;
  /** 0..1: how strongly the skin tone is blended over the face. */
  blendStrength: number;
  /** Scales of the elliptical feather mask. */
  maskScaleX: number;
  maskScaleY: number;
}

export interface WardrobeEntry {
  id: keyof typeof WARDROBE_NAMES;
}

/** The pictures that replace a template's own. */
export interface CostumeArt {
  assetPath?: string;
  foregroundAssetPath?: string;
  /** A folder with the same files as the template's own "parts" folder. */
  cutoutPartAssetBasePath?: string;
  /** Null where the template has an overlay that doesn't go with these clothes. */
  skeletalOverlayAssetPath?: string | null;
}

/** A costume with its own `assetPath` has its own art, and the template's sprite pack is not used with it. */
export interface TemplateCostume extends WardrobeEntry, CostumeArt {
  /** The recolor target while the character has no accent color of its own. */
  accentColor: string;
  /** The recolor target of the costume's grey parts. */
  outfitColor: string | null;
}

export interface TemplateColorization {
  /** The art's key color. */
  baseColor: string;
  /** Degrees. */
  hueTolerance: number;
  /** 0..1. */
  saturationFloor: number;
  costumes: readonly TemplateCostume[];
}

/** Turns a doll's skin felt, wherever it shows, from the tone that it is drawn in to another. */
export interface SkinDye {
  from: string;
  to: string;
  /** Where in the picture there can be skin, in pixels. Anywhere if left out. */
  within?: readonly Circle[];
  /** Where the face is in a picture of the whole body. */
  face?: FaceSlotBox;
}

/** One cell of an atlas image, drawn into a box on the face slot. */
export interface AtlasMaterial {
  assetPath: string;
  /** Counted row by row from 0. */
  index: number;
  columns: number;
  rows: number;
  preserveAspectRatio: boolean;
  /** Trimmed from every edge of the cell. */
  sourceInsetPx?: number;
  /** Multipliers of the target box; 1 when absent. */
  scaleX?: number;
  scaleY?: number;
  /** For each cell the point, in fractions of the cell, that goes to the box's center; the middle when absent. */
  sourceAnchors?: readonly Point[];
  /** The tint fields stand only on the copy that a chosen hair color makes. */
  tintColor?: string;
  tintBaseColor?: string;
  tintHueTolerance?: number;
  tintSaturationFloor?: number;
  /** Stands only on the copy that a chosen skin tone makes. */
  skinDye?: SkinDye;
}

export interface WornItem extends WardrobeEntry {
  /** True withholds the item: it is neither offered nor drawn. */
  hold?: boolean;
}

export type HairstyleShape =
  | "crop"
  | "side-sweep"
  | "curtain"
  | "bob"
  | "pixie"
  | "wolf-cut"
  | "blunt-bangs"
  | "high-ponytail"
  | "twin-tails"
  | "space-buns"
  | "side-braid"
  | "long-waves"
  | "hime-cut"
  | "cyber-bob";

export type AccessoryShape =
  | "cat-ears"
  | "star-clips"
  | "headphones"
  | "pearl-earrings"
  | "mini-crown"
  | "detective-badge"
  | "scarf-pin"
  | "pocket-watch"
  | "rose-brooch"
  | "tactical-radio"
  | "butterfly-clips"
  | "holo-cat-band"
  | "crescent-earrings"
  | "studded-choker"
  | "neon-headphones"
  | "mini-beret"
  | "crystal-tiara"
  | "ribbon-bow"
  | "star-ear-cuff"
  | "quartz-brooch";

export type EyewearShape =
  | "classic-black"
  | "round-wire"
  | "square-acetate"
  | "gold-aviator"
  | "half-rim"
  | "amber-sunglasses"
  | "cat-eye"
  | "cyber-visor"
  | "monocle"
  | "snow-goggles";

export interface TemplateHairstyle extends WornItem {
  shape: HairstyleShape;
  /** The hair color of the art, and so the base of a tint. */
  baseColor: string;
  material: AtlasMaterial;
  coverage?: "full-head";
}

export interface TemplateAccessory extends WornItem {
  shape: AccessoryShape;
  renderLayer: "under-foreground" | "over-foreground";
  baseColor: string;
  accentColor: string;
  /** "head" when absent. */
  attachmentBone?: string;
  /** The drawing's size relative to the face box; 1 when absent. */
  renderScale?: number;
  renderScaleX?: number;
  renderScaleY?: number;
  renderOffsetX?: number;
  renderOffsetY?: number;
}

export interface TemplateEyewear extends WornItem {
  shape: EyewearShape;
  frameColor: string;
  lensColor: string;
  accentColor: string;
  /** Only tells which template the eyewear belongs to: it is drawn from its shape and colors. */
  material: AtlasMaterial;
  /** A head drawn under the eyewear while no hairstyle is worn, for art that has glasses of its own to hide. */
  headMaterial?: AtlasMaterial;
}

export interface TemplateCutoutPartAsset {
  /** A cut-out part's id, "joint-" and such an id for its joint cover, or "base" for the body core. */
  partId: string;
  assetPath: string;
  /** The pixels of the body image that the picture covers; all of it when absent. */
  sourceBounds?: Rect;
}

/** A piece of an animal that moves on its own. */
export interface AnimalTemplatePart {
  id: string;
  name: string;
  boneId: string;
  parentBoneId: string;
  side: "L" | "R" | "C";
  /** Negative is behind the body core. */
  zIndex: number;
  /** From the joint to the tip, in fractions of the body image. */
  path: Point[];
  /** The capsule's radius at each point of the path, in fractions of the body image's smaller side. */
  radii: number[];
  cutRadiusScale: number;
  sourceBounds: Rect;
}

export interface AnimalTemplatePartMap {
  assetBasePath: string;
  baseSourceBounds: Rect;
  parts: AnimalTemplatePart[];
}

/** The starting fit of an uploaded face photo. */
export type FaceUploadPreset = Pick<FaceFit, "scale" | "scaleX" | "scaleY" | "feather" | "warmth">;

/** What a template can wear and hold, each list in the order in which it is offered. */
export interface TemplateWardrobe {
  appearanceCompatibility?: AppearanceCompatibility;
  colorization?: TemplateColorization;
  hairstyles?: readonly TemplateHairstyle[];
  accessories?: readonly TemplateAccessory[];
  eyewears?: readonly TemplateEyewear[];
  /** Put on when the template is chosen or its appearance is reset. */
  defaultEyewearId?: string;
  weaponIds?: readonly string[];
  shieldIds?: readonly string[];
}

/** A built-in character. The catalog hands out its own records: never change one. */
export interface TemplateDefinition extends TemplateWardrobe {
  id: TemplateId;
  qualityTier: TemplateQualityTier;
  productionLine?: ProductionLine;

  /** The whole figure at rest, `sourceWidth` × `sourceHeight` pixels. */
  assetPath: string;
  sourceWidth: number;
  sourceHeight: number;
  /** What lies in front of the face. */
  foregroundAssetPath?: string;
  /** Drawn over the character on the skeletal rig. */
  skeletalOverlayAssetPath?: string;
  /** Without them the parts are cut from the body image at run time. */
  cutoutPartAssets?: readonly TemplateCutoutPartAsset[];
  animalRigMaterials?: AnimalTemplatePartMap;

  /** An animal goes everywhere in its fur. */
  roomClothes?: Readonly<Record<RoomClothes, CostumeArt>>;

  faceSlot: TemplateFaceSlot;
  faceUploadPreset?: FaceUploadPreset;

  spritePackAssetPath?: string;
  /** The action ids or states that may be drawn from the sprite pack; all of them when absent. */
  spriteActionIds?: readonly string[];
  supportsDirectionalLocomotion?: boolean;

  /** "humanoid" when absent. */
  rigProfile?: TemplateRigProfile;
  /** "human" when absent. */
  species?: RigSpecies;
  skeleton: SkeletonDefinition;
  constraints: RigConstraint[];
  secondaryMotion: SecondaryMotionSettings;
  /** "idle" plays as the skeletal clip `skeletalIdleAnimationId`, or as "skeletalIdle" when that is absent. */
  preferSkeletalIdle?: boolean;
  skeletalIdleAnimationId?: AnimationState;
}
