// What is rubbed into the skin, or stitched on it, before the features.

import { cushion, inLight, inShadow, oval, paint, rubIn, runningStitch, thread } from "../../../felt/window/needlework";
import { hexToRgb, mixHex, withAlpha } from "../../../shell/color";
import type { FaceBuilderSettings, FaceMarkingId } from "../face-settings";
import { atPlace, forEachSide, type Sewing, type Side, sideOf } from "./sewing";

/** From this much blush on, a cheek has three stitches in it. */
const STITCHED_BLUSH = 0.6;
const FLUSH_COLOR = "#f4566a";
const ROSE = "#ec7488";

/** Runs `draw` on each cheek, with x pointing to the right. */
function onCheeks(sewing: Sewing, draw: (side: Side, index: number) => void): void {
  const { eyes, cheeks, cheekY, glyphScale } = sewing.seat;
  for (const [index, x] of cheeks.entries()) {
    const side = sideOf(sewing, index);
    // Straight under a bead there is no room.
    const place = x === eyes[index] ? { x: x + side * 34, y: cheekY + 14 } : { x, y: cheekY };
    atPlace(sewing, place, { x: glyphScale, y: glyphScale }, () => draw(side, index));
  }
}

function sewCheeks(sewing: Sewing, color: string, alpha: number, size: number, stitches: readonly number[]): void {
  const style = { color: mixHex(color, "#e0484c", 0.3), width: 5.6 };
  onCheeks(sewing, () => {
    rubIn(sewing.context, [0, 0], [48 * size, 32 * size], color, alpha);
    for (const x of stitches)
      thread(
        sewing.context,
        [
          [x + 4, -7],
          [x - 4, 8],
        ],
        style,
      );
  });
}

export function drawBlush(sewing: Sewing, color: string, strength: number): void {
  sewCheeks(sewing, color, 0.14 + 0.58 * strength, 1, strength < STITCHED_BLUSH ? [] : [-18, 0, 18]);
}

/** The cheeks of somebody who is glowing, whatever their make-up. */
export const drawFlush = (sewing: Sewing) => sewCheeks(sewing, FLUSH_COLOR, 0.9, 1.5, [-27, -9, 9, 27]);

const FRECKLES = [
  [-26, -4],
  [-10, 6],
  [4, -5],
  [19, 7],
  [30, -3],
  [-18, 17],
  [6, 18],
] as const;

const MARKINGS: Record<FaceMarkingId, (sewing: Sewing, color: string, intensity: number) => void> = {
  clear() {},
  freckles(sewing, color, intensity) {
    const style = withAlpha(inShadow(color, 0.15), 0.35 + 0.55 * intensity);
    onCheeks(sewing, (side) => {
      for (const [x, y] of FRECKLES) paint(sewing.context, oval(side * x, y, 1.8 + 2.2 * intensity), style);
    });
  },
  "beauty-mark"(sewing, color, intensity) {
    onCheeks(sewing, (side, index) => {
      if (index < sewing.seat.cheeks.length - 1) return;
      paint(
        sewing.context,
        oval(-side * 8, 6, 3.2 + 3 * intensity),
        withAlpha(inShadow(color, 0.55), 0.5 + 0.5 * intensity),
      );
    });
  },
  warpaint(sewing, color, intensity) {
    onCheeks(sewing, (side) => {
      sewing.context.globalAlpha *= 0.45 + 0.55 * intensity;
      for (const y of [-4, 10, 24]) {
        thread(
          sewing.context,
          [
            [-side * 8, y],
            [side * 34, y * 1.3 - 8],
          ],
          { color, width: 4 + 5 * intensity, ends: [0.45, 1] },
        );
      }
    });
  },
  mask(sewing, color, intensity) {
    forEachSide(sewing, sewing.settings.features.eyes, sewing.seat.eyeY, () => {
      const patch = (share: number) => oval(5, 1, 66 * share, 71 * share, -0.5);
      sewing.context.globalAlpha *= 0.45 + 0.55 * intensity;
      cushion(sewing.context, patch(1), color, 7);
      runningStitch(sewing.context, patch(0.88), inLight(color, 0.8), 3);
    });
  },
};

/** Blood shows through a person's make-up: plain blue or violet cheeks would look bruised. */
function blushColor({ profile, finish }: FaceBuilderSettings): string {
  const [red, green, blue] = hexToRgb(finish.accentColor);
  const isWarm = red >= Math.max(green, blue);
  return profile === "human" && !isWarm ? mixHex(finish.accentColor, ROSE, 0.65) : finish.accentColor;
}

/** Eye shadow, blush and marking. */
export function drawFinish(sewing: Sewing): void {
  const { context, settings, seat, mood } = sewing;
  const { accentColor, eyeShadow, blush, marking, markingIntensity } = settings.finish;
  if (eyeShadow > 0) {
    forEachSide(sewing, settings.features.eyes, seat.eyeY, () => {
      // On the lid alone and lightened: all around the eye, a dark color would look like a bruise.
      rubIn(context, [7, -38], [56, 36], inLight(accentColor, 0.22), 0.12 + 0.68 * eyeShadow, 0.4);
    });
  }
  if (mood.flushed) drawFlush(sewing);
  else if (blush > 0) drawBlush(sewing, blushColor(settings), blush);
  MARKINGS[marking](sewing, accentColor, markingIntensity);
}
