import type { ComponentProps, ReactNode } from "react";
import { classNames } from "./class-names";
import styles from "./screen.module.css";

/** The felt wall behind everything in a page window. */
export function Screen({ className, ...rest }: ComponentProps<"main">) {
  return <main className={classNames(styles.screen, className)} {...rest} />;
}

/** The small line above a heading. */
export function Eyebrow({ children }: { children: ReactNode }) {
  return <p className={styles.eyebrow}>{children}</p>;
}

interface ScreenHeaderProps {
  eyebrow?: string;
  title: string;
  intro?: string;
  /** A small picture before the title. */
  mark?: ReactNode;
  /** Controls at the far end. */
  children?: ReactNode;
}

export function ScreenHeader({ eyebrow, title, intro, mark, children }: ScreenHeaderProps) {
  return (
    <header className={styles.header}>
      {mark}
      <div className={styles.heading}>
        {eyebrow && <Eyebrow>{eyebrow}</Eyebrow>}
        <h1>{title}</h1>
      </div>
      <div className={styles.controls}>{children}</div>
      {intro && <p className={styles.intro}>{intro}</p>}
    </header>
  );
}
