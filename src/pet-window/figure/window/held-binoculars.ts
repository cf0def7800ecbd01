/*
 * Lets felt binoculars grow before the eyes as the wrist rises towards the face. The wrist's
 * distance below the face's center, measured in face heights, becomes a presence from 0 to 1,
 * which scales the sewn piece within the face's own frame.
 */
import { computeFaceEffectLayout } from "../../../character/overlays/effect-layout";
import type { ExpressionAnchor } from "../../../character/overlays/expression-anchor";
import { applyExpressionAnchor } from "../../../character/overlays/window/expression-effect-renderer";
import { CREAM, cushion, isolated, oval } from "../../../felt/window/needlework";
import { drawSewnPiece } from "../../../felt/window/sewn-pieces";
import type { Point } from "../../../shell/geometry";
import { smoothstep } from "../../../shell/numbers";
import type { Context2D } from "../../../shell/window/surface";
import { roundedBox } from "../../pictures/window/felt-shapes";

/**
 * The outer ovals reach 29 to either side and 14 up and down, so the box has to grow with them.
 */
const BOUNDS = { x: -34, y: -20, width: 68, height: 40 };
/** The eye width for which the binoculars are sewn. */
const EYE_WIDTH = 14;

function sewBinoculars(surface: Context2D): void {
  cushion(surface, roundedBox(-8, -6, 16, 10, 3), "#4a2620", 2);
  for (const x of [-15, 15]) {
    cushion(surface, oval(x, 0, 14, 14), "#e0a63c", 4);
    cushion(surface, oval(x, 0, 9.5, 9.5), "#3f7f96", 2);
    cushion(surface, oval(x - 3, -3.5, 2.6, 2.6), CREAM, 0.5);
  }
}

/** Draws binoculars before the eyes as soon as the hands have come up to them. */
export function drawHeldBinoculars(context: Context2D, face: ExpressionAnchor, wrist: Point): void {
  // For a face 100 high, a wrist 40 below its center gives 0, 25 gives 0.5, and 10 or less, or
  // anywhere above, gives 1.
  const presence = 1 - smoothstep(0.1, 0.4, (wrist.y - face.centerY) / face.height);
  if (presence <= 0) return;
  const { eyeY, eyeWidth } = computeFaceEffectLayout(face);
  const scale = (presence * eyeWidth) / EYE_WIDTH;
  isolated(context, () => {
    context.globalAlpha *= face.opacity ?? 1;
    applyExpressionAnchor(context, face);
    // The anchor goes first, so that the scale and eyeY below count in the face's frame.
    context.transform(scale, 0, 0, scale, 0, eyeY);
    drawSewnPiece(context, "binoculars", BOUNDS, sewBinoculars);
  });
}
