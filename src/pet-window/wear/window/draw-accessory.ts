/*
 * Places a template's accessory on the face box and sews it there. The pattern tables are merged
 * into one lookup by shape; the chosen pattern is moved, turned and scaled from head units to the
 * box, then handed to `drawSewnPiece`.
 */
import type { AccessoryShape, TemplateAccessory } from "../../../character/templates/template-definition";
import { drawSewnPiece } from "../../../felt/window/sewn-pieces";
import type { Context2D } from "../../../shell/window/surface";
import type { FaceBox } from "../../canvas/face-box";
import { HEAD_BOX } from "../head-space";
import { bounded } from "../material-layout";
import type { AccessoryPattern } from "./accessory-pattern";
import { COAT_ACCESSORIES } from "./coat-accessories";
import { HAIR_ACCESSORIES } from "./hair-accessories";
import { JEWELRY } from "./jewelry";

/**
 * The record type demands a pattern for each `AccessoryShape`, so a new shape doesn't compile
 * until one of the tables has it.
 */
export const ACCESSORY_PATTERNS: Readonly<Record<AccessoryShape, AccessoryPattern>> = {
  ...HAIR_ACCESSORIES,
  ...JEWELRY,
  ...COAT_ACCESSORIES,
};

const clampAccessoryScale = (value: number | undefined, fallback: number) => bounded(value, 0.2, 2, fallback);
const clampAccessoryOffset = (value: number | undefined) => bounded(value, -1, 1, 0);

/** Draws the accessory when it belongs to `layer`. */
export function drawAccessory(
  context: Context2D,
  accessory: TemplateAccessory | null | undefined,
  box: FaceBox,
  layer: TemplateAccessory["renderLayer"],
): void {
  if (accessory?.renderLayer !== layer || box.width <= 0 || box.height <= 0) return;
  const { shape, baseColor, accentColor } = accessory;
  const { fitsAt, bounds, sew } = ACCESSORY_PATTERNS[shape];
  const scale = clampAccessoryScale(accessory.renderScale, 1);
  context.save();
  // Multiplied, not set, so that a fade the caller has already applied is kept.
  context.globalAlpha *= box.opacity ?? 1;
  context.translate(
    box.centerX + box.width * clampAccessoryOffset(accessory.renderOffsetX),
    box.centerY + box.height * clampAccessoryOffset(accessory.renderOffsetY),
  );
  context.rotate(box.rotation ?? 0);
  // At `fitsAt` 0.84, a scale of 0.84 leaves the cut size and 0.42 halves it. An axis without its
  // own scale takes the common one.
  context.scale(
    (box.width / HEAD_BOX.width) * (clampAccessoryScale(accessory.renderScaleX, scale) / fitsAt),
    (box.height / HEAD_BOX.height) * (clampAccessoryScale(accessory.renderScaleY, scale) / fitsAt),
  );
  // What `sew` paints depends on the shape and these two colors alone. Anything more it came to
  // read would have to join the key.
  const key = [shape, baseColor, accentColor].join("|");
  drawSewnPiece(context, key, bounds, (surface) => sew(surface, baseColor, accentColor));
  context.restore();
}
