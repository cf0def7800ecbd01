// Moves a human skeleton onto the points that the pose model has found.

import { LIMB_SIDES } from "../../rig/cutout/limb-cutout";
import { meanPoint, midpoint, pointBetween, pointInPicture } from "../../rig/plane";
import { bindPoint, bonesFromRoot, type SkeletonDefinition } from "../../rig/skeleton/definition";
import { distance, type Point } from "../../shell/geometry";
import { mean } from "../../shell/mean";
import { clamp } from "../../shell/numbers";
import { landmarkScore, POSE_LANDMARK_COUNT } from "../vision/pose";
import type { Landmark } from "../vision/sightings";
import { bodySides, usableLandmark } from "./body-sides";

export interface HumanoidSkeletonFit {
  skeleton: SkeletonDefinition;
  confidence: number;
}

type Places = Map<string, Point>;

/** The torso, both arms and both legs. */
const CHAINS = [
  [0, 11, 12, 23, 24],
  [11, 13, 15],
  [12, 14, 16],
  [23, 25, 27],
  [24, 26, 28],
];

/** That of the weakest chain; null when any of their points is hardly seen. */
export function assessHumanoidRigLandmarkConfidence(landmarks: readonly Landmark[]): number | null {
  const chains = CHAINS.map((chain) => chain.map((index) => landmarkScore(landmarks[index])));
  if (landmarks.length < POSE_LANDMARK_COUNT || chains.flat().some((score) => score < 0.35)) return null;
  return Math.min(...chains.map(mean));
}

/** For landmarks that have a confidence, and so all the points of the chains. */
function jointPlaces(landmarks: readonly Landmark[]): Places {
  const sides = bodySides(landmarks);
  const nose = usableLandmark(landmarks[0])!;
  const shoulders = midpoint(sides.L.shoulder!, sides.R.shoulder!);
  const hips = midpoint(sides.L.hip!, sides.R.hip!);
  const neck = pointBetween(shoulders, nose, 0.22);
  const head = meanPoint(nose, meanPoint(sides.L.ear, sides.R.ear))!;
  const trunk = {
    root: hips,
    waist: pointBetween(hips, shoulders, 0.16),
    spineLow: pointBetween(hips, shoulders, 0.28),
    spineMid: pointBetween(hips, shoulders, 0.58),
    chest: pointBetween(hips, shoulders, 0.72),
    spineHigh: shoulders,
    neck,
    head,
    headTop: pointInPicture(pointBetween(neck, head, 1.62)),
  };
  const places: Places = new Map(Object.entries(trunk));
  for (const side of LIMB_SIDES) {
    const { shoulder, elbow, wrist, hip, knee, ankle } = sides[side];
    const clavicle = pointBetween(shoulders, shoulder!, 0.55);
    const limbs = {
      clavicle,
      shoulder,
      arm: shoulder,
      forearm: elbow,
      hand: wrist,
      hip,
      thigh: hip,
      shin: knee,
      foot: ankle,
    };
    for (const [bone, place] of Object.entries(limbs)) places.set(bone + side, place!);
  }
  return places;
}

/** How much farther apart two bones are now than they were. */
function stretchOf(before: Places, now: Places, axis: "x" | "y", from: string, to: string): number {
  if (!before.has(from) || !before.has(to)) return 1;
  const span = (places: Places) => Math.abs(places.get(to)![axis] - places.get(from)![axis]);
  return clamp(span(now) / Math.max(0.01, span(before)), 0.55, 1.75);
}

/** Null unless the whole body is seen. Bones without a landmark, such as hair and coat, go along with their parents. */
export function fitHumanoidSkeletonFromLandmarks(
  skeleton: SkeletonDefinition,
  landmarks: readonly Landmark[],
): HumanoidSkeletonFit | null {
  const confidence = assessHumanoidRigLandmarkConfidence(landmarks);
  if (confidence === null) return null;

  const before: Places = new Map(skeleton.bones.map((bone) => [bone.id, bindPoint(bone)]));
  const now = jointPlaces(landmarks);
  const stretchX = stretchOf(before, now, "x", "shoulderL", "shoulderR");
  const stretchY = stretchOf(before, now, "y", "head", "root");
  for (const { id, parentId, bindX, bindY } of bonesFromRoot(skeleton)) {
    if (now.has(id)) continue;
    const [was, is] = [before.get(parentId ?? id)!, now.get(parentId ?? id) ?? before.get(id)!];
    now.set(id, pointInPicture({ x: is.x + (bindX - was.x) * stretchX, y: is.y + (bindY - was.y) * stretchY }));
  }

  const bones = skeleton.bones.map((bone) => {
    const place = now.get(bone.id)!;
    const length = bone.parentId === null ? bone.length : Math.max(0.01, distance(now.get(bone.parentId)!, place));
    return { ...bone, bindX: place.x, bindY: place.y, length };
  });
  return { skeleton: { rootId: skeleton.rootId, bones }, confidence };
}
