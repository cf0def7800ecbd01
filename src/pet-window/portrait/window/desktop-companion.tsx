import type { ComponentProps } from "react";
import { CompanionPortrait } from "./companion-portrait";
import styles from "./desktop-companion.module.css";

interface CompanionPatchProps extends ComponentProps<typeof CompanionPortrait> {
  size: number;
  isRound?: boolean;
}

/** Shows a companion on a patch of felt. */
export function CompanionPatch({ size, isRound, ...portrait }: CompanionPatchProps) {
  return (
    <span aria-hidden data-round={isRound} className={styles.patch} style={{ width: size, height: size }}>
      <CompanionPortrait {...portrait} />
    </span>
  );
}

/** Shows the companion that is on the desktop, or the application's icon for one without a character. */
export const DesktopCompanion = ({ size }: { size: number }) => (
  <CompanionPatch size={size}>
    <img src="./app-icon.png" alt="" draggable={false} />
  </CompanionPatch>
);
