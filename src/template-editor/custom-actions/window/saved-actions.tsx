/*
 * Lists the custom actions that are saved for the template, each with a preview and a way to
 * delete it. The list comes from the editor, while playing and deleting are passed on to `custom`.
 * Each row keeps for itself whether it is asking for confirmation.
 */
import { type CSSProperties, useState } from "react";
import type { TemplateActionOverrideEntry } from "../../../companions/files/action-override";
import { formatMessage } from "../../../shell/texts";
import { dayAndTime } from "../../../shell/times";
import { useDesktopI18n, useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { Button } from "../../../ui/button";
import { Group, Row } from "../../../ui/group";
import { useEditor } from "../../window/use-editor";
import { customActionTexts } from "../custom-action-texts";
import { Answers } from "./answers";
import styles from "./custom-actions.module.css";
import type { CustomActions } from "./use-custom-actions";

/**
 * While it asks, the question stands in the place of the details and the two answers in the place
 * of the buttons.
 */
function SavedAction({ entry, custom }: { entry: TemplateActionOverrideEntry; custom: CustomActions }) {
  const { locale } = useDesktopI18n();
  const words = useLocalizedMessages(customActionTexts);
  const [isAsking, setAsking] = useState(false);
  const { action, source } = entry;
  // One id is held for the whole list, so only the row it belongs to shows that it is being
  // deleted.
  const isDeleting = custom.deletingId === entry.actionId;
  const details = [
    formatMessage(words.frameCount, { count: action.frameCount }),
    source.kind === "short-video" ? words.shortVideo : words.multiplePhotos,
    dayAndTime(source.generatedAt, locale),
  ];

  // Closes the question before the deletion starts, so the row shows its disabled button
  // meanwhile. If the deletion fails, the entry stays in the list and can be deleted again.
  function remove(): void {
    setAsking(false);
    void custom.remove(entry);
  }

  // The duration reaches the stylesheet as a custom property: 1200 becomes `1200ms`.
  return (
    <li>
      <span className={styles.flipbook} style={{ "--duration": `${action.durationMs}ms` } as CSSProperties}>
        <img src={action.frames[0]!.body} alt="" />
      </span>
      <div>
        <h4>{action.displayName}</h4>
        <p>{isAsking ? formatMessage(words.confirmDeleteAction, { name: action.displayName }) : details.join(" · ")}</p>
        {isAsking ? (
          <Answers yes={words.delete} onNo={() => setAsking(false)} onYes={remove} />
        ) : (
          <Row>
            <Button size="small" onClick={() => custom.preview(entry)}>
              {words.preview}
            </Button>
            <Button size="small" tone="quiet" disabled={isDeleting} onClick={() => setAsking(true)}>
              {isDeleting ? words.deleting : words.delete}
            </Button>
          </Row>
        )}
      </div>
    </li>
  );
}

export function SavedActions({ custom }: { custom: CustomActions }) {
  const { actionOverrides } = useEditor();
  const words = useLocalizedMessages(customActionTexts);
  // Without entries the titled group is left out as well.
  if (actionOverrides.length === 0) return null;
  // The key includes the time of making. An action that replaces another has the same id, and by
  // the id alone its row would inherit a question that was open about the old one.
  return (
    <Group title={words.generatedActions}>
      <ul className={styles.saved}>
        {actionOverrides.map((entry) => (
          <SavedAction key={`${entry.actionId} ${entry.source.generatedAt}`} entry={entry} custom={custom} />
        ))}
      </ul>
    </Group>
  );
}
