/*
 * Builds a complete new rig document from a skeleton and a few options, along with the defaults
 * that go into it. The skeleton is cloned once, and the starter clip, mesh weights, secondary
 * motion, cutout and editor state are all derived from that clone, so they agree on the bone ids.
 * Nothing here reads the clock or a random source: the caller hands in both.
 */
import { createStarterClip } from "../clips/starter-clip";
import { createEmptyCutout, type RigCutout } from "../cutout/cutout";
import { buildLimbCutout } from "../cutout/limb-cutout";
import { allTrianglesOnBaseLayer, createDefaultRigLayers, DEFAULT_RIG_LAYER_ID } from "../mesh/layers";
import { computeSkinWeights } from "../mesh/skin-weights";
import { boneIdsOf, cloneSkeleton, type SkeletonDefinition } from "../skeleton/definition";
import { addAuxiliaryBones } from "../skeleton/extra-bones";
import type { RigSpecies } from "../species";
import { createDefaultSecondaryMotion } from "../springs/secondary-motion";
import {
  RIG_DOCUMENT_SCHEMA_VERSION,
  RIG_IMAGE_FILE,
  type RigAutomation,
  type RigDocument,
  type RigEditorState,
  type RigMesh,
  type RigSelectionMode,
} from "./rig-document";

export const RIG_MESH_COLUMNS = 28;
export const RIG_MESH_ROWS = 22;

/** A date, a date-time text or epoch milliseconds. */
export type Moment = Date | string | number;

export interface RigDocumentOptions {
  /**
   * Used as it is given, apart from the copy: auxiliary bones have to be added beforehand with
   * `prepareSkeletonForSpecies`.
   */
  skeleton: SkeletonDefinition;
  /** From `createRigId`, unless the rig has a fixed name. */
  rigId: string;
  now: Moment;
  species?: RigSpecies;
  selectionMode?: RigSelectionMode;
  imageWidth?: number;
  imageHeight?: number;
  hasAlpha?: boolean | null;
  cutoutEnabled?: boolean;
}

/**
 * Throws a RangeError when the moment is not a valid date.
 */
export const toTimestamp = (moment: Moment) => new Date(moment).toISOString();

/**
 * A missing, infinite, NaN or negative size becomes 0; 12.6 becomes 13.
 */
export const toPixelCount = (size = 0) => (Number.isFinite(size) ? Math.max(0, Math.round(size)) : 0);

/** `random` gives numbers from 0 up to but not including 1. */
export function createRigId(now: Moment, random: () => number): string {
  // Eight digits in base 36. A `random` that returned 1 would give 36, which is written "10" and
  // makes the suffix longer.
  const suffix = Array.from({ length: 8 }, () => Math.floor(random() * 36).toString(36)).join("");
  // The time is written in base 36 as well: 1000 milliseconds become "rs", as 27 * 36 + 28.
  return `rig-${new Date(now).getTime().toString(36)}-${suffix}`;
}

/**
 * A new object for each call, so that documents don't share the `warnings` list.
 */
export function createDefaultRigAutomation(): RigAutomation {
  return {
    keypointSource: "heuristic",
    keypointConfidence: null,
    layerSource: "manual",
    lastRunAt: null,
    warnings: [],
  };
}

/**
 * No clip is selected here, because none is known yet; `createRigDocument` puts in the starter
 * clip.
 */
export function createDefaultRigEditorState({ rootId }: SkeletonDefinition): RigEditorState {
  return {
    mode: "automation",
    lastSelectedBoneId: null,
    lastSelectedConstraintId: null,
    selectedLayerId: DEFAULT_RIG_LAYER_ID,
    selectedWeightBoneId: rootId,
    selectedClipId: null,
    selectedKeyframeId: null,
    timelineTime: 0,
    brushRadius: 0.08,
    brushStrength: 0.2,
    zoom: 1,
    panX: 0,
    panY: 0,
  };
}

export function createAutomaticMesh(skeleton: SkeletonDefinition, columns: number, rows: number): RigMesh {
  const weights = computeSkinWeights(skeleton, columns, rows);
  // Weights and layer ids must come from the same columns and rows, or they would describe
  // different grids.
  return { columns, rows, weightMode: "auto", weights, triangleLayerIds: allTrianglesOnBaseLayer(columns, rows) };
}

/** A copy of the skeleton; a human one gains the auxiliary bones that it lacks. */
export function prepareSkeletonForSpecies(skeleton: SkeletonDefinition, species: RigSpecies): SkeletonDefinition {
  return cloneSkeleton(species === "human" ? addAuxiliaryBones(skeleton) : skeleton);
}

export function createCutoutForSpecies(skeleton: SkeletonDefinition, species: RigSpecies, enabled = true): RigCutout {
  // An undefined `enabled` counts as true, so leaving out `cutoutEnabled` gives a human the limb
  // cutout.
  return species === "human" && enabled ? buildLimbCutout(skeleton) : createEmptyCutout();
}

export function createRigDocument(options: RigDocumentOptions): RigDocument {
  const { rigId, species = "human", selectionMode = "auto", hasAlpha = null } = options;
  // Later changes to the document then don't reach the caller's skeleton, which may be a shared
  // preset.
  const skeleton = cloneSkeleton(options.skeleton);
  const starterClip = createStarterClip(skeleton);
  // Converted once, so both timestamps of a new document are the same text.
  const now = toTimestamp(options.now);
  return {
    schemaVersion: RIG_DOCUMENT_SCHEMA_VERSION,
    rigId,
    createdAt: now,
    updatedAt: now,
    image: {
      cacheFile: RIG_IMAGE_FILE,
      width: toPixelCount(options.imageWidth),
      height: toPixelCount(options.imageHeight),
      hasAlpha,
    },
    rig: {
      species,
      selectionMode,
      skeleton,
      mesh: createAutomaticMesh(skeleton, RIG_MESH_COLUMNS, RIG_MESH_ROWS),
      automation: createDefaultRigAutomation(),
      secondaryMotion: createDefaultSecondaryMotion(boneIdsOf(skeleton)),
      cutout: createCutoutForSpecies(skeleton, species, options.cutoutEnabled),
    },
    layers: createDefaultRigLayers(),
    constraints: [],
    clips: [starterClip],
    editor: { ...createDefaultRigEditorState(skeleton), selectedClipId: starterClip.id },
  };
}
