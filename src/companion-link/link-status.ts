/** The controller (A) drives the other desktop's companion and may watch it; the receiver (B) is driven and shares. */
export const COMPANION_ROLES = ["controller", "receiver"] as const;
export type CompanionRole = (typeof COMPANION_ROLES)[number];

export const peerRoleOf = (role: CompanionRole | null): CompanionRole | null =>
  role && (role === "controller" ? "receiver" : "controller");

/** "loopback" links two instances on one computer; "remote" goes through the relay. */
export type NetworkMode = "loopback" | "remote";

export type CompanionLinkPhase = "idle" | "hosting" | "connecting" | "connected" | "error";

export interface LocalDevCompanionStatus {
  phase: CompanionLinkPhase;
  role: CompanionRole | null;
  sessionId: string | null;
  /** What a receiver shows to its partner. */
  sessionCode: string | null;
  peerConnected: boolean;
  /** The message of the last failure. */
  error: string | null;
  /** This field and those below are there only with a relay. */
  transport?: "remote";
  /** The code of `error`. */
  errorCode?: string | null;
  deviceId?: string | null;
  peerDeviceId?: string | null;
  peerDeviceName?: string | null;
  pairingExpiresAt?: number | null;
}

export const IDLE_LINK_STATUS: Readonly<LocalDevCompanionStatus> = {
  phase: "idle",
  role: null,
  sessionId: null,
  sessionCode: null,
  peerConnected: false,
  error: null,
};

/** The session in which this desktop has the role and its peer is present; else null. */
export function connectedSessionAs(role: CompanionRole, status: LocalDevCompanionStatus): string | null {
  return status.role === role && status.phase === "connected" && status.peerConnected ? status.sessionId : null;
}
