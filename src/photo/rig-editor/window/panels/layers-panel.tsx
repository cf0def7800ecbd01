/*
 * Shows the rig's layers as a list and edits the selected one: opacity, visibility, place in the
 * order, and whether it exists at all. The selection and the brush size live in the editor's view
 * and are changed with show, so they are no edits of the rig. Everything else is an edit that
 * names no layer and so depends on that selection.
 */
import { DEFAULT_RIG_LAYER_ID } from "../../../../rig/mesh/layers";
import { formatMessage } from "../../../../shell/texts";
import { useLocalizedMessages } from "../../../../shell/window/desktop-i18n";
import { Button } from "../../../../ui/button";
import { Checkbox } from "../../../../ui/checkbox";
import { Hint } from "../../../../ui/group";
import { byId, needsParts } from "../../editor-state";
import { addLayer, changeLayer, deleteLayer, moveLayer } from "../../edits/layer-edits";
import { swatchAt } from "../../swatches";
import { brushTexts } from "../../texts/brush-texts";
import { useEditor } from "../editor-context";
import { BrushSlider, DeleteButton, Pair, PatchList, RigSlider, useStoredText } from "./controls";
import { PostureWarning } from "./edit-warnings";

export function LayersPanel() {
  const words = useLocalizedMessages(brushTexts);
  const storedText = useStoredText();
  const { editor, state } = useEditor();
  const { layers, cutout } = state.rig;
  // The assertion counts on selectedLayerId naming a layer that exists; the code below reads its
  // fields without a check.
  const layer = byId(layers, state.view.selectedLayerId)!;
  // Takes the present count, not one more: a rig with just its first layer names the next one with
  // 1, and one with three layers uses 3.
  const newName = formatMessage(words.layerName, { number: layers.length });

  // Colors go by place in the list, so moving a layer also changes its swatch. Moving up is off
  // for the first layer and down for the last, found by comparing objects, so the selected layer
  // must be the list's own element and not a copy. The default layer can't be deleted from here.
  return (
    <>
      <h2>{words.layersTitle}</h2>
      <Hint>{words.layersIntro}</Hint>
      <PostureWarning to="posturesLostToLayers" />
      <PatchList
        label={words.layersTitle}
        columns={2}
        patches={layers.map(({ id, name, visible }, index) => ({
          id,
          name: storedText(name),
          color: swatchAt(index),
          isOff: !visible,
        }))}
        chosenId={layer.id}
        onChoose={(selectedLayerId) => editor.show({ view: { selectedLayerId } })}
      />
      <Pair>
        <BrushSlider label={words.radius} min={0.015} max={0.25} step={0.005} />
        <RigSlider
          label={words.opacity}
          value={layer.opacity}
          min={0}
          max={1}
          step={0.05}
          onChange={(opacity) => editor.adjust(changeLayer({ opacity }))}
        />
      </Pair>
      <Checkbox
        label={words.visible}
        checked={layer.visible}
        onChange={(visible) => editor.edit(changeLayer({ visible }))}
      />
      <Pair>
        <Button size="small" disabled={layer === layers[0]} onClick={() => editor.edit(moveLayer(-1))}>
          {words.up}
        </Button>
        <Button size="small" disabled={layer === layers.at(-1)} onClick={() => editor.edit(moveLayer(1))}>
          {words.down}
        </Button>
        <Button size="small" onClick={() => editor.edit(addLayer(editor.newId("layer"), newName))}>
          {words.addLayer}
        </Button>
        <DeleteButton disabled={layer.id === DEFAULT_RIG_LAYER_ID} onClick={() => editor.edit(deleteLayer)}>
          {words.deleteLayer}
        </DeleteButton>
      </Pair>
      {cutout.enabled && needsParts(state.document) && <Hint>{words.orderOfParts}</Hint>}
    </>
  );
}
