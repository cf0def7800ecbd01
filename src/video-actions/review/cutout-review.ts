// Whether a cutout shows one whole body, and so can become a video character.

import { shareLostInVideos } from "../../photo/background/lost-clothes";
import type { UltraVideoSubjectKind } from "../../photo/cloud/full-body-reference";
import { connectedRegions } from "../../rig/cutout/pixels/flood";
import { boundsWhere } from "../../rig/cutout/pixels/patch";
import type { Pixels } from "../../rig/pixels";
import type { Rect } from "../../shell/geometry";
import { clamp01 } from "../../shell/numbers";
import { marginsOf, sharesOf } from "./frame-shares";
import { hasBodyProportions, hasLegsApart, measureLowerBody, raisedIssues, roundMetric } from "./silhouette";

export type CutoutIssue =
  | "subject-cut-off"
  | "subject-too-small"
  | "subject-too-large"
  | "subject-fragmented"
  | "lower-body-not-visible"
  | "likely-incomplete-full-body";

export interface CutoutReview {
  status: "passed" | "failed";
  /** 0..1. */
  score: number;
  issueCodes: CutoutIssue[];
  /** All are shares from 0 to 1, except the aspect: height over width in pixels. */
  metrics: {
    canvasCoverage: number;
    boundsAspect: number;
    edgeClearance: number;
    componentDominance: number;
    lowerBodySeparation: number;
    /** The share of the subject that would be keyed out together with the screen. */
    keyGreenShare: number;
  };
}

const VISIBLE_ALPHA = 18;

const NOBODY: CutoutReview = {
  status: "failed",
  score: 0,
  issueCodes: ["likely-incomplete-full-body"],
  metrics: {
    canvasCoverage: 0,
    boundsAspect: 0,
    edgeClearance: 0,
    componentDominance: 0,
    lowerBodySeparation: 0,
    keyGreenShare: 0,
  },
};

/**
 * @param placeInPhoto The subject's box before it was fitted into the frame, as fractions of the photo. The fitting
 * gives every subject margins, so only this box tells whether the photo cut something off.
 */
export function reviewCharacterCutout(cutout: Pixels, kind: UltraVideoSubjectKind, placeInPhoto?: Rect): CutoutReview {
  const { data, width, height } = cutout;
  const isVisible = (pixel: number) => data[4 * pixel + 3]! > VISIBLE_ALPHA;
  const box = boundsWhere({ x: 0, y: 0, width, height }, isVisible);
  if (!box) return NOBODY;

  let [visible, largestPiece] = [0, 0];
  for (const piece of connectedRegions(cutout, isVisible)) {
    visible += piece.length;
    largestPiece = Math.max(largestPiece, piece.length);
  }
  const inFrame = sharesOf(box, cutout);
  const inPhoto = placeInPhoto ?? inFrame;
  const { beside, aboveOrBelow } = marginsOf(inPhoto);
  const clearance = Math.min(beside, aboveOrBelow);
  const coverage = visible / (width * height);
  const aspect = box.height / box.width;
  const dominance = largestPiece / visible;
  const lowerBody = measureLowerBody(width, box, isVisible);

  const issueCodes = raisedIssues<CutoutIssue>({
    "subject-cut-off": aboveOrBelow < 0.012 || beside < 0.008,
    // A pet seen from the side fills an upright frame by its width.
    "subject-too-small": Math.max(inFrame.width, inFrame.height) < 0.38 || coverage < 0.045,
    "subject-too-large": inPhoto.height > 0.965 || coverage > 0.72,
    "subject-fragmented": dominance < 0.91,
    "lower-body-not-visible": !hasLegsApart(lowerBody, kind),
    "likely-incomplete-full-body": !hasBodyProportions(aspect, lowerBody, kind),
  });
  const score =
    0.3 * clamp01(clearance / 0.035) +
    0.3 * dominance +
    0.2 * clamp01(inFrame.height / 0.7) +
    0.1 * clamp01(1 - Math.abs(coverage - 0.28) / 0.5) +
    0.1 * clamp01(lowerBody.separation / 0.22);
  return {
    status: issueCodes.length === 0 ? "passed" : "failed",
    score: roundMetric(score),
    issueCodes,
    metrics: {
      canvasCoverage: roundMetric(coverage),
      boundsAspect: Math.round(aspect * 10_000) / 10_000,
      edgeClearance: roundMetric(clearance),
      componentDominance: roundMetric(dominance),
      lowerBodySeparation: roundMetric(lowerBody.separation),
      keyGreenShare: roundMetric(shareLostInVideos(cutout)),
    },
  };
}

export const limbsOverlap = ({ issueCodes }: CutoutReview) => issueCodes.includes("lower-body-not-visible");

/** Lets one failure through: an upright body that is flawless but for legs or paws that overlap. */
export function isCutoutAcceptable({ status, score, issueCodes, metrics }: CutoutReview, kind: UltraVideoSubjectKind) {
  if (status === "passed") return true;
  return (
    issueCodes.join() === "lower-body-not-visible" &&
    score >= 0.85 &&
    metrics.edgeClearance >= 0.03 &&
    metrics.componentDominance >= 0.95 &&
    metrics.canvasCoverage <= 0.5 &&
    metrics.boundsAspect >= (kind === "human" ? 1.7 : 1.45)
  );
}

/** Enough clothing in the color of the screen for holes to show where it is keyed out. */
export const wearsScreenGreen = ({ metrics }: CutoutReview) => metrics.keyGreenShare > 0.01;
