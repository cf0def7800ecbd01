import type { ReactNode } from "react";
import { useLocalizedMessages } from "../../../../shell/window/desktop-i18n";
import { GAME_FRAME_TEXTS } from "../../frame-texts";
import { useKeyLetter } from "../use-key-letter";
import styles from "./key-hints.module.css";

export interface KeyHint {
  /** The keys by the names on their caps. Without keys the hint is a plain remark. */
  keys?: readonly string[];
  label: ReactNode;
}

/** A key as the user's keyboard names it. Give it the American name: "W", "Space", "Enter". */
export function KeyCap({ children }: { children: string }) {
  const texts = useLocalizedMessages(GAME_FRAME_TEXTS);
  const letter = useKeyLetter(children);
  const name = children === "Space" ? texts.spaceKey : children === "Enter" ? texts.enterKey : letter;
  return (
    <kbd className={styles.key} data-runtime-i18n-ignore="true">
      {name}
    </kbd>
  );
}

export function KeyHints({ hints }: { hints: readonly KeyHint[] }) {
  return (
    <ul className={styles.hints}>
      {hints.map(({ keys = [], label }, index) => (
        <li key={index}>
          {keys.map((key) => (
            <KeyCap key={key}>{key}</KeyCap>
          ))}
          <span>{label}</span>
        </li>
      ))}
    </ul>
  );
}
