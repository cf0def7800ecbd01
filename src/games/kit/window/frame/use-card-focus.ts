import { useEffect, useRef } from "react";
import { displayClock } from "../../../../shell/window/display-clock";

/** Gives a card's main button the keyboard after a delay, unless a dialog or another window has it. */
export function useCardFocus(delayMs: number) {
  const button = useRef<HTMLButtonElement>(null);
  useEffect(() => {
    const focus = () => document.hasFocus() && button.current?.focus({ preventScroll: true });
    return displayClock.after(delayMs, focus);
  }, [delayMs]);
  useEffect(() => {
    // A key that was down before goes on repeating, and would press the button: at once, or as it is let go.
    const ignoreHeldKey = (event: KeyboardEvent) => event.repeat && event.preventDefault();
    const element = button.current;
    element?.addEventListener("keydown", ignoreHeldKey);
    return () => element?.removeEventListener("keydown", ignoreHeldKey);
  }, []);
  return button;
}
