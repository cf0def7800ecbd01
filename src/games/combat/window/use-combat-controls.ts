/*
 * Connects the window's keyboard to one CombatControls object, which lives as long as the
 * component. Key events only press and release controls there; the frame loop samples them later.
 */
import { useEffect, useState } from "react";
import { steeringCode } from "../../kit/steering-keys";
import { isKeyForPage } from "../../kit/window/input-router";
import { COMBAT_CONTROLS, COMBAT_KEY_BINDINGS, CombatControls } from "../combat-controls";

const controlOf = ({ code }: KeyboardEvent) =>
  COMBAT_CONTROLS.find((control) => COMBAT_KEY_BINDINGS[control] === steeringCode(code));

/** The player's controls, with the keyboard connected. */
export function useCombatControls(): CombatControls {
  const [controls] = useState(() => new CombatControls());
  useEffect(() => {
    const listening = new AbortController();
    const { signal } = listening;
    const onKeyDown = (event: KeyboardEvent) => {
      const control = controlOf(event);
      if (!control || isKeyForPage(event)) return;
      event.preventDefault();
      // A held key sends repeated events. They are kept from the page as well, but count as one
      // press.
      if (!event.repeat) controls.press(control, "keys");
      // A button of the equipment may still have the focus, and would take Space from the guard.
      if (event.target instanceof HTMLButtonElement && event.target.closest("[data-gear]")) event.target.blur();
    };
    // Unlike a press, a release is taken even if the key is now meant for the page, or the control
    // would stay held.
    const onKeyUp = (event: KeyboardEvent) => {
      const control = controlOf(event);
      if (control) controls.release(control, "keys");
    };
    addEventListener("keydown", onKeyDown, { signal });
    addEventListener("keyup", onKeyUp, { signal });
    // The key-up is not delivered here once the window has lost the focus, so everything is let
    // go.
    addEventListener("blur", () => controls.releaseAll(), { signal });
    return () => listening.abort();
  }, [controls]);
  return controls;
}
