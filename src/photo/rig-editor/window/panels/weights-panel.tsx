/*
 * Offers the tools for painting how strongly a bone moves the picture: the bone, adding or
 * erasing, and the brush's radius and strength. These settings go through `editor.show` and leave
 * the rig alone; the painting itself happens on the canvas. Only the restore button edits the rig,
 * as a step of its own.
 */
import { useLocalizedMessages } from "../../../../shell/window/desktop-i18n";
import { Button } from "../../../../ui/button";
import { Hint } from "../../../../ui/group";
import { Tabs } from "../../../../ui/tabs";
import { restoreAutomaticWeights } from "../../edits/skeleton-edits";
import { brushTexts } from "../../texts/brush-texts";
import { hintTexts } from "../../texts/hint-texts";
import { useEditor } from "../editor-context";
import { BoneSelect, BrushSlider, RigSlider } from "./controls";
import { PostureWarning, SeamlessWarning } from "./edit-warnings";

export function WeightsPanel() {
  const words = useLocalizedMessages(brushTexts);
  const { editor, state } = useEditor();
  const { species } = state.document.rig;
  // Restoring is disabled while the weights are still automatic, since there is nothing painted to
  // give up. The last hint needs both a cutout that is switched on and a human, so it goes as soon
  // as the cutout is disabled.
  return (
    <>
      <h2>{words.weightsTitle}</h2>
      <Hint>{words.weightsIntro}</Hint>
      <PostureWarning />
      <SeamlessWarning />
      <BoneSelect label={words.weightBone} selection="selectedWeightBoneId" />
      <Tabs
        label={words.tool}
        options={(["add", "erase"] as const).map((value) => ({ value, label: words[value] }))}
        value={state.tools.weightTool}
        onChange={(weightTool) => editor.show({ tools: { weightTool } })}
      />
      <BrushSlider label={words.radius} min={0.015} max={0.25} step={0.005} />
      <RigSlider
        label={words.strength}
        value={state.view.brushStrength}
        min={0.02}
        max={0.8}
        step={0.02}
        onChange={(brushStrength) => editor.show({ view: { brushStrength } })}
      />
      <Button
        size="small"
        disabled={state.rig.weightMode === "auto"}
        onClick={() => editor.edit(restoreAutomaticWeights, { text: hintTexts.weightsRestored })}
      >
        {words.restore}
      </Button>
      {state.rig.cutout.enabled && species === "human" && <Hint>{words.weightsOfParts}</Hint>}
    </>
  );
}
