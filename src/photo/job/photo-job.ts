// The one production job that a photo companion may have. Times are ISO texts.

import { z } from "zod";
import { PHOTO_ACTION_JOB_ID_PATTERN } from "../../companions/files/asset-url";
import { sha256Schema } from "../../shell/value-schemas";
import { agentsSchema, createPhotoAgents, isAgentApproved, PACKAGE_AGENT_ID, rollUpPhotoStages } from "./agents";
import { createPhotoAssetRequirements } from "./daily-actions";
import { createKeyframePack, createPhotoActionPack, keyframePackSchema, photoActionPackSchema } from "./packs";
import { createPhotoJobStages, photoProgress, stagedRecordShape } from "./stages";

export const CUTOUT_ASSET_NAME = "source-cutout.png";

const inputSchema = z.object({
  originalMimeType: z.enum(["image/png", "image/jpeg", "image/webp"]),
  originalSha256: sha256Schema,
  cutoutSha256: sha256Schema,
  originalAssetName: z.string().regex(/^[a-z0-9][a-z0-9.-]{0,127}$/),
  cutoutAssetName: z.literal(CUTOUT_ASSET_NAME),
});
export type PhotoProductionInput = z.infer<typeof inputSchema>;

const NEVER = new Date(0).toISOString();

export const photoJobSchema = z.object({
  schemaVersion: z.literal(1),
  /** It names a folder that is deleted with the job, and the file may come from anybody's backup. */
  jobId: z.string().regex(PHOTO_ACTION_JOB_ID_PATTERN),
  mode: z.literal("daily"),
  state: z.enum(["generating-assets", "validating", "approved"]).catch("generating-assets"),
  /** A publishable job is final. */
  publishable: z.boolean().catch(false),
  appearanceHash: sha256Schema,
  input: inputSchema,
  agents: agentsSchema,
  assetProduction: z.unknown().optional(),
  ...stagedRecordShape,
  /** When a rig was saved for the job's picture, so that the companion can be played with meanwhile. */
  localRigPreparedAt: z.string().nullable().catch(null),
  wanKeyframePack: keyframePackSchema.default(() => createKeyframePack(NEVER)),
  photoActionPack: photoActionPackSchema.default(() => createPhotoActionPack(NEVER)),
  createdAt: z.string().catch(NEVER),
  updatedAt: z.string().catch(NEVER),
  /** While it is set, the photo goes to no server and nothing is paid for. Only the user clears it. */
  awaitsConsent: z.boolean().optional(),
});
export type PhotoProductionJob = z.infer<typeof photoJobSchema>;

/** Derives all that follows from the agents. */
export function rollUpPhotoJob(job: PhotoProductionJob, at: string): PhotoProductionJob {
  const stages = rollUpPhotoStages(job.agents);
  const publishable = isAgentApproved(job.agents, PACKAGE_AGENT_ID);
  const isValidating = job.agents.some(({ state }) => state === "validating");
  return {
    ...job,
    state: publishable ? "approved" : isValidating ? "validating" : "generating-assets",
    publishable,
    stages,
    approvedDailyActions: stages.find(({ id }) => id === "qa")!.completedUnits,
    previousPercent: photoProgress(stages, job.previousPercent).percent,
    updatedAt: at,
  };
}

export function createPhotoJob(
  jobId: string,
  appearanceHash: string,
  input: PhotoProductionInput,
  at: string,
): PhotoProductionJob {
  const job: PhotoProductionJob = {
    schemaVersion: 1,
    jobId,
    mode: "daily",
    state: "generating-assets",
    publishable: false,
    appearanceHash,
    input,
    agents: createPhotoAgents(at),
    assetProduction: createPhotoAssetRequirements(jobId, appearanceHash, at),
    stages: createPhotoJobStages(),
    approvedDailyActions: 0,
    previousPercent: 3,
    localRigPreparedAt: null,
    wanKeyframePack: createKeyframePack(at),
    photoActionPack: createPhotoActionPack(at),
    createdAt: at,
    updatedAt: at,
    awaitsConsent: true,
  };
  return rollUpPhotoJob(job, at);
}

export function markLocalRigPrepared(job: PhotoProductionJob, at: string): PhotoProductionJob {
  return { ...job, localRigPreparedAt: at, updatedAt: at };
}
