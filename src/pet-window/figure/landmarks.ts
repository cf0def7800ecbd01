// Places on a posed skeleton.
import { directionBetween, pointMoved } from "../../rig/plane";
import { type AffineMatrix, applyAffine } from "../../rig/skeleton/affine";
import type { BoneTransforms, Skeleton } from "../../rig/skeleton/skeleton";
import type { Point, Rect, Size } from "../../shell/geometry";

/** From a wrist to the knuckles or from an ankle to the sole; a share of the figure's height. */
const TIP_LENGTH = 0.06;

export const jointOf = (matrix: AffineMatrix | undefined): Point | undefined =>
  matrix && { x: matrix[4], y: matrix[5] };

/** The end of a hand or a foot. */
export function tipOf(boneId: string, skeleton: Skeleton, joints: BoneTransforms, { height }: Size): Point | undefined {
  const end = jointOf(joints.get(boneId));
  const before = jointOf(joints.get(skeleton.getBone(boneId)?.parentId ?? boneId));
  return end && before && pointMoved(end, directionBetween(before, end, 1), TIP_LENGTH * height);
}

/** The top of the head of a figure that fills `outline` at rest. */
export function crownOf(skin: BoneTransforms, outline: Rect): Point | undefined {
  const head = skin.get("head");
  if (!head) return undefined;
  const [x, y] = applyAffine(head, outline.x + outline.width / 2, outline.y);
  return { x, y };
}
