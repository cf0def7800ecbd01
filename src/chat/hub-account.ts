import type { HubAuthStatus } from "../hub/auth/auth-status";
import { hubTexts } from "../hub/hub-texts";
import type { HubCompanionProfile, HubContact } from "../hub/records/people";
import { failureText } from "../shell/failure";
import { StateStore } from "../shell/state-store";
import type { LocaleRow } from "../shell/texts";
import { accountTexts } from "./account-texts";
import type { HubBridge } from "./hub-bridge";

export interface HubAccountState {
  phase: "loading" | "needs-authorization" | "error" | "ready";
  profile: HubCompanionProfile | null;
  contacts: HubContact[];
  /** What there is to say about the last load or sign-in. */
  message: LocaleRow | null;
  isStartingSignIn: boolean;
}

function statusText({ state, message }: HubAuthStatus): LocaleRow {
  if (message) return hubTexts[message];
  if (state === "needs-approval") return accountTexts.authOpened;
  return state === "expired" ? accountTexts.authExpired : accountTexts.authFailed;
}

/** Who is signed in to the hub, and with which friends. None of its methods rejects. */
export class HubAccount extends StateStore<HubAccountState> {
  readonly #hub: HubBridge;
  #newestLoad = 0;

  constructor(hub: HubBridge) {
    super({ phase: "loading", profile: null, contacts: [], message: null, isStartingSignIn: false });
    this.#hub = hub;
  }

  async load(): Promise<void> {
    this.set({ phase: "loading", message: null });
    await this.#read();
  }

  /** Brings the friends up to date, or the account back after a failed load. What is shown stays until that succeeds. */
  async refresh(): Promise<void> {
    if (this.state.phase === "error") return this.#read();
    if (this.state.phase !== "ready") return;
    const load = this.#newestLoad;
    const contacts = await this.#hub.listHubCompanionContacts().catch(() => null);
    if (contacts && load === this.#newestLoad) this.set({ contacts });
  }

  async signIn(): Promise<void> {
    if (this.state.isStartingSignIn) return;
    this.set({ isStartingSignIn: true, message: null });
    try {
      const status = await this.#hub.startHubCompanionAuthorization();
      if (status.state === "connected") await this.load();
      else this.set({ message: statusText(status) });
    } catch (failure) {
      this.set({ message: failureText(failure, hubTexts, accountTexts.authStartFailed) });
    }
    this.set({ isStartingSignIn: false });
  }

  /** Every renewed token is pushed as "connected" too, so a chat in use is not taken off the screen for it. */
  async followSignIn(status: HubAuthStatus): Promise<void> {
    if (status.state === "connected") await (this.state.phase === "ready" ? this.#read() : this.load());
    else if (status.state !== "unavailable") this.set({ message: statusText(status) });
  }

  async #read(): Promise<void> {
    const load = ++this.#newestLoad;
    try {
      const { authenticated, profile } = await this.#hub.getHubCompanionBootstrap();
      const isSignedIn = authenticated && profile !== null;
      const contacts = isSignedIn ? await this.#hub.listHubCompanionContacts() : [];
      if (load !== this.#newestLoad) return;
      this.set({ phase: isSignedIn ? "ready" : "needs-authorization", profile, contacts, message: null });
    } catch (failure) {
      if (load !== this.#newestLoad || this.state.phase === "ready") return;
      this.set({ phase: "error", message: failureText(failure, hubTexts, accountTexts.syncAccountFailed) });
    }
  }
}
