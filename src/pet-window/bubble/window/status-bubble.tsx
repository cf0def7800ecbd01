import { useLayoutEffect, useRef, useState } from "react";
import type { AnimationState } from "../../../rig/clips/clip";
import { useDesktopI18n } from "../../../shell/window/desktop-i18n";
import { bubbleInSight, type Span } from "../bubble-place";
import { statusLine } from "../status-line";
import styles from "./status-bubble.module.css";

interface StatusBubbleProps {
  state: AnimationState;
  visible: boolean;
  /** Said instead of the state's line. */
  companionText?: string | null;
}

/** The part of this window that lies on the screen. */
function spanOnScreen(): Span {
  // Chromium tells where a display begins, though no standard asks for it.
  const screenLeft = Number(Reflect.get(screen, "availLeft") ?? 0) - screenX;
  return { left: Math.max(0, screenLeft), right: Math.min(innerWidth, screenLeft + screen.availWidth) };
}

function bringIntoSight(bubble: HTMLElement): void {
  bubble.style.maxWidth = "";
  const left = bubble.offsetLeft + (bubble.offsetParent as HTMLElement).offsetLeft;
  const { room, shift } = bubbleInSight({ left, right: left + bubble.offsetWidth }, spanOnScreen());
  if (room < bubble.offsetWidth) bubble.style.maxWidth = `${room}px`;
  bubble.style.translate = `${shift}px`;
}

/** A speech bubble of cream felt at the top of its container. It takes no clicks. */
export function StatusBubble({ state, visible, companionText = null }: StatusBubbleProps) {
  const { locale } = useDesktopI18n();
  const text = companionText ?? statusLine(state, locale);
  // While it fades out it keeps its last words.
  const [lastText, setLastText] = useState("");
  if (visible && text !== lastText) setLastText(text);

  const bubble = useRef<HTMLParagraphElement>(null);
  useLayoutEffect(() => {
    if (visible && lastText && bubble.current) bringIntoSight(bubble.current);
  }, [visible, lastText]);

  // What is said is read out; the running commentary would only be in the way.
  return (
    <div className={styles.perch} data-status-bubble aria-live={companionText === null ? "off" : "polite"}>
      <p ref={bubble} key={lastText} className={styles.bubble} hidden={!visible}>
        <span className={styles.words}>{lastText}</span>
      </p>
    </div>
  );
}
