/*
 * A timer runs while the flag stays true; the effect's cleanup stops it and takes the result back,
 * so that each new wait starts from zero.
 */
import { useEffect, useState } from "react";
import { displayClock } from "../../../../shell/window/display-clock";

const OVERDUE_AFTER_MS = 60_000;

/** Whether something has been awaited for a minute on end. */
export function useOverdue(isAwaited: boolean): boolean {
  const [isOverdue, setOverdue] = useState(false);
  useEffect(() => {
    if (!isAwaited) return;
    const stop = displayClock.after(OVERDUE_AFTER_MS, () => setOverdue(true));
    return () => {
      stop();
      setOverdue(false);
    };
  }, [isAwaited]);
  return isOverdue;
}
