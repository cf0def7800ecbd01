import type { ReactNode } from "react";
import styles from "./result-figures.module.css";

/** A row of little patches on the result card, each with one figure of the match. */
export function ResultFigures({ figures }: { figures: readonly { label: ReactNode; value: ReactNode }[] }) {
  return (
    <dl className={styles.figures}>
      {figures.map(({ label, value }, index) => (
        <div key={index}>
          <dt>{label}</dt>
          <dd>{value}</dd>
        </div>
      ))}
    </dl>
  );
}
