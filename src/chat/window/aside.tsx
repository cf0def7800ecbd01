import type { ReactNode } from "react";
import styles from "./aside.module.css";

interface AsideProps {
  /** Without one, three beads show that something is on its way. */
  picture?: ReactNode;
  text?: string;
  children?: ReactNode;
}

/** What stands in the middle of a thread that has no messages to show. */
export function Aside({ picture, text, children }: AsideProps) {
  return (
    <div className={styles.aside} aria-busy={!picture}>
      {picture ?? (
        <span className={styles.beads}>
          <i />
          <i />
          <i />
        </span>
      )}
      {text && <p>{text}</p>}
      {children}
    </div>
  );
}
