import {
  normalizeTemplateAccentColor,
  normalizeTemplateEyewearColor,
  type TemplateAppearance,
} from "../project/template-appearance";
import type {
  AppearanceMotionPolicy,
  SkinDye,
  TemplateAccessory,
  TemplateCostume,
  TemplateDefinition,
  TemplateEyewear,
  TemplateHairstyle,
} from "./template-definition";
import {
  findTemplateAccessory,
  findTemplateCostume,
  findTemplateEyewear,
  findTemplateHairstyle,
  type ItemId,
  isAppearanceItemAvailable,
  isOwnTemplateAsset,
} from "./wardrobe";

export type AppearanceIds = Partial<TemplateAppearance>;

interface WornLayers {
  hairstyle: TemplateHairstyle | null;
  accessory: TemplateAccessory | null;
  eyewear: TemplateEyewear | null;
}

/** What is drawn for the stored ids, with the chosen colors applied. */
export interface ResolvedTemplateAppearance extends WornLayers {
  costume: TemplateCostume | null;
  motionPolicy: AppearanceMotionPolicy;
}

/** Which pixels of the template art take which color. The neutral bounds stand only beside a neutral target. */
export interface TemplateRecolorSettings {
  baseColor: string;
  targetColor: string;
  /** Degrees. */
  hueTolerance: number;
  saturationFloor: number;
  neutralTargetColor: string | null;
  neutralSaturationCeiling?: number;
  neutralLightnessFloor?: number;
  neutralLightnessCeiling?: number;
  skinDye?: SkinDye;
}

/** Wide enough to reach the highlights and shadows of any hair. */
const HAIR_TINT_REACH = { tintHueTolerance: 120, tintSaturationFloor: 0.01 };
const NEUTRAL_BOUNDS = { neutralSaturationCeiling: 0.24, neutralLightnessFloor: 0.045, neutralLightnessCeiling: 0.58 };
/** Worn layers can't follow a head that lies on its side. */
const LYING_STATES = ["sleep", "lieSleep"];

const wearsAnyLayer = ({ hairstyle, accessory, eyewear }: WornLayers) => Boolean(hairstyle || accessory || eyewear);

/** A copy of the catalog's eyewear in those of the given colors that are valid. It may be a withheld one. */
export function resolveTemplateEyewear(
  template: TemplateDefinition,
  eyewearId: ItemId,
  overrides: { frameColor?: string | null; lensColor?: string | null } = {},
): TemplateEyewear | null {
  const eyewear = findTemplateEyewear(template, eyewearId);
  if (!eyewear) return null;
  return {
    ...eyewear,
    frameColor: normalizeTemplateEyewearColor(overrides.frameColor) ?? eyewear.frameColor,
    lensColor: normalizeTemplateEyewearColor(overrides.lensColor) ?? eyewear.lensColor,
  };
}

function wornHairstyle(template: TemplateDefinition, ids: AppearanceIds): TemplateHairstyle | null {
  const hairstyle = findTemplateHairstyle(template, ids.hairstyleId);
  if (!hairstyle || !isAppearanceItemAvailable(hairstyle) || !isOwnTemplateAsset(template, hairstyle.material))
    return null;
  const tintColor = normalizeTemplateAccentColor(ids.hairstyleColor);
  if (!tintColor) return hairstyle;
  const material = { ...hairstyle.material, tintColor, tintBaseColor: hairstyle.baseColor, ...HAIR_TINT_REACH };
  return { ...hairstyle, material };
}

function wornAccessory(template: TemplateDefinition, ids: AppearanceIds): TemplateAccessory | null {
  const accessory = findTemplateAccessory(template, ids.accessoryId);
  return isAppearanceItemAvailable(accessory) ? accessory : null;
}

function wornEyewear(template: TemplateDefinition, ids: AppearanceIds): TemplateEyewear | null {
  const colors = { frameColor: ids.eyewearFrameColor, lensColor: ids.eyewearLensColor };
  const eyewear = resolveTemplateEyewear(template, ids.eyewearId, colors);
  const isOwn = isOwnTemplateAsset(template, eyewear?.material) && isOwnTemplateAsset(template, eyewear?.headMaterial);
  return isOwn && isAppearanceItemAvailable(eyewear) ? eyewear : null;
}

/** An item that the template doesn't offer, or no longer offers, is left off. */
export function resolveTemplateAppearance(
  template: TemplateDefinition,
  appearance?: AppearanceIds | null,
): ResolvedTemplateAppearance {
  const ids = appearance ?? {};
  const layers = {
    hairstyle: wornHairstyle(template, ids),
    accessory: wornAccessory(template, ids),
    eyewear: wornEyewear(template, ids),
  };
  const layeredMotion = template.appearanceCompatibility?.customLayerMotion ?? "skeletal-only";
  return {
    costume: findTemplateCostume(template, ids.costumeId),
    ...layers,
    motionPolicy: wearsAnyLayer(layers) ? layeredMotion : "sprite-compatible",
  };
}

/** The sprite actions that may play in this appearance; null when the template restricts none. */
export function templateSpriteActionIds(
  template: TemplateDefinition,
  appearance?: ResolvedTemplateAppearance | null,
): readonly string[] | null {
  const actionIds = template.spriteActionIds;
  if (!actionIds) return null;
  return appearance && wearsAnyLayer(appearance) ? actionIds.filter((id) => !LYING_STATES.includes(id)) : actionIds;
}

/** Null for a template that can't be recolored. */
export function templateRecolorSettings(
  template: TemplateDefinition,
  accentColor?: string | null,
  costumeId?: ItemId,
): TemplateRecolorSettings | null {
  if (!template.colorization) return null;
  const { baseColor, hueTolerance, saturationFloor } = template.colorization;
  const costume = findTemplateCostume(template, costumeId);
  return {
    baseColor,
    targetColor: accentColor ?? costume?.accentColor ?? baseColor,
    hueTolerance,
    saturationFloor,
    neutralTargetColor: costume?.outfitColor ?? null,
    ...(costume?.outfitColor && NEUTRAL_BOUNDS),
  };
}

/** Settings whose key color stays as it is, for pictures that only have their skin dyed. */
const NO_RECOLOR = {
  baseColor: "#808080",
  targetColor: "#808080",
  hueTolerance: 1,
  saturationFloor: 1,
  neutralTargetColor: null,
};

export function withSkinDye(
  settings: TemplateRecolorSettings | null,
  skinDye: SkinDye | undefined,
): TemplateRecolorSettings | null {
  return skinDye ? { ...(settings ?? NO_RECOLOR), skinDye } : settings;
}
