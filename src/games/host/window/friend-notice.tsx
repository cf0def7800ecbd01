import type { ReactNode } from "react";
import { Card } from "../../../ui/card";
import styles from "./friend-notice.module.css";

interface FriendNoticeProps {
  /** An alert tells of a failure; anything else only of a wait. */
  alert?: boolean;
  /** The way on: buttons. */
  actions?: ReactNode;
  children: ReactNode;
}

/** A note pinned over the stage that says why the game stands still. Render it beside the frame. */
export function FriendNotice({ alert = false, actions, children }: FriendNoticeProps) {
  return (
    <Card cloth={alert ? "scarf" : "honey"} className={styles.notice} role={alert ? "alert" : "status"}>
      <p>{children}</p>
      {actions}
    </Card>
  );
}
