/*
 * Lets a design leave and enter the designer as text. The text field has its own state: typing
 * changes nothing in the design until the import button hands the text to `importCode`, whose
 * answer decides the status message.
 */
import { useState } from "react";
import { encodeFaceCode } from "../../../character/face/face-code";
import { Button } from "../../../ui/button";
import { Group, Row } from "../../../ui/group";
import type { DesignerTextKey } from "../designer-catalogs";
import styles from "./face-designer-panel.module.css";
import { useDesigner } from "./use-designer";

/** The design as a text to share, and the way in for somebody else's. It starts with the present design's code. */
export function DesignCode({ onClose }: { onClose(): void }) {
  const { designer, design, words } = useDesigner();
  // Runs on the first render only, so later edits of the design do not overwrite what is being
  // typed or pasted.
  const [text, setText] = useState(() => encodeFaceCode(design));
  const [status, setStatus] = useState<DesignerTextKey>("designReady");

  // Encodes the design anew, since the field may hold an older code or a foreign one, and replaces
  // its text. That happens before the clipboard is tried, so if the browser refuses, the right
  // code stands ready to be copied by hand.
  async function copy() {
    const code = encodeFaceCode(design);
    setText(code);
    try {
      await navigator.clipboard.writeText(code);
      setStatus("designCopied");
    } catch {
      setStatus("designCopyManual");
    }
  }

  return (
    <div className={styles.code}>
      <Group
        title={words.designCodeTitle}
        aside={
          <Button tone="quiet" size="small" onClick={onClose}>
            {words.close}
          </Button>
        }
      >
        <textarea
          aria-label={words.designCodeTitle}
          rows={3}
          spellCheck={false}
          value={text}
          onChange={({ target }) => setText(target.value)}
          onFocus={({ target }) => target.select()}
        />
        <Row>
          <Button size="small" onClick={() => void copy()}>
            {words.copyDesign}
          </Button>
          <Button
            size="small"
            onClick={() => setStatus(designer.importCode(text) ? "designImported" : "designInvalid")}
          >
            {words.importDesign}
          </Button>
        </Row>
        <p role="status" data-failed={status === "designInvalid"}>
          {words[status]}
        </p>
      </Group>
    </div>
  );
}
