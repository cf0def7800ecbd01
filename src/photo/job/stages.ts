// The nine stages of a photo's production, and how far along they are.

import { z } from "zod";
import { clamp } from "../../shell/numbers";
import { areDistinct } from "../../shell/value-schemas";

/**
 * Three stages count one unit for each daily action, so a full job has 6 + 3 × 19 = 63 units.
 */
export const DAILY_ACTION_COUNT = 19;

/** The weights add up to 100. */
export const PHOTO_JOB_STAGES = [
  { id: "input", weight: 3, totalUnits: 1 },
  { id: "identity", weight: 7, totalUnits: 1 },
  { id: "views", weight: 13, totalUnits: 1 },
  { id: "parts", weight: 15, totalUnits: 1 },
  { id: "rig", weight: 12, totalUnits: 1 },
  { id: "daily-actions", weight: 32, totalUnits: DAILY_ACTION_COUNT },
  { id: "postprocess", weight: 8, totalUnits: DAILY_ACTION_COUNT },
  { id: "qa", weight: 8, totalUnits: DAILY_ACTION_COUNT },
  { id: "package", weight: 2, totalUnits: 1 },
] as const;

/**
 * Taken from the table, so that a stage added there is known to the schema and to the type as
 * well.
 */
export const stageIdSchema = z.enum(PHOTO_JOB_STAGES.map(({ id }) => id));
export type PhotoStageId = z.infer<typeof stageIdSchema>;

/**
 * Units may be fractions, but never more than the total. Since a total must be above zero,
 * progress can be divided by it.
 */
const stageSchema = z
  .object({
    id: stageIdSchema,
    state: z.enum(["queued", "running", "waiting-service", "optimizing", "approved"]),
    completedUnits: z.number().min(0),
    totalUnits: z.number().positive(),
  })
  .refine(({ completedUnits, totalUnits }) => completedUnits <= totalUnits);
export type PhotoProductionStage = z.infer<typeof stageSchema>;

/** What a job and a page's own session record have in common. */
export const stagedRecordShape = {
  stages: z
    .array(stageSchema)
    .length(PHOTO_JOB_STAGES.length)
    .refine((stages) => areDistinct(stages.map(({ id }) => id))),
  approvedDailyActions: z.int().min(0).max(DAILY_ACTION_COUNT),
  /** The percent that is shown never falls below it. */
  previousPercent: z.number().min(0).max(100),
};

/**
 * Follows the order of the table and gives each id once, as `stagedRecordShape` demands.
 */
export function createPhotoJobStages(): PhotoProductionStage[] {
  return PHOTO_JOB_STAGES.map(({ id, totalUnits }) => ({ id, state: "queued", completedUnits: 0, totalUnits }));
}

export interface PhotoProgressSnapshot {
  /** 0..100, to one decimal. */
  percent: number;
  /** The first that is not approved, else the last. */
  currentStage: PhotoStageId;
  /**
   * Counts finished units of stages that are still under way too, not just those of approved
   * stages.
   */
  approvedUnits: number;
  totalUnits: number;
  /**
   * Depends on the states alone. With all units done but one stage still "optimizing", the percent
   * can be 100 and this is false.
   */
  publishable: boolean;
}

/**
 * Adds up each stage's weight by the share of its units that is done. With input and identity
 * approved and 5 of 19 daily actions done, that is 3 + 7 + 32 × 5 / 19 = 18.42, shown as 18.4. A
 * higher `previousPercent` wins.
 */
export function photoProgress(stages: readonly PhotoProductionStage[], previousPercent = 0): PhotoProgressSnapshot {
  const sums = { weight: 0, approvedUnits: 0, totalUnits: 0 };
  let unfinished: PhotoStageId | undefined;
  // Walks the table rather than the given array, so the current stage follows the pipeline even if
  // the array is in another order.
  for (const { id, weight } of PHOTO_JOB_STAGES) {
    const stage = stages.find((candidate) => candidate.id === id);
    if (!stage) throw new Error(`Missing photo pipeline stage: ${id}`);
    // Keeps a total of zero from causing a division by zero, as callers may pass stages that no
    // schema has checked.
    const total = Math.max(1, stage.totalUnits);
    // Approval counts as the whole stage, whatever `completedUnits` says.
    const done = stage.state === "approved" ? total : clamp(stage.completedUnits, 0, total);
    // `??=` keeps the first hit; later unfinished stages don't replace it.
    if (stage.state !== "approved") unfinished ??= id;
    sums.weight += (weight * done) / total;
    sums.approvedUnits += done;
    sums.totalUnits += total;
  }
  const { weight, ...units } = sums;
  const percent = Math.round(clamp(Math.max(previousPercent, weight), 0, 100) * 10) / 10;
  return { percent, currentStage: unfinished ?? "package", ...units, publishable: !unfinished };
}
