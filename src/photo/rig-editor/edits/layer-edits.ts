/*
 * Edits the list of layers and the layer that each grid triangle belongs to. Layers are found by
 * the selected id, and their order in the list is their depth. Triangles refer to layers by id, so
 * reordering leaves them alone, but deleting has to reassign them.
 */
import { paintTriangleLayers } from "../../../rig/mesh/brushes";
import { DEFAULT_RIG_LAYER_ID, type RigLayer } from "../../../rig/mesh/layers";
import type { Point } from "../../../shell/geometry";
import { type RigEdit, withChanged } from "../editor-state";
import { gridOf } from "./skeleton-edits";

export const addLayer =
  (id: string, name: string): RigEdit =>
  ({ rig }) => ({
    rig: { layers: [...rig.layers, { id, name, visible: true, opacity: 1 }] },
    view: { selectedLayerId: id },
  });

export const changeLayer =
  (change: Partial<RigLayer>): RigEdit =>
  ({ rig, view }) => ({ rig: { layers: withChanged(rig.layers, view.selectedLayerId, () => change) } });

/** −1 moves the selected layer further back. */
export const moveLayer =
  (step: -1 | 1): RigEdit =>
  ({ rig: { layers }, view }) => {
    const from = layers.findIndex(({ id }) => id === view.selectedLayerId);
    const neighbor = layers[from + step];
    // Swaps two neighbors. At either end the neighbor's index, such as −1 or 3 in a list of three,
    // holds nothing, and the list stays as it is.
    return neighbor ? { rig: { layers: layers.with(from, neighbor).with(from + step, layers[from]!) } } : {};
  };

export const deleteLayer: RigEdit = ({ rig, view: { selectedLayerId } }) => {
  // The default layer has to stay, because it takes over the triangles of deleted layers and is
  // the selection to fall back on.
  if (selectedLayerId === DEFAULT_RIG_LAYER_ID) return {};
  return {
    rig: {
      layers: rig.layers.filter(({ id }) => id !== selectedLayerId),
      triangleLayerIds: rig.triangleLayerIds.map((id) => (id === selectedLayerId ? DEFAULT_RIG_LAYER_ID : id)),
    },
  };
};

export const paintLayer =
  (center: Point): RigEdit =>
  (draft) => {
    const { triangles, vertices } = gridOf(draft);
    const { selectedLayerId, brushRadius } = draft.view;
    const before = draft.rig.triangleLayerIds;
    const after = paintTriangleLayers(triangles, vertices, before, selectedLayerId, center, brushRadius);
    // A dab that reassigns no triangle returns no `rig`, so it leaves nothing to undo.
    return after.every((id, index) => id === before[index]) ? {} : { rig: { triangleLayerIds: after } };
  };
