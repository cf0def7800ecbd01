import type { ReactNode } from "react";
import { useLocalizedMessages } from "../../../../shell/window/desktop-i18n";
import { GAME_FRAME_TEXTS } from "../../frame-texts";
import { Verbatim } from "../verbatim";
import styles from "./key-hints.module.css";

export interface KeyHint {
  /** As the keys' caps show them. Without keys the hint is a plain remark. */
  keys?: readonly string[];
  label: ReactNode;
}

/** "Space" and "Enter" are shown as the user's keyboard names them. */
export function KeyCap({ children }: { children: ReactNode }) {
  const texts = useLocalizedMessages(GAME_FRAME_TEXTS);
  const name = children === "Space" ? texts.spaceKey : children === "Enter" ? texts.enterKey : null;
  return <kbd className={styles.key}>{name ? <Verbatim>{name}</Verbatim> : children}</kbd>;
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
