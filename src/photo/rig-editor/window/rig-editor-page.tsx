import { useEffect, useState } from "react";
import { characterFileChannels, menuChannels } from "../../../companions/channels";
import { shellChannels } from "../../../shell/channels";
import { bridgeFor } from "../../../shell/window/bridge-access";
import { useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { Button } from "../../../ui/button";
import { Card } from "../../../ui/card";
import { Notices } from "../../../ui/notice";
import { Screen, ScreenHeader } from "../../../ui/screen";
import { rigEditorTexts } from "../rig-editor-texts";
import styles from "./rig-editor-page.module.css";
import { LOADING_VIEW, openRigEditorProject, type RigEditorView, viewAfterRigUpdate } from "./rig-editor-project";

function useRigEditorView(): RigEditorView {
  const [view, setView] = useState(LOADING_VIEW);
  useEffect(() => {
    const files = bridgeFor(characterFileChannels);
    const mounted = new AbortController();
    const show = (change: Partial<RigEditorView>) => setView((before) => ({ ...before, ...change }));
    const unsubscribe = files.onRigUpdated((document) => show(viewAfterRigUpdate(document)));
    void openRigEditorProject(files, show, mounted.signal);
    return () => {
      mounted.abort();
      unsubscribe();
    };
  }, []);
  return view;
}

/** The rig editor's window: the active companion's picture and rig, which it builds when there is none. */
export function RigEditorPage() {
  const words = useLocalizedMessages(rigEditorTexts);
  const { image, rig, status, error } = useRigEditorView();
  const errorText = error && ("text" in error ? words[error.text] : error.message);
  const isEditable = image !== null && rig !== null;

  return (
    <Screen>
      <ScreenHeader title={words.title} intro={words.subtitle}>
        <Button onClick={() => bridgeFor(shellChannels).closeRigEditor()}>{words.close}</Button>
      </ScreenHeader>
      <Notices error={errorText} notice={isEditable && !error ? words[status] : null} />
      <Card className={styles.workbench}>
        <p role="status">{isEditable ? words.toolsMissing : words[status]}</p>
        {image && <img src={image} alt={words.picture} />}
        {!image && status !== "loading" && (
          <Button tone="primary" onClick={() => bridgeFor(menuChannels).openImportWindow()}>
            {words.openCreator}
          </Button>
        )}
      </Card>
    </Screen>
  );
}
