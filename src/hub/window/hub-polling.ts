import { bridgeFor } from "../../shell/window/bridge-access";
import { hubChannels } from "../channels";
import type { HubSessionEvent } from "../records/sessions";

interface Polling {
  everyMs: number;
  /** Whether a pushed event is a reason to ask at once. */
  concerns(event: HubSessionEvent): boolean;
  ask(): void;
}

/** Asks the hub again and again while the page is visible, and when the user comes back to it, until `signal` aborts. */
export function pollHub({ everyMs, concerns, ask }: Polling, signal: AbortSignal): void {
  const askIfVisible = () => document.hidden || ask();
  const timer = setInterval(askIfVisible, everyMs);
  const unsubscribe = bridgeFor(hubChannels).onHubCompanionServerEvent((event) => concerns(event) && askIfVisible());
  addEventListener("focus", askIfVisible, { signal });
  document.addEventListener("visibilitychange", askIfVisible, { signal });
  signal.addEventListener("abort", () => {
    clearInterval(timer);
    unsubscribe();
  });
}
