// The stored description of one companion's rig. Members that are not named here pass through every step unchanged.
import { z } from "zod";
import { between, dateTextSchema } from "../../shell/value-schemas";
import { hangsOnBones, rigCutoutSchema } from "../cutout/cutout";
import { DEFAULT_RIG_LAYER_ID, rigLayerSchema } from "../mesh/layers";
import { influencesSchema } from "../mesh/vertex-weights";
import { fractionSchema, haveDistinctIds, idSchema, matches } from "../schema-parts";
import { isValidRigConstraint, rigConstraintSchema } from "../skeleton/constraints";
import { boneIdsOf, skeletonSchema } from "../skeleton/definition";
import { RIG_SPECIES } from "../species";
import { isValidSecondaryMotion, secondaryMotionSchema } from "../springs/secondary-motion";
import { posesOnlyBones, rigClipSchema } from "./rig-clip";

/**
 * Part of the schema below, so a document with another number is never valid as it stands. When
 * this is raised, `oldVersionSchema` in the migration has to take in the number it had before, or
 * those documents can't be opened.
 */
export const RIG_DOCUMENT_SCHEMA_VERSION = 8;

/** The companion's picture, in the same folder as the document. */
export const RIG_IMAGE_FILE = "pet-image.png";

/**
 * Counts cells, not vertices: a grid of 1 by 1 has four vertices and two triangles.
 */
const gridSizeSchema = z.object({ columns: z.int().min(1).max(128), rows: z.int().min(1).max(128) });

/**
 * The pan has no bounds but must be finite, as `z.number()` refuses infinity. A zoom of 0 is
 * refused too.
 */
const editorViewSchema = z.object({
  lastSelectedBoneId: z.string().nullable(),
  zoom: z.number().gt(0).max(64),
  panX: z.number(),
  panY: z.number(),
});

/**
 * Asks only for the grid size of the mesh. The full rig below replaces `mesh` by the stricter
 * schema with weights.
 */
const rigShapeSchema = z.object({
  species: z.enum(RIG_SPECIES),
  /** "explicit" when the user chose the species instead of having it detected. */
  selectionMode: z.enum(["auto", "explicit"]),
  skeleton: skeletonSchema,
  mesh: gridSizeSchema,
});

/** What the documents of all schema versions have in common; migration relies on exactly this. */
const documentShapeSchema = z.object({
  schemaVersion: z.unknown().optional(),
  rigId: idSchema,
  createdAt: dateTextSchema,
  updatedAt: dateTextSchema,
  image: z.object({
    cacheFile: z.literal(RIG_IMAGE_FILE),
    /** Pixels; 0 when unknown. */
    width: z.int().min(0),
    height: z.int().min(0),
    hasAlpha: z.boolean().nullable(),
  }),
  rig: rigShapeSchema,
  layers: z.array(z.unknown()),
  constraints: z.array(z.unknown()),
  clips: z.array(z.unknown()),
  editor: editorViewSchema,
});

/**
 * There is one list of influences per vertex and one layer id per triangle, two triangles to a
 * cell. A grid of 20 by 20 needs 21 × 21 = 441 and 20 × 20 × 2 = 800 entries. A change of grid
 * size must therefore replace both lists together.
 */
const rigMeshSchema = gridSizeSchema
  .extend({
    /** "manual" once the weights were painted, after which they are no longer recomputed. */
    weightMode: z.enum(["auto", "manual"]),
    weights: z.array(influencesSchema),
    triangleLayerIds: z.array(z.string()),
  })
  .refine(
    ({ columns, rows, weights, triangleLayerIds }) =>
      weights.length === (columns + 1) * (rows + 1) && triangleLayerIds.length === columns * rows * 2,
  );

/** Where the automatic fit came from. */
export const rigAutomationSchema = z.object({
  keypointSource: z.enum(["heuristic", "mediapipe-pose", "rtmpose-ap10k"]),
  keypointConfidence: fractionSchema.nullable(),
  layerSource: z.enum(["manual", "skeleton-semantic", "mediapipe-selfie"]),
  lastRunAt: dateTextSchema.nullable(),
  warnings: z.array(z.string().max(1024)).max(32),
});

/** Stored so that the rig editor reopens where it was left. */
const rigEditorStateSchema = editorViewSchema.extend({
  mode: z.enum(["automation", "bones", "weights", "layers", "parts", "constraints", "motion"]),
  lastSelectedConstraintId: z.string().nullable(),
  selectedLayerId: z.string(),
  selectedWeightBoneId: z.string().nullable(),
  selectedClipId: z.string().nullable(),
  selectedKeyframeId: z.string().nullable(),
  timelineTime: fractionSchema,
  brushRadius: between(0.005, 1),
  brushStrength: z.number().gt(0).max(1),
});

