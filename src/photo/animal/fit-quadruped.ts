/*
 * Turns the keypoints found in an animal's photo into a skeleton with the bones of the standard
 * quadruped. Keypoints that score too low give way to points of the template, which is first
 * turned the way the animal faces. Joints that the network does not report, such as ears, toes and
 * the tail's end, are derived from the others, so the trunk and head have to be placed before
 * them. At the end each point is kept inside the picture.
 */
import { midpoint, pointBetween, pointMoved } from "../../rig/plane";
import { bonesById, findBindPoint, type SkeletonDefinition } from "../../rig/skeleton/definition";
import { QUADRUPED_SKELETON } from "../../rig/skeleton/presets";
import type { RigSpecies } from "../../rig/species";
import { distance, type Point } from "../../shell/geometry";
import { insidePicture } from "./keypoint-tensors";
import {
  type AnimalKeypoint,
  AP10K_KEYPOINT_NAMES,
  anatomyOf,
  isComplete,
  isUsable,
  type Leg,
  meanScore,
} from "./keypoints";

type Joints = Record<string, Point>;

/** The middle of those of one or two keypoints that can be used. */
function centerOf(...group: AnimalKeypoint[]): Point | null {
  // With one usable keypoint `second` falls back to it, and the midpoint is that keypoint itself;
  // with none the result is null.
  const [first, second = first] = group.filter(isUsable);
  return first && second ? midpoint(first, second) : null;
}

/**
 * A unit vector, or null when the points nearly coincide and dividing by their distance would be
 * meaningless.
 */
function directionOf(from: Point, to: Point): Point | null {
  const length = distance(from, to);
  return length < 1e-6 ? null : { x: (to.x - from.x) / length, y: (to.y - from.y) / length };
}

/**
 * y grows downwards, so subtracting raises the ears. With a body length of 0.3, a rabbit's near
 * ear tip is 0.55 × 0.3 = 0.165 above the head.
 */
function placeEars({ x, y }: Point, bodyLength: number, species: RigSpecies): Joints {
  const apart = bodyLength * (species === "rabbit" ? 0.11 : 0.07);
  const up = bodyLength * (species === "rabbit" ? 0.55 : 0.24);
  return {
    earNear: { x: x + apart, y: y - 0.35 * up },
    earTipNear: { x: x + 1.25 * apart, y: y - up },
    earFar: { x: x - apart, y: y - 0.3 * up },
    earTipFar: { x: x - 1.15 * apart, y: y - 0.88 * up },
  };
}

/** The template, mirrored in its place when it faces the other way: else a hidden foreleg would be put under the tail. */
function turnedTo(template: SkeletonDefinition, facesRight: boolean | null): SkeletonDefinition {
  const xOf = (id: string) => template.bones.find((bone) => bone.id === id)?.bindX ?? 0;
  // The comparison of the two positions comes first, and its result is compared with `facesRight`.
  // Null means that the direction is unknown, and the template stays as it is.
  if (facesRight === null || facesRight === xOf("neck") > xOf("tailRoot")) return template;
  const across = template.bones.map(({ bindX }) => bindX);
  // Mirrors within the template's own extent: with bones from 0.2 to 0.7, `ends` is 0.9, and a
  // bone at 0.3 moves to 0.6.
  const ends = Math.min(...across) + Math.max(...across);
  return { ...template, bones: template.bones.map((bone) => ({ ...bone, bindX: ends - bone.bindX })) };
}

/** Lays the quadruped skeleton over the keypoints. `template` stands in for those that were not found. */
export function fitPhotoQuadrupedSkeleton(
  landmarks: readonly AnimalKeypoint[],
  template = QUADRUPED_SKELETON,
  species: RigSpecies = "quadruped",
): SkeletonDefinition {
  if (!isComplete(landmarks)) throw new Error(`AP-10K has ${AP10K_KEYPOINT_NAMES.length} keypoints`);
  const seen = anatomyOf(landmarks);
  const facesRight = isUsable(seen.neck) && isUsable(seen.tailRoot) ? seen.neck.x > seen.tailRoot.x : null;
  // Later entries win, so the standard skeleton only fills in bones that the template lacks.
  const standIns = new Map([...bonesById(QUADRUPED_SKELETON), ...bonesById(turnedTo(template, facesRight))]);
  const joint = (id: string, ...group: AnimalKeypoint[]) => centerOf(...group) ?? findBindPoint(standIns, id)!;
  // The toe lies beyond the paw on the line from the knee: with the knee at y 0.7 and the paw at
  // 0.8, it comes to 0.828.
  const placeLeg = (end: string, depth: string, [root, middle, foot]: Leg): Joints => {
    const knee = joint(`${end}Knee${depth}`, middle);
    const paw = joint(`${end}Paw${depth}`, foot);
    return {
      [`${end}Leg${depth}`]: joint(`${end}Leg${depth}`, root),
      [`${end}Knee${depth}`]: knee,
      [`${end}Paw${depth}`]: paw,
      [`${end}Toe${depth}`]: pointBetween(knee, paw, 1.28),
    };
  };

  const chest = joint("chest", seen.leftShoulder, seen.rightShoulder);
  const spineBack = joint("spineBack", seen.leftHip, seen.rightHip);
  const neck = joint("neck", seen.neck);
  const muzzle = joint("muzzle", seen.nose);
  const tailRoot = joint("tailRoot", seen.tailRoot);
  const head = centerOf(seen.leftEye, seen.rightEye) ?? pointBetween(neck, muzzle, 0.68);
  // The floor keeps ears and tail from shrinking to a point when chest and hips coincide.
  const bodyLength = Math.max(0.08, distance(chest, spineBack));
  const tailwards = directionOf(spineBack, tailRoot) ?? directionOf(chest, spineBack) ?? { x: 1, y: 0 };
  // The side that the network is surer of is the one towards the camera.
  const sideScore = (side: 0 | 1) => meanScore([...seen.front[side], ...seen.back[side]]);
  // Index 0 is the animal's left side, which also wins a tie. Front and back legs are swapped
  // together, never singly.
  const [near, far] = sideScore(0) >= sideScore(1) ? ([0, 1] as const) : ([1, 0] as const);

  const joints: Joints = {
    ...{ chest, spineBack, neck, muzzle, head, tailRoot },
    root: pointBetween(chest, spineBack, 0.58),
    spineMid: pointBetween(chest, spineBack, 0.48),
    tailMid: pointMoved(tailRoot, tailwards, 0.24 * bodyLength),
    tailTip: pointMoved(tailRoot, tailwards, 0.46 * bodyLength),
    ...placeEars(head, bodyLength, species),
    ...placeLeg("front", "Near", seen.front[near]),
    ...placeLeg("front", "Far", seen.front[far]),
    ...placeLeg("back", "Near", seen.back[near]),
    ...placeLeg("back", "Far", seen.back[far]),
  };
  // Only positions change. Each bone of the standard skeleton needs an entry in `joints`, or
  // reading its point fails.
  const bones = QUADRUPED_SKELETON.bones.map((bone) => {
    const { x, y } = insidePicture(joints[bone.id]!);
    return { ...bone, bindX: x, bindY: y };
  });
  return { rootId: QUADRUPED_SKELETON.rootId, bones };
}
