import { COMPANION_ROLES, type LocalDevCompanionStatus } from "../../../link-status";
import { ROLE_LETTERS } from "../link-view";
import styles from "./link-thread.module.css";

/** The two desktops as two buttons, sewn together while they are linked. It tells which letter is the user's. */
export function LinkThread({ status, you }: { status: LocalDevCompanionStatus; you: string }) {
  return (
    <div className={styles.thread} data-phase={status.phase}>
      <svg aria-hidden="true" viewBox="0 0 44 24">
        <path d="M0 13C10 23 29 22 29 9 29 1 15 1 15 9 15 22 34 23 44 13" />
      </svg>
      {COMPANION_ROLES.map((role) => (
        <span key={role} data-cloth={role === "controller" ? "scarf" : "teal"}>
          {ROLE_LETTERS[role]}
          {role === status.role && <small>{you}</small>}
        </span>
      ))}
    </div>
  );
}
