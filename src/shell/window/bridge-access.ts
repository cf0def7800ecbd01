import type { BridgeOf, ChannelTable } from "../channel-table";

/** The page's `DesktopBridge`, seen through one subsystem's channel table: `bridgeFor(profileChannels).getPetProfiles()`. */
export function bridgeFor<Table extends ChannelTable>(_table: Table): BridgeOf<Table> {
  return (window as unknown as { DesktopBridge: BridgeOf<Table> }).DesktopBridge;
}
