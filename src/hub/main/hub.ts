import { gameDisplayName } from "../../companions/games/desktop-games";
import type { Companions } from "../../companions/main/companions";
import { logFor } from "../../shell/log";
import type { Shell } from "../../shell/main/shell";
import type { HubAuthStatus } from "../auth/auth-status";
import { HUB_COMPANION_CHANNELS, hubPageChannels } from "../channels";
import { invitationTexts } from "../events/invitation-texts";
import { DeskVisitPoll } from "../events/main/desk-visit-poll";
import { type HubEventAudience, HubEventDelivery } from "../events/main/event-delivery";
import { InvitationNews } from "../events/main/invitation-news";
import type { HubDevice } from "./hub-device";
import { hubCompanionHandlers } from "./hub-handlers";

const log = logFor("hub");

/** The hub in the main process, joined to the windows, the pet and the sign-in state. Building it touches no file. */
export class Hub {
  readonly deskVisits: DeskVisitPoll;
  readonly #shell: Shell;
  readonly #companions: Companions;
  readonly #device: HubDevice;
  readonly #delivery: HubEventDelivery;

  constructor(shell: Shell, companions: Companions, device: HubDevice) {
    const { actions, signIn, speech } = companions;
    const { apiClient } = device.connection;
    this.#shell = shell;
    this.#companions = companions;
    this.#device = device;
    const audience: HubEventAudience = {
      tellWindows: (event) => shell.windows.push(HUB_COMPANION_CHANNELS.onHubCompanionServerEvent, event),
      play: (state) =>
        void actions.playDispatched(state).catch((error) => log.warn("A friend's action could not be played:", error)),
      showSpeechBubble: (text, durationMs) => speech.showSpeechBubble(text, durationMs),
      clearSpeechBubble: () => speech.clearSpeechBubble(),
    };
    this.#delivery = new HubEventDelivery(audience, () => apiClient.hubNow);
    const invitations = new InvitationNews(({ friend, gameId }, count) => {
      // The bubble belongs to the companion, who may be hidden, or away while its window is a game's board.
      if (!shell.petWindow.isCompanionInSight) return false;
      const game = gameDisplayName(shell.locale.currentLocale, gameId);
      const row = invitationTexts[count === 1 ? "invited" : "invitedOften"];
      return speech.tellNews(shell.locale.localize(row, { friend, game, count }));
    });
    this.deskVisits = new DeskVisitPoll({
      apiClient,
      delivery: this.#delivery,
      mayPoll: () => signIn.isHubAuthenticated && !shell.appQuitting,
      onSessions: (...news) => invitations.follow(...news),
    });
  }

  /** Answers the pages, and lets the sign-in state follow the hub. Call before the login flow starts. */
  start(): void {
    this.#device.on("status", (status) => this.#handleHubAuthStatus(status));
    this.#answerChannels();
  }

  /** Call when the application quits. */
  stop(): void {
    this.#device.connection.authController.dispose();
    this.deskVisits.stop();
  }

  #answerChannels(): void {
    const { channels, windows } = this.#shell;
    const pages = this.#device.pages;
    channels.answer(hubPageChannels, {
      openHubAccountLogin: () => pages.openHubLogin().then(() => true),
      openHubContactsForFriendSearch: async (searchText): Promise<true> => {
        await pages.openHubContacts(searchText);
        // It floats with the pet that it belongs to, and would cover the friends who were found.
        windows.get("inviteFriends")?.close();
        return true;
      },
      copyCompanionInviteLink: () => pages.copyInviteLink(),
    });
    channels.answer(
      HUB_COMPANION_CHANNELS,
      hubCompanionHandlers({
        connection: this.#device.connection,
        delivery: this.#delivery,
        openHubChat: (target) => pages.openHubChatWindow(target),
      }),
    );
  }

  #handleHubAuthStatus(status: HubAuthStatus): void {
    if (this.#shell.appQuitting) return;
    this.#shell.windows.push(HUB_COMPANION_CHANNELS.onHubCompanionAuthorizationStatus, status);
    this.#device.pages.followAuthStatus(status);
    this.#companions.signIn
      .handleHubAuthState(status.state)
      .catch((error) => log.warn("The sign-in state could not follow the hub:", error));
  }
}
