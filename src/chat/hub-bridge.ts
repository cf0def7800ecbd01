import type { HUB_COMPANION_CHANNELS } from "../hub/channels";
import type { BridgeOf } from "../shell/channel-table";

/** The hub's API as a page has it. */
export type HubBridge = BridgeOf<typeof HUB_COMPANION_CHANNELS>;
