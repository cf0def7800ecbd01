/*
 * Turns each operation of the hub's companion API into a request and a checked answer. Arguments
 * are checked first, then the transport sends the request, and a parser reads the body; where it
 * returns null, `validAnswer` makes a failure out of the message key given with it. The sign-in
 * calls go to the transport directly, because they need no access token and use more of the
 * response than its body. Between calls an instance remembers the user's membership id, the last
 * capability sync, the command numbers and one unconfirmed message, so two instances would number
 * the same session independently.
 */
import { randomUUID } from "node:crypto";
import { DESKTOP_GAME_IDS } from "../../companions/games/desktop-games";
import { isRecord, membersOf } from "../../shell/records";
import { hasErrorCode, validAnswer } from "../api-error";
import {
  DEVICE_POLL_STATUSES,
  type HubDeviceAuthorization,
  type HubDeviceTokenResult,
  type HubTokenGrant,
  parseDeviceAuthorization,
  parseDeviceCode,
  parseDeviceMetadata,
  parseDeviceTokenResult,
  parseHubToken,
  parseHubTokenGrant,
} from "../auth/device-grant";
import { type HubCompanionCommand, parseHubCompanionCommand, toHubCommandPayload } from "../events/commands";
import { ignoreHubFailure } from "../hub-failure";
import { HUB_PROTOCOL_VERSION, type HubConnectionState } from "../protocol";
import {
  conversationMode,
  type HubConversation,
  type HubConversationMode,
  type HubConversationThread,
  parseHubConversation,
  parseHubThread,
} from "../records/conversations";
import {
  type HubGomokuResult,
  type HubGomokuSnapshot,
  parseGomokuResult,
  parseGomokuSnapshot,
} from "../records/gomoku";
import {
  type HubCompanionProfile,
  type HubContact,
  parseHubCompanionProfile,
  parseHubContact,
} from "../records/people";
import {
  type HubSession,
  type HubSessionEvent,
  type HubSessionEventPage,
  parseEventCursor,
  parseHubSession,
  parseHubSessionEvent,
} from "../records/sessions";
import {
  type HubGomokuInput,
  type HubMessageDraft,
  type HubSessionRequest,
  parseGomokuInput,
  parseHubMessageDraft,
  parseHubProfileUpdate,
  parseHubSessionRequest,
} from "../requests";
import { isSafeIdentifier, normalizeTimestamp, parseList } from "../values";
import { type HubRequestOptions, HubTransport, type HubTransportOptions } from "./transport";

const CAPABILITY_SYNC_INTERVAL_MS = 60_000;

/**
 * Parsers return null for bad input, and the assertion lets the code after it use their result as
 * present. In an async method the caller sees the error as a rejected promise. It is no
 * `HubCompanionApiError`, so `ignoreHubFailure` logs it as a fault of the program.
 */
function demand(condition: unknown, problem: string): asserts condition {
  if (!condition) throw new TypeError(problem);
}

/** An id as one segment of a path. Dots alone would lead to another endpoint, however they are encoded. */
function segment(id: string, problem: string): string {
  demand(isSafeIdentifier(id) && id !== "." && id !== "..", problem);
  // Encoding keeps an id within its segment: a slash would become %2F and not begin another one.
  return encodeURIComponent(id);
}

const sessionPath = (id: string, problem = "Invalid Hub Companion session identifier") =>
  `/sessions/${segment(id, problem)}`;

const messagesPath = (id: string, problem: string) => `/conversations/${segment(id, problem)}/messages`;

/** A well-formed answer about another conversation or session than was asked for is no answer. */
const about = <Value>(value: Value | null, isAsked: (value: Value) => boolean) =>
  value && isAsked(value) ? value : null;

const post = (body: object): HubRequestOptions => ({ method: "POST", body });

/** Names the games to which friends may invite this device. */
const CAPABILITIES = { schemaVersion: 1, gameIds: DESKTOP_GAME_IDS };

/**
 * The operations of the hub's companion API. Each refuses bad arguments with a `TypeError` before it sends anything,
 * and fails with a `HubCompanionApiError` when the hub refuses or answers what it should not.
 */
