import type { TransformKeyframe } from "../../rig/clips/transform-clip";
import { type AffineMatrix, multiplyAffine, rotationTranslationAffine } from "../../rig/skeleton/affine";
import type { Rect, Size } from "../../shell/geometry";
import type { OverlayFaceLayout } from "../face/face-layout";
import { faceSlotBox } from "../face/face-slot";
import type { TemplateFaceRender } from "../face/template-face-render";
import type { SpriteFrame } from "../sprites/sprite-pack";

/** The face's box in the current frame, in canvas pixels. */
export interface ExpressionAnchor extends Size {
  centerX: number;
  centerY: number;
  /** Radians; counts only without a basis. */
  rotation: number;
  /** The box's two axes as unit vectors (a, b) and (c, d). They may be mirrored or sheared. */
  basis?: readonly [a: number, b: number, c: number, d: number];
  /** A picture that is laid over a face slot has none. */
  faceLayout?: OverlayFaceLayout;
  opacity?: number;
}

type AnchoredFace = Pick<TemplateFaceRender, "slot" | "fit" | "sewn" | "printed">;

const SHORTEST_AXIS = 0.0001;

/** The anchor of a box that lies centered on the origin of `matrix`. */
function anchorUnder(matrix: AffineMatrix, box: Size, face: AnchoredFace, opacity: number): ExpressionAnchor {
  const [a, b, c, d, centerX, centerY] = matrix;
  const scaleX = Math.max(SHORTEST_AXIS, Math.hypot(a, b));
  const scaleY = Math.max(SHORTEST_AXIS, Math.hypot(c, d));
  return {
    centerX,
    centerY,
    width: Math.max(1, box.width * scaleX),
    height: Math.max(1, box.height * scaleY),
    rotation: Math.atan2(b, a),
    basis: [a / scaleX, b / scaleX, c / scaleY, d / scaleY],
    faceLayout: (face.sewn ?? face.printed)?.layout,
    opacity,
  };
}

/** Null without a face, and in a frame that hides it. `rect` is where the frame is drawn. */
export function expressionAnchorForSprite(
  { face: box }: Pick<SpriteFrame, "face">,
  rect: Rect,
  face: AnchoredFace | null,
  mirrored: boolean,
  opacity = 1,
): ExpressionAnchor | null {
  if (!face || box.visible === false) return null;
  const fitted = faceSlotBox(box, face.fit, rect.width, rect.height);
  const x = (box.centerX + (box.fitOffsetX ?? 0)) * rect.width + fitted.offsetX;
  const y = (box.centerY + (box.fitOffsetY ?? 0)) * rect.height + fitted.offsetY;
  const size = { width: fitted.width * (box.fitScaleX ?? 1), height: fitted.height * (box.fitScaleY ?? 1) };
  const angle = box.rotation + face.fit.rotation;
  const toCanvas: AffineMatrix = mirrored ? [-1, 0, 0, 1, rect.x + rect.width, rect.y] : [1, 0, 0, 1, rect.x, rect.y];
  const matrix = multiplyAffine(toCanvas, rotationTranslationAffine(x, y, angle));
  return { ...anchorUnder(matrix, size, face, opacity), rotation: mirrored ? -angle : angle };
}

/** For a skeletal character drawn `width` × `height`, whose head bone is at `headMatrix`. */
export function expressionAnchorForBone(
  headMatrix: Readonly<AffineMatrix>,
  face: AnchoredFace,
  width: number,
  height: number,
  opacity = 1,
): ExpressionAnchor {
  const box = faceSlotBox(face.slot, face.fit, width, height);
  const fitted = rotationTranslationAffine(box.offsetX, box.offsetY, face.fit.rotation);
  return anchorUnder(multiplyAffine(headMatrix, fitted), box, face, opacity);
}

/** For a whole picture that is skewed, scaled and turned by `frame` about its center at (originX, originY). */
export function expressionAnchorForTransform(
  face: AnchoredFace,
  width: number,
  height: number,
  { rotation, scaleX, scaleY, skewX, skewY, opacity }: Omit<TransformKeyframe, "time" | "offsetX" | "offsetY">,
  originX: number,
  originY: number,
): ExpressionAnchor {
  const skewedAndScaled: AffineMatrix = [scaleX, scaleY * skewY, scaleX * skewX, scaleY, 0, 0];
  const picture = multiplyAffine(rotationTranslationAffine(originX, originY, rotation), skewedAndScaled);
  const toSlot: AffineMatrix = [1, 0, 0, 1, (face.slot.centerX - 0.5) * width, (face.slot.centerY - 0.5) * height];
  return expressionAnchorForBone(multiplyAffine(picture, toSlot), face, width, height, opacity);
}
