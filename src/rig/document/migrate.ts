// Brings the documents of schema versions 1 to 7 up to date. Nothing here throws: what can't be read gives null.
import { z } from "zod";
import { distance } from "../../shell/geometry";
import { createStarterClip } from "../clips/starter-clip";
import { type CutoutPart, cloneCutout, findPart, type RigCutout, rigCutoutSchema } from "../cutout/cutout";
import { buildLimbCutout } from "../cutout/limb-cutout";
import { isLegPart } from "../cutout/part-kinds";
import { matches } from "../schema-parts";
import { boneIdsOf, type SkeletonDefinition } from "../skeleton/definition";
import {
  createDefaultSecondaryMotion,
  filterSecondaryMotionBones,
  mergeSecondaryMotionBones,
  secondaryMotionSchema,
} from "../springs/secondary-motion";
import {
  createAutomaticMesh,
  createCutoutForSpecies,
  createDefaultRigAutomation,
  createDefaultRigEditorState,
  createRigDocument,
  prepareSkeletonForSpecies,
} from "./create";
import { isValidRigClip } from "./rig-clip";
import {
  isRigDocumentShape,
  isValidRigAutomation,
  isValidRigDocument,
  RIG_DOCUMENT_SCHEMA_VERSION,
  type RigDocument,
  type RigDocumentShape,
} from "./rig-document";

/** The members that later versions added are of unknown form until the upgraded whole has been validated. */
type OldDocument = RigDocumentShape & { rig: { automation?: unknown; secondaryMotion?: unknown; cutout?: unknown } };

/**
 * Version 8 is absent because a valid current document is returned before this is asked. A missing
 * number or one from the future matches nothing here and gives null.
 */
const oldVersionSchema = z.literal([1, 2, 3, 4, 5, 6, 7]);
/**
 * Tells a record from other values without looking at its members.
 */
const recordSchema = z.looseObject({});
/** Old lists may repeat a bone or name one that is gone. */
const oldSecondaryMotionSchema = secondaryMotionSchema.extend({ boneIds: z.array(z.string()) });
/**
 * Just the two counts from which the dropped frames are worked out; the rest of the capture is
 * left to the final validation.
 */
const capturedClipSchema = z.object({
  capture: z.object({ sampledFrameCount: z.number(), detectedFrameCount: z.number() }),
});

/** A valid current document (the value itself, when it is one already), or null. */
export function migrateRigDocument(value: unknown): RigDocument | null {
  // Comes first so that a current document costs no copy and keeps its identity.
  if (isValidRigDocument(value)) return value;
  if (!isRigDocumentShape(value) || !matches(oldVersionSchema, value.schemaVersion)) return null;
  // The upgrade passes many old members on by reference. Working on a copy keeps the result from
  // sharing them with the caller's value.
  const old = structuredClone(value);
  const upgraded = value.schemaVersion === 1 ? rebuildFromFirstVersion(old) : upgrade(old, value.schemaVersion);
  // The helpers below rely on this check: they put null in place of a member they can't read, or
  // pass a damaged one through, and the whole document is refused here.
  return isValidRigDocument(upgraded) ? upgraded : null;
}

/**
 * Counts the items without looking into them.
 */
const boundedList = (most: number) => z.array(z.unknown()).max(most);

/**
 * The limits are inclusive and concern just the id and the lengths of the lists. Whether the
 * contents are valid is for the migration to tell.
 */
const storeLimitsSchema = z.object({
  rigId: z.string().max(256),
  rig: z.object({ skeleton: z.object({ bones: boundedList(512) }) }),
  layers: boundedList(2048),
  constraints: boundedList(2048),
  clips: boundedList(2048),
});

/** Whether the store may take the value: of a sane size, and readable. */
export function checkRigDocumentLimits(value: unknown): boolean {
  // The order matters: an oversized value is turned away before the migration copies and validates
  // it.
  return matches(storeLimitsSchema, value) && migrateRigDocument(value) !== null;
}

/** Version 1 kept nothing that is worth more than a fresh start on its skeleton. */
function rebuildFromFirstVersion({ rigId, createdAt, updatedAt, image, rig, editor }: OldDocument): unknown {
  const { lastSelectedBoneId, zoom, panX, panY } = editor;
  // Asked of the stored skeleton on purpose. The final validation sees the prepared one, so it
  // would accept an id that only the preparation had added.
  if (lastSelectedBoneId !== null && !boneIdsOf(rig.skeleton).has(lastSelectedBoneId)) return null;
  const { species, selectionMode } = rig;
  const skeleton = prepareSkeletonForSpecies(rig.skeleton, species);
  const fresh = createRigDocument({ skeleton, species, selectionMode, rigId, now: createdAt });
  // Kept are the dates, the picture, the grid size and the view; layers, constraints, clips and
  // springs are the fresh ones. The mesh is made anew for the old grid because the number of
  // weights has to fit its columns and rows.
  return {
    ...fresh,
    createdAt,
    updatedAt,
    image,
    rig: { ...fresh.rig, mesh: createAutomaticMesh(skeleton, rig.mesh.columns, rig.mesh.rows) },
    editor: { ...fresh.editor, lastSelectedBoneId, zoom, panX, panY },
  };
}

/**
 * Handles versions 2 to 7. A member is taken over if the version already had it and created from
 * the prepared skeleton if not. Spreading the old objects first keeps members that nobody here
 * knows.
 */
