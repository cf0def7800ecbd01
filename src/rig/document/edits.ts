// Edits give a new document and leave the old one alone. They don't validate: the store does when it is asked to save.
import { createStarterClip } from "../clips/starter-clip";
import { cloneRigClips } from "../clips/stored-clips";
import { type CutoutPart, cloneCutout, createEmptyCutout, findPart, type RigCutout } from "../cutout/cutout";
import { buildLimbCutout } from "../cutout/limb-cutout";
import { cloneRigLayers, type RigLayer } from "../mesh/layers";
import { computeSkinWeights } from "../mesh/skin-weights";
import { cloneMeshWeights } from "../mesh/vertex-weights";
import { cloneRigConstraints, type RigConstraint } from "../skeleton/constraints";
import { boneIdsOf, cloneSkeleton, type SkeletonDefinition } from "../skeleton/definition";
import type { RigSpecies } from "../species";
import {
  createDefaultSecondaryMotion,
  filterSecondaryMotionBones,
  type SecondaryMotionSettings,
} from "../springs/secondary-motion";
import { type Moment, type RigDocumentOptions, toPixelCount, toTimestamp } from "./create";
import type { RigClip } from "./rig-clip";
import type { RigAutomation, RigDocument, RigEditorState, RigMesh } from "./rig-document";

/**
 * A member left out falls back to the old document's value, not to the default for a new one:
 * without `species` a quadruped stays a quadruped.
 */
export interface RebaseOptions extends Omit<RigDocumentOptions, "skeleton" | "rigId" | "cutoutEnabled"> {
  /** A null member counts as not given. */
  editor?: Partial<RigEditorState>;
}

/**
 * The mesh members must fit the grid of the document they are applied to, because its columns and
 * rows are kept.
 */
export interface RigEditorChanges extends Pick<RigMesh, "weightMode" | "weights" | "triangleLayerIds"> {
  now: Moment;
  skeleton: SkeletonDefinition;
  layers: readonly RigLayer[];
  constraints: readonly RigConstraint[];
  editor: Partial<RigEditorState>;
  automation?: RigAutomation;
  secondaryMotion?: SecondaryMotionSettings;
  /** An animal's must be passed: without it the cutout is merged anew, which empties an animal's. */
  cutout?: RigCutout;
  clips?: RigClip[];
}

/**
 * The path stays the automatic one, so the part follows the new skeleton. Radii belong to path
 * points one by one and are taken over only when their number still matches: two old radii fit a
 * path of two points, but not one of three. The two optional flags can be switched on by the old
 * part, never off.
 */
function keepUserSettings(automatic: CutoutPart, old: CutoutPart | undefined): CutoutPart {
  if (!old) return automatic;
  return {
    ...automatic,
    enabled: old.enabled,
    zIndex: old.zIndex,
    feather: old.feather,
    radii: old.radii.length === automatic.radii.length ? [...old.radii] : automatic.radii,
    cutRadiusScale: old.cutRadiusScale ?? automatic.cutRadiusScale,
    ...(old.boundedByWidths && { boundedByWidths: true }),
    ...(old.clearsBody && { clearsBody: true }),
    manualStrokes: old.manualStrokes.map((stroke) => ({ ...stroke })),
  };
}

/** The automatic cutout of the skeleton with what the user had set on the old one. */
export function mergeCutoutSettings(old: RigCutout, skeleton: SkeletonDefinition, species: RigSpecies): RigCutout {
  if (species !== "human") return createEmptyCutout();
  // This list decides which parts exist: an old part whose id is not in it is dropped, and a part
  // without an old counterpart stays automatic.
  const automatic = buildLimbCutout(skeleton);
  // Of a cutout that is switched off, only that fact is carried over; its parts come out with
  // automatic settings.
  if (!old.enabled) return { ...automatic, enabled: false };
  const parts = automatic.parts.map((part) => keepUserSettings(part, findPart(old, part.id)));
  return { ...automatic, parts, fillOccludedTorso: old.fillOccludedTorso };
}

/**
 * Old bone selections are dropped when the new skeleton lacks the bone, and the weight bone falls
 * back to the root. Given values are spread last and win without such a check, so their ids must
 * already fit. Only null and undefined are filtered out; a `panX` of 0 gets through.
 */
function rebaseEditor(old: RigEditorState, skeleton: SkeletonDefinition, given: Partial<RigEditorState>) {
  const boneIds = boneIdsOf(skeleton);
  const ifPresent = (id: string | null) => (id !== null && boneIds.has(id) ? id : null);
  return {
    ...old,
    lastSelectedBoneId: ifPresent(old.lastSelectedBoneId),
    selectedWeightBoneId: ifPresent(old.selectedWeightBoneId) ?? skeleton.rootId,
    ...Object.fromEntries(Object.entries(given).filter(([, value]) => value !== null && value !== undefined)),
  };
}

