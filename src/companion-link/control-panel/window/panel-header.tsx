/*
 * Draws the top of the panel: the companion's portrait, the heading and hint chosen by the parent,
 * the language choice and the state of the action library. It subscribes to the library itself, so
 * a change of status redraws the bead and its words.
 */
import { DesktopCompanion } from "../../../pet-window/portrait/window/desktop-companion";
import { useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { useStore } from "../../../shell/window/use-store";
import { Button } from "../../../ui/button";
import { DesktopLocaleSelect } from "../../../ui/locale-select";
import type { ActionLibrary } from "../actions/window/action-library";
import { CONTROL_PANEL_MESSAGES } from "../panel-texts";
import styles from "./control-panel.module.css";
import { FinePrint, StatusLine } from "./panel-section";

/**
 * Needs an entry for each status the library can take, since the header reads mood and text from
 * it unchecked.
 */
const LIBRARY_STATUS = {
  loading: { mood: "waiting", text: "loading" },
  ready: { mood: "good", text: "ready" },
  error: { mood: "bad", text: "unavailable" },
} as const;

export function PanelHeader({ title, hint, library }: { title: string; hint: string; library: ActionLibrary }) {
  const words = useLocalizedMessages(CONTROL_PANEL_MESSAGES);
  const { status } = useStore(library);
  // The same status brings up the retry button on "error", which loads the library again.
  const { mood, text } = LIBRARY_STATUS[status];
  return (
    <header className={styles.header}>
      <DesktopCompanion size={56} />
      <div>
        <h1>{title}</h1>
        <StatusLine mood={mood}>{words[text]}</StatusLine>
      </div>
      {status === "error" && (
        <Button size="small" onClick={() => void library.load()}>
          {words.retry}
        </Button>
      )}
      <DesktopLocaleSelect compact />
      <FinePrint>{hint}</FinePrint>
    </header>
  );
}
