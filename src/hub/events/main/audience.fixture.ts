import { vi } from "vitest";
import { HubEventDelivery } from "./event-delivery";

/** The road of the hub's events, with listeners at its end in the place of the windows and the pet. */
export function listeningAudience(hubNow = () => Date.now()) {
  const audience = { tellWindows: vi.fn(), play: vi.fn(), showSpeechBubble: vi.fn(), clearSpeechBubble: vi.fn() };
  return { audience, delivery: new HubEventDelivery(audience, hubNow) };
}
