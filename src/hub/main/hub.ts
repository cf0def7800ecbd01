import { app, safeStorage } from "electron";
import type { Companions } from "../../companions/main/companions";
import type { NetworkSettings } from "../../shell/main/network-config";
import type { Shell } from "../../shell/main/shell";
import type { HubAuthStatus } from "../auth/auth-status";
import { HUB_COMPANION_CHANNELS, hubPageChannels } from "../channels";
import { HubCommandAdapter } from "../events/command-adapter";
import { DeskVisitPoll } from "../events/main/desk-visit-poll";
import { HubEventDelivery } from "../events/main/event-delivery";
import { HubPages } from "../web/main/hub-pages";
import { HubWindow } from "../web/main/hub-window";
import { HubConnection } from "./hub-connection";
import { hubCompanionHandlers } from "./hub-handlers";

/** The hub in the main process, joined to the windows, the pet and the sign-in state. Building it touches no file. */
export class Hub {
  readonly deskVisits: DeskVisitPoll;
  readonly #shell: Shell;
  readonly #companions: Companions;
  readonly #connection: HubConnection;
  readonly #pages: HubPages;
  readonly #commandAdapter = new HubCommandAdapter();
  readonly #delivery: HubEventDelivery;

  constructor(shell: Shell, companions: Companions, network: NetworkSettings) {
    const { actions, signIn, speech } = companions;
    this.#shell = shell;
    this.#companions = companions;
    this.#connection = new HubConnection({
      network,
      getStorageDirectory: () => app.getPath("userData"),
      safeStorage,
      openApproval: (authorization) => this.#pages.openHubApproval(authorization),
      onStatus: (status) => this.#handleHubAuthStatus(status),
    });
    const hubWindow = new HubWindow(shell.locale, () => this.#connection.authController.markApprovalClosed());
    this.#pages = new HubPages(this.#connection.configStore, hubWindow);
    this.#delivery = new HubEventDelivery(this.#commandAdapter, {
      tellWindows: (event) => shell.windows.push(HUB_COMPANION_CHANNELS.onHubCompanionServerEvent, event),
      play: (state) => void actions.playDispatched(state).catch(() => {}),
      showSpeechBubble: (text, durationMs) => speech.showSpeechBubble(text, durationMs),
      clearSpeechBubble: () => speech.clearSpeechBubble(),
    });
    this.deskVisits = new DeskVisitPoll({
      apiClient: this.#connection.apiClient,
      delivery: this.#delivery,
      mayPoll: () => signIn.isHubAuthenticated && !shell.appQuitting,
    });
  }

  /** Answers the pages, and vouches for the device from now on. Call before the login flow starts. */
  start(): void {
    const { apiClient, credentialStore } = this.#connection;
    this.#companions.signIn.connectHub({
      hasStoredCredential: async () => (await credentialStore.read()) !== null,
      isAcceptedByServer: async () => (await apiClient.getConnectionState()).authenticated,
      openContacts: () => this.#pages.openHubContacts(),
    });
    this.#answerChannels();
  }

  /** Call when the application quits. */
  stop(): void {
    this.#connection.authController.dispose();
    this.deskVisits.stop();
  }

  #answerChannels(): void {
    const { channels } = this.#shell;
    const pages = this.#pages;
    channels.answer(hubPageChannels, {
      openHubAccountLogin: () => pages.openHubLogin().then(() => true),
      openHubContactsForFriendSearch: (searchText) => pages.openHubContacts(searchText).then(() => true),
      copyCompanionInviteLink: () => pages.copyInviteLink(),
    });
    channels.answer(
      HUB_COMPANION_CHANNELS,
      hubCompanionHandlers({
        connection: this.#connection,
        commandAdapter: this.#commandAdapter,
        delivery: this.#delivery,
        openHubChat: (target) => pages.openHubChatWindow(target),
      }),
    );
  }

  #handleHubAuthStatus(status: HubAuthStatus): void {
    if (this.#shell.appQuitting) return;
    this.#shell.windows.push(HUB_COMPANION_CHANNELS.onHubCompanionAuthorizationStatus, status);
    this.#pages.followAuthStatus(status);
    this.#companions.signIn
      .handleHubAuthState(status.state)
      .catch((error) => console.warn("The sign-in state could not follow the hub:", error));
  }
}
