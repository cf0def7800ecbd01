import type { LimbSide } from "../../rig/cutout/limb-cutout";
import { pointInPicture } from "../../rig/plane";
import type { Landmark } from "../vision/sightings";

/** The landmarks of the subject's own left; those of the right follow each by one. */
export const LEFT_LANDMARKS = {
  ear: 7,
  shoulder: 11,
  elbow: 13,
  wrist: 15,
  littleFinger: 17,
  indexFinger: 19,
  thumb: 21,
  hip: 23,
  knee: 25,
  ankle: 27,
  heel: 29,
  footTip: 31,
};

/** A point that is hardly seen is undefined. */
export type BodySide = Record<keyof typeof LEFT_LANDMARKS, Landmark | undefined>;

export function usableLandmark(landmark: Landmark | undefined): Landmark | undefined {
  if (!landmark || !Number.isFinite(landmark.x + landmark.y)) return undefined;
  const { visibility = 1, presence = visibility } = landmark;
  return Math.min(visibility, presence) >= 0.2 ? { ...pointInPicture(landmark), visibility, presence } : undefined;
}

/** "L" is the side on the picture's left, as in every skeleton: the right of somebody who faces the camera. */
export function bodySides(landmarks: readonly Landmark[]): Record<LimbSide, BodySide> {
  const [left, right] = [0, 1].map((shift) =>
    Object.fromEntries(
      Object.entries(LEFT_LANDMARKS).map(([name, index]) => [name, usableLandmark(landmarks[index + shift])]),
    ),
  ) as [BodySide, BodySide];
  const facesCamera = left.shoulder && right.shoulder && right.shoulder.x < left.shoulder.x;
  return facesCamera ? { L: right, R: left } : { L: left, R: right };
}
