import { useEffect, useEffectEvent } from "react";
import { steeringCode } from "../steering-keys";
import { isKeyForPage } from "./input-router";

/**
 * Single key presses by their code, for a game that reads no input router: `{ KeyE: combo }`.
 * An arrow also counts as the letter key that steers that way. Auto-repeats don't count.
 */
export function useKeyPresses(actions: Readonly<Record<string, (() => void) | undefined>>): void {
  const onKeyDown = useEffectEvent((event: KeyboardEvent) => {
    const action = actions[event.code] ?? actions[steeringCode(event.code)];
    if (!action || isKeyForPage(event)) return;
    event.preventDefault();
    if (!event.repeat) action();
  });
  useEffect(() => {
    addEventListener("keydown", onKeyDown);
    return () => removeEventListener("keydown", onKeyDown);
  }, []);
}
