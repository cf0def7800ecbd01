import { EventEmitter } from "node:events";
import { app, type BrowserWindow } from "electron";
import type { Shell } from "../../../shell/main/shell";
import type { CompanionSettings } from "../../main/companion-settings";
import type { HubAuthState, LoginState } from "../login-state";

/** What the sign-in state needs of the hub client. */
export interface HubAccount {
  /** False too where there is no secure storage. */
  hasStoredCredential(): Promise<boolean>;
  /** Asks the server. It fails when the server can't be reached. */
  isAcceptedByServer(): Promise<boolean>;
}

/** Whether the user is signed in to the hub or goes on without it; until one holds, only the welcome window shows. */
export class SignIn extends EventEmitter<{ changed: [] }> {
  readonly #shell: Shell;
  readonly #settings: CompanionSettings;
  readonly #hub: HubAccount;
  #loginState: LoginState = "checking";
  /** The windows that come back with the pet. */
  #hidden: BrowserWindow[] = [];

  constructor(shell: Shell, settings: CompanionSettings, hub: HubAccount) {
    super();
    this.#shell = shell;
    this.#settings = settings;
    this.#hub = hub;

    shell.windows.onOpened("welcome", (window) => {
      const isGivenUp = () => !shell.appQuitting && !this.isLoggedInOrLocal;
      window.on("close", (event) => {
        if (!isGivenUp() || settings.hasLocalModeChoice) return;
        // The hidden pet window would keep the application alive with nothing to see.
        event.preventDefault();
        app.quit();
      });
      // Whoever has used the companion without the hub before has only turned the sign-in down.
      window.on("closed", () => {
        if (isGivenUp() && settings.hasLocalModeChoice) void this.enterLocalMode();
      });
    });
  }

  get state(): LoginState {
    return this.#loginState;
  }

  get isLoggedInOrLocal(): boolean {
    return this.#loginState === "local" || this.isHubAuthenticated;
  }

  get isHubAuthenticated(): boolean {
    return this.#loginState === "authenticated";
  }

  /** Completes when the state is decided. A stored credential is trusted at once, and checked with the server after. */
  async startLoginFlow(): Promise<void> {
    this.#loginState = "checking";
    this.#shell.petWindow.ensureWindow().hide();
    if (await this.#hub.hasStoredCredential().catch(() => false)) {
      this.#enterCompanionship("authenticated");
      void this.#signOutUnless((hub) => hub.isAcceptedByServer());
    } else if (this.#settings.hasLocalModeChoice) {
      await this.enterLocalMode();
    } else {
      this.enterNeedsLogin();
    }
  }

  enterNeedsLogin(): void {
    const { windows } = this.#shell;
    this.#loginState = "needs-login";
    const others = (["conversation", "friends", "controlPanel"] as const).flatMap((role) => windows.get(role) ?? []);
    const inSight = others.filter((window) => window.isVisible());
    for (const window of [windows.get("pet"), ...inSight]) window?.hide();
    this.#hidden.push(...inSight);
    windows.show("welcome");
    this.emit("changed");
  }

  /** The state changes at once; it completes when the choice is written down. */
  enterLocalMode(): Promise<void> {
    const written = this.#settings.markLocalModeChosen();
    this.#enterCompanionship("local");
    return written;
  }

  /** Call with every status of the hub's device authorization. */
  async handleHubAuthState(state: HubAuthState): Promise<void> {
    // Every renewed token is "connected" again, and must not bring back a pet that the user has hidden.
    if (state === "connected" && !this.isHubAuthenticated) this.#enterCompanionship("authenticated");
    if (state === "connected" || state === "needs-approval") return;
    // The others are also said of an approval that came to nothing, during which the old credential may have gone.
    await this.#signOutUnless((hub) => hub.hasStoredCredential());
  }

  /** Brings the pet into view where the state allows it, and the welcome window where a sign-in is due. */
  showPetWindow(): boolean {
    if (this.isLoggedInOrLocal) return this.#shell.petWindow.reveal();
    if (this.#loginState === "needs-login") this.#shell.windows.show("welcome");
    return false;
  }

  /** Call when the user asks for the companion again. A pet window that was closed is created anew. */
  async reopen(): Promise<void> {
    if (this.#shell.appQuitting) return;
    if (!this.showPetWindow() && this.isLoggedInOrLocal) await this.startLoginFlow();
  }

  #enterCompanionship(state: "local" | "authenticated"): void {
    const { windows, petWindow } = this.#shell;
    // The state first, or the welcome window would take its closing for the user's giving up.
    this.#loginState = state;
    petWindow.ensureWindow();
    windows.get("welcome")?.close();
    petWindow.reveal();
    for (const window of this.#hidden.splice(0)) if (!window.isDestroyed()) window.showInactive();
    if (this.#settings.shouldShowOnboarding) {
      void this.#settings.markOnboardingShown();
      windows.show("onboarding");
    }
    this.emit("changed");
  }

  /** Ends a hub sign-in only on a clear no: whoever is offline stays signed in. */
  async #signOutUnless(holds: (hub: HubAccount) => Promise<boolean>): Promise<void> {
    if (!this.isHubAuthenticated) return;
    const stillHolds = await holds(this.#hub).catch(() => true);
    if (!stillHolds && this.isHubAuthenticated && !this.#shell.appQuitting) this.enterNeedsLogin();
  }
}
