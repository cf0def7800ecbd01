/*
 * Shows the editor's status beside the button that applies the draft, and asks before a press that
 * would cost other work. The button calls `askOrApply`, which either opens a question or goes
 * straight to `apply`; a yes to the question leads to `apply` as well. From there the save is
 * passed through `beforeReplacing`, which may bring a question of its own.
 */
import { useState } from "react";
import { templateById } from "../../character/templates/template-catalog";
import { TEMPLATE_NAMES } from "../../character/templates/template-name-texts";
import { useReplacedLook } from "../../companions/files/window/replaced-look";
import { formatMessage } from "../../shell/texts";
import { unsavedWorkTexts } from "../../shell/unsaved-work-texts";
import { useDesktopI18n, useLocalizedMessages } from "../../shell/window/desktop-i18n";
import { isOtherWorkUnsaved } from "../../shell/window/report-unsaved";
import { Button } from "../../ui/button";
import { Question } from "../../ui/question";
import { isFaceReady } from "../character-draft";
import { statusText } from "../editor-status";
import { TEMPLATE_EDITOR_MESSAGES } from "../editor-texts";
import { isAppearancePending } from "./editor-store";
import styles from "./save-bar.module.css";
import { useEditor } from "./use-editor";

/**
 * Maps the draft's face source to the key of the button's text.
 */
const APPLY_TEXTS = {
  "face-builder": "applyBuilder",
  "template-default": "applyStandard",
  uploaded: "applyGenerated",
} as const;

/** Applying ends the window, and with it what was made of the other template. It also replaces the companion's look. */
function useApply() {
  const { editor } = useEditor();
  const { locale } = useDesktopI18n();
  const words = useLocalizedMessages(TEMPLATE_EDITOR_MESSAGES);
  // Holds the sentence that tells what would be lost; null means that no question is open.
  const [loss, setLoss] = useState<string | null>(null);
  const { beforeReplacing, question: lookQuestion } = useReplacedLook();
  const apply = () => {
    // Our own question must go first, because the returned value prefers it and would hide the one
    // about the replaced look.
    setLoss(null);
    // The promise can be dropped because `save` catches a failed write and puts the error in the
    // store.
    void beforeReplacing(() => void editor.save(), editor.store.state.draft.templateId);
  };
  const question = loss && (
    <Question
      title={words.asideQuestion}
      no={unsavedWorkTexts.keep[locale]}
      yes={words.applyThisLook}
      onNo={() => setLoss(null)}
      onYes={apply}
    >
      {loss}
    </Question>
  );
  const askOrApply = () => {
    // Changes set aside on another template come first, as that sentence can name the template.
    // Only without them is other unsaved work mentioned, so a press opens one question at most.
    const { changedAside } = editor;
    if (changedAside) {
      const name = TEMPLATE_NAMES[templateById(changedAside).id][locale];
      setLoss(formatMessage(words.asideConsequence, { name }));
    } else if (isOtherWorkUnsaved("template")) setLoss(unsavedWorkTexts.consequence[locale]);
    else apply();
  };
  return { askOrApply, question: question || lookQuestion };
}

export function SaveBar() {
  const state = useEditor();
  const { draft, status, error, saving, photoBusy, actionBuild } = state;
  const { locale } = useDesktopI18n();
  const words = useLocalizedMessages(TEMPLATE_EDITOR_MESSAGES);
  const { askOrApply, question } = useApply();
  const isPending = isAppearancePending(state);
  // The first reason that holds wins: while saving, the text is "applying" even if an action is
  // being built too. A busy photo or an unready face disables the button without changing its
  // text.
  const label = saving
    ? "applying"
    : actionBuild
      ? "waitingForAction"
      : isPending
        ? "waitingForAssembly"
        : APPLY_TEXTS[draft.faceSource];

  return (
    <>
      <footer className={styles.saveBar}>
        <p role="status">
          {error && <strong>{words[error]} </strong>}
          {statusText(locale, status)}
        </p>
        <Button
          tone="primary"
          size="large"
          disabled={saving || isPending || photoBusy || !!actionBuild || !isFaceReady(draft)}
          onClick={askOrApply}
        >
          {words[label]}
        </Button>
      </footer>
      {question}
    </>
  );
}
