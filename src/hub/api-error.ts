import { Failure, type FailureRecord } from "../shell/failure";
import { clamp } from "../shell/numbers";
import { membersOf } from "../shell/records";
import type { HubTextKey } from "./hub-texts";

export type HubApiErrorCode =
  | "companion-update-required"
  | "friend-update-required"
  | "unauthorized"
  | "forbidden"
  | "not-found"
  | "rate-limited"
  | "server"
  | "network"
  | "invalid-response"
  | "not-authenticated";

const FAULTS: Partial<Record<HubApiErrorCode, FailureRecord["fault"]>> = {
  network: "connection",
  server: "service",
  "rate-limited": "service",
  "invalid-response": "service",
};

/** Every failure of a hub request. */
export class HubCompanionApiError extends Error {
  override readonly name = "HubCompanionApiError";

  constructor(
    readonly code: HubApiErrorCode,
    /** What the user is told. */
    readonly text: HubTextKey,
    /** The HTTP status of a refusal. */
    readonly status: number | null = null,
  ) {
    super(text);
  }
}

/** A failure with a sentence of the hub client's own. */
export class HubRejection extends Failure {
  constructor(
    override readonly code: HubTextKey,
    fault?: FailureRecord["fault"],
  ) {
    super(code, { fault });
  }
}

/** What the user may hear of an error: of a request its sentence alone, and of a foreign error nothing. */
export function hubRejectionOf(error: unknown): HubRejection | null {
  if (error instanceof HubCompanionApiError) return new HubRejection(error.text, FAULTS[error.code] ?? "user");
  return error instanceof HubRejection ? error : null;
}

export function hasErrorCode(error: unknown, ...codes: HubApiErrorCode[]): boolean {
  return error instanceof HubCompanionApiError && codes.includes(error.code);
}

/** Fails with "invalid-response" where a successful answer did not hold what it must. */
export function validAnswer<Value>(value: Value | null, message: HubTextKey): Value {
  if (value === null) throw new HubCompanionApiError("invalid-response", message);
  return value;
}

function refusalOf(status: number, bodyCode: unknown): [HubApiErrorCode, HubTextKey] {
  if (bodyCode === "companion_update_required") return ["companion-update-required", "companionUpdateRequired"];
  if (bodyCode === "friend_update_required") return ["friend-update-required", "friendUpdateRequired"];
  if (status === 401) return ["unauthorized", "unauthorized"];
  if (status === 403) return ["forbidden", "forbidden"];
  if (status === 404) return ["not-found", "notFound"];
  if (status === 429) return ["rate-limited", "rateLimited"];
  return ["server", status >= 500 ? "serverUnavailable" : "requestRefused"];
}

export function hubErrorForStatus(status: number, body: unknown): HubCompanionApiError {
  return new HubCompanionApiError(...refusalOf(status, membersOf(body).code), status);
}

export const RETRY_AFTER_MS = { shortest: 1000, longest: 600_000 };

/** The wait, in milliseconds, that a "Retry-After" header asks for in seconds or by a date. */
export function parseRetryAfter(header: string | null, now: number): number | null {
  if (!header?.trim()) return null;
  const seconds = Number(header);
  const waitMs = Number.isFinite(seconds) && seconds >= 0 ? Math.ceil(seconds * 1000) : Date.parse(header) - now;
  return Number.isNaN(waitMs) ? null : clamp(waitMs, RETRY_AFTER_MS.shortest, RETRY_AFTER_MS.longest);
}
