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
  const { editor, draft, status, error, saving, photoBusy, actionBuild } = state;
  const { locale } = useDesktopI18n();
  const words = useLocalizedMessages(TEMPLATE_EDITOR_MESSAGES);
  const isPending = isAppearancePending(state);
  const label = saving
    ? "applying"
    : actionBuild
      ? "waitingForAction"
      : isPending
        ? "waitingForAssembly"
        : APPLY_TEXTS[draft.faceSource];

  return (
    <footer className={styles.saveBar}>
      <p role="status">
        {error && <strong>{words[error]} </strong>}
        {statusText(locale, status)}
      </p>
      <Button
        tone="primary"
        size="large"
        disabled={saving || isPending || photoBusy || !!actionBuild || !isFaceReady(draft)}
        onClick={() => void editor.save()}
      >
        {words[label]}
      </Button>
    </footer>
  );
}
