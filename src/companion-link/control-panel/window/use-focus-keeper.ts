import { useEffect, useRef } from "react";

/**
 * A ref for a section whose controls are replaced from step to step. At each new step it takes the focus that a removed
 * button of its own has dropped, so that the next Tab goes on from there.
 */
export function useFocusKeeper(step: string) {
  const section = useRef<HTMLElement>(null);
  const shownStep = useRef(step);
  const hadFocus = useRef(false);
  useEffect(() => {
    const noteFocus = ({ target }: FocusEvent) => {
      hadFocus.current = section.current?.contains(target as Node) ?? false;
    };
    addEventListener("focusin", noteFocus);
    return () => removeEventListener("focusin", noteFocus);
  }, []);
  useEffect(() => {
    const isDropped = hadFocus.current && document.activeElement === document.body;
    // The user may be looking at another part of the panel when a friend leaves.
    if (step !== shownStep.current && isDropped) section.current?.focus({ preventScroll: true });
    shownStep.current = step;
  }, [step]);
  return section;
}
