import type { ReactNode } from "react";
import { Card, type Cloth } from "./card";
import styles from "./group.module.css";

interface GroupProps {
  title: string;
  /** Stands at the far end of the title's line. */
  aside?: ReactNode;
  hint?: string;
  children: ReactNode;
}

/** One of the numbered steps on the workbench. */
export function Step({ number, cloth, title, aside, hint, children }: GroupProps & { number: number; cloth: Cloth }) {
  return (
    <Card aria-label={title} className={styles.step}>
      <div data-cloth={cloth} className={styles.group}>
        <header>
          <span className={styles.number}>{String(number).padStart(2, "0")}</span>
          <h2>{title}</h2>
          {aside}
        </header>
        {children}
        {hint && <Hint>{hint}</Hint>}
      </div>
    </Card>
  );
}

/** Controls that belong together, under a title. `isChanged` marks the title with a bead. */
export function Group({ title, aside, hint, isChanged, children }: GroupProps & { isChanged?: boolean }) {
  return (
    <section aria-label={title} className={styles.group}>
      <header>
        <h3>
          {title} {isChanged && <ChangeMarker />}
        </h3>
        {aside}
      </header>
      {children}
      {hint && <Hint>{hint}</Hint>}
    </section>
  );
}

export const ChangeMarker = () => <span className={styles.marker} />;

export const Hint = ({ children }: { children: ReactNode }) => <p className={styles.hint}>{children}</p>;

/** Buttons and labels in a line that wraps. */
export const Row = ({ children }: { children: ReactNode }) => <div className={styles.row}>{children}</div>;
