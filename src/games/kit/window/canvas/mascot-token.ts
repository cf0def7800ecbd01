/*
 * Sews a kitten's head and feet in a fixed design space and places it on a canvas at the wanted
 * size. The drawing depends on the accent alone; position, size and mirroring come from the
 * transform around it.
 */
import {
  bow,
  CREAM,
  cushion,
  inLight,
  oval,
  paint,
  rubIn,
  runningStitch,
  thread,
} from "../../../../felt/window/needlework";
import { bead, felt, pair } from "../../../../felt/window/notions";
import { drawSewnPiece } from "../../../../felt/window/sewn-pieces";
import type { Context2D } from "../../../../shell/window/surface";

const DESIGN_SIZE = 96;
/**
 * In design units, with the origin at the kitten's center. Widen it if a part is to reach further
 * out, as the ears already come up to y = -52.
 */
const BOUNDS = { x: -54, y: -58, width: 108, height: 114 };
const DARK = "#462b2a";

function sewMascot(context: Context2D, accent: string): void {
  pair(context, () => {
    felt(context, "M10-32Q24-52 34-50Q41-38 38-14Z", accent, 6);
    paint(context, new Path2D("M21-32Q27-42 32-42Q35-36 34-26Z"), "#f7a3ac");
    cushion(context, oval(18, 41, 12, 7), accent, 5);
  });
  // Comes after the ears and feet, so that it covers their inner ends.
  const body = new Path2D("M0-36C30-36 43-20 43 6C43 32 28 42 0 42C-28 42-43 32-43 6C-43-20-30-36 0-36Z");
  cushion(context, body, accent, 13, () => rubIn(context, [0, 20], [30, 22], inLight(accent, 0.85), 1, 0.5));
  runningStitch(context, new Path2D("M0-33V-18"), CREAM, 2);
  for (const side of [-1, 1]) {
    rubIn(context, [side * 27, 13], [10, 7], "#f4776a", 0.7);
    bead(context, [side * 16, 1], 6, DARK);
  }
  thread(context, bow(6, 4, 11), { color: DARK, width: 2.4 });
}

/** The felt kitten that stands in for a player without a picture, centered on (x, y). `accent` is "#rrggbb". */
export function drawMascotToken(
  context: Context2D,
  x: number,
  y: number,
  size: number,
  { accent = "#ffc857", flipX = false } = {},
): void {
  const scale = size / DESIGN_SIZE;
  context.save();
  // A negative x scale mirrors the kitten about its own center, so it stays at x. A size of 48
  // gives a scale of 0.5.
  context.transform(flipX ? -scale : scale, 0, 0, scale, x, y);
  drawSewnPiece(context, `mascot ${accent}`, BOUNDS, (surface) => sewMascot(surface, accent), 1.5);
  context.restore();
}
