/*
 * Feeds the page's key events into one BomberKeys object, which stays the same across renders and
 * is read by the game at each step. The listeners share a signal, so one abort removes them all.
 */
import { useEffect, useState } from "react";
import { steeringCode } from "../../kit/steering-keys";
import { isKeyForPage } from "../../kit/window/input-router";
import { BomberKeys, isBomberKey } from "../bomber-keys";

/** The keyboard's state, kept up to date while the screen is open. */
export function useBomberKeys(): BomberKeys {
  const [keys] = useState(() => new BomberKeys());
  useEffect(() => {
    const listening = new AbortController();
    const { signal } = listening;
    const onKeyDown = (event: KeyboardEvent) => {
      const code = steeringCode(event.code);
      if (!isBomberKey(code) || isKeyForPage(event)) return;
      event.preventDefault();
      if (!event.repeat) keys.press(code);
    };
    addEventListener("keydown", onKeyDown, { signal });
    addEventListener("keyup", ({ code }) => keys.release(steeringCode(code)), { signal });
    // A key let go while the window lacks focus sends no keyup here and would otherwise count as
    // held.
    addEventListener("blur", () => keys.clear(), { signal });
    return () => listening.abort();
  }, [keys]);
  return keys;
}
