// The pose model's 33 points. An odd index is on the subject's own left, an even one on the right.
import { mean } from "../../shell/mean";
import { clamp01 } from "../../shell/numbers";
import type { Landmark } from "./sightings";

export const POSE_LANDMARK_COUNT = 33;

export type PoseModelVariant = "lite" | "full" | "heavy";

export interface VideoPoseFrame {
  landmarks: Landmark[];
  confidence: number;
}

/** The build assembles these files: see scripts/models/. */
export const poseModelPath = (variant: PoseModelVariant) => `/models/pose_landmarker_${variant}.task`;

export const poseThresholds = (least: number) => ({
  minPoseDetectionConfidence: least,
  minPosePresenceConfidence: least,
  minTrackingConfidence: least,
});

/** The runtime's points without their depth; null unless all are there. */
export function copyPose(points: readonly Landmark[] = []): Landmark[] | null {
  if (points.length < POSE_LANDMARK_COUNT) return null;
  return points.map(({ x, y, visibility, presence }) => ({ x, y, visibility, presence }));
}

/** How far a point can be trusted, 0..1. */
export function landmarkScore(landmark: Landmark | undefined): number {
  if (!landmark || !Number.isFinite(landmark.x + landmark.y)) return 0;
  const { visibility = 0, presence = visibility } = landmark;
  return clamp01(Math.min(visibility, presence));
}

const MAIN_JOINTS = [0, 11, 12, 13, 14, 15, 16, 23, 24, 25, 26, 27, 28];

export const frameConfidence = (landmarks: readonly Landmark[]) =>
  mean(MAIN_JOINTS.map((index) => landmarkScore(landmarks[index])));

/** Null unless a face above a shoulder, or an upper body, is seen reliably. */
export function assessHumanPhotoPresenceLandmarks(pose: readonly Landmark[] | null): { confidence: number } | null {
  if (!pose || pose.length < POSE_LANDMARK_COUNT) return null;
  const reliable = (...indices: number[]) =>
    indices.map((index) => landmarkScore(pose[index])).filter((score) => score >= 0.3);
  const face = reliable(0, 2, 5, 7, 8);
  const shoulders = reliable(11, 12);
  const arms = reliable(13, 14, 15, 16);
  const hips = reliable(23, 24);
  const scores = [...face, ...shoulders, ...arms, ...hips];
  const showsFace = face.length >= 3 && shoulders.length >= 1;
  const showsBody = shoulders.length === 2 && (arms.length >= 2 || hips.length >= 1);
  if (scores.length < 4 || !(showsFace || showsBody)) return null;
  return { confidence: mean(scores) * Math.min(1, (scores.length + 2) / 8) };
}
