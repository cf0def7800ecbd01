/*
 * Offers the editable templates as a row of pictures and marks the one the draft is based on. A
 * click hands the template to the editor, which puts the present draft aside or picks up an
 * earlier one; the mark moves when the store's new state comes back through `useEditor`.
 */
import { RED_SCARF_TEMPLATE_ID } from "../../character/templates/template-ids";
import { TEMPLATE_NAMES } from "../../character/templates/template-name-texts";
import { formatMessage } from "../../shell/texts";
import { useDesktopI18n, useLocalizedMessages } from "../../shell/window/desktop-i18n";
import { Badge } from "../../ui/card";
import { Choice, Choices } from "../../ui/choice";
import { Step } from "../../ui/group";
import { EDITABLE_TEMPLATES, freshDraft } from "../character-draft";
import { TEMPLATE_EDITOR_MESSAGES } from "../editor-texts";
import { Portrait } from "../portrait/window/portrait";
import { rigSummary } from "../rig-summary";
import { useEditor } from "./use-editor";

/**
 * Made once when the module loads, so each portrait gets the same draft object on every render.
 * The samples are fresh drafts: the pictures don't show the user's own changes.
 */
const OFFERS = EDITABLE_TEMPLATES.map((template) => ({ template, sample: freshDraft(template) }));

export function TemplateStep() {
  const { editor, draft } = useEditor();
  const { locale } = useDesktopI18n();
  const words = useLocalizedMessages(TEMPLATE_EDITOR_MESSAGES);
  const count = formatMessage(words.availableCount, { count: OFFERS.length });

  // The description knows two cases: any template other than the red scarf one gets the fashion
  // text.
  return (
    <Step number={1} cloth="honey" title={words.chooseBodyTemplate} aside={<Badge>{count}</Badge>}>
      <Choices label={words.chooseBodyTemplate} shape="wide">
        {OFFERS.map(({ template, sample }) => (
          <Choice
            key={template.id}
            picture={<Portrait draft={sample} framing="figure" />}
            label={TEMPLATE_NAMES[template.id][locale]}
            detail={template.id === RED_SCARF_TEMPLATE_ID ? words.detectiveDescription : words.fashionDescription}
            title={`${template.qualityTier === "production" ? words.refined : words.recommended} · ${rigSummary(locale, template)}`}
            chosen={template.id === draft.templateId}
            onClick={() => void editor.chooseTemplate(template)}
          />
        ))}
      </Choices>
    </Step>
  );
}
