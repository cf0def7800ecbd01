import { useEffect, useEffectEvent } from "react";
import { isKeyForPage } from "./input-router";

/**
 * Single key presses by their code, for a game that reads no input router: `{ KeyR: restart, KeyP: togglePause }`.
 * Auto-repeats and the system's shortcuts don't count.
 */
export function useKeyPresses(actions: Readonly<Record<string, (() => void) | undefined>>): void {
  const onKeyDown = useEffectEvent((event: KeyboardEvent) => {
    const action = actions[event.code];
    if (!action || event.ctrlKey || event.metaKey || event.altKey || isKeyForPage(event)) return;
    event.preventDefault();
    if (!event.repeat) action();
  });
  useEffect(() => {
    addEventListener("keydown", onKeyDown);
    return () => removeEventListener("keydown", onKeyDown);
  }, []);
}
