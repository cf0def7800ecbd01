import { z } from "zod";
import { areDistinct, parserOf, sha256Schema } from "../../shell/value-schemas";
import { cloudTaskIdSchema, idSchema, issueCodeSchema, numeric, pixelsSchema, textSchema, timeSchema } from "./fields";
import { displayNameSchema, generatedSecondsSchema, promptSchema } from "./video-action";

export const MAX_VIDEO_TASKS = 128;

/** The issue of a task whose video has gone from the pack. */
export const VIDEO_LOST = "ultra-video-result-lost";
/** The issue of a task whose refused video has been given up for another. */
export const VIDEO_DISCARDED = "ultra-video-discarded";
/** The issue of a task that may have reached the cloud, and been billed, without an answer. */
export const SUBMISSION_UNCERTAIN = "ultra-video-submission-uncertain";
/** The issue of a task that has never reached the cloud, since the disk refused to note it. */
export const NOT_SENT = "ultra-video-not-sent";
/** The issue of a task that has never reached the cloud, since the application ended first. */
export const LEFT_UNSENT = "ultra-video-left-unsent";
/** The issue of a task whose video is stored, but was refused by its review. */
export const QUALITY_FAILED = "ultra-video-quality-failed";

const ACTIVE_STATUSES = ["queued", "submitting", "generating", "downloading", "validating"] as const;

/** One generation in the cloud, from the request to the reviewed action. */
const taskSchema = z
  .strictObject({
    schemaVersion: z.literal(1),
    /** Also the name of the task's folder. */
    jobId: idSchema,
    /** The window's name for the task, by which it cancels. */
    requestId: idSchema,
    /** The id that the action will have in the pack. */
    actionId: idSchema,
    /** "validating" waits for the review; "cancelled" was stopped before the submission, "paused" after it, or it is unsent. */
    status: z.enum([...ACTIVE_STATUSES, "ready", "failed", "paused", "cancelled"]),
    displayName: displayNameSchema,
    loop: z.boolean(),
    /** It makes the character's default action. */
    firstCreation: z.boolean(),
    prompt: promptSchema,
    negativePrompt: textSchema(1000).nullable(),
    durationSeconds: numeric(generatedSecondsSchema),
    width: numeric(pixelsSchema),
    height: numeric(pixelsSchema),
    sourceImageMimeType: z.enum(["image/png", "image/jpeg", "image/webp"]),
    sourceImageSha256: sha256Schema,
    referenceImageSha256: sha256Schema.nullable(),
    /** Equal for two requests of the same video. */
    dedupeKey: sha256Schema,
    providerTaskId: cloudTaskIdSchema.nullable(),
    resultActionId: idSchema.nullable(),
    issueCode: issueCodeSchema.nullable(),
    createdAt: timeSchema,
    updatedAt: timeSchema,
  })
  .refine(({ createdAt, updatedAt }) => createdAt <= updatedAt)
  .refine((task) => {
    if (task.status === "generating" || task.status === "downloading") return task.providerTaskId !== null;
    if (task.status === "validating" || task.status === "ready") return task.resultActionId === task.actionId;
    return task.status !== "failed" || task.issueCode !== null;
  });

export type UltraVideoTask = z.infer<typeof taskSchema>;
export type UltraVideoTaskStatus = UltraVideoTask["status"];

export const parseVideoTask = parserOf(taskSchema);

/** The tasks stand in the order of their creation. */
export const parseVideoTaskIndex = parserOf(
  z.object({
    schemaVersion: z.literal(1),
    tasks: z
      .array(taskSchema)
      .max(MAX_VIDEO_TASKS)
      .refine((tasks) => areDistinct(tasks.map(({ jobId }) => jobId)))
      .refine((tasks) => areDistinct(tasks.map(({ requestId }) => requestId))),
  }),
);

export const isActiveVideoTask = (task: UltraVideoTask) => ACTIVE_STATUSES.some((status) => status === task.status);

/** Whether the task may still bring an action. */
export const isOpenVideoTask = (task: UltraVideoTask) => isActiveVideoTask(task) || task.status === "paused";

/** Whether the next step is the cloud's, which a runner sees to. */
export const needsRunner = (task: UltraVideoTask) => isActiveVideoTask(task) && task.status !== "validating";

const UNSENT = [NOT_SENT, LEFT_UNSENT];
const NEEDS_THE_USER = [VIDEO_LOST, ...UNSENT, "wan-video-auth-failed", "wan-video-not-configured"];

/** Whether nothing has been paid for the task yet. */
export const isUnsent = ({ status, issueCode }: UltraVideoTask) =>
  status === "queued" || (status === "paused" && issueCode !== null && UNSENT.includes(issueCode));

/** Whether the task was paused by trouble that may have passed by itself, and not by the user. */
export const wasInterrupted = ({ status, issueCode }: UltraVideoTask) =>
  status === "paused" && issueCode !== null && !NEEDS_THE_USER.includes(issueCode);

export interface VideoCancelResult {
  stopped: boolean;
  mode: "unchanged" | "cancelled-before-submit" | "paused-after-submit";
  task: UltraVideoTask | null;
}
