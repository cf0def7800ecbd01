import { useEffect, useEffectEvent } from "react";
import { displayClock } from "../../../shell/window/display-clock";

/** Calls the newest `onFrame` before every frame of the display, while `running`. The first frame has 0 elapsed. */
export function useFrameLoop(onFrame: (elapsedMs: number, nowMs: number) => void, running = true): void {
  const frame = useEffectEvent(onFrame);
  useEffect(() => {
    if (!running) return;
    let previousMs: number | undefined;
    let cancel = displayClock.nextFrame(function tick(nowMs) {
      cancel = displayClock.nextFrame(tick);
      const elapsedMs = nowMs - (previousMs ?? nowMs);
      previousMs = nowMs;
      frame(elapsedMs, nowMs);
    });
    return () => cancel();
  }, [running]);
}
