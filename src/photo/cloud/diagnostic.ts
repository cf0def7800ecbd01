// What each step from photo to rig reports of itself, so that a failed run can be traced by its request id.
import { z } from "zod";
import { standardPoseSpeciesSchema } from "./standard-pose";

export const STANDARD_POSE_DIAGNOSTIC_STAGES = [
  "cloud-request",
  "download",
  "background-removal",
  "normalization",
  "landmark-detection",
  "rigging",
  "commit",
] as const;

export const DIAGNOSTIC_ID_PATTERN = /^[a-zA-Z0-9._:-]{1,128}$/;
const DIAGNOSTIC_CODE_PATTERN = /^[a-z0-9][a-z0-9._:-]{0,127}$/i;
const LOGGED_DETAIL_LENGTH = 240;

const idSchema = z.string().regex(DIAGNOSTIC_ID_PATTERN);

/** Parsing drops every other key: only these are known to hold no secret. */
export const standardPoseDiagnosticSchema = z.object({
  requestId: idSchema,
  species: standardPoseSpeciesSchema,
  stage: z.enum(STANDARD_POSE_DIAGNOSTIC_STAGES),
  outcome: z.enum(["started", "completed", "failed"]),
  durationMs: z.int().min(0).max(1_800_000).optional(),
  code: z.string().regex(DIAGNOSTIC_CODE_PATTERN).optional(),
  httpStatus: z.int().min(100).max(599).optional(),
  providerCode: idSchema.optional(),
  providerRequestId: idSchema.optional(),
  detail: z.string().max(500).optional(),
});
export type StandardPoseDiagnostic = z.infer<typeof standardPoseDiagnosticSchema>;
export type StandardPoseDiagnosticStage = StandardPoseDiagnostic["stage"];

/** One line without pictures, addresses or secrets; undefined when nothing is left. */
export function redactDiagnosticDetail(detail: string | undefined): string | undefined {
  const line = detail
    ?.replace(/data:\S*/gi, "[data-url]")
    .replace(/https?:\/\/\S*/gi, "[url]")
    // An authorization is two words: its scheme and the secret.
    .replace(/(authorization)\s*[=:]\s*[^\s;]+(?:[ \t]+[^\s;]+)?/gi, "$1=[redacted]")
    .replace(/(signature|token|api[-_ ]?key)\s*[=:]\s*(?:bearer\s+)?[^\s;]+/gi, "$1=[redacted]")
    .replace(/[\r\n\t]+/g, " ");
  return line?.trim().slice(0, LOGGED_DETAIL_LENGTH) || undefined;
}
