import { type RefObject, useEffect, useRef, useState } from "react";
import { useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { Button } from "../../../ui/button";
import { Group } from "../../../ui/group";
import { useEditor } from "../../window/use-editor";
import { FACE_DESIGNER_TEXTS } from "../designer-texts";
import { FaceDesigner } from "../face-designer";
import type { DesignHolder, FaceHistory } from "../face-history";
import { DesignCode } from "./design-code";
import { HistoryButtons } from "./designer-controls";
import { DesignerSteps } from "./designer-steps";
import styles from "./face-designer-panel.module.css";
import { RandomBar } from "./random-bar";
import { DesignerContext } from "./use-designer";

/** Fields that have an undo of their own. */
const TEXT_FIELDS = 'textarea, input:is([type="text"], [type="search"], [type="number"])';

function useHistoryKeys(history: FaceHistory, panel: RefObject<HTMLElement | null>): void {
  useEffect(() => {
    const onKeyDown = (event: KeyboardEvent) => {
      const key = event.key.toLowerCase();
      const isInText = event.target instanceof Element && event.target.matches(TEXT_FIELDS);
      if (!(event.ctrlKey || event.metaKey) || isInText || (key !== "z" && key !== "y")) return;
      // The wardrobe and the other drawers lie over the designer. Its own are within it.
      const drawer = document.querySelector("dialog:modal");
      if (drawer && !panel.current?.contains(drawer)) return;
      event.preventDefault();
      if (key === "z" && !event.shiftKey) history.undo();
      else history.redo();
    };
    addEventListener("keydown", onKeyDown);
    return () => removeEventListener("keydown", onKeyDown);
  }, [history, panel]);
}

/** Designs the draft's face. Its history and its locks last as long as it does: give each template a panel of its own. */
export function FaceDesignerPanel() {
  const { editor, template } = useEditor();
  const words = useLocalizedMessages(FACE_DESIGNER_TEXTS);
  const panel = useRef<HTMLDivElement>(null);
  const [showsCode, setShowsCode] = useState(false);
  const [held, setHeld] = useState((): { designer: FaceDesigner } => {
    const holder: DesignHolder = {
      read: () => editor.store.state.draft.faceBuilder,
      write: (faceBuilder) => editor.store.edit({ faceBuilder }),
    };
    return { designer: new FaceDesigner(template, holder, Math.random, () => setHeld((before) => ({ ...before }))) };
  });
  useHistoryKeys(held.designer.history, panel);

  // It opens under the patch that was pressed, where it could be missed; a stored design opens nothing by itself.
  useEffect(() => {
    if (editor.store.state.status.key === "enteredFaceBuilder")
      panel.current?.scrollIntoView({ block: "nearest", behavior: "smooth" });
  }, [editor]);

  const tools = (
    <>
      <HistoryButtons />
      <Button
        size="small"
        title={words.designCodeHint}
        aria-expanded={showsCode}
        onClick={() => setShowsCode(!showsCode)}
      >
        {words.designCode}
      </Button>
    </>
  );

  return (
    <DesignerContext value={held}>
      <div ref={panel} className={styles.panel}>
        <Group title={words.title} aside={tools}>
          {showsCode && <DesignCode onClose={() => setShowsCode(false)} />}
          <DesignerSteps />
          <RandomBar />
        </Group>
      </div>
    </DesignerContext>
  );
}
