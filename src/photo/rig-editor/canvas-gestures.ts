// What the pointer does on the canvas. Its places are in the canvas's CSS pixels.
import { pointBetween, pointInPicture } from "../../rig/plane";
import { distance, type Point } from "../../shell/geometry";
import { boneAt, grabbed, inPicture, layoutOf, onCanvas, sceneOf } from "./canvas-scene";
import { changeDraft, clampZoom, type Draft, type DraftChange, type RigEdit, selectedPart } from "./editor-state";
import { changeConstraint } from "./edits/constraint-edits";
import { paintLayer } from "./edits/layer-edits";
import { moveAnchor, paintPart } from "./edits/part-edits";
import { followSkeleton, moveBone, paintWeights } from "./edits/skeleton-edits";

/** In brush radii: how far apart the dabs lie that fill in a quick stroke. */
const DAB_SPACING = 0.5;

/** The mode's brush, if the present tool is one. */
export function brushOf({ view, tools }: Draft): ((center: Point) => RigEdit) | null {
  if (view.mode === "weights") return paintWeights;
  if (view.mode === "layers") return paintLayer;
  // Parts are painted only once one is selected, and not with the anchors tool, whose presses grab
  // points of the outline instead.
  return view.mode === "parts" && tools.selectedPartId && tools.partTool !== "anchors" ? paintPart : null;
}

const isOnPicture = ({ x, y }: Point) => x >= 0 && x <= 1 && y >= 0 && y <= 1;

/**
 * Paints dabs up to and including `to`, but not at `from`, which the previous call has already
 * painted. A press passes the same point twice and gets exactly one dab there.
 */
function paintAlong(draft: Draft, from: Point, to: Point): DraftChange {
  const brush = brushOf(draft);
  if (!brush) return {};
  const layout = layoutOf(draft);
  const ends = [inPicture(from, layout), inPicture(to, layout)] as const;
  // Both distances are in shares of the picture. With a radius of 0.05 a stroke of 0.12 gives 0.12
  // / 0.025 = 4.8, so 5 dabs that lie 0.024 apart.
  const dabs = Math.max(1, Math.ceil(distance(...ends) / (DAB_SPACING * draft.view.brushRadius)));
  let painted = draft;
  for (let dab = 1; dab <= dabs; dab++) {
    const center = pointBetween(...ends, dab / dabs);
    // Each dab edits the result of the one before. Those off the picture are skipped, so a stroke
    // may leave the picture and come back.
    if (isOnPicture(center)) painted = changeDraft(painted, brush(center)(painted));
  }
  return painted.rig === draft.rig ? {} : { rig: painted.rig };
}

/**
 * A brush takes precedence over anything to grab. In parts mode a press ends with the anchors,
 * while one that misses every target in constraints mode goes on to the bones.
 */
function press(draft: Draft, pointer: Point): DraftChange {
  const { rig, view } = draft;
  if (brushOf(draft)) return { ...paintAlong(draft, pointer, pointer), tools: { gesture: { kind: "brush" } } };
  const scene = sceneOf(draft);
  if (view.mode === "parts") {
    const anchors = selectedPart(draft)?.path.map((point) => onCanvas(point, scene.layout)) ?? [];
    const index = grabbed(anchors.entries(), pointer);
    // Compared with null because 0 is a valid index, that of the first anchor.
    return index === null ? {} : { tools: { gesture: { kind: "anchor", index } } };
  }
  if (view.mode === "constraints") {
    const targets = rig.constraints
      .filter((constraint) => constraint.type === "two-bone-ik")
      .map(({ id, targetX: x, targetY: y }) => [id, onCanvas({ x, y }, scene.layout)] as const);
    const constraintId = grabbed(targets, pointer);
    if (constraintId)
      return { view: { lastSelectedConstraintId: constraintId }, tools: { gesture: { kind: "target" } } };
  }
  const boneId = boneAt(draft, scene, pointer);
  // Bones can be selected in other modes but dragged only in this one. `before` keeps the skeleton
  // as it was at the press, for `releaseCanvas` to compare with.
  const gesture = boneId && view.mode === "bones" ? ({ kind: "bone", boneId, before: rig.skeleton } as const) : null;
  // A press on empty canvas gives null and so clears the selection.
  return { view: { lastSelectedBoneId: boneId }, tools: { gesture } };
}

function drag(draft: Draft, pointer: Point): DraftChange {
  const { gesture, pointer: last } = draft.tools;
  // A move without a pressed gesture changes nothing here; `movePointer` still records the place.
  if (!gesture || !last || distance(last, pointer) === 0) return {};
  const point = pointInPicture(inPicture(pointer, layoutOf(draft)));
  switch (gesture.kind) {
    case "pan":
      // Panning adds up the steps between pointer places in CSS pixels, whereas the grabbed things
      // below jump straight to the pointer's place in the picture.
      return { view: { panX: draft.view.panX + pointer.x - last.x, panY: draft.view.panY + pointer.y - last.y } };
    case "bone":
      return moveBone(gesture.boneId, point)(draft);
    case "target":
      return changeConstraint({ targetX: point.x, targetY: point.y })(draft);
    case "anchor":
      return moveAnchor(gesture.index, point)(draft);
    case "brush":
      return paintAlong(draft, last, pointer);
  }
}

/**
 * Merges the tools one level deep, so the gesture that a press has set survives when the pointer
 * is added.
 */
const withTools = (change: DraftChange, tools: DraftChange["tools"]) => ({
  ...change,
  tools: { ...change.tools, ...tools },
});

export const pressCanvas =
  (pointer: Point, pans = false): RigEdit =>
  (draft) =>
    withTools(pans ? { tools: { gesture: { kind: "pan" } } } : press(draft, pointer), { pointer });

/**
 * The drag has to read the last pointer from the draft before this one replaces it, as pans and
 * strokes both start from there.
 */
export const movePointer =
  (pointer: Point): RigEdit =>
  (draft) =>
    withTools(drag(draft, pointer), { pointer });

export const releaseCanvas: RigEdit = (draft) => {
  const { gesture } = draft.tools;
  // The rest of the rig follows a moved bone once, at release, measured from the skeleton at the
  // press.
  return withTools(gesture?.kind === "bone" ? followSkeleton(gesture.before)(draft) : {}, { gesture: null });
};

/** A wheel that moves sideways does nothing. */
export const turnWheel =
  (deltaY: number): RigEdit =>
  ({ view }) =>
    deltaY === 0 ? {} : { view: { zoom: clampZoom(view.zoom * (deltaY > 0 ? 0.9 : 1.1)) } };

export const resetView: RigEdit = () => ({ view: { zoom: 1, panX: 0, panY: 0 } });

export function cursorOf(draft: Draft): string {
  const { gesture } = draft.tools;
  // A brush stroke passes on to the next line and keeps its crosshair.
  if (gesture && gesture.kind !== "brush") return gesture.kind === "pan" ? "grabbing" : "move";
  if (brushOf(draft)) return "crosshair";
  return selectedPart(draft) && draft.view.mode === "parts" ? "grab" : "default";
}
