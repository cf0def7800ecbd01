import type { HubAuthState } from "../companions/sign-in/login-state";
import { invoke, push, type } from "../shell/channel-table";

const HUB_TRUSTED_WINDOWS = ["pet", "controlPanel", "conversation", "welcome"] as const;

export interface HubAuthStatus {
  state: HubAuthState;
  message?: string;
}

export const hubChannels = {
  startHubCompanionAuthorization: invoke("hub-companion:auth-start", {
    from: HUB_TRUSTED_WINDOWS,
    answers: type<HubAuthStatus>(),
  }),
  onHubCompanionAuthorizationStatus: push("hub-companion:auth-status-changed", {
    to: HUB_TRUSTED_WINDOWS,
    carries: type<[status: HubAuthStatus]>(),
  }),
  openHubContactsForFriendSearch: invoke("open-hub-contacts-for-friend-search", {
    from: ["inviteFriends", "conversation"],
    takes: type<[query: string]>(),
    answers: type<true>(),
  }),
  copyCompanionInviteLink: invoke("copy-companion-invite-link", { from: ["inviteFriends"], answers: type<string>() }),
};