export class HubCompanionApiClient {
  /**
   * Kept beside the transport because the configured addresses are also needed here, for the
   * sign-in page and the connection state.
   */
  readonly #options: HubTransportOptions;
  readonly #transport: HubTransport;
  /** By session: the number of the next command. */
  readonly #commandSequences = new Map<string, number>();
  /**
   * The promise is kept with its time, so that a call within the same minute waits for the attempt
   * under way and does not start another.
   */
  #capabilitySync: { attemptedAt: number; done: Promise<unknown> } | null = null;
  /**
   * Null until `getProfile` has succeeded, and again after a sign-in has been approved.
   */
  #ownMembershipId: string | null = null;
  /** The last message whose sending has failed. It may have arrived all the same, and another try must not double it. */
  #unconfirmedMessage: (HubMessageDraft & { clientMessageId: string }) | null = null;

  constructor(options: HubTransportOptions) {
    this.#options = options;
    this.#transport = new HubTransport(options);
  }

  get hubNow(): number {
    return this.#transport.hubNow;
  }

  async startDeviceAuthorization(deviceName: string, publicKey: string): Promise<HubDeviceAuthorization> {
    const device = parseDeviceMetadata({ deviceName, platform: process.platform, publicKey });
    demand(device, "Invalid Hub Companion device metadata");
    const request = { protocolVersion: HUB_PROTOCOL_VERSION, ...device, capabilities: CAPABILITIES };
    // Whatever the response holds besides its body goes on to the parser as `time`. The refresh
    // below does the same.
    const { body, ...time } = await this.#transport.performRequest("/auth/device/start", {
      ...post(request),
      requiresAuth: false,
    });
    const { webBaseUrl } = await this.#options.configStore.load();
    // Two different failures: an answer that is no object at all, and an object that the parser
    // can't accept.
    const problem = isRecord(body) ? "badAuthorization" : "noAuthorization";
    return validAnswer(parseDeviceAuthorization(body, webBaseUrl, time), problem);
  }

  async pollDeviceAuthorization(deviceCode: string): Promise<HubDeviceTokenResult> {
    demand(parseDeviceCode(deviceCode), "Invalid device authorization code");
    // The accepted statuses are answers to a poll and not failures. They must come back with their
    // body, for the parser to tell the states of the sign-in apart.
    const response = await this.#transport.performRequest("/auth/device/token", {
      ...post({ deviceCode }),
      requiresAuth: false,
      acceptedStatuses: DEVICE_POLL_STATUSES,
    });
    // The parser takes the whole response, not just the body, because here the status is part of
    // the answer.
    const answered = validAnswer(isRecord(response.body) ? response : null, "badAuthorizationState");
    const result = validAnswer(parseDeviceTokenResult(answered), "noGrant");
    // The device may be somebody else's from now on.
    if (result.status === "approved") this.#ownMembershipId = null;
    return result;
  }

  async refreshDeviceAccessToken(refreshToken: string): Promise<HubTokenGrant> {
    demand(parseHubToken(refreshToken), "Invalid Hub Companion refresh credential");
    // This call is made to get a new access token, so it can't depend on having a valid one.
    const request = { ...post({ refreshToken }), requiresAuth: false };
    const { body, ...time } = await this.#transport.performRequest("/auth/device/refresh", request);
    return validAnswer(parseHubTokenGrant(body, time), "noRotatedGrant");
  }

  /** Asks the hub whether it knows this device. It fails when the hub can't say. */
  async getConnectionState(): Promise<HubConnectionState> {
    const { apiBaseUrl } = await this.#options.configStore.load();
    const profile = await this.getProfile().catch((error) => {
      // Only these two codes mean that the device is signed out. A failure of the network or a
      // busy hub is thrown on, or being offline would look like having been signed out.
      if (hasErrorCode(error, "not-authenticated", "unauthorized")) return null;
      throw error;
    });
    // Only a device that the hub knows can report its games. The state is returned after the
    // attempt has ended, whatever came of it.
    if (profile) await this.syncDeviceGameCapabilities();
    return { configured: true, authenticated: profile !== null, endpoint: apiBaseUrl, profile };
  }

  /** At most one attempt a minute. Nothing depends on its outcome, so it never fails. */
  async syncDeviceGameCapabilities(): Promise<void> {
    const now = Date.now();
    // With attempts a minute apart, calls at 0, 10 and 61 seconds send two requests. The time of
    // the attempt counts and not its success, so a failing hub isn't asked more often.
    if (!this.#capabilitySync || now - this.#capabilitySync.attemptedAt >= CAPABILITY_SYNC_INTERVAL_MS) {
      const body = { capabilities: CAPABILITIES };
      const done = this.#ask("/devices/current", { method: "PATCH", body }).catch(ignoreHubFailure);
      // Stored before anything is awaited, so that two calls at the same moment share one request.
      this.#capabilitySync = { attemptedAt: now, done };
    }
    await this.#capabilitySync.done;
  }

  async getProfile(): Promise<HubCompanionProfile> {
    const body = await this.#ask("/profile");
    // The profile may come wrapped in `companion` or as the body itself.
    const profile = validAnswer(parseHubCompanionProfile(body.companion ?? body), "badProfile");
    this.#ownMembershipId = profile.membershipId;
    return profile;
  }

  /** Asks the hub only when no profile has been read yet. */
  async getOwnMembershipId(): Promise<string> {
    return this.#ownMembershipId ?? (await this.getProfile()).membershipId;
  }

  /** `update` is a `HubProfileUpdate`, or is refused. */
  async updateProfile(update: unknown): Promise<HubCompanionProfile> {
    // The parser's result is sent, not the caller's object.
    const patch = parseHubProfileUpdate(update);
    demand(patch, "Invalid Hub Companion profile update");
    const body = await this.#ask("/profile", { method: "PATCH", body: patch });
    return validAnswer(parseHubCompanionProfile(body.companion ?? body), "noUpdatedProfile");
  }

  async listContacts(): Promise<HubContact[]> {
    const { contacts } = await this.#ask("/contacts");
    // An unreadable entry is left out, and the others stay. Only a value that is no list fails the
    // call.
    return validAnswer(parseList(contacts, parseHubContact), "badContacts");
  }

  async createConversation(targetMembershipId: string, mode: HubConversationMode = "dm"): Promise<HubConversation> {
    demand(isSafeIdentifier(targetMembershipId), "Invalid Hub Companion contact identifier");
    // The type binds nobody at run time, so a mode from an unchecked caller is refused here.
    demand(conversationMode.safeParse(mode).success, "Invalid Hub Companion conversation mode");
    const body = await this.#ask("/conversations", post({ targetMembershipId, mode }));
    // The parser is told the mode that was asked for, so that a plain chat is never taken for one
    // with an Echomate.
    return validAnswer(parseHubConversation(body, mode), "noConversation");
  }

  /** The latest messages, or those before a thread's `nextBefore`. */
  async getConversationThread(conversationId: string, before?: string): Promise<HubConversationThread> {
    const path = messagesPath(conversationId, "Invalid Hub conversation identifier");
    // The cursor is only checked here. It goes back to the hub exactly as the hub gave it.
    demand(before === undefined || normalizeTimestamp(before), "Invalid Hub conversation cursor");
    const thread = parseHubThread((await this.#ask(path, { query: { before } })).thread);
    return validAnswer(
      about(thread, ({ id }) => id === conversationId),
      "badThread",
    );
  }

  async sendConversationMessage(conversationId: string, text: string): Promise<HubConversationThread> {
    const problem = "Invalid Hub conversation message";
    const draft = parseHubMessageDraft({ conversationId, body: text });
    demand(draft, problem);
    const last = this.#unconfirmedMessage;
    // The conversation and the parsed text must both match. After "Tea?" has failed, another
    // "Tea?" there reuses its id; once that has succeeded, a third one is a new message.
    const isRetry = last?.conversationId === conversationId && last.body === draft.body;
    const message = { body: draft.body, clientMessageId: isRetry ? last.clientMessageId : randomUUID() };
    // Forgotten before sending, so that success leaves nothing behind, and the same words sent
    // meanwhile count as a message of their own. Just one message is remembered: sending a
    // different one gives up the retry of the last.
    this.#unconfirmedMessage = null;
    try {
      // The answer is read within the `try` on purpose: if it can't be read or is about another
      // conversation, the message may have arrived too, and its id must be kept.
      const thread = parseHubThread((await this.#ask(messagesPath(conversationId, problem), post(message))).thread);
      return validAnswer(
        about(thread, ({ id }) => id === conversationId),
        "messageUnconfirmed",
      );
    } catch (error) {
      this.#unconfirmedMessage = { conversationId, ...message };
      throw error;
    }
  }

  async listSessions(conversationId?: string): Promise<HubSession[]> {
    demand(conversationId === undefined || isSafeIdentifier(conversationId), "Invalid Hub conversation identifier");
    const { sessions } = await this.#ask("/sessions", { query: { conversationId } });
    return validAnswer(parseList(sessions, parseHubSession), "badSessions");
  }

  async createSession(request: HubSessionRequest): Promise<HubSession> {
    const checked = parseHubSessionRequest(request);
    demand(checked, "Invalid Hub Companion session request");
    const { session } = await this.#ask("/sessions", post(checked));
    return validAnswer(parseHubSession(session), "noSession");
  }

  async respondToSession(sessionId: string, action: "accept"): Promise<HubSession> {
    const problem = "Invalid Hub Companion session response";
    // Checked although the type allows nothing else, since the type is gone at run time.
    demand(action === "accept", problem);
    const { session } = await this.#ask(`${sessionPath(sessionId, problem)}/respond`, post({ action }));
    return validAnswer(
      about(parseHubSession(session), ({ id }) => id === sessionId),
      "responseUnconfirmed",
    );
  }

  async listSessionEvents(sessionId: string, after?: string): Promise<HubSessionEventPage> {
    const problem = "Invalid Hub Companion event cursor";
    demand(after === undefined || normalizeTimestamp(after), problem);
    const page = await this.#ask(`${sessionPath(sessionId, problem)}/events`, { query: { after } });
    const events = validAnswer(parseList(page.events, parseHubSessionEvent), "badEvents");
    // The cursor comes inside an object, so that a null cursor, which means there is nothing
    // further, differs from the null of an unreadable page.
    return { events, ...validAnswer(parseEventCursor(page), "badEventCursor") };
  }

  /** Answers the event as the hub has stored it. */
  async sendCommand(sessionId: string, command: HubCompanionCommand): Promise<{ event: HubSessionEvent }> {
    // The session and the command are checked before `#stamp` is called, so a refused argument
    // uses up no number.
    const path = `${sessionPath(sessionId)}/events`;
    const checked = parseHubCompanionCommand(command);
    demand(checked, "Invalid Hub Companion command");
    // The stamp is made once for each call. A repeat by the transport therefore carries the same
    // id and number, while calling this method again makes a new command.
    const request = { type: checked.type, payload: toHubCommandPayload(checked), ...this.#stamp(sessionId) };
    const stored = parseHubSessionEvent((await this.#ask(path, post(request))).event);
    const event = about(stored, (answered) => answered.sessionId === sessionId);
    return { event: validAnswer(event, "commandUnconfirmed") };
  }

  async getGomokuSnapshot(sessionId: string): Promise<HubGomokuSnapshot> {
    const { game } = await this.#ask(`${sessionPath(sessionId)}/game/gomoku`);
    return validAnswer(
      about(parseGomokuSnapshot(game), (snapshot) => snapshot.sessionId === sessionId),
      "badGomokuState",
    );
  }

  /** A move that the hub rejects is a result, not a failure. */
  async submitGomokuInput(sessionId: string, input: HubGomokuInput): Promise<HubGomokuResult> {
    const path = `${sessionPath(sessionId)}/game/gomoku`;
    const checked = parseGomokuInput(input);
    demand(checked, "Invalid Hub Companion Gomoku input");
    // Moves draw from the same numbers as commands: after command 0 a move is 1 and the next
    // command 2. A caller who tries a move again gets a new stamp, so it is the `actionId` within
    // the input that marks it as the same move.
    const { result } = await this.#ask(path, post({ input: checked, ...this.#stamp(sessionId) }));
    // Rejected moves carry a snapshot too, so every result can be matched to its session.
    return validAnswer(
      about(parseGomokuResult(result), ({ snapshot }) => snapshot.sessionId === sessionId),
      "noGomokuResult",
    );
  }

  /** 0 first. A request that fails has used up its number all the same. */
  nextSequence(sessionId: string): number {
    // Read and advanced without an await between, so two commands sent at once can't get the same
    // number. After the largest integer that can be counted exactly it starts from 0 again.
    const sequence = this.#commandSequences.get(sessionId) ?? 0;
    this.#commandSequences.set(sessionId, sequence === Number.MAX_SAFE_INTEGER ? 0 : sequence + 1);
    return sequence;
  }

  /** By these the hub orders a session's inputs, and knows a repeated request. */
  #stamp(sessionId: string): { clientEventId: string; sequence: number } {
    return { clientEventId: randomUUID(), sequence: this.nextSequence(sessionId) };
  }

  async #ask(path: string, request?: HubRequestOptions): Promise<Record<string, unknown>> {
    // An unusable body gets no message of its own here. Its fields are simply absent, and the
    // operation's parser refuses it in its own words: broken JSON from /contacts ends as
    // "badContacts".
    return membersOf(await this.#transport.requestJson(path, request));
  }
}
