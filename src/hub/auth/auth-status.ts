import type { HubAuthState } from "../../companions/sign-in/login-state";
import type { HubTextKey } from "../hub-texts";

/** The device's sign-in at the hub. */
export interface HubAuthStatus {
  state: HubAuthState;
  /** Epoch ms: of the device code while it waits for approval, of the access token once connected. */
  expiresAt: number | null;
  /** The time until the hub is asked again. */
  retryAfterMs: number | null;
  message: HubTextKey | null;
}

export function authStatus(state: HubAuthState, details: Partial<Omit<HubAuthStatus, "state">> = {}): HubAuthStatus {
  return { state, expiresAt: null, retryAfterMs: null, message: null, ...details };
}

export const IDLE_HUB_AUTH_STATUS = authStatus("unavailable");

/** The status when the hub itself has just said whether it knows the device: its word counts. */
export function effectiveAuthStatus(status: HubAuthStatus, authenticated: boolean): HubAuthStatus {
  if (authenticated) return authStatus("connected", { expiresAt: status.expiresAt });
  return status.state === "connected" ? authStatus("expired", { message: "unauthorized" }) : status;
}
