import { createContext, use } from "react";
import { useDesktopI18n, useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { useEditor } from "../../window/use-editor";
import { FACE_DESIGNER_TEXTS } from "../designer-texts";
import type { FaceDesigner } from "../face-designer";

/** Holds a new record whenever the designer has changed. */
export const DesignerContext = createContext<{ designer: FaceDesigner } | null>(null);

/** What every part of the face designer reads. `drag` makes one undo step of a slider's drag. */
export function useDesigner() {
  const designer = use(DesignerContext)?.designer;
  if (!designer) throw new Error("useDesigner must be used inside FaceDesignerPanel");
  const { draft } = useEditor();
  const { locale } = useDesktopI18n();
  const words = useLocalizedMessages(FACE_DESIGNER_TEXTS);
  const drag = { onDragStart: () => designer.history.beginDrag(), onDragEnd: () => designer.history.endDrag() };
  return { designer, draft, design: draft.faceBuilder, locale, words, drag };
}
