/*
 * Defines the verdict of a review once, so that the type and the parser come from the same schema
 * and cannot drift apart. The schema also ties the status to the score and the issues, and the
 * creator builds the one state in which nothing has been measured.
 */
import { z } from "zod";
import { areDistinct, between, parserOf } from "../../shell/value-schemas";
import { issueCodeSchema } from "./fields";

export const ULTRA_VIDEO_QUALITY_STATUSES = ["pending", "passed", "warning", "failed"] as const;

const measureSchema = between(0, 1).nullable();

/** The verdict of the review. Only an action that has passed is ever played. */
export const qualitySchema = z
  .strictObject({
    status: z.enum(ULTRA_VIDEO_QUALITY_STATUSES),
    score: measureSchema,
    issueCodes: z.array(issueCodeSchema).max(16).refine(areDistinct),
    metrics: z.strictObject({
      identityConsistency: measureSchema,
      matteQuality: measureSchema,
      motionContinuity: measureSchema,
      loopSeam: measureSchema,
    }),
  })
  .refine(({ status, score, issueCodes, metrics }) => {
    const hasIssues = issueCodes.length > 0;
    if (status === "pending") return !hasIssues && [score, ...Object.values(metrics)].every((value) => value === null);
    // A passed verdict has no issue codes, while a warning or a failure needs at least one. Single
    // metrics may still be null, as the seam is for a clip that plays once.
    return score !== null && hasIssues === (status !== "passed");
  });

export type UltraVideoQuality = z.infer<typeof qualitySchema>;

export const parseUltraVideoQuality = parserOf(qualitySchema);

export function createPendingUltraVideoQuality(): UltraVideoQuality {
  const metrics = { identityConsistency: null, matteQuality: null, motionContinuity: null, loopSeam: null };
  return { status: "pending", score: null, issueCodes: [], metrics };
}
