import type { ReactNode } from "react";
import styles from "./key-hints.module.css";

export interface KeyHint {
  /** As the keys' caps show them. Without keys the hint is a plain remark. */
  keys?: readonly string[];
  label: ReactNode;
}

export const KeyCap = ({ children }: { children: ReactNode }) => <kbd className={styles.key}>{children}</kbd>;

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
