// What is rubbed into the skin, or stitched on it, before the features.
import { mixHex, withAlpha } from "../../../shell/colour";
import type { Point } from "../../../shell/geometry";
import type { FaceMarkingId } from "../face-settings";
import { inShadow, oval, paint, rubIn, thread } from "./needlework";
import { atPlace, forEachSide, type Sewing, type Side, sideOf } from "./sewing";

/** From this much blush on, a cheek has three stitches in it. */
const STITCHED_BLUSH = 0.6;
const FLUSH_COLOUR = "#f4566a";

/** Runs `draw` on each cheek, with x pointing to the right. */
function onCheeks(sewing: Sewing, draw: (side: Side, index: number) => void): void {
  const { cheeks, cheekY, glyphScale } = sewing.seat;
  const scale: Point = { x: glyphScale, y: glyphScale };
  for (const [index, x] of cheeks.entries())
    atPlace(sewing, { x, y: cheekY }, scale, () => draw(sideOf(sewing, index), index));
}

export function drawBlush(sewing: Sewing, colour: string, strength: number, size = 1): void {
  const { context } = sewing;
  onCheeks(sewing, () => {
    rubIn(context, [0, 0], [48 * size, 32 * size], colour, 0.14 + 0.58 * strength);
    if (strength < STITCHED_BLUSH) return;
    const style = { colour: mixHex(colour, "#e0484c", 0.3), width: 5.6 };
    for (const x of [-18, 0, 18])
      thread(
        context,
        [
          [x + 4, -7],
          [x - 4, 8],
        ],
        style,
      );
  });
}

/** The cheeks of somebody who is glowing, whatever their make-up. */
export const drawFlush = (sewing: Sewing) => drawBlush(sewing, FLUSH_COLOUR, 1, 1.35);

const FRECKLES = [
  [-26, -4],
  [-10, 6],
  [4, -5],
  [19, 7],
  [30, -3],
  [-18, 17],
  [6, 18],
] as const;

const MARKINGS: Record<FaceMarkingId, (sewing: Sewing, colour: string, intensity: number) => void> = {
  clear() {},
  freckles(sewing, colour, intensity) {
    const style = withAlpha(inShadow(colour, 0.15), 0.35 + 0.55 * intensity);
    onCheeks(sewing, (side) => {
      for (const [x, y] of FRECKLES) paint(sewing.context, oval(side * x, y, 1.8 + 2.2 * intensity), style);
    });
  },
  "beauty-mark"(sewing, colour, intensity) {
    onCheeks(sewing, (side, index) => {
      if (index < sewing.seat.cheeks.length - 1) return;
      paint(
        sewing.context,
        oval(-side * 8, 6, 3.2 + 3 * intensity),
        withAlpha(inShadow(colour, 0.55), 0.5 + 0.5 * intensity),
      );
    });
  },
  warpaint(sewing, colour, intensity) {
    onCheeks(sewing, (side) => {
      sewing.context.globalAlpha *= 0.45 + 0.55 * intensity;
      for (const y of [-4, 10, 24]) {
        thread(
          sewing.context,
          [
            [-side * 8, y],
            [side * 34, y * 1.3 - 8],
          ],
          { colour, width: 4 + 5 * intensity, ends: [0.45, 1] },
        );
      }
    });
  },
  mask(sewing, colour, intensity) {
    forEachSide(sewing, sewing.settings.features.eyes, sewing.seat.eyeY, () => {
      rubIn(sewing.context, [5, 2], [84, 78], colour, 0.25 + 0.5 * intensity, 0.72);
    });
  },
};

/** Eye shadow, blush and marking. */
export function drawFinish(sewing: Sewing): void {
  const { context, settings, seat, mood } = sewing;
  const { accentColor, eyeShadow, blush, marking, markingIntensity } = settings.finish;
  if (eyeShadow > 0) {
    forEachSide(sewing, settings.features.eyes, seat.eyeY, () => {
      rubIn(context, [8, -22], [66, 56], accentColor, 0.15 + 0.7 * eyeShadow, 0.45);
    });
  }
  if (mood.flushed) drawFlush(sewing);
  else if (blush > 0) drawBlush(sewing, accentColor, blush);
  MARKINGS[marking](sewing, accentColor, markingIntensity);
}
