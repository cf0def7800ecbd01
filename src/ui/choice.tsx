import type { ComponentProps, ReactNode } from "react";
import styles from "./choice.module.css";
import { classNames } from "./class-names";

interface ChoiceProps extends Omit<ComponentProps<"button">, "children"> {
  picture: ReactNode;
  label: string;
  detail?: ReactNode;
  /** A small label over the picture's lower edge. */
  tag?: ReactNode;
  /** Absent for a patch that leads somewhere instead of being one of several. */
  chosen?: boolean;
}

/** A felt patch with a picture on it. */
export function Choice({ picture, label, detail, tag, chosen, className, ...rest }: ChoiceProps) {
  return (
    <button type="button" aria-pressed={chosen} className={classNames(styles.choice, className)} {...rest}>
      <span className={styles.picture}>{picture}</span>
      <span className={styles.words}>
        <span className={styles.label}>{label}</span> {detail && <span className={styles.detail}>{detail}</span>}
      </span>
      {tag && <span className={styles.tag}>{tag}</span>}
    </button>
  );
}

interface ChoicesProps {
  label: string;
  /**
   * "tall" for whole figures, "wide" for a picture beside its words, "row" for a few patches that share one line.
   * "list" and "pair" have a small picture beside many words, in one column and in two.
   */
  shape?: "square" | "small" | "tall" | "wide" | "row" | "list" | "pair";
  children: ReactNode;
}

export function Choices({ label, shape = "square", children }: ChoicesProps) {
  return (
    <fieldset aria-label={label} data-shape={shape} className={styles.choices}>
      {children}
    </fieldset>
  );
}
