import { useLayoutEffect, useRef, useState } from "react";
import { readingTimeMs } from "../../../companions/presence/speech-times";
import type { AnimationState } from "../../../rig/clips/clip";
import { useDesktopI18n } from "../../../shell/window/desktop-i18n";
import { bubbleInSight, EDGE_MARGIN } from "../bubble-place";
import { statusLine } from "../status-line";
import styles from "./status-bubble.module.css";

interface StatusBubbleProps {
  state: AnimationState;
  visible: boolean;
  /** Shown instead of the state's line. */
  companionText?: string | null;
}

/** How often the bubble checks whether its window has moved, since no event tells a page that. */
const FOLLOW_MS = 100;

/** Chromium has these properties, the edges of the display's free area, though no standard defines them. */
const screenStart = (side: "availLeft" | "availTop") => Number(Reflect.get(screen, side) ?? 0);

/** Moves a bubble that the screen's edge would cut off: to the side, or down onto the hat. */
function bringIntoSight(bubble: HTMLElement): void {
  const perch = bubble.offsetParent as HTMLElement;
  const screenLeft = screenStart("availLeft") - screenX;
  const inSight = { left: Math.max(0, screenLeft), right: Math.min(innerWidth, screenLeft + screen.availWidth) };
  bubble.style.maxWidth = "";
  const left = perch.offsetLeft + bubble.offsetLeft;
  const { room, shift } = bubbleInSight({ left, right: left + bubble.offsetWidth }, inSight);
  if (room < bubble.offsetWidth) bubble.style.maxWidth = `${room}px`;
  const drop = Math.max(0, screenStart("availTop") - screenY + EDGE_MARGIN - perch.offsetTop);
  bubble.style.translate = `${shift}px ${drop}px`;
  bubble.style.setProperty("--drop", `${drop}px`);
}

/** Scrolls a text that is too long for the bubble at reading speed. Returns the function that stops the scrolling. */
function scrollAsRead(words: HTMLElement, text: string): () => void {
  const lineHeight = Number.parseFloat(getComputedStyle(words).lineHeight);
  // The line that is being read stays in the middle, and no line is cut through.
  const linesAbove = Math.floor(Math.round(words.clientHeight / lineHeight) / 2);
  let linesRead = 0;
  const readLine = () => {
    words.scrollTo({ top: (++linesRead - linesAbove) * lineHeight, behavior: "smooth" });
  };
  const timer = setInterval(readLine, (readingTimeMs(text) * lineHeight) / words.scrollHeight);
  return () => clearInterval(timer);
}

/** A speech bubble of cream felt at the top of its container. It takes no clicks. */
export function StatusBubble({ state, visible, companionText = null }: StatusBubbleProps) {
  const { locale } = useDesktopI18n();
  const text = companionText ?? statusLine(state, locale);
  // The bubble keeps its last words while it fades out.
  const [lastText, setLastText] = useState("");
  if (visible && text !== lastText) setLastText(text);

  const bubble = useRef<HTMLParagraphElement>(null);
  useLayoutEffect(() => {
    const { current } = bubble;
    if (!visible || !lastText || !current) return;
    let place = "";
    const follow = () => {
      const next = `${screenX} ${screenY}`;
      if (next !== place) bringIntoSight(current);
      place = next;
    };
    follow();
    const timer = setInterval(follow, FOLLOW_MS);
    const stopScrolling = scrollAsRead(current.firstElementChild as HTMLElement, lastText);
    return () => {
      clearInterval(timer);
      stopScrolling();
    };
  }, [visible, lastText]);

  // Screen readers read out what the companion says, but not the lines about its state, which change all the time.
  return (
    <div className={styles.perch} data-status-bubble aria-live={companionText === null ? "off" : "polite"}>
      <p ref={bubble} key={lastText} className={styles.bubble} hidden={!visible}>
        <span className={styles.words}>{lastText}</span>
      </p>
    </div>
  );
}
