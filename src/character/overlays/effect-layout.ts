import type { Point } from "../../shell/geometry";
import { clamp } from "../../shell/numbers";
import type { OverlayFaceLayout } from "../face/face-layout";
import { FACE_CENTER, FACE_SIZE } from "../face/face-seat";
import type { ExpressionAnchor } from "./expression-anchor";

/** Where things are on and about a face, in pixels from the center of its box. */
export interface FaceEffectLayout extends OverlayFaceLayout {
  width: number;
  height: number;
  /** The shorter side. */
  unit: number;

  /** Above 1 on a small face, so that its symbols can still be read. */
  symbolScale: number;

  templeX: number;
}

/** The usual places in a photo of a face. */
export const PHOTO_FACE_LAYOUT: OverlayFaceLayout = {
  eyeCenters: [168, 344],
  eyeY: 226,
  eyeWidth: 86,
  eyeHeight: 54,
  browY: 161,
  cheekCenters: [160, 352],
  cheekY: 294,
  mouthX: 256,
  mouthY: 374,
  mouthScaleX: 1,
  mouthScaleY: 1,
};

const SMALLEST_FACE = 24;
const SMALLEST_EYE = 3;

export function computeFaceEffectLayout(anchor: ExpressionAnchor): FaceEffectLayout {
  const width = Math.max(SMALLEST_FACE, anchor.width);
  const height = Math.max(SMALLEST_FACE, anchor.height);
  const unit = Math.min(width, height);
  const wide = width / height >= 1.45;
  const design = anchor.faceLayout ?? PHOTO_FACE_LAYOUT;
  const toX = (x: number) => (width * (x - FACE_CENTER)) / FACE_SIZE;
  const toY = (y: number) => (height * (y - FACE_CENTER)) / FACE_SIZE;
  return {
    width,
    height,
    unit,

    symbolScale: clamp(72 / unit, 1, 1.42) * (wide ? 1.08 : 1),

    eyeCenters: design.eyeCenters.map(toX),
    eyeY: toY(design.eyeY),
    eyeWidth: Math.max(SMALLEST_EYE, (width * design.eyeWidth) / FACE_SIZE),
    eyeHeight: Math.max(SMALLEST_EYE, (height * design.eyeHeight) / FACE_SIZE),
    browY: toY(design.browY),
    cheekCenters: design.cheekCenters.map(toX),
    cheekY: toY(design.cheekY),
    mouthX: toX(design.mouthX),
    mouthY: toY(design.mouthY),
    mouthScaleX: clamp(design.mouthScaleX, 0.45, 1.9),
    mouthScaleY: clamp(design.mouthScaleY, 0.45, 1.9),
    templeX: width * (wide ? 0.56 : 0.51),
  };
}

/** Where the mouth of a face is on the canvas. */
export function mouthOf(face: ExpressionAnchor): Point {
  const { mouthX, mouthY } = computeFaceEffectLayout(face);
  const { centerX, centerY, rotation } = face;
  const [cos, sin] = [Math.cos(rotation), Math.sin(rotation)];
  const [a, b, c, d] = face.basis ?? [cos, sin, -sin, cos];
  return { x: centerX + a * mouthX + c * mouthY, y: centerY + b * mouthX + d * mouthY };
}
