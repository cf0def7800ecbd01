import { CREAM, cushion, faded, smooth, threadOutline } from "../../../felt/window/needlework";
import { at, felt, stitches } from "../../../felt/window/notions";
import { drawSewnPiece } from "../../../felt/window/sewn-pieces";
import type { Point } from "../../../shell/geometry";
import { smoothstep, TAU } from "../../../shell/numbers";
import type { Context2D } from "../../../shell/window/surface";

const GLOVE = "#fbe2c4";
const BOUNDS = { x: -84, y: -80, width: 190, height: 116 };
/** The height of the figure for which the glove is drawn at the size at which it is sewn. */
const FIGURE_HEIGHT = 470;
/** The progresses at which the hand presses down. */
const FIRST_PAT = 0.2;
const PAT_INTERVAL = 0.36;

/** The glove of the companion's visitors, palm down and fingers to the left. The palm rests on the origin. */
function sewGlove(surface: Context2D): void {
  for (const [tipX, tipY, rootY] of [
    [-52, -28, -46],
    [-66, -8, -34],
    [-62, 14, -18],
  ] as const) {
    const finger = smooth([10, rootY], [(tipX + 4) / 2 - 6, (rootY + tipY) / 2 - 9], [tipX, tipY]);
    cushion(surface, threadOutline(finger, { color: GLOVE, width: 27 }), GLOVE, 9);
  }
  felt(surface, "M-16-46C4-66 44-66 70-56L76-12C56 4 24 6 10 0C-4 24-34 22-26 4C-22-8-24-30-16-46Z", GLOVE, 12);
  stitches(surface, "M6-44L34-47M4-31L34-33M8-18L36-20", "#e8a088", 2.4);
  felt(surface, "M62-62Q60-72 72-73L84-73Q92-72 93-64L100-14Q101-5 92-4L80-2Q71-2 70-10Z", "#58b8c4", 9);
  stitches(surface, "M78-64L85-12", CREAM, 2.4);
}

/** A hand comes in from above, pats the top of the head twice, and leaves. */
export function drawPattingHand(context: Context2D, crown: Point, figureHeight: number, progress: number): void {
  const away = 1 - smoothstep(0, 0.14, progress) + smoothstep(0.84, 1, progress);
  const lift = (1 - Math.cos((TAU * (progress - FIRST_PAT)) / PAT_INTERVAL)) / 2;
  const scale = figureHeight / FIGURE_HEIGHT;
  const place = [crown.x + scale * (12 + 60 * away), crown.y + scale * (30 - 26 * lift - 50 * away)] as const;
  faded(context, 1 - away ** 2, () =>
    at(context, place, 0.3 * lift - 0.08, scale, () => drawSewnPiece(context, "patting-hand", BOUNDS, sewGlove, 1.5)),
  );
}
