import type { Picture } from "../../../shell/window/surface";
import { type RiggingStage, runAutomaticRigging } from "../../person/window/automatic-rigging";
import { adoptAutomaticRig } from "../edits/skeleton-edits";
import { hintTexts } from "../texts/hint-texts";
import type { RigEditorModel } from "./rig-editor-model";

const OUTCOMES = {
  "mediapipe-pose": hintTexts.riggedPerson,
  "rtmpose-ap10k": hintTexts.riggedAnimal,
  heuristic: hintTexts.riggedByTemplate,
};

/** Places bones, layers and parts anew, as one step of the history. Constraints and clips stay. */
export async function runEditorAutoRigging(editor: RigEditorModel, picture: Picture): Promise<void> {
  const { species, mesh } = editor.state.document.rig;
  const hints = { started: hintTexts.preparingModels, failed: hintTexts.riggingFailed };
  const result = await editor.run("auto-rigging", hints, (signal) => {
    const onProgress = (stage: RiggingStage) => {
      if (stage !== "done" && !signal.aborted) editor.tell({ text: hintTexts[stage] });
    };
    const options = { species, columns: mesh.columns, rows: mesh.rows, signal, onProgress };
    return runAutomaticRigging(picture, editor.state.rig.skeleton, options);
  });
  if (!result) return;
  const { keypointSource, keypointConfidence } = result.automation;
  const percent = Math.round((keypointConfidence ?? 0) * 100);
  editor.edit(adoptAutomaticRig(result), { text: OUTCOMES[keypointSource], values: { percent } });
}