/** Moves a document onto another skeleton. What hangs on bones by name survives only if the set of bones is the same. */
export function rebaseRigDocument(
  document: RigDocument,
  onto: SkeletonDefinition,
  options: RebaseOptions,
): RigDocument {
  const { image, rig } = document;
  // These defaults apply to undefined alone, so a `hasAlpha` of null replaces the old value. The
  // image sizes below use `??`, where null keeps the old one too.
  const { species = rig.species, selectionMode = rig.selectionMode, hasAlpha = image.hasAlpha } = options;
  const skeleton = cloneSkeleton(onto);
  const boneIds = boneIdsOf(skeleton);
  // Equal size and every old id found again mean equal sets, whatever the order, position or
  // parent of the bones. The size is needed: going from three bones to the same three and a fourth
  // finds every old id, yet must not count as the same.
  const hasSameBones =
    boneIds.size === boneIdsOf(rig.skeleton).size && rig.skeleton.bones.every(({ id }) => boneIds.has(id));
  // Automatic weights are computed from the skeleton, so they are computed anew even for the same
  // bones; only manual ones are worth copying. Both kinds use the old grid, which keeps the layer
  // ids of the triangles fitting.
  const keepsWeights = hasSameBones && rig.mesh.weightMode === "manual";

  // Members that are merely spread, such as `layers` and `rig.automation`, remain the same objects
  // as in the old document, so neither document may be changed in place.
  const rebased: RigDocument = {
    ...document,
    updatedAt: toTimestamp(options.now),
    image: {
      ...image,
      width: toPixelCount(options.imageWidth ?? image.width),
      height: toPixelCount(options.imageHeight ?? image.height),
      hasAlpha,
    },
    rig: {
      ...rig,
      species,
      selectionMode,
      skeleton,
      mesh: {
        ...rig.mesh,
        weightMode: keepsWeights ? "manual" : "auto",
        weights: keepsWeights
          ? cloneMeshWeights(rig.mesh.weights)
          : computeSkinWeights(skeleton, rig.mesh.columns, rig.mesh.rows),
      },
      secondaryMotion: hasSameBones
        ? filterSecondaryMotionBones(rig.secondaryMotion, skeleton)
        : createDefaultSecondaryMotion(boneIds),
      cutout: mergeCutoutSettings(rig.cutout, skeleton, species),
    },
    editor: rebaseEditor(document.editor, skeleton, options.editor ?? {}),
  };
  if (hasSameBones) {
    // The editor needs no further change here, as the ids of the selected clip, keyframe and
    // constraint still exist in the copies.
    return { ...rebased, constraints: cloneRigConstraints(document.constraints), clips: cloneRigClips(document.clips) };
  }
  const starterClip = createStarterClip(skeleton);
  // The old constraints and clips are gone, so ids pointing at them are reset. Spread last, this
  // also overrides a `selectedClipId` passed in the options.
  const selection = { lastSelectedConstraintId: null, selectedClipId: starterClip.id, selectedKeyframeId: null };
  return { ...rebased, constraints: [], clips: [starterClip], editor: { ...rebased.editor, ...selection } };
}

/** Merges what the rig editor or a pass of automatic rigging produced. */
export function applyRigEditorChanges(document: RigDocument, changes: RigEditorChanges): RigDocument {
  // Species, image and grid stay those of the document; the rest of the rig is copied from the
  // changes or, where an optional member is missing, from the old rig. Unlike in a rebase, null
  // members of `editor` are taken over and so can clear a selection.
  const { rig } = document;
  // Secondary motion and a merged cutout are fitted to this copy, so they match the bones that the
  // new document holds.
  const skeleton = cloneSkeleton(changes.skeleton);
  return {
    ...document,
    updatedAt: toTimestamp(changes.now),
    rig: {
      ...rig,
      skeleton,
      mesh: {
        ...rig.mesh,
        weightMode: changes.weightMode,
        weights: cloneMeshWeights(changes.weights),
        triangleLayerIds: [...changes.triangleLayerIds],
      },
      automation: structuredClone(changes.automation ?? rig.automation),
      secondaryMotion: filterSecondaryMotionBones(changes.secondaryMotion ?? rig.secondaryMotion, skeleton),
      cutout: changes.cutout ? cloneCutout(changes.cutout) : mergeCutoutSettings(rig.cutout, skeleton, rig.species),
    },
    layers: cloneRigLayers(changes.layers),
    constraints: cloneRigConstraints(changes.constraints),
    clips: cloneRigClips(changes.clips ?? document.clips),
    editor: { ...document.editor, ...changes.editor },
  };
}
