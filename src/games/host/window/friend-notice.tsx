import type { ReactNode } from "react";
import { Card } from "../../../ui/card";
import styles from "./friend-notice.module.css";

interface FriendNoticeProps {
  /** An alert tells of a failure; anything else only of a wait. */
  alert?: boolean;
  /** The game goes on, so the note keeps to the stage's upper edge. */
  isAbovePlay?: boolean;
  /** The way on: buttons. */
  actions?: ReactNode;
  children: ReactNode;
}

/** A note pinned over the stage, mostly to say why the game stands still. Render it beside the frame. */
export function FriendNotice({ alert = false, isAbovePlay, actions, children }: FriendNoticeProps) {
  return (
    <Card
      cloth={alert ? "scarf" : "honey"}
      className={styles.notice}
      role={alert ? "alert" : "status"}
      data-above-play={isAbovePlay || undefined}
    >
      <p>{children}</p>
      {actions}
    </Card>
  );
}
