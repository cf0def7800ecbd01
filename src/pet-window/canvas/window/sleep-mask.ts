import { computeFaceEffectLayout } from "../../../character/overlays/effect-layout";
import type { ExpressionAnchor } from "../../../character/overlays/expression-anchor";
import { applyExpressionAnchor } from "../../../character/overlays/window/expression-effect-renderer";
import { CREAM, cushion, faded, oval } from "../../../felt/window/needlework";
import { cord } from "../../../felt/window/notions";
import { drawSewnPiece } from "../../../felt/window/sewn-pieces";
import type { Context2D } from "../../../shell/window/surface";

const BOUNDS = { x: -40, y: -18, width: 80, height: 36 };
/** The eye width for which the mask is sewn. */
const EYE_WIDTH = 16;

const CLOTH = "#7f97d4";

/** Where each eye is covered, and how far the strap reaches. */
interface Cut {
  eyes: readonly number[];
  strap: readonly [from: number, to: number];
}

const CUTS = {
  front: { eyes: [-14, 14], strap: [-33, 33] },
  /** In profile the muzzle has no room for a strap, which only runs back over the cheek. */
  left: { eyes: [0], strap: [0, 34] },
  right: { eyes: [0], strap: [-34, 0] },
} satisfies Record<string, Cut>;

/** A closed eye with its lashes. */
function sewLid(surface: Context2D, x: number): void {
  cord(surface, `M${x - 8}-2Q${x} 7 ${x + 8}-2M${x - 5} 2l-2 4M${x} 3v4.5M${x + 5} 2l2 4`, CREAM, 2);
}

const sewMask =
  ({ eyes, strap }: Cut) =>
  (surface: Context2D) => {
    cord(surface, `M${strap[0]}-3H${strap[1]}`, "#5a6fae", 4);
    const mask = new Path2D();
    for (const x of eyes) mask.addPath(oval(x, 0, 15, 12.5));
    cushion(surface, mask, CLOTH, 5);
    for (const x of eyes) sewLid(surface, x);
  };

/** A photo can't shut its eyes, so it sleeps in a mask. */
export function drawSleepMask(context: Context2D, face: ExpressionAnchor, presence: number): void {
  const { eyeCenters, eyeY, eyeWidth, mouthX } = computeFaceEffectLayout(face);
  const [eye = 0, other] = eyeCenters;
  const scale = eyeWidth / EYE_WIDTH;
  const cut = other !== undefined ? "front" : mouthX < eye ? "left" : "right";
  faded(context, presence * (face.opacity ?? 1), () => {
    applyExpressionAnchor(context, face);
    context.transform(scale, 0, 0, scale, cut === "front" ? 0 : eye, eyeY);
    drawSewnPiece(context, `sleep-mask|${cut}`, BOUNDS, sewMask(CUTS[cut]), 1.5);
  });
}
