/*
 * Gives a test the bridge that a page would call, without windows or IPC between them. Each method
 * shapes its arguments by the channel table and then runs the real handler of a signed-in device.
 */
import { vi } from "vitest";
import type { HubStandIn } from "../../../services/hub/stand-in";
import type { BridgeOf, RequestRow } from "../../shell/channel-table";
import { HUB_COMPANION_CHANNELS } from "../channels";
import { listeningAudience } from "../events/main/audience.fixture";
import { signedInDevice } from "./hub-connection.fixture";
import { hubCompanionHandlers } from "./hub-handlers";

/** The hub's methods as a signed-in account's page has them: through the real handlers and client to a stand-in. */
export async function hubPageOf(name: "mika" | "noor", hub: HubStandIn) {
  const connection = await signedInDevice(name, { hub });
  const openHubChat = vi.fn(async () => {});
  const handlers = hubCompanionHandlers({ connection, ...listeningAudience(), openHubChat });
  const methods = Object.entries(handlers).map(([method, handle]) => {
    // A channel without a `shape` takes its first argument as the payload and ignores the rest
    // there.
    const { shape = (first) => first }: RequestRow = HUB_COMPANION_CHANNELS[method as keyof typeof handlers];
    // The async wrapper makes an error thrown while shaping a rejected promise, so callers handle
    // failures in one way.
    return [method, async (...values: unknown[]) => handle(shape(...values), { role: "pet", values })];
  });
  return { bridge: Object.fromEntries(methods) as BridgeOf<typeof HUB_COMPANION_CHANNELS>, openHubChat };
}
