/*
 * Draws a person as a round badge with initials on their own colour. A missing colour, or one that
 * is not a plain hex value, gives way to the usual one.
 */
import type { CSSProperties, ReactNode } from "react";
import styles from "./avatar.module.css";

/**
 * Takes 3, 4, 6 or 8 digits after the sign: "#abcd" passes, "#abcde" does not.
 */
const HEX_COLOR = /^#([0-9a-f]{3,4}|[0-9a-f]{6}|[0-9a-f]{8})$/i;
const USUAL_COLOR = "#5f6fa8";

/** A round felt badge in the cloth around it. */
export function Medallion({ size, color, children }: { size: number; color?: string; children: ReactNode }) {
  return (
    <span
      aria-hidden="true"
      className={styles.medallion}
      style={{ "--size": `${size}px`, "--tone": color } as CSSProperties}
    >
      {children}
    </span>
  );
}

export interface Person {
  displayName: string;
  avatar: { color: string | null };
}

export function Avatar({ person: { displayName, avatar }, size }: { person: Person; size: number }) {
  // Takes the first two code points, not one for each word: "Ana Lee" gives "AN".
  const initials = [...displayName.replace(/\s/g, "")].slice(0, 2).join("").toUpperCase();
  return (
    <Medallion size={size} color={avatar.color && HEX_COLOR.test(avatar.color) ? avatar.color : USUAL_COLOR}>
      {initials || "VE"}
    </Medallion>
  );
}
