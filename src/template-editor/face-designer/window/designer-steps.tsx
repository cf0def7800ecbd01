/*
 * Shows the steps as pictured patches and opens the chosen one in a drawer, with a rail and with
 * buttons for the step before and after. Pictures, status lines and change marks are worked out
 * from the current design on each render, so none of them is stored. The component itself
 * remembers just which step is open and which feature the detail step is on. Every move between
 * steps, and closing too, goes through the same section state, and the close-up flag in the
 * editor's store follows it.
 */
import { useEffect, useState } from "react";
import { applyExpressionPreset, detectExpressionPreset } from "../../../character/face/expression-presets";
import { EXPRESSION_PRESET_NAMES } from "../../../character/face/face-preset-texts";
import type { FaceFeatureKey } from "../../../character/face/face-settings";
import { formatMessage } from "../../../shell/texts";
import { Button } from "../../../ui/button";
import { Choice, Choices } from "../../../ui/choice";
import { ChangeMarker } from "../../../ui/group";
import { Drawer, Rail } from "../../controls/window/drawer";
import { useEditor } from "../../window/use-editor";
import { type DesignerSection, FACE_DESIGNER_SECTIONS } from "../designer-catalogs";
import { withLayer } from "../face-designer";
import { AdvancedSection } from "./advanced-section";
import { HistoryButtons } from "./designer-controls";
import { DetailSection } from "./detail-section";
import { ExpressionSection } from "./expression-section";
import { FeatureOptionPreview, WornFace } from "./face-pictures";
import { OverallSection } from "./overall-section";
import { RandomButton } from "./random-bar";
import { useDesigner } from "./use-designer";

/** The four steps, each with a picture of what it is about and a line on how far it has come. */
function useSteps() {
  const { designer, design, locale, words } = useDesigner();
  // Detected from the design as it is now, not remembered from the last press, so the status
  // depends on the settings alone.
  const expression = detectExpressionPreset(design);
  const count = designer.changedFeatures().length;
  const isBaseChanged = designer.isLayerChanged("base");
  // Two layers share the advanced step, so a change in either one marks it.
  const isAdvanced = designer.isLayerChanged("sculpt") || designer.isLayerChanged("finish");
  // Keyed by section id, since the list below looks up an entry for each catalog section: a new
  // section needs an entry here too. Where no preset matches, or nothing advanced is changed, the
  // picture shows a sample (a laugh, or war paint with eye shadow at 0.7) on the user's design.
  // The sample goes to the picture only.
  const progress = {
    overall: {
      picture: <WornFace design={design} />,
      isChanged: isBaseChanged,
      status: isBaseChanged ? words.overallAdjusted : words.startFromOutline,
    },
    expression: {
      picture: <WornFace design={expression ? design : applyExpressionPreset(design, "laugh")} />,
      isChanged: expression !== undefined,
      status: expression
        ? formatMessage(words.currentExpression, { name: EXPRESSION_PRESET_NAMES[expression.id][locale] })
        : words.freeExpression,
    },
    detail: {
      picture: <FeatureOptionPreview feature="eyes" optionId={design.features.eyes.typeId} />,
      isChanged: count > 0,
      status: formatMessage(words.detailCount, { count, total: designer.reach.features.length }),
    },
    advanced: {
      picture: (
        <WornFace design={isAdvanced ? design : withLayer(design, "finish", { marking: "warpaint", eyeShadow: 0.7 })} />
      ),
      isChanged: isAdvanced,
      status: isAdvanced ? words.advancedAdjusted : words.sectionAdvancedHint,
    },
  };
  // The catalog's order becomes the order of the patches, of the step counter and of the previous
  // and next buttons.
  return FACE_DESIGNER_SECTIONS.map(({ id, label, hint }) => ({
    ...progress[id],
    id,
    label: words[label],
    hint: words[hint],
    mark: progress[id].isChanged && <ChangeMarker />,
  }));
}

/** A patch for each step, and the drawer that they open, beside which the preview shows the face from near. */
export function DesignerSteps() {
  const { store } = useEditor().editor;
  const { words } = useDesigner();
  const steps = useSteps();
  // Null means that no drawer is open.
  const [section, setSection] = useState<DesignerSection | null>(null);
  // Kept here and not in the detail section, which unmounts when the step changes or the drawer
  // closes; the chosen feature is still there on return.
  const [feature, setFeature] = useState<FaceFeatureKey>("eyes");

  // With no step open this is -1, which makes the open step undefined. On the first step, place 0,
  // there is no previous one and its button is disabled. On the last there is no next one, so that
  // button reads as the finish and sets the section to null, which closes the drawer.
  const place = steps.findIndex(({ id }) => id === section);
  const [previous, open, next] = [steps[place - 1], steps[place], steps[place + 1]];
  const isOpen = open !== undefined;

  // Depends on whether a step is open, not on which, so moving from one step to another doesn't
  // touch the store. The cleanup also ends the close-up when the whole designer unmounts with its
  // drawer open.
  useEffect(() => {
    store.set({ isCloseUp: isOpen });
    return () => store.set({ isCloseUp: false });
  }, [store, isOpen]);

  return (
    <>
      <Choices label={words.editOptions} shape="row">
        {steps.map(({ id, picture, label, hint, status, mark }) => (
          <Choice
            key={id}
            picture={picture}
            label={label}
            title={hint}
            detail={
              <>
                {mark} {status}
              </>
            }
            aria-haspopup="dialog"
            onClick={() => setSection(id)}
          />
        ))}
      </Choices>
      {open && (
        <Drawer
          kicker={formatMessage(words.stepCounter, { current: place + 1, total: steps.length })}
          title={open.label}
          cloth="scarf"
          tools={<HistoryButtons />}
          rail={<Rail label={words.stepsLabel} tabs={steps} current={open.id} onChoose={setSection} />}
          page={open.id}
          footer={
            <>
              <Button size="small" disabled={!previous} onClick={() => setSection(previous?.id ?? null)}>
                {words.previous}
              </Button>
              <RandomButton />
              <Button size="small" onClick={() => setSection(next?.id ?? null)}>
                {next ? words.next : words.finishBuilder}
              </Button>
            </>
          }
          onClose={() => setSection(null)}
        >
          {open.id === "overall" && <OverallSection />}
          {open.id === "expression" && <ExpressionSection />}
          {open.id === "detail" && <DetailSection feature={feature} onFeature={setFeature} />}
          {open.id === "advanced" && <AdvancedSection />}
        </Drawer>
      )}
    </>
  );
}
