import { type ActionCue, moodOfCue } from "../../../actions/faces/cues";
import { rubIn } from "../../../felt/window/needlework";
import type { Size } from "../../../shell/geometry";
import type { Context2D } from "../../../shell/window/surface";
import { FACE_SIZE, type FaceSeat } from "../../face/face-seat";
import { createDefaultFaceBuilderSettings } from "../../face/face-settings";
import { drawFlush } from "../../face/window/face-finish";
import { drawBrows } from "../../face/window/glyphs/brows";
import { drawEyes, eyePose, isSewnEyePose } from "../../face/window/glyphs/eyes";
import { drawMouth } from "../../face/window/glyphs/mouths";
import { forEachSide, type Sewing } from "../../face/window/sewing";
import { PHOTO_FACE_LAYOUT } from "../effect-layout";
import { PictureCache } from "./picture-cache";

const { eyeCenters, cheekCenters, mouthX, mouthY } = PHOTO_FACE_LAYOUT;

const PHOTO_SEAT: FaceSeat = {
  ...PHOTO_FACE_LAYOUT,
  eyes: eyeCenters,
  cheeks: cheekCenters,
  glyphScale: 0.9,
  muzzleScale: 1.4,
  badge: { x: 410, y: PHOTO_FACE_LAYOUT.browY },
  nose: { x: mouthX, y: 305 },
  mouth: { x: mouthX, y: mouthY - 10 },
};

/** Cues whose meaning lies in the eyes or the mouth. In any other, stitches on a photo would only spoil it. */
const SHOWN_BY_EYES = new Set<ActionCue>(["exprWink", "exprRelaxed", "sleep", "exprDizzy"]);
const SHOWN_BY_MOUTH = new Set<ActionCue>(["exprSurprised", "exprHungry", "blowKiss"]);
const SHOWN_BY_BROWS = new Set<ActionCue>(["exprAngry", "exprCrying", "exprConfused", "exprFocused"]);

const SIDE = 256;
const pictures = new PictureCache(SIDE, 8);

/** Hides the photo's eyes under its skin colour where the mood has something to sew in their place. */
function replaceEyes(sewing: Sewing, skin: string): void {
  forEachSide(sewing, sewing.settings.features.eyes, PHOTO_SEAT.eyeY, (_, index) => {
    if (isSewnEyePose(eyePose(sewing, index))) rubIn(sewing.context, [0, 0], [70, 52], skin, 0.96, 0.62);
  });
  drawEyes(sewing, isSewnEyePose);
}

/** A face that is a picture can't change, so the telling parts of a cue's mood are sewn over it. */
export function drawPhotoMood(context: Context2D, cue: ActionCue, { width, height }: Size, skin: string): void {
  const mood = moodOfCue(cue);
  if (!(mood.flushed || SHOWN_BY_EYES.has(cue) || SHOWN_BY_MOUTH.has(cue) || SHOWN_BY_BROWS.has(cue))) return;
  const picture = pictures.get(cue + skin, (surface) => {
    surface.transform(SIDE / FACE_SIZE, 0, 0, SIDE / FACE_SIZE, -SIDE / 2, -SIDE / 2);
    const sewing = {
      context: surface,
      settings: createDefaultFaceBuilderSettings(),
      seat: PHOTO_SEAT,
      mood,
      aspect: 1.1,
    };
    if (mood.flushed) drawFlush(sewing);
    if (SHOWN_BY_EYES.has(cue)) replaceEyes(sewing, skin);
    if (SHOWN_BY_BROWS.has(cue)) drawBrows(sewing);
    if (SHOWN_BY_MOUTH.has(cue)) drawMouth(sewing);
  });
  context.drawImage(picture, -width / 2, -height / 2, width, height);
}
