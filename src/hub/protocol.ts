import type { HubAuthStatus } from "./auth/auth-status";
import type { HubCompanionProfile } from "./records/people";

export const HUB_PROTOCOL_VERSION = 1;

export interface HubConnectionState {
  configured: true;
  authenticated: boolean;
  /** The API's origin. */
  endpoint: string;
  profile: HubCompanionProfile | null;
}

/** All that a page needs to begin with. */
export interface HubCompanionBootstrap extends HubConnectionState {
  protocolVersion: typeof HUB_PROTOCOL_VERSION;
  auth: HubAuthStatus;
  /** The time by the hub's clock, to which the times in its records belong. */
  hubNow: number;
}
