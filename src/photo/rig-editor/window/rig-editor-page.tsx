/*
 * Shows the active companion's picture and rig in one of two layouts: the lazily loaded editor
 * once both are there, otherwise a card that tells the status. useRigEditorView holds all state as
 * one view object, and the opening of the project, updates from the bridge, saves and the editor's
 * unsaved mark each merge a partial change into it.
 */
import { lazy, Suspense, useEffect, useState } from "react";
import { characterFileChannels, menuChannels } from "../../../companions/channels";
import type { RigDocument } from "../../../rig/document/rig-document";
import { shellChannels } from "../../../shell/channels";
import { bridgeFor } from "../../../shell/window/bridge-access";
import { useDesktopI18n, useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { reportUnsaved } from "../../../shell/window/report-unsaved";
import { Button } from "../../../ui/button";
import { Badge, Card } from "../../../ui/card";
import { Row } from "../../../ui/group";
import { Notices } from "../../../ui/notice";
import { RouteLoadingIndicator } from "../../../ui/route-loading-indicator";
import { WorkshopPage } from "../../../ui/workbench";
import { rigEditorTexts } from "../rig-editor-texts";
import styles from "./rig-editor-page.module.css";
import {
  LOADING_VIEW,
  openRigEditorProject,
  type RigEditorView,
  saveEditedRig,
  viewAfterRigUpdate,
} from "./rig-editor-project";

/**
 * lazy wants a module with a default export, so the named RigEditor is wrapped as one. The import
 * starts when the editor is first rendered.
 */
const RigEditor = lazy(async () => ({ default: (await import("./rig-editor")).RigEditor }));

const close = () => bridgeFor(shellChannels).closeRigEditor();

const previewClip = (_: RigDocument, clipId: string) => bridgeFor(characterFileChannels).previewRigClip(clipId);

function useRigEditorView() {
  const [view, setView] = useState(LOADING_VIEW);
  // The outer arrow is only the initializer; the inner one is kept, with the same identity for
  // each render. The effect below depends on it, so a new function per render would open the
  // project again and again.
  const [show] = useState(() => (change: Partial<RigEditorView>) => setView((before) => ({ ...before, ...change })));
  useEffect(() => {
    const files = bridgeFor(characterFileChannels);
    const mounted = new AbortController();
    // Subscribed before the files are read, so a rig saved during the loading or building is not
    // missed.
    const unsubscribe = files.onRigUpdated((document) => show(viewAfterRigUpdate(document)));
    void openRigEditorProject(files, show, mounted.signal);
    return () => {
      // Stops an opening that is still reading the files from going on to build a rig.
      mounted.abort();
      unsubscribe();
    };
  }, [show]);
  // Must keep its identity too: the editor's effect reports false and then the current value
  // whenever this function changes, and each report renders the page anew, which would never end.
  const [noteEdits] = useState(() => (hasUnsavedEdits: boolean) => {
    reportUnsaved("rig", hasUnsavedEdits);
    show({ hasUnsavedEdits });
  });
  const save = (document: RigDocument) => saveEditedRig(bridgeFor(characterFileChannels), document, show);
  return { ...view, noteEdits, save };
}

/** The rig editor's window: the active companion's picture and rig, which it builds when there is none. */
export function RigEditorPage() {
  const words = useLocalizedMessages(rigEditorTexts);
  const { locale } = useDesktopI18n();
  const { image, rig, status, hasUnsavedEdits, error, noteEdits, save } = useRigEditorView();
  const errorText = error?.[locale];

  if (image && rig) {
    // A save in progress or a failed one matters more than the edits. After an edit to a loaded
    // rig the badge reads unsaved in honey; during the save it reads saving in teal.
    const isOutdated = hasUnsavedEdits && status !== "saving" && status !== "saveFailed";
    const cloth = error || status === "saveFailed" ? "scarf" : isOutdated ? "honey" : "teal";
    const badge = <Badge cloth={cloth}>{errorText ?? words[isOutdated ? "unsaved" : status]}</Badge>;
    return (
      <WorkshopPage title={words.title} controls={badge}>
        <Suspense fallback={<RouteLoadingIndicator label={words.loadingTools} />}>
          <RigEditor
            imageSrc={image}
            document={rig}
            isStored={status !== "saveFailed"}
            onSave={save}
            onPreviewClip={previewClip}
            onUnsavedEdits={noteEdits}
            onClose={close}
          />
        </Suspense>
      </WorkshopPage>
    );
  }
  // Also reached with a picture but no rig: while the first rig is built, or after the rig was
  // taken away.
  return (
    <WorkshopPage title={words.title} controls={null}>
      <Notices error={errorText} />
      <Card className={styles.workbench}>
        {image ? <img src={image} alt={words.picture} /> : <img src="./assets/companions/rigged.webp" alt="" />}
        <h2 aria-live="polite">{words[status]}</h2>
        <p>{words.subtitle}</p>
        <Row>
          {!image && status !== "loading" && (
            <Button tone="primary" onClick={() => bridgeFor(menuChannels).openImportWindow()}>
              {words.openCreator}
            </Button>
          )}
          <Button onClick={close}>{words.close}</Button>
        </Row>
      </Card>
    </WorkshopPage>
  );
}
