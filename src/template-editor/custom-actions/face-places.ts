// Where the character's face goes in the frames of a custom action. Boxes are fractions of the square cell.
import type { TemplateDefinition } from "../../character/templates/template-definition";
import type { Landmark } from "../../photo/vision/sightings";
import type { Pixels } from "../../rig/pixels";
import { midpoint, pointBetween, pointInPicture } from "../../rig/plane";
import { distance, type Rect, type Size } from "../../shell/geometry";
import { clamp01 } from "../../shell/numbers";

export interface FacePlace extends Size {
  centerX: number;
  centerY: number;
  /** Radians. */
  rotation: number;
}

/** Points of the pose model; left and right are the person's own. */
const POSE = { leftEye: 2, rightEye: 5, leftEar: 7, rightEar: 8, leftMouth: 9, rightMouth: 10 };
/** Fewer sightings than this share of the frames are taken for mistakes. */
const LEAST_SEEN_SHARE = 0.5;
/** How far forehead, hair and hat reach above the middle of a person's face, in sides of the face. */
const MOST_ABOVE_FACE = 1.6;

function headOf(pose: readonly Landmark[]) {
  const point = (name: keyof typeof POSE) => pose[POSE[name]]!;
  const eyes = midpoint(point("leftEye"), point("rightEye"));
  const mouth = midpoint(point("leftMouth"), point("rightMouth"));
  return {
    // A doll's eyes lie below the middle of its face box.
    center: pointInPicture(pointBetween(eyes, mouth, -0.25)),
    // In profile the ears lie behind each other.
    side: Math.max(1.2 * distance(point("leftEar"), point("rightEar")), 2.8 * distance(eyes, mouth)),
    rotation: Math.atan2(point("leftEye").y - point("rightEye").y, Math.abs(point("leftEye").x - point("rightEye").x)),
  };
}

/**
 * Whether the figure ends soon above the face that the pose has, as a person does. The model takes a doll's huge head
 * for a hat, and sees a small face on its chest.
 */
export function isPoseOfPerson(pose: readonly Landmark[], { data, width, height }: Pixels): boolean {
  const { center, side } = headOf(pose);
  const column = Math.floor(center.x * (width - 1));
  const top = Math.floor((center.y - MOST_ABOVE_FACE * side) * height);
  for (let row = Math.floor(center.y * (height - 1)); row >= top; row--) {
    if (row < 0 || data[4 * (row * width + column) + 3]! < 128) return true;
  }
  return false;
}

/** On the head of the person in each frame, at one size so that it doesn't pulse. Null when the frames show no person. */
export function facesOnPerson(poses: readonly (readonly Landmark[] | null)[]): FacePlace[] | null {
  const seen = poses.flatMap((pose, index) => (pose ? [{ ...headOf(pose), index }] : []));
  if (seen.length < LEAST_SEEN_SHARE * poses.length) return null;
  const side = clamp01(seen.map((head) => head.side).sort((a, b) => a - b)[seen.length >> 1]!);
  return poses.map((_, index) => {
    const { center, rotation } = seen.toSorted((a, b) => Math.abs(a.index - index) - Math.abs(b.index - index))[0]!;
    return { centerX: center.x, centerY: center.y, width: side, height: side, rotation };
  });
}

/** The template's own face slot, which is measured on its body picture, for a doll that fills `subject`. */
export function faceOnDoll({ faceSlot }: TemplateDefinition, bodyPicture: Size, doll: Rect, subject: Rect): FacePlace {
  const scale = subject.height / doll.height;
  return {
    centerX: subject.x + subject.width / 2,
    centerY: subject.y + (faceSlot.centerY * bodyPicture.height - doll.y) * scale,
    width: faceSlot.width * bodyPicture.width * scale,
    height: faceSlot.height * bodyPicture.height * scale,
    rotation: 0,
  };
}
