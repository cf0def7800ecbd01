import { type KeyboardEvent, type ReactNode, useEffect, useId, useRef } from "react";
import { Card } from "./card";
import styles from "./dialog.module.css";
import { showModal } from "./show-modal";

interface DialogProps {
  title: string;
  /** A small line above the title. */
  kicker?: string;
  /** A figure that stands beside the text, on a wider card. */
  picture?: ReactNode;
  /** Whether a press beside the card counts as Escape. */
  closesOnBackdrop?: boolean;
  /** Called on Escape. The dialog is open for as long as it is rendered. */
  onClose(): void;
  children: ReactNode;
}

function keepKey(event: KeyboardEvent): void {
  event.stopPropagation();
  // The Escape that opened the dialog may still be held.
  if (event.repeat && event.code === "Escape") event.preventDefault();
}

/** A card above the screen that keeps the keyboard until it is closed. */
export function Dialog({ title, kicker, picture, closesOnBackdrop, onClose, children }: DialogProps) {
  const element = useRef<HTMLDialogElement>(null);
  const titleId = useId();
  useEffect(() => showModal(element.current), []);
  return (
    <dialog
      ref={element}
      aria-labelledby={titleId}
      className={styles.dialog}
      onClose={onClose}
      onKeyDown={keepKey}
      onMouseDown={({ target }) => closesOnBackdrop && target === element.current && onClose()}
    >
      <Card className={styles.card}>
        {picture}
        <div className={styles.text}>
          {kicker && <small className={styles.kicker}>{kicker}</small>}
          <h2 id={titleId}>{title}</h2>
          {children}
        </div>
      </Card>
    </dialog>
  );
}
