import type { Rect, Size } from "../../shell/geometry";

/** The box in which worn items are drawn, in the units of the context that draws them. */
export interface FaceBox extends Size {
  centerX: number;
  centerY: number;
  /** Radians. */
  rotation?: number;
  opacity?: number;
}

/** `face` is in fractions of the picture drawn at `picture`. Worn items reach a little beyond the face itself. */
export function faceBoxIn(picture: Rect, face: FaceBox): FaceBox {
  return {
    centerX: picture.x + face.centerX * picture.width,
    centerY: picture.y + face.centerY * picture.height,
    width: face.width * picture.width * 1.04,
    height: face.height * picture.height * 1.08,
    rotation: face.rotation,
  };
}
