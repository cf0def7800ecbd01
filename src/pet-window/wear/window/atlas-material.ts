import { type TemplateRecolorSettings, withSkinDye } from "../../../character/templates/appearance";
import type { AtlasMaterial } from "../../../character/templates/template-definition";
import type { Rect } from "../../../shell/geometry";
import { setMostRecent } from "../../../shell/recent-entries";
import { type Context2D, createSurface, type Picture } from "../../../shell/window/surface";
import type { FaceBox } from "../../canvas/face-box";
import { AssetCache } from "../../pictures/window/asset-cache";
import { isTemplateColor } from "../../recolor/hsl";
import { recolorCacheKey } from "../../recolor/recolor-plan";
import { findSkin } from "../../recolor/skin-dye";
import { recolorImageOnCanvas } from "../../recolor/window/recolor-surface";
import { materialPlacement } from "../material-layout";

const KEPT_CELLS = 24;

/** A hairstyle's picture: a whole head with a blank face. */
interface HeadCell {
  whole: Picture;
  /** The hair alone, which goes over the face once more. */
  hair: Picture;
}

const atlases = new AssetCache({ capacity: Infinity });
/** From the least to the most recently drawn. */
const cells = new Map<string, HeadCell>();

/** Whether the material's atlas is loaded. The first call starts its load. */
export function isMaterialReady(material: AtlasMaterial | null | undefined): boolean {
  return !material || atlases.get(material.assetPath) !== null;
}

export const preloadMaterial = (material: AtlasMaterial) => atlases.load(material.assetPath);

function tintOf(material: AtlasMaterial): TemplateRecolorSettings | null {
  const { tintBaseColor = "", tintColor = "", tintHueTolerance = 54, tintSaturationFloor = 0.04 } = material;
  if (!isTemplateColor(tintBaseColor) || !isTemplateColor(tintColor)) return null;
  return {
    baseColor: tintBaseColor,
    targetColor: tintColor,
    hueTolerance: tintHueTolerance,
    saturationFloor: tintSaturationFloor,
    neutralTargetColor: null,
  };
}

function cutCell(atlas: Picture, source: Rect, tint: TemplateRecolorSettings | null): HeadCell {
  const plain = createSurface(source.width, source.height, { willReadFrequently: true });
  plain.drawImage(atlas, -source.x, -source.y);
  const whole = tint ? recolorImageOnCanvas(plain.canvas, tint) : plain.canvas;

  const skin = plain.getImageData(0, 0, plain.canvas.width, plain.canvas.height);
  const shares = findSkin(skin);
  for (let pixel = 0; pixel < shares.length; pixel++) skin.data[4 * pixel + 3] = shares[pixel]!;
  const hair = createSurface(source.width, source.height);
  hair.putImageData(skin, 0, 0);
  hair.globalCompositeOperation = "source-out";
  hair.drawImage(whole, 0, 0);
  return { whole, hair: hair.canvas };
}

/** Only the worn cell is tinted and kept: a tenth of the time and the memory that its atlas would take. */
function tintedCell(material: AtlasMaterial, atlas: Picture, source: Rect): HeadCell {
  const tint = withSkinDye(tintOf(material), material.skinDye);
  const key = recolorCacheKey(`${material.assetPath}#${material.index}`, tint);
  const cell = cells.get(key) ?? cutCell(atlas, source, tint);
  setMostRecent(cells, key, cell, KEPT_CELLS);
  return cell;
}

/**
 * Draws the material's cell in the box, or only its hair, with the context's own compositing. Draws nothing while the
 * atlas loads.
 */
export function drawAtlasMaterial(
  context: Context2D,
  material: AtlasMaterial,
  box: FaceBox,
  part: keyof HeadCell = "whole",
): void {
  const atlas = atlases.get(material.assetPath);
  if (!atlas) return;
  const { source, target } = materialPlacement(material, atlas, box);
  context.save();
  context.translate(box.centerX, box.centerY);
  context.rotate(box.rotation ?? 0);
  context.imageSmoothingQuality = "medium";
  context.drawImage(tintedCell(material, atlas, source)[part], target.x, target.y, target.width, target.height);
  context.restore();
}
