import { useEffect, useState } from "react";
import { isKeyForPage } from "../../kit/window/input-router";
import { BomberKeys, isBomberKey } from "../bomber-keys";

/** The keyboard's state, kept up to date while the screen is open. */
export function useBomberKeys(): BomberKeys {
  const [keys] = useState(() => new BomberKeys());
  useEffect(() => {
    const listening = new AbortController();
    const { signal } = listening;
    const onKeyDown = (event: KeyboardEvent) => {
      if (!isBomberKey(event.code) || isKeyForPage(event)) return;
      event.preventDefault();
      if (!event.repeat) keys.press(event.code);
    };
    addEventListener("keydown", onKeyDown, { signal });
    addEventListener("keyup", ({ code }) => keys.release(code), { signal });
    addEventListener("blur", () => keys.clear(), { signal });
    return () => listening.abort();
  }, [keys]);
  return keys;
}
