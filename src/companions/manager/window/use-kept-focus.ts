import { useEffect, useRef } from "react";
import { takeLostFocus } from "../../../ui/lost-focus";

/**
 * Gives back the focus that a change takes from the button which asked for it. Where the button goes with the change,
 * the name of its companion gets the focus, wherever that stands now: the element with the companion's id.
 */
export function useKeptFocus(isChanging: boolean): void {
  const asker = useRef<{ button: HTMLElement; petId?: string }>(null);
  useEffect(() => {
    if (isChanging) {
      const button = document.activeElement as HTMLElement;
      asker.current = { button, petId: button.closest<HTMLElement>("[data-companion]")?.dataset.companion };
    } else if (asker.current) {
      const { button, petId = "" } = asker.current;
      takeLostFocus(button.isConnected ? button : document.getElementById(petId));
    }
  }, [isChanging]);
}
