import { NO_ERROR, type StatusError } from "../link-failure";

export const LIVE_REQUEST_TIMEOUT_MS = 30_000;
export const LIVE_NEGOTIATION_TIMEOUT_MS = 15_000;
/** How long a viewer that has stopped waits for the sharer to say so too. */
export const LIVE_STOP_TIMEOUT_MS = 5000;

export type LiveSharePhase =
  "idle" | "request-sent" | "awaiting-consent" | "negotiating" | "streaming" | "stopping" | "ended" | "error";

export type LiveShareRole = "viewer" | "sharer";

/** A share that is over keeps its role, ids and error until the next one begins. */
export interface LocalLiveShareStatus extends StatusError {
  phase: LiveSharePhase;
  role: LiveShareRole | null;
  sessionId: string | null;
  /** Made by the viewer. */
  requestId: string | null;
  /** Made by the sharer when it accepts, together with `epoch`. */
  liveId: string | null;
  epoch: string | null;
  /** The deadline of the phase. */
  expiresAt: number | null;
}

export const IDLE_LIVE_SHARE_STATUS: Readonly<LocalLiveShareStatus> = {
  phase: "idle",
  role: null,
  sessionId: null,
  requestId: null,
  liveId: null,
  epoch: null,
  expiresAt: null,
  ...NO_ERROR,
};

export const isLiveShareSettled = (phase: LiveSharePhase) => phase === "idle" || phase === "ended" || phase === "error";

/** Whether the share has been accepted and is not over yet. */
export const isLiveShareActive = (phase: LiveSharePhase) =>
  phase === "negotiating" || phase === "streaming" || phase === "stopping";
