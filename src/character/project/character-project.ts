import { z } from "zod";
import { RIG_SPECIES } from "../../rig/species";
import { between, dateTextSchema } from "../../shell/value-schemas";
import { faceBuilderSettingsSchema } from "../face/face-settings";
import { faceFitSchema } from "./face-fit";
import { templateAppearanceSchema } from "./template-appearance";

export const CHARACTER_PROJECT_SCHEMA_VERSION = 15;
export const DEFAULT_ULTRA_VIDEO_CHARACTER_ID = "ultra-video-primary";
export const DEFAULT_ULTRA_VIDEO_ACTION_PACK_ID = "ultra-video-actions";
export const FACE_CACHE_FILE = "pet-face.png";
export const ULTRA_VIDEO_ID_PATTERN = /^[A-Za-z0-9][A-Za-z0-9._-]{0,127}$/;

/** How an uploaded face was aligned. */
export const faceAlignmentSchema = z.object({
  source: z.enum(["mediapipe-face", "manual-fallback"]),
  confidence: between(0, 1).nullable(),
});

export const templateFaceSchema = z.object({
  /** An id that the catalog doesn't know is drawn as the default template. */
  templateId: z.string().min(1).max(128),
  faceSource: z.enum(["uploaded", "template-default", "face-builder"]),
  faceCacheFile: z.literal(FACE_CACHE_FILE),
  fit: faceFitSchema,
  alignment: faceAlignmentSchema,
  /** May be kept beside another source, so that a built face isn't lost by trying a photo. */
  faceBuilder: faceBuilderSettingsSchema.nullable(),
  appearance: templateAppearanceSchema,
});

const ultraVideoSchema = z.object({
  characterId: z.literal(DEFAULT_ULTRA_VIDEO_CHARACTER_ID),
  actionPackId: z.literal(DEFAULT_ULTRA_VIDEO_ACTION_PACK_ID),
  /** The video action that stands on the desktop while nothing else plays. */
  defaultActionId: z.string().regex(ULTRA_VIDEO_ID_PATTERN),
});

const projectIn = <Mode extends string>(mode: Mode) =>
  z.object({
    schemaVersion: z.literal(CHARACTER_PROJECT_SCHEMA_VERSION),
    mode: z.literal(mode),
    createdAt: dateTextSchema,
    updatedAt: dateTextSchema,
  });

const characterProjectSchema = z.discriminatedUnion("mode", [
  projectIn("photo-rig").extend({
    templateFace: z.null(),
    ultraVideo: z.null(),
    /** What the photo shows, for a new rig should the stored one get lost. Absent where only the outline told it. */
    species: z.enum(RIG_SPECIES).optional(),
  }),
  projectIn("template-face").extend({
    ultraVideo: z.null(),
    templateFace: templateFaceSchema.refine((face) => face.faceSource !== "face-builder" || face.faceBuilder !== null),
  }),
  projectIn("ultra-video").extend({ templateFace: z.null(), ultraVideo: ultraVideoSchema }),
]);

/** How a companion is drawn: the record in its "pet-project.json". */
export type CharacterProject = z.infer<typeof characterProjectSchema>;
export type CharacterProjectMode = CharacterProject["mode"];
export type CharacterProjectIn<Mode extends CharacterProjectMode> = Extract<CharacterProject, { mode: Mode }>;
export type TemplateFaceSettings = z.infer<typeof templateFaceSchema>;
export type FaceAlignment = z.infer<typeof faceAlignmentSchema>;
export type UltraVideoCharacterRef = z.infer<typeof ultraVideoSchema>;

/** True for the current schema only. Read a stored project with `migrateCharacterProject`, which also fills it up. */
export function isCharacterProject(value: unknown): value is CharacterProject {
  return characterProjectSchema.safeParse(value).success;
}
