import { createContext, use } from "react";
import { templateById } from "../../character/templates/template-catalog";
import { useStore } from "../../shell/window/use-store";
import type { TemplateEditor } from "./template-editor";

export const EditorContext = createContext<TemplateEditor | null>(null);

/** The editor around a component, its present state, and the template of its draft. */
export function useEditor() {
  const editor = use(EditorContext);
  if (!editor) throw new Error("useEditor must be used inside TemplateCharacterEditor");
  const state = useStore(editor.store);
  return { ...state, editor, template: templateById(state.draft.templateId) };
}
