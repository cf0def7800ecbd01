import { DEFAULT_HUMAN_RIG_SKELETON } from "../../rig/skeleton/presets";
import type { Size } from "../../shell/geometry";
import { LIMBS } from "../background/person-matte";
import { type AlphaImage, opaqueLineFraction } from "../commit/alpha-probes";
import { aspectOf } from "../commit/assessment";
import { assessHumanStandardSkeleton } from "../commit/standard-skeleton";
import { planStandardCanvasPlacement } from "../input/standard-canvas";
import { landmarkScore } from "../vision/pose";
import type { Landmark } from "../vision/sightings";
import { fitHumanoidSkeletonFromLandmarks } from "./skeleton-fit";

/** What lies above the eyes, as a share of the height between eyes and feet, which is all that landmarks tell of a body. */
const ABOVE_THE_EYES = 0.12;

/** The least of a limb's middle line that a whole cut-out shows. */
const LEAST_OF_LIMB = 0.85;
/** The model often sees them beside the shoe. */
const HEELS = [29, 30];

/** Whether a cut-out lacks some of an arm or a leg that the model has seen in its photo. */
export function hasLostLimb(landmarks: readonly Landmark[], cutout: AlphaImage): boolean {
  return LIMBS.some(([start, end]) => {
    const [from, to] = [landmarks[start], landmarks[end]];
    if (HEELS.includes(end) || Math.min(landmarkScore(from), landmarkScore(to)) < 0.5) return false;
    return opaqueLineFraction(cutout, from!, to!, 35) < LEAST_OF_LIMB;
  });
}

/**
 * Whether a person stands in a pose that can be rigged, by what the model has seen in the whole photo: a cut-out may have
 * lost an arm that is there.
 */
export function standsInStandardPose(landmarks: readonly Landmark[], photo: Size): boolean {
  // When a body is cut off, the model only guesses the rest.
  if (landmarks.length === 0 || landmarks.some(({ x, y }) => Math.min(x, y) < 0 || Math.max(x, y) > 1)) return false;
  const points = landmarks.map(({ x, y }) => ({ x: x * photo.width, y: y * photo.height }));
  const [across, down] = [points.map(({ x }) => x), points.map(({ y }) => y)];
  const left = Math.min(...across);
  const bottom = Math.max(...down);
  const height = (bottom - Math.min(...down)) * (1 + ABOVE_THE_EYES);
  const canvas = planStandardCanvasPlacement({ width: Math.max(...across) - left, height }, "human");
  const { destination, scale } = canvas;
  // How clearly a hand stands out from the background is the cut-out's trouble, not the pose's.
  const placed = points.map(({ x, y }) => ({
    x: (destination.x + scale * (x - left)) / canvas.width,
    y: (destination.y + scale * (y - bottom + height)) / canvas.height,
    visibility: 1,
  }));
  const fit = fitHumanoidSkeletonFromLandmarks(DEFAULT_HUMAN_RIG_SKELETON, placed);
  return fit !== null && assessHumanStandardSkeleton(fit.skeleton, aspectOf(canvas)).accepted;
}
