import type { ReactNode } from "react";
import { Card } from "../../../ui/card";
import { classNames } from "../../../ui/class-names";
import styles from "./friend-notice.module.css";

interface FriendNoticeProps {
  /** An alert tells of a failure; anything else only of a wait. */
  alert?: boolean;
  /** Under the board's header, where it leaves a result card free. */
  high?: boolean;
  /** The way on: buttons. */
  actions?: ReactNode;
  children: ReactNode;
}

/** A note pinned over the stage that says why the game stands still. Render it beside the frame. */
export function FriendNotice({ alert = false, high = false, actions, children }: FriendNoticeProps) {
  return (
    <Card
      cloth={alert ? "scarf" : "honey"}
      className={classNames(styles.notice, high && styles.high)}
      role={alert ? "alert" : "status"}
    >
      <p>{children}</p>
      {actions}
    </Card>
  );
}