/**
 * `extend` replaces the loose members of the common shape by strict ones and keeps the others. Ids
 * have to be distinct within their own list, so a layer and a clip may share one. References
 * between the members are beyond this schema and are checked by the two functions at the end.
 */
const rigDocumentSchema = documentShapeSchema.extend({
  schemaVersion: z.literal(RIG_DOCUMENT_SCHEMA_VERSION),
  rig: rigShapeSchema.extend({
    mesh: rigMeshSchema,
    automation: rigAutomationSchema,
    secondaryMotion: secondaryMotionSchema,
    cutout: rigCutoutSchema,
  }),
  layers: z.array(rigLayerSchema).refine(haveDistinctIds),
  constraints: z.array(rigConstraintSchema).refine(haveDistinctIds),
  clips: z.array(rigClipSchema).refine(haveDistinctIds),
  editor: rigEditorStateSchema,
});

/**
 * The types are derived from the schemas, so a changed rule for a member's form changes them as
 * well.
 */
export type RigDocument = z.infer<typeof rigDocumentSchema>;
export type RigDocumentShape = z.infer<typeof documentShapeSchema>;
export type RigMesh = z.infer<typeof rigMeshSchema>;
export type RigAutomation = z.infer<typeof rigAutomationSchema>;
export type RigEditorState = z.infer<typeof rigEditorStateSchema>;
export type RigSelectionMode = RigDocument["rig"]["selectionMode"];

/**
 * The type guard is inferred from `matches`. Declaring the result as a plain boolean would take
 * away the narrowing that the migration uses to read `schemaVersion`.
 */
export const isRigDocumentShape = (value: unknown) => matches(documentShapeSchema, value);

export const isValidRigAutomation = (value: unknown) => matches(rigAutomationSchema, value);

export function isValidRigDocument(value: unknown): value is RigDocument {
  // The schema has to pass first: the two checks after it read the members without testing their
  // form.
  return matches(rigDocumentSchema, value) && namesOnlyItsBones(value) && namesOnlyItsRecords(value);
}

/**
 * Looks up the bone ids used by weights, springs, cutout parts, constraints, poses and the
 * editor's selection. Removing a bone from the skeleton thus means cleaning up all of these, or
 * the document becomes invalid. Constraints also get the skeleton itself, as known ids alone don't
 * make a chain of bones. Null in the editor means that no bone is selected.
 */
function namesOnlyItsBones({ rig, constraints, clips, editor }: RigDocument): boolean {
  const boneIds = boneIdsOf(rig.skeleton);
  return (
    rig.mesh.weights.every((influences) => influences.every(({ boneId }) => boneIds.has(boneId))) &&
    isValidSecondaryMotion(rig.secondaryMotion, boneIds) &&
    hangsOnBones(rig.cutout, boneIds) &&
    constraints.every((constraint) => isValidRigConstraint(constraint, boneIds, rig.skeleton)) &&
    clips.every((clip) => posesOnlyBones(clip, boneIds)) &&
    [editor.lastSelectedBoneId, editor.selectedWeightBoneId].every((id) => id === null || boneIds.has(id))
  );
}

function namesOnlyItsRecords({ rig, layers, constraints, clips, editor }: RigDocument): boolean {
  const layerIds = new Set(layers.map(({ id }) => id));
  // Keyframes of all clips are thrown together, so the selected one need not belong to the
  // selected clip.
  const keyframes = clips.flatMap((clip) => clip.keyframes);
  // Null stands for no selection and passes; any other id must exist.
  const isNoneOrAmong = (id: string | null, records: { id: string }[]) =>
    id === null || records.some((record) => record.id === id);
  // The default layer has to exist even if no triangle uses it, so an empty list of layers is
  // refused. Unlike the other selections, the selected layer can't be null.
  return (
    [DEFAULT_RIG_LAYER_ID, editor.selectedLayerId, ...rig.mesh.triangleLayerIds].every((id) => layerIds.has(id)) &&
    isNoneOrAmong(editor.lastSelectedConstraintId, constraints) &&
    isNoneOrAmong(editor.selectedClipId, clips) &&
    isNoneOrAmong(editor.selectedKeyframeId, keyframes)
  );
}
