import type { ReactNode } from "react";
import { shellTexts } from "../shell/shell-texts";
import { useLocalizedMessages } from "../shell/window/desktop-i18n";
import styles from "./good-to-know.module.css";

/** The fine print that the next step can do without, behind one closed line at a card's end. */
export function GoodToKnow({ children }: { children: ReactNode }) {
  const { goodToKnow } = useLocalizedMessages(shellTexts);
  return (
    <details className={styles.notes}>
      <summary>{goodToKnow}</summary>
      {children}
    </details>
  );
}
