/*
 * Draws a slider for each row of the fit table. The sliders take their values from the draft, and
 * a move sends only the changed field to the editor, which merges it with the rest of the fit and
 * normalizes the result. Without a photo face they are disabled, as there is nothing to fit.
 */
import { useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { Button } from "../../../ui/button";
import { Step } from "../../../ui/group";
import { Slider, Sliders } from "../../../ui/slider";
import { TEMPLATE_EDITOR_MESSAGES } from "../../editor-texts";
import { useEditor } from "../../window/use-editor";
import { FACE_FIT_SLIDERS } from "../face-fits";

/** How the photo face lies on the head. */
export function FaceFitStep() {
  const { editor, draft } = useEditor();
  const words = useLocalizedMessages(TEMPLATE_EDITOR_MESSAGES);
  return (
    <Step
      number={4}
      cloth="teal"
      title={words.fineAdjustments}
      aside={
        <Button size="small" onClick={() => editor.face.resetFit()}>
          {words.reset}
        </Button>
      }
    >
      <Sliders>
        {FACE_FIT_SLIDERS.map(({ key, label, ...range }) => (
          <Slider
            key={key}
            {...range}
            label={words[label]}
            value={draft.fit[key]}
            disabled={!draft.photoFace}
            onChange={(value) => editor.face.adjustFit({ [key]: value })}
          />
        ))}
      </Sliders>
    </Step>
  );
}
