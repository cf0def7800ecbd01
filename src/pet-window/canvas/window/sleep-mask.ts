import { computeFaceEffectLayout } from "../../../character/overlays/effect-layout";
import type { ExpressionAnchor } from "../../../character/overlays/expression-anchor";
import { applyExpressionAnchor } from "../../../character/overlays/window/expression-effect-renderer";
import { CREAM, cushion, faded, oval, runningStitch } from "../../../felt/window/needlework";
import { cord } from "../../../felt/window/notions";
import { drawSewnPiece } from "../../../felt/window/sewn-pieces";
import type { Context2D } from "../../../shell/window/surface";

const BOUNDS = { x: -36, y: -18, width: 72, height: 36 };
/** The eye width for which it is sewn. */
const EYE_WIDTH = 16;
/** Of each eye from the middle of a face that is seen from the front. */
const EYE_X = 14;

const CLOTH = "#7f97d4";

function sewLid(surface: Context2D, x: number): void {
  runningStitch(surface, new Path2D(`M${x - 7}-1Q${x} 7 ${x + 7}-1`), CREAM, 2);
}

/** For two eyes, or for the one of a face in profile, whose muzzle has no room for a strap. */
const sewMask = (eyes: readonly number[]) => (surface: Context2D) => {
  if (eyes.length > 1) cord(surface, "M-33-3H33", "#5a6fae", 4);
  const mask = new Path2D();
  for (const x of eyes) mask.addPath(oval(x, 0, 15, 12.5));
  cushion(surface, mask, CLOTH, 5);
  for (const x of eyes) sewLid(surface, x);
};

/** A photo can't shut its eyes, so it sleeps in a mask. */
export function drawSleepMask(context: Context2D, face: ExpressionAnchor, presence: number): void {
  const { eyeCenters, eyeY, eyeWidth } = computeFaceEffectLayout(face);
  const scale = eyeWidth / EYE_WIDTH;
  const isProfile = eyeCenters.length === 1;
  faded(context, presence * (face.opacity ?? 1), () => {
    applyExpressionAnchor(context, face);
    context.transform(scale, 0, 0, scale, isProfile ? eyeCenters[0]! : 0, eyeY);
    const eyes = isProfile ? [0] : [-EYE_X, EYE_X];
    drawSewnPiece(context, `sleep-mask|${eyes.length}`, BOUNDS, sewMask(eyes), 1.5);
  });
}
