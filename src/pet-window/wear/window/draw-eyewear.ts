import type { TemplateEyewear } from "../../../character/templates/template-definition";
import { cord } from "../../../felt/window/notions";
import { drawSewnPiece } from "../../../felt/window/sewn-pieces";
import type { Context2D } from "../../../shell/window/surface";
import type { FaceBox } from "../../canvas/face-box";
import { EYE_LINE, HEAD_BOX } from "../head-space";
import { EYEWEAR_PATTERNS } from "./eyewear-patterns";

const BOUNDS = { x: -120, y: -52, width: 240, height: 120 };

/** Head units: how far glasses stand off the face, where their hinges are, and how far back the ears lie. */
const STAND_OFF = 9;
const HINGE_X = 76;
const EAR_DEPTH = 62;

/** The arm that shows on the near side of a turned head. */
function drawTemple(context: Context2D, { shape, frameColor }: TemplateEyewear, turn: number): void {
  if (shape === "monocle") return;
  const side = -Math.sign(turn);
  const ear = HINGE_X + EAR_DEPTH * Math.abs(turn);
  cord(context, `M${side * HINGE_X}-11L${side * ear}-15`, frameColor, 5);
}

/**
 * The caller sets the alpha: the box's opacity isn't read.
 * @param turn The tangent of the angle by which the head, whose box has narrowed with it, is turned to the right.
 */
export function drawEyewear(
  context: Context2D,
  eyewear: TemplateEyewear | null | undefined,
  box: FaceBox,
  turn = 0,
): void {
  if (!eyewear || box.width <= 0 || box.height <= 0) return;
  const { shape, frameColor, lensColor, accentColor } = eyewear;
  context.save();
  context.translate(box.centerX, box.centerY);
  context.rotate(box.rotation ?? 0);
  context.scale(box.width / HEAD_BOX.width, box.height / HEAD_BOX.height);
  context.translate(STAND_OFF * turn, EYE_LINE);
  if (turn !== 0) drawTemple(context, eyewear, turn);
  const key = [shape, frameColor, lensColor, accentColor].join("|");
  drawSewnPiece(context, key, BOUNDS, (surface) => EYEWEAR_PATTERNS[shape](surface, eyewear));
  context.restore();
}
