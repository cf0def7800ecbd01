import { type DragEvent, type ReactNode, useState } from "react";
import styles from "./photo-modeler.module.css";

interface PhotoFieldProps {
  /** The chosen one. */
  photo: string | null | undefined;
  label: string;
  /** Small print about the photo. */
  children: ReactNode;
  disabled?: boolean;
  onChoose(): void;
}

/** An empty instant photo, or the chosen one, to press for another. */
export function PhotoField({ photo, label, children, disabled, onChoose }: PhotoFieldProps) {
  return (
    <button type="button" disabled={disabled} className={styles.dropZone} onClick={onChoose}>
      {photo ? <img src={photo} alt="" draggable={false} /> : <span aria-hidden>+</span>}
      <span>
        <strong>{label}</strong> <small>{children}</small>
      </span>
    </button>
  );
}

/** The props with which a whole screen takes a dropped file. */
export function useFileDrop(onDrop: (file: File) => void) {
  const [isOver, setOver] = useState(false);
  return {
    "data-dragging": isOver,
    onDragOver(event: DragEvent) {
      event.preventDefault();
      setOver(true);
    },
    onDragLeave: () => setOver(false),
    onDrop(event: DragEvent) {
      event.preventDefault();
      setOver(false);
      const [file] = event.dataTransfer.files;
      if (file) onDrop(file);
    },
  };
}
