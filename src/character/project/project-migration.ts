/*
 * Turns a stored value of unknown shape into a project of the current schema. A value that is
 * already current is cloned and filled up; otherwise it is parsed by a looser schema for versions
 * 1 to 14 and rebuilt through the template settings' creator, which supplies defaults. What fits
 * neither gives null, and the input is left unchanged.
 */
import { z } from "zod";
import { dateTextSchema } from "../../shell/value-schemas";
import { perFeature } from "../face/face-settings";
import {
  CHARACTER_PROJECT_SCHEMA_VERSION,
  type CharacterProject,
  isCharacterProject,
  type TemplateFaceSettings,
  templateFaceSchema,
} from "./character-project";
import { createTemplateFaceSettings } from "./project-creators";
import { normalizeTemplateEyewearId, type UncheckedAppearance } from "./template-appearance";

const FIRST_SCHEMA_WITH_FACE_BUILDER = 11;

/** Older schemas counted these glasses among the accessories. */
const EYEWEAR_OF_OLD_ACCESSORY = new Map<unknown, string>([
  ["gold-aviators", "gold-aviator"],
  ["cyber-visor", "cyber-visor"],
  ["detective-monocle", "detective-monocle"],
  ["snow-goggles", "snow-goggles"],
]);

const anyRecord = z.record(z.string(), z.unknown());

/**
 * Only the template id, cache file and alignment can make an older face fail. The source and fit
 * pass unchecked to be repaired later, and an unusable faceBuilder or appearance becomes null or
 * empty.
 */
const oldTemplateFaceSchema = templateFaceSchema
  .pick({ templateId: true, faceCacheFile: true, alignment: true })
  .extend({
    faceSource: z.unknown().optional(),
    fit: z.unknown().optional(),
    faceBuilder: anyRecord.nullable().catch(null),
    appearance: anyRecord.catch({}),
  });

/**
 * Text such as "3" is converted before the range check; text that is no number becomes NaN and is
 * refused.
 */
const oldHeadSchema = z.object({
  schemaVersion: z
    .union([z.number(), z.string().transform(Number)])
    .pipe(z.int().min(1).lt(CHARACTER_PROJECT_SCHEMA_VERSION)),
  createdAt: dateTextSchema,
  updatedAt: dateTextSchema,
});

/**
 * Has no "ultra-video" branch, so an older record in that mode is refused.
 */
const oldProjectSchema = z.discriminatedUnion("mode", [
  oldHeadSchema.extend({ mode: z.literal("photo-rig"), templateFace: z.null() }),
  oldHeadSchema.extend({ mode: z.literal("template-face"), templateFace: oldTemplateFaceSchema }),
]);

function moveGlassesToEyewear(old: UncheckedAppearance): UncheckedAppearance {
  // An id that isn't in the map, or none at all, leaves the appearance as it was.
  const glasses = EYEWEAR_OF_OLD_ACCESSORY.get(old.accessoryId);
  if (!glasses) return old;
  return { ...old, accessoryId: null, eyewearId: normalizeTemplateEyewearId(old.eyewearId) ?? glasses };
}

function upgradeTemplateFace(old: z.infer<typeof oldTemplateFaceSchema>, schemaVersion: number): TemplateFaceSettings {
  const faceBuilder = schemaVersion >= FIRST_SCHEMA_WITH_FACE_BUILDER ? old.faceBuilder : null;
  // The appearance is spread first because it may hold arbitrary keys: a stray "templateId" in it
  // must not override the real one. A "face-builder" source without its settings becomes
  // "uploaded", as the current schema refuses that pair.
  return createTemplateFaceSettings({
    ...moveGlassesToEyewear(old.appearance),
    templateId: old.templateId,
    faceSource: old.faceSource === "face-builder" && !faceBuilder ? "uploaded" : old.faceSource,
    fit: old.fit,
    alignment: old.alignment,
    faceBuilder,
  });
}

function upgradeProject(old: z.infer<typeof oldProjectSchema>): CharacterProject {
  const schemaVersion = CHARACTER_PROJECT_SCHEMA_VERSION;
  const times = { createdAt: old.createdAt, updatedAt: old.updatedAt };
  if (old.mode === "photo-rig")
    return { schemaVersion, mode: old.mode, ...times, templateFace: null, ultraVideo: null };
  // Passes the stored version, not the current one, since it decides whether a built face is read.
  const templateFace = upgradeTemplateFace(old.templateFace, old.schemaVersion);
  return { schemaVersion, mode: old.mode, ...times, ultraVideo: null, templateFace };
}

/** Keys that this version doesn't know are kept, except among a built face's features. */
function copyProject(project: CharacterProject): CharacterProject {
  const copy = structuredClone(project);
  if (!copy.templateFace) return copy;
  const { appearance, faceBuilder } = copy.templateFace;
  // Validation discards the parsed output, so its default of null never reached this object and
  // the key may still be missing.
  appearance.hairstyleColor ??= null;
  if (faceBuilder) faceBuilder.features = perFeature((key) => faceBuilder.features[key]);
  return copy;
}

/** A copy in the current schema of a project of any schema, or null when the value is no project. */
export function migrateCharacterProject(value: unknown): CharacterProject | null {
  // Must be tried first: the older schema accepts only versions below the current one.
  if (isCharacterProject(value)) return copyProject(value);
  const old = oldProjectSchema.safeParse(value);
  return old.success ? upgradeProject(old.data) : null;
}
