import type { ReactNode } from "react";
import { Card } from "../../../ui/card";
import styles from "./waiting-card.module.css";

interface WaitingCardProps {
  /** A picture that peeps over the card's edge; a sewn question mark if left out. */
  emblem?: ReactNode;
  title: ReactNode;
  children?: ReactNode;
}

/** A card in the middle of the stage for the time in which it is the friend's turn to do something. */
export function WaitingCard({ emblem, title, children }: WaitingCardProps) {
  return (
    <Card className={styles.card}>
      <div className={styles.emblem} data-cloth="honey" aria-hidden="true">
        {emblem ?? "?"}
      </div>
      <h2 aria-live="polite">{title}</h2>
      {children}
    </Card>
  );
}
