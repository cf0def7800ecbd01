import { z } from "zod";
import { ASSET_SCHEME } from "../../companions/files/asset-url";
import { MIB } from "../../companions/files/companion-files";
import { between, parserOf, sha256Schema } from "../../shell/value-schemas";
import {
  cloudTaskIdSchema,
  containsDataUrl,
  isFileName,
  pixelsSchema,
  textSchema,
  timeSchema,
  trimmedIdSchema,
} from "./fields";
import { videoMimeTypeSchema } from "./video-format";
import { qualitySchema } from "./video-quality";

export const ULTRA_VIDEO_MODEL = "wan2.6-i2v-flash";
export const ULTRA_VIDEO_MIN_ACTION_SECONDS = 0.3;
export const ULTRA_VIDEO_MAX_ACTION_SECONDS = 15;
export const ULTRA_VIDEO_MIN_GENERATED_SECONDS = 2;
export const ULTRA_VIDEO_MAX_SOURCE_SECONDS = 3600;
const ULTRA_VIDEO_MAX_ASSET_BYTES = 512 * MIB;

/** The middle of the frame's bottom edge. */
export const DEFAULT_ULTRA_VIDEO_ANCHOR = { x: 0.5, y: 1 } as const;

/** The end of a trim minus its start is rarely exact: 8.5 − 8.2 falls short of 0.3. */
const ROUNDING_SECONDS = 1e-9;

export const sourceSecondsSchema = between(ULTRA_VIDEO_MIN_ACTION_SECONDS, ULTRA_VIDEO_MAX_SOURCE_SECONDS);
export const generatedSecondsSchema = z
  .int()
  .min(ULTRA_VIDEO_MIN_GENERATED_SECONDS)
  .max(ULTRA_VIDEO_MAX_ACTION_SECONDS);
export const frameRateSchema = between(1, 120);
export const displayNameSchema = textSchema(80);
export const promptSchema = textSchema(2000);

/** The stretch of the source video that is played. */
const trimSchema = z
  .strictObject({ startSeconds: z.number().min(0), endSeconds: z.number() })
  .refine(({ startSeconds, endSeconds }) => {
    const length = endSeconds - startSeconds;
    return (
      length >= ULTRA_VIDEO_MIN_ACTION_SECONDS - ROUNDING_SECONDS &&
      length <= ULTRA_VIDEO_MAX_ACTION_SECONDS + ROUNDING_SECONDS
    );
  });

function isVideoAddress(address: string): boolean {
  if (containsDataUrl(address) || !URL.canParse(address)) return false;
  const { protocol, host, pathname, username, password } = new URL(address);
  if (username || password || !host) return false;
  return protocol === "https:" || (protocol === `${ASSET_SCHEME}:` && pathname !== "/");
}

const runtimeAssetSchema = z.strictObject({
  kind: z.literal("video"),
  videoUrl: z
    .string()
    .trim()
    .max(8192)
    .refine(isVideoAddress)
    .transform((address) => new URL(address).href),
  mimeType: videoMimeTypeSchema,
  sha256: sha256Schema,
  byteLength: z.int().min(1).max(ULTRA_VIDEO_MAX_ASSET_BYTES),
  width: pixelsSchema,
  height: pixelsSchema,
  frameRate: frameRateSchema,
  /** The length of the whole file. */
  durationSeconds: sourceSecondsSchema,
});

/** A record names pictures by their digest and never holds one. */
export const recordedPromptSchema = promptSchema.refine((text) => !containsDataUrl(text));

const provenanceSchema = z.discriminatedUnion("sourceKind", [
  z.strictObject({
    sourceKind: z.literal("generated"),
    model: z.literal(ULTRA_VIDEO_MODEL),
    sourceImageSha256: sha256Schema,
    sourceVideoSha256: sha256Schema,
    originalFileName: z.null(),
    prompt: recordedPromptSchema,
    negativePrompt: recordedPromptSchema.nullable(),
    providerJobId: z.string().trim().pipe(cloudTaskIdSchema),
    recordedAt: timeSchema,
  }),
  z.strictObject({
    sourceKind: z.literal("uploaded"),
    model: z.null(),
    sourceImageSha256: z.null(),
    sourceVideoSha256: sha256Schema,
    originalFileName: textSchema(255).refine(isFileName),
    prompt: z.null(),
    negativePrompt: z.null(),
    providerJobId: z.null(),
    recordedAt: timeSchema,
  }),
]);

/** One playable clip. */
export const actionSchema = z
  .strictObject({
    actionId: trimmedIdSchema,
    displayName: displayNameSchema,
    /** The length of the trim. */
    durationSeconds: between(ULTRA_VIDEO_MIN_ACTION_SECONDS, ULTRA_VIDEO_MAX_ACTION_SECONDS),
    trim: trimSchema,
    /** A point of the frame, from its top left corner (0, 0) to the bottom right (1, 1). */
    anchor: z.strictObject({ x: between(0, 1), y: between(0, 1) }),
    loop: z.boolean(),
    runtimeAsset: runtimeAssetSchema,
    provenance: provenanceSchema,
    quality: qualitySchema,
  })
  .refine(({ trim, runtimeAsset }) => trim.endSeconds <= runtimeAsset.durationSeconds)
  .refine(({ trim, durationSeconds }) => Math.abs(trim.endSeconds - trim.startSeconds - durationSeconds) <= 0.01)
  .refine(
    ({ provenance, runtimeAsset: { durationSeconds } }) =>
      provenance.sourceKind === "uploaded" ||
      (durationSeconds >= ULTRA_VIDEO_MIN_GENERATED_SECONDS && durationSeconds <= ULTRA_VIDEO_MAX_ACTION_SECONDS),
  );

export type UltraVideoAction = z.infer<typeof actionSchema>;
export type UltraVideoActionTrim = UltraVideoAction["trim"];

export const parseUltraVideoAction = parserOf(actionSchema);

export const hasPassed = ({ quality }: UltraVideoAction) => quality.status === "passed";
