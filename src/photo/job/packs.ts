// The two sets of pictures that a job may buy from the cloud.

import { z } from "zod";
import { estimatePhotoActionPackUsd, IMAGE_REGIONS, PHOTO_IMAGE_MODELS } from "../../character/photo/image-prices";
import { PHOTO_ACTION_PACK_ACTIONS, type PhotoActionId } from "../../character/photo/photo-actions";
import { MIB } from "../../companions/files/companion-files";
import { areDistinct, between, dateTextSchema, sha256Schema } from "../../shell/value-schemas";

export const KEYFRAME_MODEL = "wan2.7-image";
export const KEYFRAME_FOLDER = "wan-keyframes";
/** By the place of a picture in the service's answer. */
export const KEYFRAME_ROLES = ["standard-front", "walk", "wave", "sit", "sleep", "combat"];

export const PHOTO_ACTION_FOLDER = "photo-actions";
export const PACK_MANIFEST_FILE = "manifest.json";

export const ISSUE_CODE_PATTERN = /^[a-z0-9-]{1,96}$/;

const stateSchema = z.enum(["not-configured", "queued", "running", "complete", "partial", "failed", "cancelled"]);
export type PackState = z.infer<typeof stateSchema>;

const issueCodeSchema = z.string().regex(ISSUE_CODE_PATTERN).nullable();
const fileShape = {
  sha256: sha256Schema,
  byteLength: z
    .int()
    .min(1)
    .max(32 * MIB),
};
const countsOf = ({ length }: readonly unknown[]) => ({
  completed: z.int().min(0).max(length),
  total: z.literal(length),
});

export const keyframePackSchema = z.object({
  schemaVersion: z.literal(1),
  state: stateSchema,
  model: z.literal(KEYFRAME_MODEL),
  region: z.enum(IMAGE_REGIONS),
  ...countsOf(KEYFRAME_ROLES),
  artifactDirectory: z.literal(KEYFRAME_FOLDER).nullable(),
  artifacts: z
    .array(z.object({ role: z.string(), fileName: z.string().regex(/^[a-z-]+\.png$/), ...fileShape }))
    .max(KEYFRAME_ROLES.length),
  issueCode: issueCodeSchema,
  updatedAt: z.string(),
  /** Its pictures are paid for, but could not be fetched or stored yet. */
  isPaid: z.boolean().optional(),
  /** Whether what `issueCode` tells may have cost money. */
  mayBeBilled: z.boolean().optional(),
});
export type KeyframePack = z.infer<typeof keyframePackSchema>;

const actionIdSchema = z.enum(PHOTO_ACTION_PACK_ACTIONS);
const actionArtifactSchema = z.object({
  actionId: actionIdSchema,
  fileName: z.string().regex(/^[a-zA-Z][a-zA-Z-]*\.png$/),
  ...fileShape,
  /** In fractions of the picture. */
  contentBounds: z.object({ x: between(0, 1), y: between(0, 1), width: between(0, 1), height: between(0, 1) }),
});
export type PhotoActionArtifact = z.infer<typeof actionArtifactSchema>;

export const photoActionPackSchema = z.object({
  schemaVersion: z.literal(1),
  state: stateSchema,
  model: z.enum(PHOTO_IMAGE_MODELS),
  region: z.enum(IMAGE_REGIONS),
  ...countsOf(PHOTO_ACTION_PACK_ACTIONS),
  artifactDirectory: z.literal(PHOTO_ACTION_FOLDER).nullable(),
  artifacts: z
    .array(actionArtifactSchema)
    .refine((artifacts) => areDistinct(artifacts.map(({ actionId }) => actionId))),
  /** For all its pictures. */
  estimatedUsd: between(0, 100),
  issueCode: issueCodeSchema,
  updatedAt: dateTextSchema,
  /** Stored before each request is sent, and cleared only by the user: whatever becomes of it, none is paid twice. */
  requestedActions: z.array(actionIdSchema).optional(),
  /** Their pictures are paid for, but could not be fetched or stored yet. */
  paidActions: z.array(actionIdSchema).optional(),
  /** Whether what `issueCode` tells may have cost money. */
  mayBeBilled: z.boolean().optional(),
});
export type PhotoActionPack = z.infer<typeof photoActionPackSchema>;

const UNMADE = { schemaVersion: 1, state: "not-configured" } as const;

export function createKeyframePack(at: string): KeyframePack {
  return {
    ...UNMADE,
    model: KEYFRAME_MODEL,
    region: "beijing",
    completed: 0,
    total: KEYFRAME_ROLES.length,
    artifactDirectory: null,
    artifacts: [],
    issueCode: null,
    updatedAt: at,
  };
}

export function createPhotoActionPack(at: string): PhotoActionPack {
  const choice = { model: "qwen-image-2.0", region: "beijing" } as const;
  return {
    ...UNMADE,
    ...choice,
    completed: 0,
    total: PHOTO_ACTION_PACK_ACTIONS.length,
    artifactDirectory: null,
    artifacts: [],
    estimatedUsd: estimatePhotoActionPackUsd(choice),
    issueCode: null,
    updatedAt: at,
  };
}

export function missingActions({ artifacts }: PhotoActionPack): PhotoActionId[] {
  return PHOTO_ACTION_PACK_ACTIONS.filter((id) => !artifacts.some(({ actionId }) => actionId === id));
}

/** The pack with one more picture, in the order of the actions. */
export function withActionArtifact(pack: PhotoActionPack, artifact: PhotoActionArtifact): PhotoActionPack {
  const all = [artifact, ...pack.artifacts];
  const artifacts = PHOTO_ACTION_PACK_ACTIONS.flatMap((id) => all.find(({ actionId }) => actionId === id) ?? []);
  return { ...pack, artifacts, completed: artifacts.length, artifactDirectory: PHOTO_ACTION_FOLDER };
}

/** The pack when nothing more is asked for. An action that is missing without a failure was cut short. */
export function finishActionPack(pack: PhotoActionPack): PhotoActionPack {
  if (missingActions(pack).length === 0) return { ...pack, state: "complete", issueCode: null };
  const { artifacts, issueCode, mayBeBilled } = pack;
  const issue = issueCode ? { issueCode, mayBeBilled } : { issueCode: "qwen-action-interrupted", mayBeBilled: true };
  return { ...pack, state: artifacts.length > 0 ? "partial" : "failed", ...issue };
}
