/*
 * Lays out the rig editor around one RigEditorModel, which the bars, the mat and the panels share
 * through EditorContext. Effects feed the model the picture and each new document; the controls
 * call its methods, and useStore brings its state back for rendering. Whether edits are unsaved is
 * reported to the host, and on unmount the model is stopped and the desk's video released.
 */
import { useEffect, useState } from "react";
import type { RigDocument } from "../../../rig/document/rig-document";
import { naturalSize } from "../../../rig/mesh/mesh";
import { readPixels } from "../../../rig/window/read-pixels";
import { translate } from "../../../shell/texts";
import { useDesktopI18n, useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { displayClock } from "../../../shell/window/display-clock";
import { loadImage } from "../../../shell/window/load-image";
import type { Picture } from "../../../shell/window/surface";
import { useStore } from "../../../shell/window/use-store";
import { Button } from "../../../ui/button";
import { Card } from "../../../ui/card";
import { canRedo, canUndo } from "../edit-history";
import type { EditorMode } from "../editor-state";
import { frameTexts } from "../texts/frame-texts";
import { hintTexts } from "../texts/hint-texts";
import { CuttingMat } from "./canvas/cutting-mat";
import { CaptureDesk } from "./capture-desk";
import { EditorContext, useEditor } from "./editor-context";
import { AutomationPanel } from "./panels/automation-panel";
import { BonesPanel } from "./panels/bones-panel";
import { ConstraintsPanel } from "./panels/constraints-panel";
import { LayersPanel } from "./panels/layers-panel";
import { MotionPanel } from "./panels/motion-panel";
import { PartsPanel } from "./panels/parts-panel";
import { Timeline } from "./panels/timeline";
import { WeightsPanel } from "./panels/weights-panel";
import styles from "./rig-editor.module.css";
import { type RigEditorHost, RigEditorModel } from "./rig-editor-model";
import { useEditorKeys } from "./use-editor-keys";

/**
 * The order of the buttons in the mode bar. Each mode is also the key of its label in frameTexts.
 */
const MODES: readonly EditorMode[] = ["automation", "bones", "weights", "layers", "parts", "constraints", "motion"];

function usePicture(editor: RigEditorModel, address: string): Picture | null {
  const [picture, setPicture] = useState<Picture | null>(null);
  useEffect(() => {
    // Belongs to one run of the effect, so a picture that arrives after the address has changed,
    // or after the unmount, is dropped, and so is its failure.
    let isWanted = true;
    const show = (image: HTMLImageElement) => {
      const size = naturalSize(image);
      // The model learns the size before the picture is set, and so before the mat is drawn. The
      // pixels are passed as a function, which leaves it to the model when to read them.
      editor.takePicture(size, () => readPixels(image, size));
      setPicture(image);
    };
    // On failure the picture stays null: the mat is left out, the footer tells why, and the rest
    // of the editor remains.
    loadImage(address).then(
      (image) => isWanted && show(image),
      () => isWanted && editor.tell({ text: hintTexts.pictureFailed, isFailure: true }),
    );
    return () => {
      isWanted = false;
      // Takes the old picture off the mat while the next one loads.
      setPicture(null);
    };
  }, [editor, address]);
  return picture;
}

function ModeBar() {
  const words = useLocalizedMessages(frameTexts);
  const { editor, state } = useEditor();
  return (
    <fieldset aria-label={words.modes} disabled={state.busy !== null} className={styles.modes}>
      {MODES.map((mode) => (
        <button
          key={mode}
          type="button"
          aria-pressed={mode === state.view.mode}
          onClick={() => editor.switchMode(mode)}
        >
          {words[mode]}
        </button>
      ))}
    </fieldset>
  );
}

function Footer({ onClose }: { onClose(): void }) {
  const words = useLocalizedMessages(frameTexts);
  const { locale } = useDesktopI18n();
  const { editor, state } = useEditor();
  const { history, rig, busy, hint } = state;
  // The footer lies outside the fieldset that gets locked, so its buttons look at busy themselves,
  // and closing stays possible during a save. Undo and redo are passed as bare functions, so they
  // have to work without the model as their receiver.
  return (
    <footer className={styles.footer}>
      <Button size="small" disabled={busy !== null || !canUndo(history, rig)} onClick={editor.undo}>
        {words.undo}
      </Button>
      <Button size="small" disabled={busy !== null || !canRedo(history, rig)} onClick={editor.redo}>
        {words.redo}
      </Button>
      <p role="status" data-failure={hint.isFailure}>
        {translate(locale, hint.text, hint.values)}
      </p>
      <Button tone="quiet" onClick={onClose}>
        {words.close}
      </Button>
      <Button tone="primary" disabled={busy !== null || !editor.hasUnsavedEdits} onClick={() => void editor.saveRig()}>
        {busy === "saving" ? words.saving : words.save}
      </Button>
    </footer>
  );
}

interface RigEditorProps extends RigEditorHost {
  imageSrc: string;
  document: RigDocument;
  isStored: boolean;
  onUnsavedEdits(exist: boolean): void;
  onClose(): void;
}

/** Where a photo's rig is corrected by hand. `isStored` and the host's functions are taken once, when it first shows. */
export function RigEditor({ imageSrc, document, isStored, onUnsavedEdits, onClose, ...host }: RigEditorProps) {
  // The initializer makes the model once. The host is what is left of the props: here the
  // functions for saving and for previewing a clip.
  const [editor] = useState(
    () => new RigEditorModel(document, host, { clock: displayClock, now: Date.now, random: Math.random }, isStored),
  );
  const [desk] = useState(() => new CaptureDesk(editor));
  const { view, busy } = useStore(editor);
  const picture = usePicture(editor, imageSrc);
  useEditorKeys(editor);
  // Runs on mount with the document that the constructor already got, and again when the page
  // holds another one: a rig saved elsewhere, or the one just saved from here. So open has to cope
  // with a document that the model knows.
  useEffect(() => editor.open(document), [editor, document]);
  useEffect(
    () => () => {
      editor.stop();
      desk.releaseVideo();
    },
    [editor, desk],
  );

  // Read from the model itself, not from the stored state, so it is only as fresh as the last
  // render that useStore caused.
  const { hasUnsavedEdits } = editor;
  // The cleanup takes the mark back, so it can't outlive the editor, for instance when the rig is
  // taken away and the page returns to its card.
  useEffect(() => {
    onUnsavedEdits(hasUnsavedEdits);
    return () => onUnsavedEdits(false);
  }, [onUnsavedEdits, hasUnsavedEdits]);

  const { mode } = view;
  // What is changed during these two would be overwritten by their result.
  const isLocked = busy === "saving" || busy === "auto-rigging";
  // The mode bar is disabled by any work in progress, the workspace only by the two kinds that
  // lock it.
  return (
    <EditorContext value={editor}>
      <ModeBar />
      <fieldset disabled={isLocked} className={styles.workspace}>
        <div className={styles.table}>
          {picture && <CuttingMat picture={picture} />}
          {mode === "motion" && <Timeline />}
        </div>
        <Card className={styles.panel}>
          <div key={mode} data-cloth="teal">
            {mode === "automation" && <AutomationPanel picture={picture} />}
            {mode === "bones" && <BonesPanel />}
            {mode === "weights" && <WeightsPanel />}
            {mode === "layers" && <LayersPanel />}
            {mode === "parts" && <PartsPanel />}
            {mode === "constraints" && <ConstraintsPanel />}
            {mode === "motion" && <MotionPanel desk={desk} />}
          </div>
        </Card>
      </fieldset>
      <Footer onClose={onClose} />
    </EditorContext>
  );
}
