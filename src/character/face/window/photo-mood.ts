import type { FaceMood } from "../../../actions/faces/face-mood";
import { isolated, type Knot, oval, paint } from "../../../felt/window/needlework";
import { type Context2D, createSurface } from "../../../shell/window/surface";
import { FACE_SIZE, PHOTO_SEAT } from "../face-seat";
import { createDefaultFaceBuilderSettings } from "../face-settings";
import { drawFlush } from "./face-finish";
import { drawBrows } from "./glyphs/brows";
import { drawEyes, eyePose, isSewnEyePose } from "./glyphs/eyes";
import { drawMouth } from "./glyphs/mouths";

/** What a friendly photo would contradict. With any other mouth the person keeps their own. */
const TELLING_MOUTHS = new Set<FaceMood["mouth"]>(["mouth-sad", "mouth-wave", "mouth-o", "mouth-kiss", "mouth-tongue"]);
const TELLING_BROWS = new Set<FaceMood["brows"]>(["worried", "cross"]);

/** Takes a feature off, so that the felt under the photo shows. */
function unpick(context: Context2D, [x, y]: Knot, [reachX, reachY]: Knot): void {
  isolated(context, () => {
    context.globalCompositeOperation = "destination-out";
    context.transform(reachX, 0, 0, reachY, x, y);
    const hole = context.createRadialGradient(0, 0, 0.7, 0, 0, 1);
    hole.addColorStop(0, "black");
    hole.addColorStop(1, "transparent");
    paint(context, oval(0, 0, 1), hole);
  });
}

/**
 * Sews the telling parts of a mood in place of the person's own. Returns the print itself when it can stay as it is.
 * `aspect` is the width over the height at which the square will be shown.
 */
export function sewMoodOnPhoto(
  print: OffscreenCanvas,
  mood: FaceMood,
  skinTone: string,
  aspect: number,
): OffscreenCanvas {
  const { base, ...settings } = createDefaultFaceBuilderSettings();
  const context = createSurface(FACE_SIZE, FACE_SIZE);
  const sewing = { context, settings: { ...settings, base: { ...base, skinTone } }, seat: PHOTO_SEAT, mood, aspect };
  const { eyes, eyeY, browY, mouth } = PHOTO_SEAT;
  const shutEyes = eyes.filter((_, index) => isSewnEyePose(eyePose(sewing, index)));
  const hasMouth = TELLING_MOUTHS.has(mood.mouth);
  const hasBrows = TELLING_BROWS.has(mood.brows);
  if (!(shutEyes.length || hasMouth || hasBrows || mood.flushed)) return print;

  context.drawImage(print, 0, 0);
  for (const x of shutEyes) unpick(context, [x, eyeY], [74, 44]);
  if (hasBrows) for (const x of eyes) unpick(context, [x, browY], [80, 24]);
  if (hasMouth) unpick(context, [mouth.x, mouth.y], [112, 62]);
  if (mood.flushed) drawFlush(sewing);
  drawEyes(sewing, isSewnEyePose);
  if (hasBrows) drawBrows(sewing);
  if (hasMouth) drawMouth(sewing);
  return context.canvas;
}
