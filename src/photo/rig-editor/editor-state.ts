// What the rig editor works on. Nothing in it is ever changed in place, so the history can keep it as it is.
import { choosePhotoDrawing, type PhotoDrawing, photoDrawingOf } from "../../rig/cutout/photo-drawing";
import type { RigEditorChanges } from "../../rig/document/edits";
import type { RigDocument, RigEditorState } from "../../rig/document/rig-document";
import { DEFAULT_RIG_LAYER_ID } from "../../rig/mesh/layers";
import type { SkeletonDefinition } from "../../rig/skeleton/definition";
import type { Point, Size } from "../../shell/geometry";
import { clamp } from "../../shell/numbers";

export type EditorMode = RigEditorState["mode"];

/** The part of a document that the editor changes, and that undo takes back. */
export type RigEditorWorkingCopy = Required<Omit<RigEditorChanges, "now" | "editor">>;

/** What the pressed pointer is doing on the canvas. */
export type Gesture =
  | { kind: "pan" }
  | { kind: "bone"; boneId: string; before: SkeletonDefinition }
  | { kind: "target" }
  | { kind: "anchor"; index: number }
  | { kind: "brush" };

/** The view state that is not stored with the rig. */
export interface EditorTools {
  selectedPartId: string | null;
  weightTool: "add" | "erase";
  partTool: "anchors" | "add" | "erase";
  motionTab: "timeline" | "capture";
  showsGrid: boolean;
  showsBones: boolean;
  isPlaying: boolean;
  /** In the canvas's CSS pixels; null while the pointer is elsewhere. */
  pointer: Point | null;
  gesture: Gesture | null;
  canvasSize: Size;
  /** Null until the picture has loaded. */
  pictureSize: Size | null;
}

export interface Draft {
  document: RigDocument;
  rig: RigEditorWorkingCopy;
  view: RigEditorState;
  tools: EditorTools;
}

export interface DraftChange {
  rig?: Partial<RigEditorWorkingCopy>;
  view?: Partial<RigEditorState>;
  tools?: Partial<EditorTools>;
}

/** Returns what it changes; without `rig` there is nothing to undo. */
export type RigEdit = (draft: Draft) => DraftChange;

export const INITIAL_TOOLS: EditorTools = {
  selectedPartId: null,
  weightTool: "add",
  partTool: "anchors",
  motionTab: "timeline",
  showsGrid: true,
  showsBones: true,
  isPlaying: false,
  pointer: null,
  gesture: null,
  canvasSize: { width: 640, height: 560 },
  pictureSize: null,
};

export const clampZoom = (zoom: number) => clamp(zoom, 0.5, 5);

function workingCopyFromDocument({ rig, layers, constraints, clips }: RigDocument): RigEditorWorkingCopy {
  const { skeleton, automation, secondaryMotion, cutout } = rig;
  const { weights, weightMode, triangleLayerIds } = rig.mesh;
  return {
    skeleton,
    weights,
    weightMode,
    triangleLayerIds,
    layers,
    constraints,
    clips,
    automation,
    secondaryMotion,
    cutout,
  };
}

export const byId = <Item extends { id: string }>(items: readonly Item[], id: string | null) =>
  items.find((item) => item.id === id);

/** A copy of the list in which the item of that id is changed. */
export function withChanged<Item extends { id: string }>(
  items: readonly Item[],
  id: string | null,
  change: (item: Item) => NoInfer<Partial<Item>>,
): Item[] {
  return items.map((item) => (item.id === id ? { ...item, ...change(item) } : item));
}

export const selectedClip = ({ rig, view }: Draft) => byId(rig.clips, view.selectedClipId);

export const selectedKeyframe = (draft: Draft) =>
  byId(selectedClip(draft)?.keyframes ?? [], draft.view.selectedKeyframeId);

/** How the desktop would draw the rig as it is being edited. */
export const drawingOf = ({ document, rig }: Draft): PhotoDrawing =>
  choosePhotoDrawing({ ...document.rig.mesh, ...rig, species: document.rig.species });

/**
 * Whether it matters how the photo is cut. An animal moves without parts, but one that is stored with a part off is
 * held back by it. Going by the stored rig, no control moves away under the pointer with the first edit.
 */
export const needsParts = (document: RigDocument) =>
  document.rig.species === "human" || photoDrawingOf(document).manner === "stiff";

export const selectedPart = ({ rig, tools }: Draft) => byId(rig.cutout.parts, tools.selectedPartId);

/** Moves each selection whose subject is gone to the next best thing. */
export function repairSelections({ document, rig, view, tools }: Draft): Draft {
  const kept = (items: readonly { id: string }[], id: string | null) => byId(items, id)?.id ?? null;
  const { bones, rootId } = rig.skeleton;
  const parts = needsParts(document) ? rig.cutout.parts : [];
  const hasKeyframe = rig.clips.some(({ keyframes }) => byId(keyframes, view.selectedKeyframeId));
  return {
    document,
    rig,
    view: {
      ...view,
      lastSelectedBoneId: kept(bones, view.lastSelectedBoneId),
      selectedWeightBoneId: kept(bones, view.selectedWeightBoneId) ?? rootId,
      selectedLayerId: kept(rig.layers, view.selectedLayerId) ?? DEFAULT_RIG_LAYER_ID,
      lastSelectedConstraintId: kept(rig.constraints, view.lastSelectedConstraintId),
      selectedClipId: kept(rig.clips, view.selectedClipId) ?? rig.clips[0]?.id ?? null,
      selectedKeyframeId: hasKeyframe ? view.selectedKeyframeId : null,
    },
    tools: { ...tools, selectedPartId: kept(parts, tools.selectedPartId) ?? parts[0]?.id ?? null },
  };
}

export function draftOfDocument(document: RigDocument, tools: EditorTools): Draft {
  return repairSelections({
    document,
    rig: workingCopyFromDocument(document),
    view: { ...document.editor, zoom: clampZoom(document.editor.zoom) },
    tools: { ...tools, isPlaying: false, gesture: null },
  });
}

export function changeDraft({ document, rig, view, tools }: Draft, change: DraftChange): Draft {
  return repairSelections({
    document,
    rig: change.rig ? { ...rig, ...change.rig } : rig,
    view: { ...view, ...change.view },
    tools: { ...tools, ...change.tools },
  });
}

/** The picture's size in its own pixels, or else the one that the document remembers. */
export function pictureSizeOf({ document, tools }: Draft): Size {
  return tools.pictureSize ?? { width: document.image.width || 1, height: document.image.height || 1 };
}

export function pictureAspectOf(draft: Draft): number {
  const { width, height } = pictureSizeOf(draft);
  return width / height;
}

/** The other modes either work on the grid, or show a pose that the grid doesn't follow. */
export const canHideGrid = (mode: EditorMode) => mode === "bones" || mode === "parts";
