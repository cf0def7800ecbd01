/*
 * Answers the calls that the application's pages make about the hub. Most payloads pass a parser
 * first, then go to the API client, and failures are turned into a `HubRejection` whose text a
 * page may show. Two handlers do more than pass on: sending a message records it until it is
 * answered, so that another call can wait for it, and listing a session's events also hands them
 * to the delivery.
 */
import type { ChannelHandlers } from "../../shell/main/channel-registry";
import type { Parser } from "../../shell/value-schemas";
import { HubRejection, hubRejectionOf } from "../api-error";
import { effectiveAuthStatus } from "../auth/auth-status";
import type { HUB_COMPANION_CHANNELS } from "../channels";
import { parseHubCompanionCommand } from "../events/commands";
import type { HubEventDelivery } from "../events/main/event-delivery";
import type { HubTextKey } from "../hub-texts";
import { HUB_PROTOCOL_VERSION } from "../protocol";
import * as requests from "../requests";
import type { HubConnection } from "./hub-connection";

export interface HubHandlerOptions {
  connection: HubConnection;
  delivery: HubEventDelivery;
  openHubChat(target: requests.HubChatTarget): Promise<void>;
}

/** A page learns no path, no address and no cause. */
const toIpcError = (error: unknown): HubRejection =>
  hubRejectionOf(error) ?? new HubRejection(error instanceof TypeError ? "malformedRequest" : "companionUnavailable");

/**
 * Wraps a call so that its rejection reaches the page as a `HubRejection`. `call` must return a
 * promise, since an error thrown before there is one would not pass through this `catch`.
 */
function calling<Answer>(call: (payload: unknown) => Promise<Answer>) {
  return (payload: unknown) =>
    call(payload).catch((error) => {
      throw toIpcError(error);
    });
}

/** A handler that calls nothing unless the payload passes. */
function taking<Request, Answer>(
  parse: Parser<Request>,
  refusal: HubTextKey,
  call: (request: Request) => Promise<Answer>,
) {
  // Being async, this turns an error thrown by the parser, or the refusal below, into a rejection
  // that `calling` can translate. Null is the only sign of a refusal, so a parser may return other
  // falsy values as valid requests.
  return calling(async (payload) => {
    const request = parse(payload);
    if (request === null) throw new HubRejection(refusal);
    return call(request);
  });
}

export function hubCompanionHandlers({
  connection: { apiClient, authController },
  delivery,
  openHubChat,
}: HubHandlerOptions): ChannelHandlers<typeof HUB_COMPANION_CHANNELS> {
  // Messages whose sending has not ended yet. The entries are objects compared by identity, so two
  // equal messages in one conversation are tracked and removed separately.
  const messagesOnTheirWay = new Set<{ conversationId: string; answer: Promise<unknown> }>();
  return {
    getHubCompanionBootstrap: calling(async () => {
      // The hub is asked first, because its `authenticated` has to correct the status known on
      // this device: a stored credential that the hub refuses must show as expired. `hubNow` is
      // read last, after the hub has answered.
      const { profile, ...connection } = await apiClient.getConnectionState();
      const auth = effectiveAuthStatus(await authController.getStatus(), connection.authenticated);
      return { protocolVersion: HUB_PROTOCOL_VERSION, ...connection, auth, profile, hubNow: apiClient.hubNow };
    }),
    startHubCompanionAuthorization: () => authController.start(),
    getHubCompanionAuthorizationStatus: () => authController.getStatus(),

    getHubCompanionProfile: calling(() => apiClient.getProfile()),
    updateHubCompanionProfile: calling((update) => apiClient.updateProfile(update)),
    listHubCompanionContacts: calling(() => apiClient.listContacts()),

    createHubCompanionConversation: taking(requests.parseHubConversationRequest, "malformedChatPartner", (request) =>
      apiClient.createConversation(request.targetMembershipId, request.mode),
    ),
    getHubCompanionConversationThread: taking(requests.parseHubThreadRequest, "malformedThreadRequest", (request) =>
      apiClient.getConversationThread(request.conversationId, request.before),
    ),
    sendHubCompanionConversationMessage: taking(
      requests.parseHubMessageDraft,
      "malformedMessage",
      ({ conversationId, body }) => {
        // Nothing is awaited between the start of the sending and the `add`, so a wait that
        // arrives afterwards is sure to find the message.
        const answer = apiClient.sendConversationMessage(conversationId, body);
        const message = { conversationId, answer };
        messagesOnTheirWay.add(message);
        // The entry goes away on success and on failure alike. The returned promise still carries
        // the answer or the error to the page.
        return answer.finally(() => messagesOnTheirWay.delete(message));
      },
    ),
    waitForHubCompanionMessages: taking(requests.parseHubThreadRequest, "malformedThreadRequest", async (request) => {
      // The copy fixes what is waited for: with two messages under way in `c` and one in `d`, a
      // request for `c` waits for two, and a message sent later does not prolong it.
      const awaited = [...messagesOnTheirWay].filter(({ conversationId }) => conversationId === request.conversationId);
      // A failed message must not fail the wait, as its sender gets that error already. The answer
      // `true` therefore means that the messages are no longer under way, not that they arrived.
      // With none under way it comes at once.
      await Promise.allSettled(awaited.map(({ answer }) => answer));
      return true as const;
    }),
    openHubChat: taking(requests.parseHubChatTarget, "malformedChatTarget", async (target) => {
      // Waiting here lets a window that fails to open reject the call instead of answering `true`.
      await openHubChat(target);
      return true as const;
    }),

    listHubCompanionSessions: taking(requests.parseHubSessionsQuery, "malformedSessionsQuery", (query) =>
      apiClient.listSessions(query.conversationId ?? undefined),
    ),
    createHubCompanionSession: taking(requests.parseHubSessionRequest, "malformedSessionRequest", (request) =>
      apiClient.createSession(request),
    ),
    acceptHubCompanionSession: taking(requests.parseHubSessionResponse, "malformedSessionResponse", (response) =>
      apiClient.respondToSession(response.sessionId, response.action),
    ),
    listHubCompanionSessionEvents: taking(
      requests.parseHubSessionEventsQuery,
      "malformedEventsQuery",
      async (query) => {
        const page = await apiClient.listSessionEvents(query.sessionId, query.after ?? undefined);
        // Not knowing the own membership must not cost the page its events, so the delivery is
        // given null instead.
        const ownMembershipId = await apiClient.getOwnMembershipId().catch(() => null);
        // The same events can be listed many times, by several pages and by the desk visit poll.
        // `Hub` gives the poll this same delivery, and one instance pushes a repeated event only
        // once.
        delivery.deliverHubServerEvents(page.events, ownMembershipId);
        return page;
      },
    ),
    sendHubCompanionCommand: taking(requests.parseHubCommandRequest, "malformedCommandRequest", async (request) => {
      // The parser before this has checked the request around the command. The command itself is
      // judged here, so that one that is not allowed gets its own text.
      const command = parseHubCompanionCommand(request.command);
      if (!command) throw new HubRejection("commandNotAllowed");
      return apiClient.sendCommand(request.sessionId, command);
    }),

    getHubCompanionGomokuSnapshot: taking(requests.parseGomokuSessionId, "malformedGomokuSession", (sessionId) =>
      apiClient.getGomokuSnapshot(sessionId),
    ),
    submitHubCompanionGomokuInput: taking(requests.parseGomokuSubmit, "malformedGomokuInput", (request) =>
      apiClient.submitGomokuInput(request.sessionId, request.input),
    ),
  };
}
