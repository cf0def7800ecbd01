import { useEffectEvent, useLayoutEffect, useRef } from "react";
import type { GameSettlement } from "../../game-props";

/** Reports each match once, as soon as it is decided. `settlement` is null until then. */
export function useSettlementReport(
  settlement: GameSettlement | null,
  onSettlement: ((settlement: GameSettlement) => void) | undefined,
): void {
  const isDecided = settlement !== null;
  const isReported = useRef(false);
  const report = useEffectEvent(() => settlement && onSettlement?.(settlement));
  // A layout effect reports before any click can leave the game. A later report would earn no trophy.
  useLayoutEffect(() => {
    if (isDecided && !isReported.current) report();
    isReported.current = isDecided;
  }, [isDecided]);
}
