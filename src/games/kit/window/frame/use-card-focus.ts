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
    // A key that is still held from the game would press the button, by its repeats or as it is released.
    const ignoreHeldKey = (event: KeyboardEvent) => event.repeat && event.preventDefault();
    const element = button.current;
    element?.addEventListener("keydown", ignoreHeldKey);
    return () => element?.removeEventListener("keydown", ignoreHeldKey);
  }, []);
  return button;
}
