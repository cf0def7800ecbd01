/*
 * Builds new project records for the three modes. The creators share one head with the schema
 * version and times, and set the parts that belong to other modes to null, as the project schema
 * demands. Template input is repaired field by field, whereas malformed video ids throw. The
 * older-schema migration reuses the template settings made here, so a changed default also affects
 * upgraded projects.
 */
import type { RigSpecies } from "../../rig/species";
import { normalizeFaceBuilderSettings } from "../face/face-settings";
import type { TemplateDefinition } from "../templates/template-definition";
import {
  CHARACTER_PROJECT_SCHEMA_VERSION,
  type CharacterProject,
  type CharacterProjectIn,
  type CharacterProjectMode,
  DEFAULT_ULTRA_VIDEO_ACTION_PACK_ID,
  DEFAULT_ULTRA_VIDEO_CHARACTER_ID,
  FACE_CACHE_FILE,
  type FaceAlignment,
  faceAlignmentSchema,
  type TemplateFaceSettings,
  templateFaceSchema,
  ULTRA_VIDEO_ID_PATTERN,
  type UltraVideoCharacterRef,
} from "./character-project";
import { normalizeFaceFit } from "./face-fit";
import { normalizeTemplateAppearance, type UncheckedAppearance } from "./template-appearance";

interface ProjectOrigin {
  now: Date;
  /** The project that the new one replaces, in any mode; its `createdAt` lives on. */
  previous?: CharacterProject | null;
}

/** Whatever is missing or invalid takes its default. */
export interface TemplateFaceInput extends UncheckedAppearance {
  templateId: string;
  faceSource?: unknown;
  fit?: unknown;
  /**
   * Null or absent gives a "manual-fallback" source without a confidence.
   */
  alignment?: Partial<Record<keyof FaceAlignment, unknown>> | null;
  faceBuilder?: unknown;
}

export interface UltraVideoInput {
  characterId?: string;
  actionPackId?: string;
  defaultActionId: string;
}

/**
 * Without a previous project both times are the same instant. An invalid date makes toISOString
 * throw.
 */
function projectHead<Mode extends CharacterProjectMode>(mode: Mode, { now, previous }: ProjectOrigin) {
  const updatedAt = now.toISOString();
  const createdAt = previous?.createdAt ?? updatedAt;
  return { schemaVersion: CHARACTER_PROJECT_SCHEMA_VERSION, mode, createdAt, updatedAt } as const;
}

/**
 * Takes no previous project, so createdAt starts afresh at `now`.
 */
export function createPhotoCharacterProject(
  now: Date,
  species: RigSpecies | "auto" = "auto",
): CharacterProjectIn<"photo-rig"> {
  // Spreading false adds no key, so "auto" leaves species absent.
  const known = species !== "auto" && { species };
  return { ...projectHead("photo-rig", { now }), templateFace: null, ultraVideo: null, ...known };
}

export function createTemplateFaceSettings(input: TemplateFaceInput): TemplateFaceSettings {
  // The two fields are parsed separately, so that an invalid confidence doesn't discard a valid
  // source.
  const { source, confidence } = faceAlignmentSchema.shape;
  // The `??` fallbacks replace only failed or null results, so a confidence of 0 is kept. The
  // whole input goes to the appearance normalizer, which picks out its own fields by name.
  return {
    templateId: input.templateId,
    faceSource: templateFaceSchema.shape.faceSource.safeParse(input.faceSource).data ?? "uploaded",
    faceCacheFile: FACE_CACHE_FILE,
    fit: normalizeFaceFit(input.fit),
    alignment: {
      source: source.safeParse(input.alignment?.source).data ?? "manual-fallback",
      confidence: confidence.safeParse(input.alignment?.confidence).data ?? null,
    },
    faceBuilder: input.faceBuilder ? normalizeFaceBuilderSettings(input.faceBuilder) : null,
    appearance: normalizeTemplateAppearance(input),
  };
}

/** It does not check the template id, nor that a "face-builder" source has its settings: saving refuses those. */
export function createTemplateFaceCharacterProject(
  input: ProjectOrigin & TemplateFaceInput,
): CharacterProjectIn<"template-face"> {
  return { ...projectHead("template-face", input), ultraVideo: null, templateFace: createTemplateFaceSettings(input) };
}

/** A template that nobody has dressed yet. */
export function untouchedTemplateProject({ id, defaultEyewearId }: TemplateDefinition, now: Date) {
  return createTemplateFaceCharacterProject({
    now,
    templateId: id,
    eyewearId: defaultEyewearId,
    faceSource: "template-default",
  });
}

/** Only a project with the default character and pack ids can be saved. */
export function createUltraVideoCharacterProject(
  input: ProjectOrigin & UltraVideoInput,
): CharacterProjectIn<"ultra-video"> {
  const ids = {
    characterId: input.characterId ?? DEFAULT_ULTRA_VIDEO_CHARACTER_ID,
    actionPackId: input.actionPackId ?? DEFAULT_ULTRA_VIDEO_ACTION_PACK_ID,
    defaultActionId: input.defaultActionId,
  };
  // The type check is needed because `test` turns its argument into text: undefined would become
  // "undefined", which matches the pattern.
  if (!Object.values(ids).every((id) => typeof id === "string" && ULTRA_VIDEO_ID_PATTERN.test(id))) {
    throw new Error("Ultra video character identifiers are invalid");
  }
  // The cast is needed because the type wants the literal default ids, while the check above
  // proves only their form.
  return { ...projectHead("ultra-video", input), templateFace: null, ultraVideo: ids as UltraVideoCharacterRef };
}
