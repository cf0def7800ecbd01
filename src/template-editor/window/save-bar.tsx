import { useDesktopI18n, useLocalizedMessages } from "../../shell/window/desktop-i18n";
import { Button } from "../../ui/button";
import { isFaceReady } from "../character-draft";
import { statusText } from "../editor-status";
import { TEMPLATE_EDITOR_MESSAGES } from "../editor-texts";
import { isAppearancePending } from "./editor-store";
import styles from "./save-bar.module.css";
import { useEditor } from "./use-editor";

const APPLY_TEXTS = {
  "face-builder": "applyBuilder",
  "template-default": "applyStandard",
  uploaded: "applyGenerated",
} as const;

export function SaveBar() {
  const state = useEditor();
  const { editor, draft, status, error, saving, photoBusy } = state;
  const { locale } = useDesktopI18n();
  const words = useLocalizedMessages(TEMPLATE_EDITOR_MESSAGES);
  const isPending = isAppearancePending(state);

  return (
    <footer className={styles.saveBar}>
      <p role="status">
        {error && <strong>{words[error]} </strong>}
        {statusText(locale, status)}
      </p>
      <Button
        tone="primary"
        size="large"
        disabled={saving || isPending || photoBusy || !isFaceReady(draft)}
        onClick={() => void editor.save()}
      >
        {words[saving ? "applying" : isPending ? "waitingForAssembly" : APPLY_TEXTS[draft.faceSource]]}
      </Button>
    </footer>
  );
}
