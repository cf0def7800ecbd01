import type { BridgeOf, ChannelTable } from "../channel-table";
import { Failure, type FailureRecord } from "../failure";

type Methods = Record<string, (...args: unknown[]) => unknown>;

const bridges = new WeakMap<ChannelTable, Methods>();

const desktopBridge = () => (window as unknown as { DesktopBridge: Methods }).DesktopBridge;

/** The bridge rejects with a plain record, which becomes an error again on the page's side. */
async function ask(method: string, args: unknown[]): Promise<unknown> {
  try {
    return await desktopBridge()[method]!(...args);
  } catch (failure) {
    const { code, ...details } = failure as FailureRecord;
    throw new Failure(code, details);
  }
}

function bridgeTo(table: ChannelTable): Methods {
  const methods = Object.entries(table).map(([method, { mode }]) => [
    method,
    mode === "invoke" ? (...args: unknown[]) => ask(method, args) : desktopBridge()[method],
  ]);
  return Object.fromEntries(methods);
}

/** The page's `DesktopBridge`, seen through one subsystem's channel table: `bridgeFor(profileChannels).getPetProfiles()`. */
export function bridgeFor<Table extends ChannelTable>(table: Table): BridgeOf<Table> {
  const bridge = bridges.get(table) ?? bridgeTo(table);
  bridges.set(table, bridge);
  return bridge as BridgeOf<Table>;
}
