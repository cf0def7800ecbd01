/*
 * Keeps one editor for the page and lays out the workbench around it. The component passes that
 * editor down through context; the panels read its state from there and call its methods, and its
 * store tells the window about unsaved work after changes. Nothing is shown until loading has
 * ended, whether or not it succeeded.
 */
import { useEffect, useRef } from "react";
import { characterFileChannels } from "../../companions/channels";
import { isCustomActionTemplate } from "../../companions/files/template-items";
import { bridgeFor } from "../../shell/window/bridge-access";
import { useDesktopI18n } from "../../shell/window/desktop-i18n";
import { displayClock } from "../../shell/window/display-clock";
import { reportUnsaved } from "../../shell/window/report-unsaved";
import { Workspace } from "../../ui/workbench";
import { TemplateActionMediaImporter } from "../custom-actions/window/template-action-media-importer";
import { FaceFitStep } from "../face-source/window/face-fit-step";
import { FaceSourceStep } from "../face-source/window/face-source-step";
import { PreviewPanel } from "../preview/window/preview-panel";
import { AppearanceStep } from "../wardrobe/window/appearance-step";
import { SaveBar } from "./save-bar";
import { savedFaceOf } from "./saved-face";
import { TemplateEditor } from "./template-editor";
import { TemplateStep } from "./template-step";
import { EditorContext, useEditor } from "./use-editor";

function EditorWorkspace() {
  const { editor, isLoaded, draft } = useEditor();
  const { locale } = useDesktopI18n();
  // Remembers the language of the last effect run. On the first run it equals the present one, so
  // mounting doesn't wipe the status that loading has set.
  const spokenLocale = useRef(locale);

  useEffect(() => {
    if (spokenLocale.current !== locale) editor.resetStatus();
    spokenLocale.current = locale;
  }, [editor, locale]);

  // Before this point the draft is only the starting one, and an edit made to it could be
  // overwritten by the stored character.
  if (!isLoaded) return null;
  // The importer is keyed by template, so that its local state isn't carried over to another one.
  return (
    <Workspace preview={<PreviewPanel />} footer={<SaveBar />}>
      <TemplateStep />
      <AppearanceStep />
      <FaceSourceStep />
      {draft.faceSource === "uploaded" && <FaceFitStep />}
      {isCustomActionTemplate(draft.templateId) && <TemplateActionMediaImporter key={draft.templateId} />}
    </Workspace>
  );
}

function openEditor(): TemplateEditor {
  const editor = new TemplateEditor({
    files: bridgeFor(characterFileChannels),
    clock: displayClock,
    storage: localStorage,
    savedFaceOf,
  });
  // Subscribed before `load`, so that the changes made by loading are reported too.
  editor.store.subscribe(() => reportUnsaved("template", editor.hasUnsavedWork, "window"));
  void editor.load();
  return editor;
}

/** It lasts as long as the page, so that a look at the photo tab or the video studio doesn't cost the work. */
let editorOfPage: TemplateEditor | undefined;

/** The plush workshop: the character on its stage, and beside it the workbench with all that changes it. */
export function TemplateCharacterEditor() {
  // Created on the first render only; a later mount finds the same editor, and `load` isn't run
  // twice.
  editorOfPage ??= openEditor();
  return (
    <EditorContext value={editorOfPage}>
      <EditorWorkspace />
    </EditorContext>
  );
}
