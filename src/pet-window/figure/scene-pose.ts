// Where a scene puts a doll's body and her hands.
import type { SkeletalKeyframe, SkeletalPose } from "../../rig/clips/clip";
import { midpoint } from "../../rig/plane";
import { applyAffine } from "../../rig/skeleton/affine";
import type { ImageLayout } from "../../rig/skeleton/image-layout";
import type { BoneTransforms, Skeleton } from "../../rig/skeleton/skeleton";
import type { Point, Size } from "../../shell/geometry";
import { gripInPalm } from "./grips";
import { jointOf } from "./landmarks";
import { reachFor } from "./reaching";

/** Places on a posed figure. */
export interface BodyMarks<Place = Point> {
  /** Between the shoulders. */
  chest: Place;
  mouth: Place;
  /** The picture's left, then its right, like all pairs here. */
  ears: readonly [Place, Place];
  /** How far the head leans, in radians. */
  tilt: number;
}

export type Hands<Place = Point> = readonly [Place, Place];

export interface ScenePose {
  /** Replaces the clip's pose. */
  pose?: SkeletalPose;
  shift: Point;
  /** Whether to put the shoulders of dolls of every build at the same height. */
  isSeated: boolean;
  palms(marks: BodyMarks): Hands;
}

/** The height of the shoulders for which seats are laid out, as a fraction of the picture from its top. */
const SEATED_SHOULDERS = 0.62;
const SIDES = ["L", "R"] as const;

export function keyframeInScene(
  keyframe: SkeletalKeyframe,
  scenePose: ScenePose,
  skeleton: Skeleton,
  { height }: Size,
) {
  const shoulders = scenePose.isSeated ? (skeleton.getBone("armL")?.bindY ?? SEATED_SHOULDERS) : SEATED_SHOULDERS;
  return {
    ...keyframe,
    poses: scenePose.pose ?? keyframe.poses,
    globalOffsetX: scenePose.shift.x,
    globalOffsetY: scenePose.shift.y + (SEATED_SHOULDERS - shoulders) * height,
  };
}

/** `face` is the size of the face's box. Null for a figure without a head or arms. */
export function marksOf(joints: BoneTransforms, face: Size): BodyMarks | null {
  const head = joints.get("head");
  const [left, right] = SIDES.map((side) => jointOf(joints.get(`arm${side}`)));
  if (!head || !left || !right) return null;
  const onFace = (across: number, down: number): Point => {
    const [x, y] = applyAffine(head, across * face.width, down * face.height);
    return { x, y };
  };
  return {
    chest: midpoint(left, right),
    mouth: onFace(0, 0.28),
    ears: [onFace(-0.45, 0.1), onFace(0.45, 0.1)],
    tilt: Math.atan2(head[1], head[0]),
  };
}

export function withHandsPlaced(
  pose: SkeletalPose,
  scenePose: ScenePose,
  skeleton: Skeleton,
  layout: ImageLayout,
  face: Size,
) {
  const marks = marksOf(skeleton.computeCurrentWorldTransforms(pose, layout), face);
  if (!marks) return pose;
  const [left, right] = scenePose.palms(marks);
  return reachFor(reachFor(pose, skeleton, layout, "L", left), skeleton, layout, "R", right);
}

export function palmsOf(skeleton: Skeleton, skin: BoneTransforms, layout: ImageLayout): Hands | null {
  const [left, right] = SIDES.map((side) => jointOf(gripInPalm(side, skeleton, skin, layout) ?? undefined));
  return left && right ? [left, right] : null;
}
