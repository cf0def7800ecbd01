import { useEffectEvent, useLayoutEffect, useRef } from "react";
import type { GameSettlement } from "../../game-props";

/** Reports each match once, as soon as it is decided. `settlement` is null until then. */
export function useSettlementReport(
  settlement: GameSettlement | null,
  onSettlement: ((settlement: GameSettlement) => void) | undefined,
): void {
  const match = settlement && (settlement.matchId ?? "the only one");
  const reported = useRef<string>(null);
  const report = useEffectEvent(() => settlement && onSettlement?.(settlement));
  // A layout effect reports before any click can leave the game. A later report would earn no trophy.
  useLayoutEffect(() => {
    if (match && match !== reported.current) report();
    reported.current = match;
  }, [match]);
}