function upgrade(old: OldDocument, version: number): unknown {
  const skeleton = prepareSkeletonForSpecies(old.rig.skeleton, old.rig.species);
  const rig = {
    ...old.rig,
    skeleton: { ...old.rig.skeleton, ...skeleton },
    automation: version > 2 ? old.rig.automation : createDefaultRigAutomation(),
    secondaryMotion: upgradeSecondaryMotion(old, version, skeleton),
    cutout: upgradeCutout(old, version, skeleton),
  };
  const document = { ...old, schemaVersion: RIG_DOCUMENT_SCHEMA_VERSION, rig };
  // Clips get the skeleton as it was stored, since their poses were made for those bones.
  if (version > 2) return { ...document, clips: old.clips.map((clip) => upgradeClip(clip, version, old.rig.skeleton)) };

  // Only version 2 gets here, as version 1 is rebuilt elsewhere.
  const starterClip = createStarterClip(skeleton);
  // The old clips are gone, and with them any keyframe that was selected.
  const selection = { selectedClipId: starterClip.id, selectedKeyframeId: null };
  // The defaults fill what the old editor state lacks, and the old values win over them. The
  // selection must come last: an old clip or keyframe id would name a record that no longer
  // exists, and the validation would refuse the document.
  const editor = { ...createDefaultRigEditorState(skeleton), ...old.editor, ...selection };
  return { ...document, clips: [starterClip], editor };
}

/**
 * Returns null for settings that can't be read, which makes the final validation refuse the
 * document.
 */
function upgradeSecondaryMotion({ rig }: OldDocument, version: number, skeleton: SkeletonDefinition): unknown {
  if (version < 5) return createDefaultSecondaryMotion(boneIdsOf(skeleton));
  if (!matches(oldSecondaryMotionSchema, rig.secondaryMotion)) return null;
  // Humans also gain the default spring bones, whereas other species just lose the entries that
  // don't fit the skeleton.
  const fitToSkeleton = rig.species === "human" ? mergeSecondaryMotionBones : filterSecondaryMotionBones;
  return fitToSkeleton(rig.secondaryMotion, skeleton);
}

function upgradeClip(clip: unknown, version: number, oldSkeleton: SkeletonDefinition): unknown {
  // A clip that is no record is returned as it is, for the final validation to refuse.
  if (version > 4 || !matches(recordSchema, clip)) return clip;
  // Captures of version 3 are given up but the movement is kept, as a manual clip. If it isn't
  // valid on the stored skeleton, the null in the list costs the whole document.
  if (version === 3) {
    const manual = { ...clip, source: "manual", capture: null };
    return isValidRigClip(manual, boneIdsOf(oldSkeleton)) ? manual : null;
  }
  // Without both counts nothing can be completed. A missing capture becomes null, as manual clips
  // need; a malformed one stays and fails the validation.
  if (!matches(capturedClipSchema, clip)) return { ...clip, capture: clip.capture ?? null };
  // The values must satisfy the rule that detected, interpolated and dropped frames add up to the
  // sampled ones: 90 + 0 + 10 = 100. With more detected than sampled frames, the dropped count
  // stops at 0, the sum no longer fits and the document is refused.
  const capture = {
    ...clip.capture,
    modelVariant: "lite",
    inferenceMode: "main-thread",
    interpolatedFrameCount: 0,
    droppedFrameCount: Math.max(0, clip.capture.sampledFrameCount - clip.capture.detectedFrameCount),
    averageInferenceMs: 0,
    confidenceSamples: [],
  };
  return { ...clip, capture };
}

/**
 * Builds a cutout where the version had none, and otherwise takes over the stored one. Widening
 * applies to human documents of version 6 alone.
 */
function upgradeCutout({ rig }: OldDocument, version: number, skeleton: SkeletonDefinition): RigCutout | null {
  if (version < 6) return createCutoutForSpecies(skeleton, rig.species);
  if (!matches(rigCutoutSchema, rig.cutout)) return null;
  const cutout = cloneCutout(rig.cutout);
  if (version > 6 || rig.species !== "human") return cutout;

  const automatic = buildLimbCutout(skeleton);
  // Hands that were placed by pose detection keep their shape; the widening is for estimated ones.
  const handsWereDetected = isValidRigAutomation(rig.automation) && rig.automation.keypointSource === "mediapipe-pose";
  const parts = cutout.parts.map((part) => {
    const model = findPart(automatic, part.id);
    // A part without an automatic counterpart can't be compared, and one with manual strokes was
    // shaped by the user.
    if (!model || part.manualStrokes.length > 0) return part;
    // A leg keeps its own path as long as it has as many radii as the automatic one; otherwise it
    // takes that path too.
    if (isLegPart(part)) return widenPart(part, model, part.radii.length !== model.radii.length);
    if (part.kind !== "hand" || handsWereDetected) return part;
    // A hand below nine tenths of the automatic length takes the longer path. Against a reach of
    // 0.1, one of 0.08 is replaced and one of 0.095 keeps its path; both are widened.
    return widenPart(part, model, reachOf(part) < 0.9 * reachOf(model));
  });
  return { ...cutout, parts };
}

/**
 * Straight from the first point to the last, whatever bends lie between. Needs a path with at
 * least one point.
 */
const reachOf = ({ path }: CutoutPart) => distance(path[0]!, path.at(-1)!);

/** Version 6 cut legs and hands too thin: makes a part at least as wide as the automatic one of today. */
function widenPart(part: CutoutPart, model: CutoutPart, takesModelPath: boolean): CutoutPart {
  const path = takesModelPath ? model.path : part.path;
  // Path and radii must stay equal in number, so the part's own radii serve only if they fit the
  // chosen path.
  const radii = path.length === part.radii.length ? part.radii : model.radii;
  // Nothing gets narrower here. A point beyond the end of the model's radii keeps its own radius,
  // and a missing scale counts as 1.
  return {
    ...part,
    path,
    radii: radii.map((radius, index) => Math.max(radius, model.radii[index] ?? radius)),
    cutRadiusScale: Math.max(part.cutRadiusScale ?? 1, model.cutRadiusScale ?? 1),
  };
}
