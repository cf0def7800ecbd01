/*
 * Turns the page-relative paths of template-pictures into absolute addresses. Which picture a
 * template shows in a costume is decided there; here a path is only resolved against the page's
 * base, and a missing one stays null. The base is read at each call, so a document must exist by
 * then.
 */
import type { Rect } from "../../../shell/geometry";
import type { AppearanceIds } from "../appearance";
import type { TemplateDefinition } from "../template-definition";
import {
  templateBodyImagePath,
  templateCoreHeadMaskPath,
  templateCutoutPartPaths,
  templateForegroundPath,
  templateHeadMaskPath,
  templateSkeletalOverlayPath,
  templateSpritePackPath,
} from "../template-pictures";
import type { ItemId } from "../wardrobe";

export interface CutoutPartImage {
  partId: string;
  imageSrc: string;
  sourceBounds?: Rect;
}

/** The absolute address of a packaged file. */
export const packagedUrl = (path: string) => new URL(path, document.baseURI).href;

/**
 * Without the check, new URL would read null as the text "null" and give an address that looks
 * real.
 */
const optionalUrl = (path: string | null | undefined) => (path ? packagedUrl(path) : null);

export function templateBodyImageUrl(template: TemplateDefinition, costumeId?: ItemId): string {
  return packagedUrl(templateBodyImagePath(template, costumeId));
}

export function templateForegroundUrl(template: TemplateDefinition, costumeId?: ItemId): string | null {
  return optionalUrl(templateForegroundPath(template, costumeId));
}

export function templateSkeletalOverlayUrl(template: TemplateDefinition, costumeId?: ItemId): string | null {
  return optionalUrl(templateSkeletalOverlayPath(template, costumeId));
}

export function templateHeadMaskUrl(template: TemplateDefinition, costumeId?: ItemId): string | null {
  return optionalUrl(templateHeadMaskPath(template, costumeId));
}

/**
 * For a body at outfits/x/body.png this leads to outfits/x/parts/base/head-mask.png.
 */
export function templateCoreHeadMaskUrl(template: TemplateDefinition, costumeId?: ItemId): string | null {
  return optionalUrl(templateCoreHeadMaskPath(template, costumeId));
}

/**
 * The appearance counts as well as the costume: one whose motion policy is skeletal-only gets
 * null.
 */
export function templateSpritePackUrl(
  template: TemplateDefinition,
  costumeId?: ItemId,
  appearance?: AppearanceIds | null,
): string | null {
  return optionalUrl(templateSpritePackPath(template, costumeId, appearance));
}

export function templateCutoutPartAssets(template: TemplateDefinition, costumeId?: ItemId): CutoutPartImage[] {
  // The rest spread carries partId and any sourceBounds over unchanged, in the same order, while
  // assetPath gives way to imageSrc.
  return templateCutoutPartPaths(template, costumeId).map(({ assetPath, ...part }) => ({
    ...part,
    imageSrc: packagedUrl(assetPath),
  }));
}
