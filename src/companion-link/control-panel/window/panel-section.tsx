import { type ComponentProps, type ReactNode, useId } from "react";
import { Card, type Cloth } from "../../../ui/card";
import { classNames } from "../../../ui/class-names";
import styles from "./panel-section.module.css";
import { useFocusKeeper } from "./use-focus-keeper";

interface PanelSectionProps extends ComponentProps<"section"> {
  cloth: Cloth;
  kicker?: string;
  title: string;
  /** At the far end of the heading. */
  aside?: ReactNode;
  /** For a section whose controls are replaced as it goes on: the name of its present step. */
  step?: string;
}

/** One patch of the panel, named by its heading. */
export function PanelSection({ kicker, title, aside, step = "", className, children, ...rest }: PanelSectionProps) {
  const titleId = useId();
  const section = useFocusKeeper(step);
  return (
    <Card
      ref={section}
      tabIndex={-1}
      aria-labelledby={titleId}
      className={classNames(styles.section, className)}
      {...rest}
    >
      <header>
        <div>
          {kicker && <p className={styles.kicker}>{kicker}</p>}
          <h2 id={titleId}>{title}</h2>
        </div>
        {aside}
      </header>
      {children}
    </Card>
  );
}

export type Mood = "calm" | "waiting" | "good" | "bad";

/** A bead whose color tells how things stand, and the words for it, which are read out when they change. */
export function StatusLine({ mood, children }: { mood: Mood; children: ReactNode }) {
  return (
    <p role="status" data-mood={mood} className={styles.status}>
      {children}
    </p>
  );
}

export function FinePrint({ isCentered, ...rest }: ComponentProps<"p"> & { isCentered?: boolean }) {
  return <p className={classNames(styles.finePrint, isCentered && styles.centered)} {...rest} />;
}

/** Buttons that share a row while there is room. */
export const ButtonRow = ({ children }: { children: ReactNode }) => <div className={styles.buttons}>{children}</div>;
