// The 17 keypoints of the AP-10K data set. Left and right are the animal's own.
import { midpoint } from "../../rig/plane";
import { distance, type Point } from "../../shell/geometry";

export type AnimalSpecies = "quadruped" | "rabbit";

export const isAnimalSpecies = (species: unknown): species is AnimalSpecies =>
  species === "quadruped" || species === "rabbit";

/** In the model's order. */
export const AP10K_KEYPOINT_NAMES = [
  ...(["leftEye", "rightEye", "nose", "neck", "tailRoot"] as const),
  ...(["leftShoulder", "leftElbow", "leftFrontPaw", "rightShoulder", "rightElbow", "rightFrontPaw"] as const),
  ...(["leftHip", "leftKnee", "leftBackPaw", "rightHip", "rightKnee", "rightBackPaw"] as const),
];

export type KeypointName = (typeof AP10K_KEYPOINT_NAMES)[number];

/** What neck and tail root must score for a detection to be accepted. */
export const AP10K_ANCHOR_SCORE = 0.3;
export const AP10K_RELIABLE_SCORE = 0.2;
/** Below it, a template's point takes the keypoint's place. */
export const AP10K_USABLE_SCORE = 0.16;

/** Its place is in fractions of the picture. */
export interface AnimalKeypoint extends Point {
  /** From 0, with no upper limit. */
  score: number;
}

export type Leg = readonly [root: AnimalKeypoint, middle: AnimalKeypoint, paw: AnimalKeypoint];

export const isReliable = ({ score }: AnimalKeypoint) => score >= AP10K_RELIABLE_SCORE;
export const isUsable = ({ score }: AnimalKeypoint) => score >= AP10K_USABLE_SCORE;

export const meanScore = (points: readonly AnimalKeypoint[]) =>
  points.reduce((sum, { score }) => sum + score, 0) / points.length;

export const isComplete = (landmarks: readonly AnimalKeypoint[]) => landmarks.length === AP10K_KEYPOINT_NAMES.length;

/** A complete list of keypoints, by name and in the groups that the checks use. */
export function anatomyOf(landmarks: readonly AnimalKeypoint[]) {
  const entries = AP10K_KEYPOINT_NAMES.map((name, index) => [name, landmarks[index]]);
  const named = Object.fromEntries(entries) as Record<KeypointName, AnimalKeypoint>;
  const leftFront: Leg = [named.leftShoulder, named.leftElbow, named.leftFrontPaw];
  const rightFront: Leg = [named.rightShoulder, named.rightElbow, named.rightFrontPaw];
  const leftBack: Leg = [named.leftHip, named.leftKnee, named.leftBackPaw];
  const rightBack: Leg = [named.rightHip, named.rightKnee, named.rightBackPaw];
  return {
    ...named,
    front: [leftFront, rightFront] as const,
    back: [leftBack, rightBack] as const,
    legs: [leftFront, rightFront, leftBack, rightBack],
    shoulders: midpoint(named.leftShoulder, named.rightShoulder),
    hips: midpoint(named.leftHip, named.rightHip),
  };
}

/** Whether a detection can be trusted. `confidence` is 0..1, and 0.5 where the trunk's keypoints all score 1. */
export function assessAnimalPose(landmarks: readonly AnimalKeypoint[]): { accepted: boolean; confidence: number } {
  if (!isComplete(landmarks)) return { accepted: false, confidence: 0 };
  const { neck, tailRoot, front, back, legs, shoulders, hips } = anatomyOf(landmarks);
  const core = [neck, tailRoot, ...legs.map(([root]) => root)];
  const coreMean = meanScore(core);
  const torso = distance(shoulders, hips);
  // Two whole legs and the two anchors are eight reliable keypoints, four of them on the trunk.
  const accepted =
    Math.min(neck.score, tailRoot.score) >= AP10K_ANCHOR_SCORE &&
    [front, back].every((pair) => pair.some((leg) => leg.every(isReliable))) &&
    coreMean >= AP10K_USABLE_SCORE &&
    torso >= 0.04 &&
    torso <= 1.2;
  return { accepted, confidence: Number.isFinite(coreMean) ? coreMean / (1 + coreMean) : 0 };
}
