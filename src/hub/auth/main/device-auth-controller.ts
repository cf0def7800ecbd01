import { isDeepStrictEqual } from "node:util";
import { logFor } from "../../../shell/log";
import { hubRejectionOf } from "../../api-error";
import type { HubTextKey } from "../../hub-texts";
import type { HubCompanionApiClient } from "../../main/api-client";
import { authStatus, type HubAuthStatus, IDLE_HUB_AUTH_STATUS } from "../auth-status";
import type { HubDeviceAuthorization } from "../device-grant";
import type { HubCredentialStore } from "./credential-store";

const log = logFor("hub");

const NO_SECURE_STORAGE = authStatus("unavailable", { message: "secureStorageUnavailable" });

interface HubPendingAuthorization extends Pick<HubDeviceAuthorization, "deviceCode" | "expiresAt" | "intervalMs"> {
  isPageClosed?: boolean;
}

export interface HubDeviceAuthOptions {
  apiClient: Pick<HubCompanionApiClient, "startDeviceAuthorization" | "pollDeviceAuthorization">;
  credentialStore: Pick<HubCredentialStore, "isAvailable" | "getOrCreateDevicePublicKey" | "read" | "save">;
  deviceName: string;
  /** Shows the page on which the user approves this device. */
  openApproval(authorization: HubDeviceAuthorization): Promise<void>;
  /** Told every change. */
  onStatus(status: HubAuthStatus): void;
}

const describeAuthError = (error: unknown): HubTextKey => hubRejectionOf(error)?.code ?? "signInUnavailable";

/** Signs the device in: the user approves it on a page of the hub, while the hub is polled for the outcome. */
export class HubDeviceAuthController {
  readonly #options: HubDeviceAuthOptions;
  #status = IDLE_HUB_AUTH_STATUS;
  /** Whatever arrives for another one than this is out of date, and dropped. */
  #pending: HubPendingAuthorization | null = null;
  #pollTimer: NodeJS.Timeout | undefined;
  #startInFlight: Promise<HubAuthStatus> | null = null;

  constructor(options: HubDeviceAuthOptions) {
    this.#options = options;
  }

  /** Brings the status up to date without asking the hub. It fails only when the credential can't be read. */
  async getStatus(): Promise<HubAuthStatus> {
    if (this.#pending) {
      if (this.#pending.expiresAt <= Date.now()) this.#finish(authStatus("expired"));
    } else {
      const stored = await this.#storedStatus();
      if (!this.#pending) this.#setStatus(stored);
    }
    return this.#status;
  }

  /** Begins anew, unless a start is under way. Its failures are statuses. */
  start(): Promise<HubAuthStatus> {
    this.#startInFlight ??= this.#startAuthorization()
      .catch((error) => this.#finish(authStatus("error", { message: describeAuthError(error) })))
      .then(() => {
        this.#startInFlight = null;
        return this.#status;
      });
    return this.#startInFlight;
  }

  /** Drops the pending authorization without a word. */
  dispose(): void {
    clearTimeout(this.#pollTimer);
    this.#pending = null;
  }

  /** The polling goes on, since the user may have approved a moment ago; the status invites a new start meanwhile. */
  markApprovalClosed(): void {
    if (!this.#pending) return;
    this.#pending.isPageClosed = true;
    this.#setStatus({ ...this.#status, message: "approvalClosed" });
  }

  markCredentialExpired(message: HubTextKey = "signInLost"): void {
    if (!this.#pending) this.#setStatus(authStatus("expired", { message }));
  }

  markCredentialRefreshed(expiresAt: number): void {
    if (!this.#pending && expiresAt > Date.now()) this.#setStatus(authStatus("connected", { expiresAt }));
  }

  async #storedStatus(): Promise<HubAuthStatus> {
    const { credentialStore } = this.#options;
    if (!(await credentialStore.isAvailable())) return NO_SECURE_STORAGE;
    const credential = await credentialStore.read();
    // The user should still see why.
    if (!credential) return ["error", "expired"].includes(this.#status.state) ? this.#status : IDLE_HUB_AUTH_STATUS;
    if (credential.expiresAt === null) return authStatus("unavailable", { message: "legacyCredential" });
    // One that has run out can still be renewed, unless the hub refuses.
    return authStatus("connected", { expiresAt: credential.expiresAt });
  }

  async #startAuthorization(): Promise<void> {
    const { apiClient, credentialStore, deviceName, openApproval } = this.#options;
    this.dispose();
    if (!(await credentialStore.isAvailable())) return this.#setStatus(NO_SECURE_STORAGE);

    const deviceKey = await credentialStore.getOrCreateDevicePublicKey();
    const authorization = await apiClient.startDeviceAuthorization(deviceName, deviceKey);
    const { expiresAt, intervalMs } = authorization;
    if (expiresAt <= Date.now()) return this.#setStatus(authStatus("expired", { expiresAt }));

    this.#pending = authorization;
    this.#setStatus(authStatus("needs-approval", { expiresAt, retryAfterMs: intervalMs }));
    // Before the page: one stalled picture can keep that from ever finishing its load.
    this.#schedulePoll(authorization, intervalMs);
    await openApproval(authorization);
  }

  /** The next poll is armed only when the one before has ended, so the polls of one code never overlap. */
  #schedulePoll(pending: HubPendingAuthorization, delayMs: number): void {
    if (pending !== this.#pending) return;
    const leftMs = pending.expiresAt - Date.now();
    this.#pollTimer =
      delayMs < leftMs
        ? setTimeout(() => this.#pollOnce(pending), delayMs)
        : setTimeout(() => this.#finish(authStatus("expired")), Math.max(0, leftMs));
  }

  async #pollOnce(pending: HubPendingAuthorization): Promise<void> {
    const { apiClient, credentialStore } = this.#options;
    try {
      const result = await apiClient.pollDeviceAuthorization(pending.deviceCode);
      if (pending !== this.#pending) return;
      switch (result.status) {
        case "pending":
          return this.#keepWaiting(pending, result.retryAfterMs ?? pending.intervalMs, null);
        case "expired":
          return this.#finish(authStatus("expired"));
        case "denied":
          return this.#finish(authStatus("error", { message: "approvalDenied" }));
        case "approved":
          await credentialStore.save(result);
          if (pending === this.#pending) this.#finish(authStatus("connected", { expiresAt: result.expiresAt }));
      }
    } catch (error) {
      if (pending === this.#pending) this.#keepWaiting(pending, pending.intervalMs, describeAuthError(error));
    }
  }

  #keepWaiting(pending: HubPendingAuthorization, retryAfterMs: number, trouble: HubTextKey | null): void {
    const message = pending.isPageClosed ? "approvalClosed" : trouble;
    this.#setStatus(authStatus("needs-approval", { expiresAt: pending.expiresAt, retryAfterMs, message }));
    this.#schedulePoll(pending, retryAfterMs);
  }

  #finish(status: HubAuthStatus): void {
    this.dispose();
    this.#setStatus(status);
  }

  #setStatus(status: HubAuthStatus): void {
    if (isDeepStrictEqual(status, this.#status)) return;
    this.#status = status;
    try {
      this.#options.onStatus(status);
    } catch (error) {
      log.warn("The hub's sign-in status could not be acted on:", error);
    }
  }
}
