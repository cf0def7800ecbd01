// What the video character screen asks of the main process.

import { z } from "zod";
import { MIB, VIDEO_MAX_BYTES } from "../../companions/files/companion-files";
import { ultraVideoSubjectKindSchema } from "../../photo/cloud/full-body-reference";
import { parserOf, sha256Schema } from "../../shell/value-schemas";
import { idSchema, isFileName, issueCodeSchema, numeric, pixelsSchema } from "./fields";
import {
  displayNameSchema,
  frameRateSchema,
  generatedSecondsSchema,
  recordedPromptSchema,
  sourceSecondsSchema,
  ULTRA_VIDEO_MAX_ACTION_SECONDS,
  ULTRA_VIDEO_MIN_ACTION_SECONDS,
  type UltraVideoAction,
} from "./video-action";
import { beginsAsVideo, videoMimeTypeSchema } from "./video-format";
import { qualitySchema } from "./video-quality";

export const ULTRA_VIDEO_MAX_IMAGE_BYTES = 32 * MIB;
export const ULTRA_VIDEO_MAX_UPLOAD_BYTES = VIDEO_MAX_BYTES;

const TRIM_SLACK_SECONDS = 0.01;

/** Only the form and the size. Whoever stores or sends the picture looks at its bytes. */
const imageDataUrlSchema = z.string().refine((text) => {
  const [, base64 = "", padding = ""] =
    /^data:image\/(?:png|jpeg|webp);base64,([A-Za-z0-9+/]+(={0,2}))$/.exec(text) ?? [];
  const bytes = (base64.length * 3) / 4 - padding.length;
  return base64.length % 4 === 0 && bytes >= 1 && bytes <= ULTRA_VIDEO_MAX_IMAGE_BYTES;
});

const consents = { cloudConsent: z.literal(true), rightsConfirmed: z.literal(true) };

const generationSchema = z.strictObject({
  requestId: idSchema,
  displayName: displayNameSchema,
  loop: z.boolean(),
  /** The first frame: the character on green. */
  sourceImageDataUrl: imageDataUrlSchema,
  prompt: recordedPromptSchema,
  durationSeconds: generatedSecondsSchema,
  width: pixelsSchema,
  height: pixelsSchema,
  ...consents,
  negativePrompt: z
    .string()
    .transform((text) => text.trim() || undefined)
    .pipe(recordedPromptSchema.optional())
    .optional(),
  characterReferenceDataUrl: imageDataUrlSchema.optional(),
});

const uploadSchema = z
  .strictObject({
    displayName: displayNameSchema,
    loop: z.boolean(),
    fileName: z.string().trim().min(1).max(255).refine(isFileName),
    mimeType: videoMimeTypeSchema,
    videoData: z
      .custom<ArrayBuffer | Uint8Array>((data) => data instanceof ArrayBuffer || data instanceof Uint8Array)
      .transform((data) => (data instanceof Uint8Array ? data : new Uint8Array(data)))
      .refine(({ length }) => length >= 12 && length <= ULTRA_VIDEO_MAX_UPLOAD_BYTES),
    sourceDurationSeconds: numeric(sourceSecondsSchema),
    width: pixelsSchema,
    height: pixelsSchema,
    frameRate: numeric(frameRateSchema),
    trimStartSeconds: numeric(z.number().min(0)),
    trimEndSeconds: numeric(z.number()),
    rightsConfirmed: z.literal(true),
  })
  .refine(({ videoData, mimeType }) => beginsAsVideo(videoData, mimeType))
  .refine(
    ({ trimStartSeconds: start, trimEndSeconds: end, sourceDurationSeconds }) =>
      end <= sourceDurationSeconds + TRIM_SLACK_SECONDS &&
      end - start >= ULTRA_VIDEO_MIN_ACTION_SECONDS - TRIM_SLACK_SECONDS &&
      end - start <= ULTRA_VIDEO_MAX_ACTION_SECONDS + TRIM_SLACK_SECONDS,
  );

const finalizeSchema = z.strictObject({
  actionId: idSchema,
  quality: qualitySchema.refine(({ status }) => status === "passed"),
  /** The task that made the action; an upload has none. */
  jobId: idSchema.optional(),
});

const characterMotherSchema = z.strictObject({
  subjectKind: ultraVideoSubjectKindSchema,
  /** The user's photo. */
  sourceDataUrl: imageDataUrlSchema.optional(),
  cutoutDataUrl: imageDataUrlSchema,
  greenScreenDataUrl: imageDataUrlSchema,
  /** The size of the green-screen frame. */
  width: pixelsSchema,
  height: pixelsSchema,
  /** The cloud drew the cutout for money, and these are its only copies. */
  isPaid: z.boolean().optional(),
});

const fullBodySchema = z.strictObject({
  requestId: idSchema,
  sourceDataUrl: imageDataUrlSchema,
  subjectKind: ultraVideoSubjectKindSchema,
  ...consents,
  /** Without it only a picture is had that has been paid for already. */
  cloudConsent: z.boolean(),
});

const taskFailureSchema = z.strictObject({ jobId: idSchema, issueCode: issueCodeSchema });

export type UltraVideoGenerationRequest = z.infer<typeof generationSchema>;
export type UltraVideoUploadRequest = z.infer<typeof uploadSchema>;
export type UltraVideoFinalizeRequest = z.infer<typeof finalizeSchema>;
export type UltraVideoCharacterMotherRequest = z.infer<typeof characterMotherSchema>;
export type UltraVideoFullBodyRequest = z.infer<typeof fullBodySchema>;
export type UltraVideoTaskFailure = z.infer<typeof taskFailureSchema>;

/** A picture that has been ordered of a photo, and that the user has neither confirmed nor given up. */
export type FullBodyOrder = Pick<UltraVideoFullBodyRequest, "requestId" | "sourceDataUrl" | "subjectKind"> & {
  /** Nobody knows whether the cloud has received it. Otherwise the picture is there, or on its way. */
  isLost: boolean;
};

/** The pictures from which every generation of a character starts, as far as they can still be read. */
export type CharacterPictures = Omit<UltraVideoCharacterMotherRequest, "greenScreenDataUrl"> & {
  greenScreenDataUrl?: string;
};

export type UltraVideoCharacterMother = CharacterPictures & {
  /** Tells the character from others. */
  cutoutSha256: string;
  updatedAt: string;
};

/** A character with videos, with which it can come to the desktop for nothing. */
export interface StoredCharacter {
  /** Null when its picture is missing. */
  cutoutDataUrl: string | null;
  /** The studio makes its next videos of this one. */
  isConfirmed: boolean;
  /** It stands there already. */
  isOnDesktop: boolean;
  /** Those that have passed their review, in pack order. */
  actions: UltraVideoAction[];
}

/** Of the confirmed character: it may give way to another one without being lost. */
export const canConfirmedReturn = ({ isConfirmed, cutoutDataUrl }: StoredCharacter) =>
  isConfirmed && cutoutDataUrl !== null;

export const parseUltraVideoGenerationRequest = parserOf(generationSchema);
export const parseUltraVideoUploadRequest = parserOf(uploadSchema);
export const parseUltraVideoFinalizeRequest = parserOf(finalizeSchema);
export const parseCharacterDigest = parserOf(sha256Schema);
export const parseCharacterMotherRequest = parserOf(characterMotherSchema);
export const parseRequestId = parserOf(idSchema);
export const parseUltraVideoFullBodyRequest = parserOf(fullBodySchema);
export const parseVideoTaskFailure = parserOf(taskFailureSchema);
