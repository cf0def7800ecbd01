import { vi } from "vitest";
import { HubCommandAdapter } from "../command-adapter";
import { HubEventDelivery } from "./event-delivery";

/** The road of the hub's events, with listeners at its end in the place of the windows and the pet. */
export function listeningAudience(hubNow = () => Date.now()) {
  const audience = { tellWindows: vi.fn(), play: vi.fn(), showSpeechBubble: vi.fn(), clearSpeechBubble: vi.fn() };
  const commandAdapter = new HubCommandAdapter();
  return { audience, commandAdapter, delivery: new HubEventDelivery(commandAdapter, audience, hubNow) };
}
