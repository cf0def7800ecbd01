import { hasPoseModel } from "../../../pet-window/project/window/photo-rig";
import type { Picture } from "../../../shell/window/surface";
import { MediaRefusal } from "../../media-refusal";
import { type RiggingStage, runAutomaticRigging } from "../../person/window/automatic-rigging";
import { adoptAutomaticRig, adoptLayers } from "../edits/skeleton-edits";
import { hintTexts } from "../texts/hint-texts";
import type { RigEditorModel } from "./rig-editor-model";

/**
 * Places bones, layers and parts anew, as one step of the history. Constraints and clips stay, and so does all that
 * would only be guessed again: a rig whose joints were once found must not lose them to a model that is missing today.
 */
export async function runEditorAutoRigging(editor: RigEditorModel, picture: Picture): Promise<void> {
  const { species, mesh } = editor.state.document.rig;
  const hints = { started: hintTexts.preparingModels, failed: hintTexts.riggingFailed };
  const result = await editor.run("auto-rigging", hints, async (signal) => {
    const onProgress = (stage: RiggingStage) => {
      if (stage !== "done" && !signal.aborted) editor.tell({ text: hintTexts[stage] });
    };
    const options = { species, columns: mesh.columns, rows: mesh.rows, signal, onProgress };
    const found = await runAutomaticRigging(picture, editor.state.rig.skeleton, options);
    const { keypointSource, layerSource } = found.automation;
    const isAllGuessed = keypointSource === "heuristic" && layerSource === "skeleton-semantic";
    if (isAllGuessed && hasPoseModel(species)) throw found.failure ?? new MediaRefusal(hintTexts.nothingFound);
    return found;
  });
  if (!result) return;
  const { keypointSource, keypointConfidence } = result.automation;
  if (keypointSource === "heuristic") {
    editor.edit(adoptLayers(result), { text: hintTexts.riggedByTemplate });
    return;
  }
  const text = keypointSource === "mediapipe-pose" ? hintTexts.riggedPerson : hintTexts.riggedAnimal;
  editor.edit(adoptAutomaticRig(result), { text, values: { percent: Math.round((keypointConfidence ?? 0) * 100) } });
}
