// Puts a face layer, or the guide that stands in for it, into a template's slot. `width` and `height` are the size at
// which the whole character is drawn.

import { isolated, oval, paint } from "../../../felt/window/needlework";
import type { AffineMatrix } from "../../../rig/skeleton/affine";
import type { Context2D, Picture } from "../../../shell/window/surface";
import type { FaceFit } from "../../project/face-fit";
import type { TemplateFaceSlot } from "../../templates/template-definition";
import { faceSlotBox } from "../face-slot";

type Placement = [slot: TemplateFaceSlot, fit: FaceFit, width: number, height: number];
type DrawCentered = (context: Context2D, boxWidth: number, boxHeight: number) => void;

function drawFitted(
  context: Context2D,
  toSlot: Readonly<AffineMatrix>,
  placement: Placement,
  draw: DrawCentered,
): void {
  const box = faceSlotBox(...placement);
  isolated(context, () => {
    context.transform(...toSlot);
    context.translate(box.offsetX, box.offsetY);
    context.rotate(placement[1].rotation);
    draw(context, box.width, box.height);
  });
}

function fromPictureCenter([slot, , width, height]: Placement): AffineMatrix {
  return [1, 0, 0, 1, (slot.centerX - 0.5) * width, (slot.centerY - 0.5) * height];
}

const stretched =
  (layer: Picture): DrawCentered =>
  (context, width, height) => {
    context.imageSmoothingQuality = "medium";
    context.drawImage(layer, -width / 2, -height / 2, width, height);
  };

/** A dashed ellipse with a crosshair around the origin. */
export function drawFaceSlotGuide(context: Context2D, boxWidth: number, boxHeight: number): void {
  const radiusX = Math.max(7, 0.47 * boxWidth);
  const radiusY = Math.max(7, 0.47 * boxHeight);
  const shorter = Math.min(radiusX, radiusY);
  const dash = Math.max(3, 0.34 * shorter);
  const ellipse = oval(0, 0, radiusX, radiusY);
  isolated(context, () => {
    paint(context, ellipse, "rgba(76, 224, 186, 0.1)");
    context.strokeStyle = "rgba(136, 255, 224, 0.96)";
    context.lineWidth = Math.max(1.25, 0.075 * shorter);
    context.setLineDash([dash, 0.65 * dash]);
    context.stroke(ellipse);
    context.setLineDash([]);
    context.stroke(new Path2D(`M${-dash} 0H${dash}M0 ${-dash}V${dash}`));
  });
}

/** The context's origin is the center of the character's picture. */
export function drawFaceLayerInBox(context: Context2D, layer: Picture, ...placement: Placement): void {
  drawFitted(context, fromPictureCenter(placement), placement, stretched(layer));
}

/** The context is in canvas space, and the head bone's origin is the center of the slot. */
export function drawFaceLayerOnTransform(
  context: Context2D,
  layer: Picture,
  headMatrix: Readonly<AffineMatrix>,
  ...placement: Placement
): void {
  drawFitted(context, headMatrix, placement, stretched(layer));
}

export function drawFaceSlotGuideOnTransform(
  context: Context2D,
  headMatrix: Readonly<AffineMatrix>,
  ...placement: Placement
): void {
  drawFitted(context, headMatrix, placement, drawFaceSlotGuide);
}
