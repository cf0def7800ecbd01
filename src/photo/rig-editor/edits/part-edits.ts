/*
 * Edits the cutout: its general settings, the shape of the selected part, and the strokes painted
 * on it. Changes to one part go through `updatePart`, which replaces that part in the list and
 * passes the list on to `changeCutout`. The repair of seams works on the whole list at once, and
 * compares a person's parts with a cutout built afresh from the skeleton.
 */
import { CUTOUT_MAX_MANUAL_STROKES, type CutoutPart, findPart, type RigCutout } from "../../../rig/cutout/cutout";
import { buildLimbCutout } from "../../../rig/cutout/limb-cutout";
import { isArmPart, isLegPart } from "../../../rig/cutout/part-kinds";
import { distance, type Point } from "../../../shell/geometry";
import { type RigEdit, selectedPart, withChanged } from "../editor-state";

/** In brush radii: a stroke that lies nearer than this to the one before adds nothing. */
const LEAST_STROKE_GAP = 0.18;
/**
 * Lower bounds for `cutRadiusScale`, which the repair raises to these values but never reduces.
 */
const LEAST_CLEARING = { arm: 1.18, other: 1.16 };

export const changeCutout =
  (change: Partial<RigCutout>): RigEdit =>
  ({ rig }) => ({ rig: { cutout: { ...rig.cutout, ...change } } });

/**
 * `change` gets the part as it is in the draft, so new values can be worked out from the present
 * path or radii.
 */
const updatePart =
  (change: (part: CutoutPart) => Partial<CutoutPart>): RigEdit =>
  (draft) =>
    changeCutout({ parts: withChanged(draft.rig.cutout.parts, draft.tools.selectedPartId, change) })(draft);

export const changePart = (change: Partial<CutoutPart>) => updatePart(() => change);

/** `end` is 0 for the width at the joint and −1 for that at the tip. */
export const setPartWidth = (end: 0 | -1, radius: number) =>
  updatePart(({ radii }) => ({ radii: radii.with(end, radius), boundedByWidths: true }));

export const setClearingRange = (cutRadiusScale: number) => changePart({ cutRadiusScale, clearsBody: true });

export const moveAnchor = (index: number, point: Point) =>
  updatePart(({ path }) => ({ path: path.with(index, point) }));

export const paintPart =
  (center: Point): RigEdit =>
  (draft) => {
    const strokes = selectedPart(draft)?.manualStrokes;
    const mode = draft.tools.partTool;
    const radius = draft.view.brushRadius;
    // A part that has its full number of strokes ignores further ones; the earlier strokes are
    // kept.
    if (!strokes || mode === "anchors" || strokes.length >= CUTOUT_MAX_MANUAL_STROKES) return {};
    const last = strokes.at(-1);
    // With a radius of 0.1, a stroke less than 0.018 from the last is dropped. A change between
    // adding and erasing counts at once, even on the same spot.
    if (last?.mode === mode && distance(last, center) < LEAST_STROKE_GAP * radius) return {};
    return changePart({ manualStrokes: [...strokes, { ...center, radius, mode }] })(draft);
  };

/**
 * The straight line from the first point to the last, not the length along the path.
 */
const reachOf = ({ path }: CutoutPart) => distance(path[0]!, path.at(-1)!);

/** Widens a leg or a guessed hand to what the skeleton suggests. */
function repairShape(part: CutoutPart, reference: CutoutPart, hasFingerPoints: boolean): Partial<CutoutPart> {
  // Takes the larger radius place by place: 0.05 and 0.02 against 0.04 and 0.03 give 0.05 and
  // 0.03.
  const widened = (radii: number[]) => radii.map((radius, index) => Math.max(radius, reference.radii[index] ?? 0));
  const isAlike = part.radii.length === reference.radii.length;
  const replaced = { path: reference.path, radii: isAlike ? widened(part.radii) : reference.radii };
  // A leg keeps its own path as long as both have the same number of radii; otherwise path and
  // radii are replaced together.
  if (isLegPart(part)) return isAlike ? { radii: widened(part.radii) } : replaced;
  if (part.kind !== "hand" || hasFingerPoints) return {};
  // A hand that reaches less than nine tenths as far as the reference is replaced: 0.08 against
  // 0.1, for example.
  return reachOf(part) < 0.9 * reachOf(reference) ? replaced : { radii: widened(part.radii) };
}

/** Clears what limbs leave behind on the body. A part that the user has painted keeps its shape. */
export const repairCutoutSeams: RigEdit = (draft) => {
  const { skeleton, cutout, automation } = draft.rig;
  // Only a person has reference shapes. Other species still get the clearing, but no change of
  // path or radii.
  const references = draft.document.rig.species === "human" ? buildLimbCutout(skeleton) : { parts: [] };
  const parts = cutout.parts.map((part) => {
    const reference = part.manualStrokes.length === 0 && findPart(references, part.id);
    return {
      ...part,
      ...(reference && repairShape(part, reference, automation.keypointSource === "mediapipe-pose")),
      cutRadiusScale: Math.max(part.cutRadiusScale ?? 0, LEAST_CLEARING[isArmPart(part) ? "arm" : "other"]),
      clearsBody: true,
    };
  });
  return changeCutout({ enabled: true, fillOccludedTorso: true, parts })(draft);
};
