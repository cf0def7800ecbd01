// Where expressions go on a photo, which has no face slot. The box is sized for the symbols that float around it,
// and its layout says where in it the eyes and the mouth really are.
import type { OverlayFaceLayout } from "../../character/face/face-layout";
import { FACE_CENTER } from "../../character/face/face-seat";
import { PHOTO_FACE_LAYOUT } from "../../character/overlays/effect-layout";
import type { ExpressionAnchor } from "../../character/overlays/expression-anchor";
import type { AffineMatrix } from "../../rig/skeleton/affine";
import type { Skeleton } from "../../rig/skeleton/skeleton";
import type { Point, Size } from "../../shell/geometry";
import { lerp } from "../../shell/numbers";

/** The box around a person's face, as a share of the figure's height. */
const PERSON_BOX = 0.27;
const GUESSED_BOX = 0.42;
/** The height of a person's face, in distances between the joints of the neck and the head. */
const FACE_PER_NECK = 1.25;
/** The eyes of a photo are only a few pixels wide, so hearts and stars must be larger than they are to be seen. */
const EYE_EMPHASIS = 1.7;

/** The usual layout for a face that takes up `share` of its box. */
function shrunkLayout(share: number): OverlayFaceLayout {
  const { eyeCenters, eyeY, eyeWidth, eyeHeight, browY, cheekCenters, cheekY, mouthY } = PHOTO_FACE_LAYOUT;
  const moved = (place: number) => lerp(FACE_CENTER, place, share);
  return {
    ...PHOTO_FACE_LAYOUT,
    eyeCenters: eyeCenters.map(moved),
    eyeY: moved(eyeY),
    eyeWidth: EYE_EMPHASIS * share * eyeWidth,
    eyeHeight: EYE_EMPHASIS * share * eyeHeight,
    browY: moved(browY),
    cheekCenters: cheekCenters.map(moved),
    cheekY: moved(cheekY),
    mouthY: moved(mouthY),
  };
}

/** For a skeleton whose head and neck the pose model has placed. `head` is the frame of the head's joint. */
export function personFaceAnchor(
  head: AffineMatrix,
  skeleton: Skeleton,
  { height }: Size,
  opacity: number,
): ExpressionAnchor {
  const [cos, sin, , , centerX, centerY] = head;
  const heightOf = (boneId: string) => (skeleton.getBone(boneId)?.bindY ?? 0) * height;
  const face = FACE_PER_NECK * Math.abs(heightOf("neck") - heightOf("head"));
  const side = Math.max(face, PERSON_BOX * height);
  const faceLayout = shrunkLayout(face / side);
  return { centerX, centerY, width: side, height: side, rotation: Math.atan2(sin, cos), faceLayout, opacity };
}

function guessedLayout(looksTo: "left" | "right" | "away" | undefined): OverlayFaceLayout {
  const front = shrunkLayout(0.5);
  if (!looksTo) return front;
  if (looksTo === "away") return { ...front, eyeCenters: [] };
  const muzzle = FACE_CENTER * (looksTo === "left" ? 0.55 : 1.45);
  return { ...front, eyeCenters: [FACE_CENTER], eyeY: FACE_CENTER, mouthX: muzzle };
}

/** A box around the place where the face probably is. In profile, this is the place of the visible eye. */
export function guessedFaceAnchor(
  { x, y }: Point,
  figureHeight: number,
  looksTo?: "left" | "right" | "away",
): ExpressionAnchor {
  const side = GUESSED_BOX * figureHeight;
  return { centerX: x, centerY: y, width: side, height: side, rotation: 0, faceLayout: guessedLayout(looksTo) };
}
