import { rubIn } from "../../../felt/window/needlework";
import { drawSewnPiece } from "../../../felt/window/sewn-pieces";
import type { Rect, Size } from "../../../shell/geometry";
import type { Context2D, Picture } from "../../../shell/window/surface";
import { placePart } from "../../pictures/picture-part";
import { AssetCache } from "../../pictures/window/asset-cache";
import { sewPillow } from "../../pictures/window/felt-shapes";
import { StillLayer } from "../../pictures/window/still-layer";
import { type ActionFurniture, type FurnitureId, furnitureAssetUrl, furnitureBox } from "../action-furniture";

/** Every piece stands at this share of its picture's height. */
const FLOOR = 0.79;
/** Where the front legs stand, as shares of the picture's width. */
const LEGS: Record<FurnitureId, readonly [left: number, right: number]> = {
  chair: [0.273, 0.697],
  sofa: [0.09, 0.91],
  bed: [0.055, 0.95],
};
const SHADE = "#2a1020";

const cache = new AssetCache({ capacity: 3, retryAfterMs: 5000 });
const behind = new StillLayer();
const inFront = new StillLayer();

/** Null until the picture is loaded. The first call starts its load. */
export const loadFurnitureImage = (piece: ActionFurniture): Picture | null => cache.get(furnitureAssetUrl(piece));

export const preloadFurniture = (piece: ActionFurniture) => cache.load(furnitureAssetUrl(piece));

/** Draws a pouffe in place of a missing picture, so that the character doesn't sit on thin air. */
function drawPouffe(context: Context2D, piece: ActionFurniture, box: Rect, seatY: number): void {
  const width = box.width * (piece.id === "chair" ? 0.42 : 0.8);
  const pouffe = { x: box.x + (box.width - width) / 2, y: seatY, width, height: box.y + FLOOR * box.height - seatY };
  drawSewnPiece(context, `pouffe|${piece.id}`, pouffe, (surface) => sewPillow(surface, pouffe, 20, "#f08c74"));
}

/** The shade lies under the piece, behind its front legs, and is darkest where they touch the floor. */
function drawShadow(context: Context2D, piece: ActionFurniture, box: Rect): void {
  const [left, right] = LEGS[piece.id];
  const across = (share: number) => box.x + share * box.width;
  const floor = box.y + FLOOR * box.height;
  const reach = Math.min(0.5, 0.72 * (right - left)) * box.width;
  rubIn(context, [across((left + right) / 2), floor - 8], [reach, 17], SHADE, 0.5);
  for (const leg of [left, right]) rubIn(context, [across(leg), floor - 0.5], [11, 4], SHADE, 0.5);
}

function drawPiece(context: Context2D, piece: ActionFurniture, picture: Picture | null, stage: Size): void {
  const box = furnitureBox(piece, stage.width, stage.height);
  drawShadow(context, piece, box);
  if (picture) context.drawImage(picture, box.x, box.y, box.width, box.height);
  else drawPouffe(context, piece, box, piece.skeletalRootAnchor.y * stage.height);
}

/** Draws the piece on its shadow. Returns false, and draws nothing, while the picture loads. */
export function drawActionFurniture(context: Context2D, piece: ActionFurniture, stage: Size, opacity: number): boolean {
  const picture = loadFurnitureImage(piece);
  if (!picture && cache.status(furnitureAssetUrl(piece)) !== "failed") return false;
  const box = furnitureBox(piece, stage.width, stage.height);
  behind.paint(context, [piece, picture], (layer) => drawPiece(layer, piece, picture, stage));
  behind.copyTo(context, box, opacity);
  return true;
}

/** Draws armrests, the seat's edge or the quilt again, over the character. */
export function drawFurnitureForeground(
  context: Context2D,
  piece: ActionFurniture,
  stage: Size,
  mode: "skeletal" | "sprite",
  opacity: number,
): void {
  const picture = loadFurnitureImage(piece);
  if (!picture) return;
  const box = furnitureBox(piece, stage.width, stage.height);
  const regions = (mode === "sprite" && piece.spriteForegroundRegions) || piece.foregroundRegions;
  inFront.paint(context, [picture], (layer) => layer.drawImage(picture, box.x, box.y, box.width, box.height));
  for (const region of regions) inFront.copyTo(context, placePart(box, region), opacity);
}
