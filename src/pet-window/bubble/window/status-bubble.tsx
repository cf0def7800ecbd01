import { useState } from "react";
import type { AnimationState } from "../../../rig/clips/clip";
import { useDesktopI18n } from "../../../shell/window/desktop-i18n";
import { statusLine } from "../status-line";
import styles from "./status-bubble.module.css";

interface StatusBubbleProps {
  state: AnimationState;
  visible: boolean;
  /** Said instead of the state's line. */
  companionText?: string | null;
}

/** A speech bubble of cream felt at the top of its container. It takes no clicks. */
export function StatusBubble({ state, visible, companionText = null }: StatusBubbleProps) {
  const { locale } = useDesktopI18n();
  const text = companionText ?? statusLine(state, locale);
  // While it fades out it keeps its last words.
  const [lastText, setLastText] = useState("");
  if (visible && text !== lastText) setLastText(text);

  // What is said is read out; the running commentary would only be in the way.
  return (
    <div className={styles.perch} data-status-bubble aria-live={companionText === null ? "off" : "polite"}>
      <p key={lastText} className={styles.bubble} hidden={!visible}>
        <span className={styles.words}>{lastText}</span>
      </p>
    </div>
  );
}
