/*
 * Builds the records that say where a human template's wardrobe pictures lie: atlas cells for hair
 * and eyewear, file paths for costumes and room clothes. The paths start from templateFolder, so
 * they are relative to the page and contain the template's id, which isOwnTemplateAsset relies on.
 * Nothing is loaded here.
 */
import { TEMPLATE_GEOMETRY } from "./geometry/template-geometry";
import type { RoomClothes } from "./room-clothes";
import type { AtlasMaterial, CostumeArt } from "./template-definition";
import { type HumanTemplateId, templateFolder, type WardrobeTemplateId } from "./template-ids";

type HairLayout = Pick<AtlasMaterial, "scaleX" | "scaleY" | "sourceAnchors">;

function atlasCell(templateId: WardrobeTemplateId, fileName: string, index: number): AtlasMaterial {
  const assetPath = `${templateFolder(templateId)}/materials/v2/${fileName}`;
  return { assetPath, index, columns: 5, rows: 2, preserveAspectRatio: true };
}

/** A whole head with a blank face. What the art has measured wins over `layout`. */
export function hairAtlasCell(templateId: WardrobeTemplateId, layout: HairLayout, index: number): AtlasMaterial {
  // Later spreads win, so the measured geometry can also replace the inset and the fields of the
  // plain cell.
  return {
    ...atlasCell(templateId, "hair-atlas.png", index),
    sourceInsetPx: 16,
    ...layout,
    ...TEMPLATE_GEOMETRY[templateId].hairAtlas,
  };
}

/** The same head from behind, whose atlas is laid out alike. */
export const hairFromBehind = (material: AtlasMaterial): AtlasMaterial => ({
  ...material,
  assetPath: material.assetPath.replace(/\.png$/, "-back.png"),
});

export function eyewearAtlasCell(templateId: WardrobeTemplateId, index: number): AtlasMaterial {
  return atlasCell(templateId, "eyewear-atlas.png", index);
}

/**
 * Leaves skeletalOverlayAssetPath unset, which templateSkeletalOverlayPath takes as leave to use
 * the template's own overlay.
 */
export function costumeArt(templateId: HumanTemplateId, costumeId: string, foregroundFileName: string) {
  const folder = `${templateFolder(templateId)}/outfits/${costumeId}`;
  return {
    assetPath: `${folder}/body.png`,
    foregroundAssetPath: `${folder}/${foregroundFileName}`,
    cutoutPartAssetBasePath: `${folder}/parts`,
  };
}

export function roomClothesArt(templateId: HumanTemplateId, foregroundFileName: string) {
  // The null is deliberate: unlike undefined, it stops the fallback, so the template's own overlay
  // is not drawn over room clothes.
  const art = (clothes: RoomClothes): CostumeArt => ({
    ...costumeArt(templateId, clothes, foregroundFileName),
    skeletalOverlayAssetPath: null,
  });
  return { "bath-towel": art("bath-towel"), swimsuit: art("swimsuit"), pajamas: art("pajamas") };
}
