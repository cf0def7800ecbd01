/*
 * Shows a dot and a label in a status region for screen readers.
 */
import styles from "./route-loading-indicator.module.css";

export function RouteLoadingIndicator({ label }: { label: string }) {
  return (
    <div role="status" className={styles.indicator}>
      <span className={styles.dot} />
      {label}
    </div>
  );
}
