import { useEffect, useRef } from "react";

/**
 * A ref for a section whose controls are replaced from step to step. At each new step it takes the focus that a removed
 * button has dropped, so that the next Tab goes on from there.
 */
export function useFocusKeeper(step: string) {
  const section = useRef<HTMLElement>(null);
  const shownStep = useRef(step);
  useEffect(() => {
    if (step !== shownStep.current && document.activeElement === document.body) section.current?.focus();
    shownStep.current = step;
  }, [step]);
  return section;
}
