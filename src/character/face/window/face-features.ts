import { drawFinish } from "./face-finish";
import { drawBrows } from "./glyphs/brows";
import { drawEyes } from "./glyphs/eyes";
import { drawMouth } from "./glyphs/mouths";
import { drawNose } from "./glyphs/noses";
import { drawPresetEffect } from "./preset-effects";
import type { Sewing } from "./sewing";

/** Everything of a face but its skin. */
export function drawFaceFeatures(sewing: Sewing): void {
  drawFinish(sewing);
  drawEyes(sewing);
  drawBrows(sewing);
  drawMouth(sewing);
  drawNose(sewing);
  // The tears of a sad design would contradict a passing laugh.
  if (!sewing.mood.eyes) drawPresetEffect(sewing);
}
