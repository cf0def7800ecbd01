// Which pictures draw a template in a costume, as paths relative to the page. What a costume names wins. Clothes for a
// room are asked for like a costume.
import { type AppearanceIds, resolveTemplateAppearance } from "./appearance";
import { cutoutPartPath } from "./part-paths";
import type { CostumeArt, TemplateCutoutPartAsset, TemplateDefinition } from "./template-definition";
import { findTemplateCostume, type ItemId } from "./wardrobe";

function artOf(template: TemplateDefinition, costumeId: ItemId): CostumeArt | null {
  const roomClothes = Object.entries(template.roomClothes ?? {}).find(([id]) => id === costumeId);
  return roomClothes?.[1] ?? findTemplateCostume(template, costumeId);
}

export function templateBodyImagePath(template: TemplateDefinition, costumeId?: ItemId): string {
  return artOf(template, costumeId)?.assetPath ?? template.assetPath;
}

export function templateForegroundPath(template: TemplateDefinition, costumeId?: ItemId): string | null {
  return artOf(template, costumeId)?.foregroundAssetPath ?? template.foregroundAssetPath ?? null;
}

export function templateSkeletalOverlayPath(template: TemplateDefinition, costumeId?: ItemId): string | null {
  const overlay = artOf(template, costumeId)?.skeletalOverlayAssetPath;
  return overlay === undefined ? (template.skeletalOverlayAssetPath ?? null) : overlay;
}

/** Opaque over the body image's own head and hat, which are erased under a hairstyle. Null without hairstyles. */
export function templateHeadMaskPath(template: TemplateDefinition, costumeId?: ItemId): string | null {
  return template.hairstyles ? templateBodyImagePath(template, costumeId).replace(/[^/]+$/, "head-mask.png") : null;
}

/** The same for the body core, in which long hair shows where the body image has its arms. */
export function templateCoreHeadMaskPath(template: TemplateDefinition, costumeId?: ItemId): string | null {
  return templateHeadMaskPath(template, costumeId)?.replace(/[^/]+$/, "parts/base/$&") ?? null;
}

/** The sprite pack shows the template's own clothes, so a costume with a body of its own goes without it. */
export function templateSpritePackPath(
  template: TemplateDefinition,
  costumeId?: ItemId,
  appearance?: AppearanceIds | null,
): string | null {
  if (artOf(template, costumeId)?.assetPath) return null;
  if (resolveTemplateAppearance(template, appearance).motionPolicy === "skeletal-only") return null;
  return template.spritePackAssetPath ?? null;
}

export function templateCutoutPartPaths(
  template: TemplateDefinition,
  costumeId?: ItemId,
): readonly TemplateCutoutPartAsset[] {
  const ownParts = template.cutoutPartAssets ?? [];
  const folder = artOf(template, costumeId)?.cutoutPartAssetBasePath;
  return folder ? ownParts.map(({ partId }) => ({ partId, assetPath: cutoutPartPath(folder, partId) })) : ownParts;
}
