/*
 * Describes the hub's calls and pushes as plain data, without any handlers. An entry ties a method
 * name to a channel name, to the windows listed under "from" or "to", and to the types that
 * travel. Arguments are either described by "takes" or turned into a payload by a "shape"
 * function. Sign-in shows both directions: two calls answer with a HubAuthStatus, and a push
 * carries the same type when it changes. The few channels for the hub's web pages stay in a table
 * of their own because their windows differ.
 */
import { invoke, push, type } from "../shell/channel-table";
import type { HubAuthStatus } from "./auth/auth-status";
import type { HubCompanionCommand } from "./events/commands";
import type { HubCompanionBootstrap } from "./protocol";
import type { HubConversation, HubConversationThread } from "./records/conversations";
import type { HubGomokuResult, HubGomokuSnapshot } from "./records/gomoku";
import type { HubCompanionProfile, HubContact } from "./records/people";
import type { HubSession, HubSessionEvent, HubSessionEventPage } from "./records/sessions";
import type {
  HubChatTarget,
  HubConversationRequest,
  HubGomokuInput,
  HubMessageDraft,
  HubProfileUpdate,
  HubSessionEventsQuery,
  HubSessionRequest,
  HubThreadRequest,
} from "./requests";

/**
 * Both directions use this list: a window added here joins every request and every push of
 * HUB_COMPANION_CHANNELS, including those that change the profile or send messages. The "as const"
 * keeps the names as literal types; without it the list would widen to string[].
 */
const HUB_TRUSTED_WINDOWS = ["pet", "controlPanel", "conversation", "friends", "welcome"] as const;
/**
 * Named after the option so that entries can use the shorthand "from". In hubPageChannels the
 * windows must be spelled out instead, since the shorthand there would admit this whole list and
 * leave out "inviteFriends".
 */
const from = HUB_TRUSTED_WINDOWS;

/** The hub's API. A call that fails is rejected with a key of `hubTexts` as its code. */
export const HUB_COMPANION_CHANNELS = {
  getHubCompanionBootstrap: invoke("hub-companion:bootstrap", { from, answers: type<HubCompanionBootstrap>() }),
  startHubCompanionAuthorization: invoke("hub-companion:auth-start", { from, answers: type<HubAuthStatus>() }),
  getHubCompanionAuthorizationStatus: invoke("hub-companion:auth-status", { from, answers: type<HubAuthStatus>() }),
  getHubCompanionProfile: invoke("hub-companion:profile", { from, answers: type<HubCompanionProfile>() }),
  updateHubCompanionProfile: invoke("hub-companion:update-profile", {
    from,
    takes: type<[update: HubProfileUpdate]>(),
    answers: type<HubCompanionProfile>(),
  }),
  listHubCompanionContacts: invoke("hub-companion:contacts", { from, answers: type<HubContact[]>() }),
  createHubCompanionConversation: invoke("hub-companion:create-conversation", {
    from,
    takes: type<[request: HubConversationRequest]>(),
    answers: type<HubConversation>(),
  }),
  getHubCompanionConversationThread: invoke("hub-companion:conversation-thread", {
    from,
    takes: type<[request: HubThreadRequest]>(),
    answers: type<HubConversationThread>(),
  }),
  sendHubCompanionConversationMessage: invoke("hub-companion:send-conversation-message", {
    from,
    takes: type<[message: HubMessageDraft]>(),
    answers: type<HubConversationThread>(),
  }),
  /** Returns once none of the messages to a conversation is on its way any more, whether or not they have arrived. */
  waitForHubCompanionMessages: invoke("hub-companion:wait-for-messages", {
    from,
    takes: type<[request: HubThreadRequest]>(),
    answers: type<true>(),
  }),
  listHubCompanionSessions: invoke("hub-companion:sessions", {
    from,
    // Without an argument the payload is undefined, not an object with an empty member; "c1"
    // becomes { conversationId: "c1" }. Only undefined counts as absent, so an empty string is
    // still sent as an id.
    shape: (conversationId?: string) => (conversationId === undefined ? undefined : { conversationId }),
    answers: type<HubSession[]>(),
  }),
  createHubCompanionSession: invoke("hub-companion:create-session", {
    from,
    takes: type<[request: HubSessionRequest]>(),
    answers: type<HubSession>(),
  }),
  acceptHubCompanionSession: invoke("hub-companion:respond-session", {
    from,
    // The channel carries an action, but callers of this method choose only the session: "s1"
    // becomes { sessionId: "s1", action: "accept" }. Another answer would need an entry with its
    // own shape.
    shape: (sessionId: string) => ({ sessionId, action: "accept" }),
    answers: type<HubSession>(),
  }),
  getHubCompanionGomokuSnapshot: invoke("hub-companion:gomoku-snapshot", {
    from,
    // Wraps the bare id, so "s1" travels as { sessionId: "s1" }, under the same member name that
    // the submit channel takes.
    shape: (sessionId: string) => ({ sessionId }),
    answers: type<HubGomokuSnapshot>(),
  }),
  submitHubCompanionGomokuInput: invoke("hub-companion:gomoku-submit", {
    from,
    takes: type<[request: { sessionId: string; input: HubGomokuInput }]>(),
    answers: type<HubGomokuResult>(),
  }),
  listHubCompanionSessionEvents: invoke("hub-companion:session-events", {
    from,
    takes: type<[query: HubSessionEventsQuery]>(),
    answers: type<HubSessionEventPage>(),
  }),
  sendHubCompanionCommand: invoke("hub-companion:send-command", {
    from,
    takes: type<[request: { sessionId: string; command: HubCompanionCommand }]>(),
    answers: type<{ event: HubSessionEvent }>(),
  }),
  openHubChat: invoke("hub-companion:open-chat", {
    from,
    takes: type<[target?: HubChatTarget]>(),
    answers: type<true>(),
  }),
  onHubCompanionAuthorizationStatus: push("hub-companion:auth-status-changed", {
    to: HUB_TRUSTED_WINDOWS,
    carries: type<[status: HubAuthStatus]>(),
  }),
  onHubCompanionServerEvent: push("hub-companion:server-event", {
    to: HUB_TRUSTED_WINDOWS,
    carries: type<[event: HubSessionEvent]>(),
  }),
};

/** The hub's own web pages. */
export const hubPageChannels = {
  openHubAccountLogin: invoke("open-hub-account-login", { from: ["welcome"], answers: type<true>() }),
  openHubContactsForFriendSearch: invoke("open-hub-contacts-for-friend-search", {
    from: ["inviteFriends", "conversation"],
    takes: type<[query: string]>(),
    answers: type<true>(),
  }),
  copyCompanionInviteLink: invoke("copy-companion-invite-link", { from: ["inviteFriends"], answers: type<string>() }),
};

/**
 * Method names must differ between the two tables: in a spread the later one wins, so a page
 * channel with the same key would silently replace a companion channel.
 */
export const hubChannels = { ...HUB_COMPANION_CHANNELS, ...hubPageChannels };
