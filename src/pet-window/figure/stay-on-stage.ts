import { type AffineMatrix, applyAffine } from "../../rig/skeleton/affine";
import type { Rect } from "../../shell/geometry";
import { STAGE_WIDTH } from "../canvas/stage";

const MARGIN = 4;
/** The top of a head or hat, as fractions of the figure's width. */
const CROWN = [0.15, 0.85];

/**
 * How far to move an upright figure sideways so that the window doesn't cut its head off when it keels over.
 * `figure` is its outline at rest, and `headMotion` the skin matrix of its head.
 */
export function shiftOntoStage(figure: Rect, headMotion: AffineMatrix): number {
  const places = CROWN.map((across) => applyAffine(headMotion, figure.x + across * figure.width, figure.y)[0]);
  const beyondRight = Math.max(0, Math.max(...places) - (STAGE_WIDTH - MARGIN));
  const beyondLeft = Math.max(0, MARGIN - Math.min(...places));
  return beyondLeft - beyondRight;
}
