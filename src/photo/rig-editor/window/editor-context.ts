import { createContext, use } from "react";
import { useStore } from "../../../shell/window/use-store";
import type { RigEditorModel } from "./rig-editor-model";

export const EditorContext = createContext<RigEditorModel | null>(null);

/** The editor and its present state. The component is drawn again whenever that changes. */
export function useEditor() {
  const editor = use(EditorContext);
  if (!editor) throw new Error("useEditor must be used inside RigEditor");
  return { editor, state: useStore(editor) };
}
