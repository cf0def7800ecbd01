/*
 * Listens on the whole window while mounted: with Ctrl or Cmd, Z undoes, Shift+Z redoes and 0
 * resets the view.
 */
import { useEffect } from "react";
import { resetView } from "../canvas-gestures";
import type { RigEditorModel } from "./rig-editor-model";

/** Only fields that are typed into have an undo of their own. */
const TYPED_INTO = 'input:not([type="range"], [type="checkbox"], [type="radio"]), textarea';

export function useEditorKeys(editor: RigEditorModel): void {
  useEffect(() => {
    const press = (event: KeyboardEvent) => {
      // With Shift held the key arrives as a capital Z.
      const key = event.key.toLowerCase();
      if (!(event.ctrlKey || event.metaKey) || (key !== "z" && key !== "0")) return;
      if (event.target instanceof Element && event.target.matches(TYPED_INTO)) return;
      // Reached only for keys handled here, so typed fields keep the browser's own undo.
      event.preventDefault();
      if (key === "0") editor.adjust(resetView);
      else if (event.shiftKey) editor.redo();
      else editor.undo();
    };
    addEventListener("keydown", press);
    return () => removeEventListener("keydown", press);
  }, [editor]);
}
