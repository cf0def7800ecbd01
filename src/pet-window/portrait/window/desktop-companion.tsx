import { CompanionPortrait } from "./companion-portrait";
import styles from "./desktop-companion.module.css";

/** The companion that is on the desktop, on a stitched patch. One without a character is the detective there, as in the icon. */
export function DesktopCompanion({ size }: { size: number }) {
  return (
    <span aria-hidden className={styles.patch} style={{ width: size, height: size }}>
      <CompanionPortrait>
        <img src="./app-icon.png" alt="" draggable={false} />
      </CompanionPortrait>
    </span>
  );
}
