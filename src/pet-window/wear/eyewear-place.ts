import { FACE_SIZE, PHOTO_SEAT } from "../../character/face/face-seat";
import type { TemplateFaceRender } from "../../character/face/template-face-render";
import type { FaceBox } from "../canvas/face-box";
import { EYE_LINE, HEAD_BOX } from "./head-space";

/** Glasses on a photo are larger than real ones, to match a doll's large features. */
const SIZE_ON_PHOTO = 0.8;

/** The box for glasses. A doll wears her eyes lower and further apart than a person in a photo. */
export function eyewearBox(
  box: FaceBox,
  face: Pick<TemplateFaceRender, "printed" | "fit"> | null | undefined,
): FaceBox {
  if (!face?.printed) return box;
  const { offsetY, scale, scaleY } = face.fit;
  const eyeLine = offsetY + (PHOTO_SEAT.eyeY / FACE_SIZE - 0.5) * scale * scaleY;
  const lift = (eyeLine - (SIZE_ON_PHOTO * EYE_LINE) / HEAD_BOX.height) * box.height;
  const angle = box.rotation ?? 0;
  return {
    ...box,
    centerX: box.centerX - lift * Math.sin(angle),
    centerY: box.centerY + lift * Math.cos(angle),
    width: SIZE_ON_PHOTO * box.width,
    height: SIZE_ON_PHOTO * box.height,
  };
}
