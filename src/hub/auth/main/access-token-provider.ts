import { holdQuitFor } from "../../../shell/main/store/ordered-queue";
import { hasErrorCode } from "../../api-error";
import type { HubTokenGrant } from "../device-grant";
import type { HubCredential, HubCredentialStore } from "./credential-store";

/** An access token with no more than this left is renewed before it is used. */
export const ACCESS_TOKEN_REFRESH_MARGIN_MS = 2 * 60_000;

export type HubTokenInvalidationReason = "expired" | "refresh-failed";

export interface HubAccessTokenOptions {
  /** The hub has just refused `rejectedAccessToken`. */
  forceRefresh?: boolean;
  rejectedAccessToken?: string;
  /** A token that no refresh has helped: the credential goes if it still holds it. */
  invalidateRejectedAccessToken?: string;
}

export interface HubAccessTokenProviderOptions {
  credentialStore: HubCredentialStore;
  refreshAccessToken(refreshToken: string): Promise<HubTokenGrant>;
  onCredentialInvalidated(reason: HubTokenInvalidationReason): void;
  onCredentialRefreshed(expiresAt: number): void;
}

/** By this computer's clock, which may be wrong: only the hub's refusal ends a sign-in. */
const hasRefreshExpired = ({ refreshExpiresAt }: HubCredential) =>
  refreshExpiresAt !== null && refreshExpiresAt <= Date.now();

/** Hands every request its access token, and renews the pair of tokens when that is due. */
export class HubAccessTokenProvider {
  readonly #options: HubAccessTokenProviderOptions;
  #refreshInFlight: Promise<string | null> | null = null;

  constructor(options: HubAccessTokenProviderOptions) {
    this.#options = options;
  }

  /** Null when the device is not signed in. A refresh that can't reach the hub fails, and leaves the credential. */
  async getAccessToken(options: HubAccessTokenOptions = {}): Promise<string | null> {
    const { forceRefresh = false, rejectedAccessToken, invalidateRejectedAccessToken } = options;
    const credential = await this.#options.credentialStore.read();
    if (!credential) return null;

    const { accessToken, expiresAt } = credential;
    const refused = invalidateRejectedAccessToken ?? (forceRefresh ? rejectedAccessToken : undefined);
    // Another request has renewed it meanwhile.
    if (refused !== undefined && refused !== accessToken) return accessToken;
    if (invalidateRejectedAccessToken !== undefined) return this.#invalidate("refresh-failed", accessToken);

    const leftMs = (expiresAt ?? Number.POSITIVE_INFINITY) - Date.now();
    const isGood = leftMs > ACCESS_TOKEN_REFRESH_MARGIN_MS || (leftMs > 0 && hasRefreshExpired(credential));
    if (!forceRefresh && isGood) return accessToken;
    if (credential.refreshToken !== null) return this.#refreshOnce(accessToken);
    return forceRefresh ? this.#invalidate("expired", accessToken) : accessToken;
  }

  /** A refresh token is good for one use, so all callers share one refresh. */
  #refreshOnce(staleAccessToken: string): Promise<string | null> {
    this.#refreshInFlight ??= this.#refresh(staleAccessToken).finally(() => {
      this.#refreshInFlight = null;
    });
    // Once the hub has rotated the pair, the stored one is dead.
    void holdQuitFor(this.#refreshInFlight);
    return this.#refreshInFlight;
  }

  async #refresh(staleAccessToken: string): Promise<string | null> {
    const { credentialStore, refreshAccessToken, onCredentialRefreshed } = this.#options;
    const credential = await credentialStore.read();
    if (!credential?.refreshToken || credential.accessToken !== staleAccessToken)
      return credential?.accessToken ?? null;

    try {
      const grant = await refreshAccessToken(credential.refreshToken);
      if (!(await credentialStore.replaceIfCurrent(staleAccessToken, grant))) return await this.#storedToken();
      onCredentialRefreshed(grant.expiresAt);
      return grant.accessToken;
    } catch (error) {
      if (!hasErrorCode(error, "unauthorized", "forbidden")) throw error;
      return this.#invalidate(hasRefreshExpired(credential) ? "expired" : "refresh-failed", staleAccessToken);
    }
  }

  /** Returns the token that is stored afterwards: a credential that was replaced meanwhile is not deleted. */
  async #invalidate(reason: HubTokenInvalidationReason, accessToken: string): Promise<string | null> {
    if (!(await this.#options.credentialStore.clearIfCurrent(accessToken))) return this.#storedToken();
    this.#options.onCredentialInvalidated(reason);
    return null;
  }

  async #storedToken(): Promise<string | null> {
    return (await this.#options.credentialStore.read())?.accessToken ?? null;
  }
}
