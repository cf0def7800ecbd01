import type { TemplateRecolorSettings } from "../../../character/templates/appearance";
import type { AtlasMaterial } from "../../../character/templates/template-definition";
import type { Rect } from "../../../shell/geometry";
import { type Context2D, createSurface, type Picture } from "../../../shell/window/surface";
import type { FaceBox } from "../../canvas/face-box";
import { PictureShelf } from "../../pictures/window/picture-shelf";
import { isTemplateColor } from "../../recolor/hsl";
import { recolorCacheKey } from "../../recolor/recolor-plan";
import { recolorImageOnCanvas } from "../../recolor/window/recolor-surface";
import { materialPlacement } from "../material-layout";

const KEPT_CELLS = 32;

const atlases = new PictureShelf({ capacity: Infinity });
/** From the oldest to the newest. */
const cells = new Map<string, Picture>();

/** Asking starts the load. */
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

/** Only the worn cell is tinted and kept: a tenth of the time and the memory that its atlas would take. */
function tintedCell(material: AtlasMaterial, atlas: Picture, source: Rect): Picture {
  const tint = tintOf(material);
  const key = recolorCacheKey(`${material.assetPath}#${material.index}`, tint);
  const known = cells.get(key);
  if (known) return known;
  const surface = createSurface(source.width, source.height);
  surface.drawImage(atlas, -source.x, -source.y);
  const cell = tint ? recolorImageOnCanvas(surface.canvas, tint) : surface.canvas;
  cells.set(key, cell);
  if (cells.size > KEPT_CELLS) cells.delete(cells.keys().next().value ?? "");
  return cell;
}

/** Draws the material's cell in the box with the context's own compositing; nothing while its atlas loads. */
export function drawAtlasMaterial(context: Context2D, material: AtlasMaterial, box: FaceBox): void {
  const atlas = atlases.get(material.assetPath);
  if (!atlas) return;
  const { source, target } = materialPlacement(material, atlas, box);
  context.save();
  context.translate(box.centerX, box.centerY);
  context.rotate(box.rotation ?? 0);
  context.imageSmoothingQuality = "medium";
  context.drawImage(tintedCell(material, atlas, source), target.x, target.y, target.width, target.height);
  context.restore();
}
