/*
 * Renders a titled note on a card, with optional children below the text. The title serves twice,
 * as the heading and as the card's accessible name.
 */
import type { ReactNode } from "react";
import { Card, type Cloth } from "../../../ui/card";
import styles from "./studio.module.css";

interface NoteCardProps {
  cloth: Cloth;
  title: string;
  text: string;
  children?: ReactNode;
}

/** Something to know, between the steps of the workbench. */
export function NoteCard({ cloth, title, text, children }: NoteCardProps) {
  return (
    <Card cloth={cloth} aria-label={title} className={styles.note}>
      <h2>{title}</h2>
      <p className={styles.text}>{text}</p>
      {children}
    </Card>
  );
}
