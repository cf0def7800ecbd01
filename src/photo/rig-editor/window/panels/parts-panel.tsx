/*
 * Shows the cutout's parts as patches, the controls of the chosen part below them, and then the
 * switches and figures that concern the whole cutout. Choosing a part or a tool goes through
 * `editor.show`, which touches only view and tools. Sliders go through `editor.adjust`, so a held
 * slider stays one pending change until `commit`, while checkboxes and buttons use `editor.edit`
 * and become steps of the history at once. A picture that needs no parts gets a hint instead of
 * all this.
 */
import type { CutoutPart } from "../../../../rig/cutout/cutout";
import { clearingRangeOf } from "../../../../rig/cutout/part-kinds";
import { asPercent } from "../../../../shell/slider-range";
import { formatMessage } from "../../../../shell/texts";
import { useDesktopI18n, useLocalizedMessages } from "../../../../shell/window/desktop-i18n";
import { Button } from "../../../../ui/button";
import { Checkbox } from "../../../../ui/checkbox";
import { Hint } from "../../../../ui/group";
import { Tabs } from "../../../../ui/tabs";
import { boneName } from "../../bone-names";
import { drawingOf, needsParts, selectedPart } from "../../editor-state";
import { changeCutout, changePart, repairCutoutSeams, setClearingRange, setPartWidth } from "../../edits/part-edits";
import { swatchAt } from "../../swatches";
import { hintTexts } from "../../texts/hint-texts";
import { partPanelTexts } from "../../texts/part-panel-texts";
import { useEditor } from "../editor-context";
import { asFinePercent, BrushSlider, Facts, Pair, PatchList, RigSlider, StoredWarnings, Warning } from "./controls";
import { SeamlessWarning, StiffnessWarning } from "./edit-warnings";

/**
 * Shared by the joint and tip sliders, so both ends of a part keep the same limits: 57 steps of
 * 0.002 lead from 0.006 to 0.12.
 */
const WIDTHS = { min: 0.006, max: 0.12, step: 0.002, format: asFinePercent };

/**
 * None of the edits made here names a part: each gets the new value only and is applied to the
 * editor's state at that moment. `part` therefore has to be the selected one, as `PartsPanel`
 * passes it. The joint slider shows the first radius and the tip slider the last, so `radii` must
 * not be empty; with a single radius both would show the same number.
 */
function PartControls({ part }: { part: CutoutPart }) {
  const words = useLocalizedMessages(partPanelTexts);
  const { editor, state } = useEditor();
  // Kept with the tools rather than the rig: `saveRig` stores rig and view, so the chosen tool
  // never reaches the document.
  const { partTool } = state.tools;
  // The clearing range is read through `clearingRangeOf` and written through `setClearingRange`,
  // not as a plain field of the part. The button that clears strokes shows their count and is
  // disabled at zero, where it would have nothing to remove.
  return (
    <>
      <Tabs
        label={words.tool}
        options={(["anchors", "add", "erase"] as const).map((value) => ({ value, label: words[value] }))}
        value={partTool}
        onChange={(tool) => editor.show({ tools: { partTool: tool } })}
      />
      <Pair>
        <RigSlider
          {...WIDTHS}
          label={words.jointWidth}
          value={part.radii[0]!}
          onChange={(radius) => editor.adjust(setPartWidth(0, radius))}
        />
        <RigSlider
          {...WIDTHS}
          label={words.tipWidth}
          value={part.radii.at(-1)!}
          onChange={(radius) => editor.adjust(setPartWidth(-1, radius))}
        />
        <BrushSlider label={words.brush} min={0.005} max={0.12} step={0.003} />
        <RigSlider
          label={words.feather}
          value={part.feather}
          min={0}
          max={0.02}
          step={0.001}
          format={asFinePercent}
          onChange={(feather) => editor.adjust(changePart({ feather }))}
        />
        <RigSlider
          label={words.clearing}
          value={clearingRangeOf(part)}
          min={0.7}
          max={1.5}
          step={0.02}
          onChange={(range) => editor.adjust(setClearingRange(range))}
        />
        <RigSlider
          label={words.depth}
          value={part.zIndex}
          min={-30}
          max={30}
          step={1}
          format={String}
          onChange={(zIndex) => editor.adjust(changePart({ zIndex }))}
        />
      </Pair>
      <Checkbox
        label={words.partEnabled}
        checked={part.enabled}
        onChange={(enabled) => editor.edit(changePart({ enabled }))}
      />
      <Button
        size="small"
        disabled={part.manualStrokes.length === 0}
        onClick={() => editor.edit(changePart({ manualStrokes: [] }))}
      >
        {formatMessage(words.clearStrokes, { count: part.manualStrokes.length })}
      </Button>
    </>
  );
}

export function PartsPanel() {
  const words = useLocalizedMessages(partPanelTexts);
  const { locale } = useDesktopI18n();
  const { editor, state } = useEditor();
  const { cutout } = state.rig;
  const { quality } = cutout;
  // May be missing. The part controls are then left out and the repair button is disabled, while
  // the switches of the whole cutout still work.
  const part = selectedPart(state);
  // This return has to stay below the hooks above, since React needs the same hooks in the same
  // order on every render.
  if (!needsParts(state.document)) {
    return (
      <>
        <h2>{words.title}</h2>
        <Hint>{words.continuous}</Hint>
      </>
    );
  }

  // A patch's colour comes from its index in `cutout.parts`, so reordering that list would
  // recolour the patches. Parts that are switched off stay listed, marked as off, and can be
  // chosen to switch them on again.
  return (
    <>
      <h2>{words.title}</h2>
      <Hint>{words.intro}</Hint>
      <SeamlessWarning />
      <PatchList
        label={words.part}
        columns={2}
        patches={cutout.parts.map(({ id, boneId, enabled }, index) => ({
          id,
          name: boneName(locale, boneId),
          color: swatchAt(index),
          isOff: !enabled,
        }))}
        chosenId={state.tools.selectedPartId}
        onChoose={(selectedPartId) => editor.show({ tools: { selectedPartId } })}
      />
      {part && <PartControls part={part} />}
      <h3>{words.whole}</h3>
      <Checkbox
        label={words.enabled}
        checked={cutout.enabled}
        onChange={(enabled) => editor.edit(changeCutout({ enabled }))}
      />
      <Checkbox
        label={words.fillTorso}
        checked={cutout.fillOccludedTorso}
        onChange={(fillOccludedTorso) => editor.edit(changeCutout({ fillOccludedTorso }))}
      />
      <Button
        size="small"
        disabled={!part}
        onClick={() => editor.edit(repairCutoutSeams, { text: hintTexts.seamsRepaired })}
      >
        {words.repair}
      </Button>
      <Facts
        rows={[
          [words.blending, words.blendingValue],
          [words.quality, asPercent(quality.score, locale)],
          [words.overlap, asPercent(quality.limbTorsoOverlap, locale)],
          [words.hands, asPercent(quality.handLandmarkConfidence, locale)],
        ]}
      />
      <StiffnessWarning />
      {drawingOf(state).manner === "arms" && <Warning>{words.bounded}</Warning>}
      <StoredWarnings warnings={quality.warnings} />
    </>
  );
}
