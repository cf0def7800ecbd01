/*
 * Moves bones and keeps what depends on them in step: skin weights, the cutout and the layers of
 * an automatic rig. `moveBone` changes only the bind position, which is cheap enough to repeat
 * during a drag; `followSkeleton` then does the dependent work in one go, given the skeleton from
 * before the move. Painting switches the weights to manual, and from then on they no longer follow
 * the bones.
 */
import { refitCutoutToSkeleton } from "../../../rig/cutout/limb-cutout";
import { paintVertexWeights } from "../../../rig/mesh/brushes";
import { createGridMesh } from "../../../rig/mesh/grid";
import { DEFAULT_RIG_LAYER_ID } from "../../../rig/mesh/layers";
import { computeSkinWeights } from "../../../rig/mesh/skin-weights";
import { boneIdsOf, type SkeletonDefinition } from "../../../rig/skeleton/definition";
import type { SecondaryMotionSettings } from "../../../rig/springs/secondary-motion";
import type { Point } from "../../../shell/geometry";
import { type Draft, pictureAspectOf, type RigEdit, type RigEditorWorkingCopy, withChanged } from "../editor-state";

/**
 * The grid's size comes from the stored document, as the working copy has no columns or rows of
 * its own.
 */
export const gridOf = ({ document: { rig } }: Draft) => createGridMesh(rig.mesh.columns, rig.mesh.rows);

/**
 * Returns mode and weights together, so that spreading the result can't set one without the other.
 */
function automaticWeights({ document: { rig } }: Draft, skeleton: SkeletonDefinition) {
  return { weightMode: "auto", weights: computeSkinWeights(skeleton, rig.mesh.columns, rig.mesh.rows) } as const;
}

export const moveBone =
  (boneId: string, { x, y }: Point): RigEdit =>
  ({ rig: { skeleton } }) => ({
    rig: { skeleton: { ...skeleton, bones: withChanged(skeleton.bones, boneId, () => ({ bindX: x, bindY: y })) } },
  });

/** Lets automatic weights and a person's cutout follow the bones that were moved since `before`. */
export const followSkeleton =
  (before: SkeletonDefinition): RigEdit =>
  (draft) => {
    const { skeleton, weightMode, cutout } = draft.rig;
    // Comparing the objects is enough, because each move makes a new skeleton. A press that moved
    // nothing returns no `rig` and so adds no undo step.
    if (skeleton === before) return {};
    const isHuman = draft.document.rig.species === "human";
    // In manual mode the spread of `false` adds no fields, and the painted weights stay.
    return {
      rig: {
        ...(weightMode === "auto" && automaticWeights(draft, skeleton)),
        cutout: isHuman ? refitCutoutToSkeleton(cutout, before, skeleton, pictureAspectOf(draft)) : cutout,
      },
    };
  };

export const restoreAutomaticWeights: RigEdit = (draft) => ({ rig: automaticWeights(draft, draft.rig.skeleton) });

export const paintWeights =
  (center: Point): RigEdit =>
  (draft) => {
    const { rig, view, tools } = draft;
    const weights = paintVertexWeights(
      gridOf(draft).vertices,
      rig.weights,
      view.selectedWeightBoneId ?? rig.skeleton.rootId,
      center,
      view.brushRadius,
      view.brushStrength,
      tools.weightTool,
      boneIdsOf(rig.skeleton),
    );
    // Manual mode protects the strokes from `followSkeleton` until automatic weights are restored
    // or an automatic rig is adopted.
    return { rig: { weights, weightMode: "manual" } };
  };

export type AutomaticRig = Pick<
  RigEditorWorkingCopy,
  "skeleton" | "layers" | "triangleLayerIds" | "automation" | "cutout"
>;

/**
 * The weights are computed for the new skeleton here, replacing painted ones as well. Constraints
 * and clips aren't mentioned and therefore stay. Clearing the selected part lets
 * `repairSelections` pick the first of the new parts, where parts matter.
 */
export const adoptAutomaticRig =
  ({ skeleton, layers, triangleLayerIds, automation, cutout }: AutomaticRig): RigEdit =>
  (draft) => ({
    rig: { skeleton, layers, triangleLayerIds, automation, cutout, ...automaticWeights(draft, skeleton) },
    view: { selectedLayerId: DEFAULT_RIG_LAYER_ID },
    tools: { selectedPartId: null },
  });

/** For a picture in which no joints were found: those that it has stay, with all that hangs on them. */
export const adoptLayers =
  ({ layers, triangleLayerIds, automation: { layerSource } }: AutomaticRig): RigEdit =>
  ({ rig }) => ({
    rig: { layers, triangleLayerIds, automation: { ...rig.automation, layerSource } },
    view: { selectedLayerId: DEFAULT_RIG_LAYER_ID },
  });

export const changeSecondaryMotion =
  (change: Partial<SecondaryMotionSettings>): RigEdit =>
  ({ rig }) => ({ rig: { secondaryMotion: { ...rig.secondaryMotion, ...change } } });
