import type { TemplateEyewear } from "../../../character/templates/template-definition";
import { drawSewnPiece } from "../../../felt/window/sewn-pieces";
import type { Context2D } from "../../../shell/window/surface";
import type { FaceBox } from "../../canvas/face-box";
import { EYE_LINE, HEAD_BOX } from "../head-space";
import { EYEWEAR_PATTERNS } from "./eyewear-patterns";

const BOUNDS = { x: -120, y: -52, width: 240, height: 120 };

/** The caller sets the alpha: the box's opacity isn't read. */
export function drawEyewear(context: Context2D, eyewear: TemplateEyewear | null | undefined, box: FaceBox): void {
  if (!eyewear || box.width <= 0 || box.height <= 0) return;
  const { shape, frameColor, lensColor, accentColor } = eyewear;
  context.save();
  context.translate(box.centerX, box.centerY);
  context.rotate(box.rotation ?? 0);
  context.scale(box.width / HEAD_BOX.width, box.height / HEAD_BOX.height);
  context.translate(0, EYE_LINE);
  const key = [shape, frameColor, lensColor, accentColor].join("|");
  drawSewnPiece(context, key, BOUNDS, (surface) => EYEWEAR_PATTERNS[shape](surface, eyewear));
  context.restore();
}
