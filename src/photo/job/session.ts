// A page's own record of a production, shown while the main process has no job.
import { z } from "zod";
import { dateTextSchema } from "../../shell/value-schemas";
import { createPhotoJobStages, type PhotoProductionStage, type PhotoStageId, stagedRecordShape } from "./stages";

/**
 * A record with another `schemaVersion` fails to parse, so a change of shape needs a new number
 * here and in `createPhotoProductionSession`.
 */
export const photoSessionSchema = z.object({
  schemaVersion: z.literal(2),
  jobId: z.string(),
  ...stagedRecordShape,
  createdAt: dateTextSchema,
  updatedAt: dateTextSchema,
});
export type PhotoProductionSessionRecord = z.infer<typeof photoSessionSchema>;

/**
 * Equals the weight of the input stage, which a new session already has approved.
 */
const FIRST_PERCENT = 3;

/**
 * Returns new stage objects. A stage without an entry in `changes` is copied as it is, since
 * spreading undefined adds nothing.
 */
function withStages(
  stages: readonly PhotoProductionStage[],
  changes: Partial<Record<PhotoStageId, Partial<PhotoProductionStage>>>,
) {
  return stages.map((stage) => ({ ...stage, ...changes[stage.id] }));
}

export function createPhotoProductionSession(now: Date): PhotoProductionSessionRecord {
  // The photo itself is the input, so that stage starts out approved with its 1 unit done, and
  // identity is the one shown as running.
  return {
    schemaVersion: 2,
    jobId: `photo-daily-${now.getTime().toString(36)}`,
    stages: withStages(createPhotoJobStages(), {
      input: { state: "approved", completedUnits: 1 },
      identity: { state: "running" },
    }),
    previousPercent: FIRST_PERCENT,
    approvedDailyActions: 0,
    createdAt: now.toISOString(),
    updatedAt: now.toISOString(),
  };
}

/**
 * Touches the views stage alone; identity keeps its state. The percent is raised to the first
 * percent if it was lower, and never reduced.
 */
export function markViewsWaitingForService(
  session: PhotoProductionSessionRecord,
  now: Date,
): PhotoProductionSessionRecord {
  return {
    ...session,
    stages: withStages(session.stages, { views: { state: "waiting-service", completedUnits: 0 } }),
    previousPercent: Math.max(FIRST_PERCENT, session.previousPercent),
    updatedAt: now.toISOString(),
  };
}
