import { type RefObject, useEffect, useRef } from "react";
import type { PlayerId } from "../../host/session/participants";
import { BrowserGameInputRouter } from "./input-router";

const USER: readonly PlayerId[] = ["p1"];

/** A router for as long as the screen is open. `enabledPlayers` must stay the same list. */
export function useInputRouter(enabledPlayers = USER): RefObject<BrowserGameInputRouter | null> {
  const router = useRef<BrowserGameInputRouter>(null);
  useEffect(() => {
    const created = new BrowserGameInputRouter(window, { enabledPlayers });
    router.current = created;
    return () => created.dispose();
  }, [enabledPlayers]);
  return router;
}
