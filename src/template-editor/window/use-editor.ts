import { createContext, use, useSyncExternalStore } from "react";
import { templateById } from "../../character/templates/template-catalog";
import type { TemplateEditor } from "./template-editor";

export const EditorContext = createContext<TemplateEditor | null>(null);

/** The editor around a component, its present state, and the template of its draft. */
export function useEditor() {
  const editor = use(EditorContext);
  if (!editor) throw new Error("useEditor must be used inside TemplateCharacterEditor");
  const state = useSyncExternalStore(editor.store.subscribe, () => editor.store.state);
  return { ...state, editor, template: templateById(state.draft.templateId) };
}
