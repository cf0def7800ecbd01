import { useEffect, useEffectEvent } from "react";
import type { PlayerId } from "../../../host/session/participants";
import { useFrameLoop } from "../use-frame-loop";
import { useInputRouter } from "../use-input-router";

const NOBODY: readonly PlayerId[] = [];

/** P and R, and the buttons for them on a gamepad. */
export function useControlKeys({ onPause, onRestart }: { onPause(): void; onRestart?(): void }): void {
  const router = useInputRouter(NOBODY);
  const read = useEffectEvent(() => {
    const frame = router.current?.sampleFrame();
    if (frame?.restartPressed) onRestart?.();
    else if (frame?.pausePressed) onPause();
  });
  // Keys are read as they are pressed. Gamepads send no events for their buttons, so they are read in every frame.
  useEffect(() => {
    addEventListener("keydown", read, { capture: true });
    return () => removeEventListener("keydown", read, { capture: true });
  }, []);
  useFrameLoop(() => read());
}
