import { bridgeFor } from "../../shell/window/bridge-access";
import { hubChannels } from "../channels";
import type { HubSessionEvent } from "../records/sessions";

interface Polling {
  everyMs: number;
  ask(): void;
  /** Hears of the events that the main process pushes meanwhile. */
  onEvent?(event: HubSessionEvent): void;
}

/** Asks the hub again and again while the page is visible, and when the user comes back to it, until `signal` aborts. */
export function pollHub({ everyMs, ask, onEvent }: Polling, signal: AbortSignal): void {
  const askIfVisible = () => document.hidden || ask();
  const timer = setInterval(askIfVisible, everyMs);
  const unsubscribe = bridgeFor(hubChannels).onHubCompanionServerEvent((event) => document.hidden || onEvent?.(event));
  addEventListener("focus", askIfVisible, { signal });
  document.addEventListener("visibilitychange", askIfVisible, { signal });
  signal.addEventListener("abort", () => {
    clearInterval(timer);
    unsubscribe();
  });
}
