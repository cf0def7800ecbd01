import {
  HUB_MESSAGE_MAX_LENGTH,
  type HubConversationMode,
  type HubConversationThread,
  type HubMessage,
} from "../hub/records/conversations";
import type { HubSession } from "../hub/records/sessions";
import { StateStore } from "../shell/state-store";
import { relayToDeskVisit } from "./desk-visit-relay";
import { Draft, hasArrived, type KeptField, type LeavingMessage, messageOf } from "./draft";
import type { HubBridge } from "./hub-bridge";
import { withNewestPage, withOlderPage } from "./thread-pages";

export interface ChatPartner {
  targetMembershipId: string;
  mode: HubConversationMode;
}

export interface HubChatOptions {
  hub: HubBridge;
  /** Epoch ms. */
  now(): number;
  /** Older messages are forgotten. Without it, all stay. */
  messagesKept?: number;
  listsSessions?: boolean;
  kept: KeptField;
}

export type ChatStep = "open" | "sync" | "older" | "send" | "accept";

export interface HubChatState {
  conversationId: string | null;
  thread: HubConversationThread | null;
  sessions: HubSession[];
  draft: string;
  /** The last thing that the user asked for in vain. Each screen has its own words for it. */
  failure: { step: ChatStep; cause: unknown } | null;
  isOpening: boolean;
  isSyncing: boolean;
  isLoadingOlder: boolean;
  isSending: boolean;
  acceptingId: string | null;
  hasSyncIssue: boolean;
  syncedAt: number | null;
  /** Counts the times that the user has asked, by sending or refreshing, to see the end of the thread. */
  reveals: number;
}

/**
 * The conversation with one partner. A screen that turns to another partner shows another `HubChat`, so a late answer
 * never lands in the wrong thread. None of its methods rejects.
 */
export class HubChat extends StateStore<HubChatState> {
  readonly partner: ChatPartner;
  /** Call when the chat will never be shown again. */
  readonly close: () => void;
  readonly #options: HubChatOptions;
  readonly #draft: Draft;
  /** Whether this window is finding out what becomes of the message on its way. */
  #isSettling = false;

  constructor(partner: ChatPartner, options: HubChatOptions) {
    super({
      conversationId: null,
      thread: null,
      sessions: [],
      draft: "",
      failure: null,
      isOpening: false,
      isSyncing: false,
      isLoadingOlder: false,
      isSending: false,
      acceptingId: null,
      hasSyncIssue: false,
      syncedAt: null,
      reveals: 0,
    });
    this.partner = partner;
    this.#options = options;
    this.#draft = new Draft(options.kept, (field) => this.set(field));
    this.close = this.#draft.close;
  }

  write(draft: string): void {
    this.#draft.write(draft);
  }

  async open(): Promise<void> {
    if (this.state.isOpening) return;
    this.set({ isOpening: true });
    await this.#attempt("open", async () => {
      const { id } = await this.#options.hub.createHubCompanionConversation(this.partner);
      this.set({ conversationId: id });
      await this.refresh();
    });
    this.set({ isOpening: false });
    await this.#settleLeft();
  }

  /** On the user's wish: shows the end of the thread, or why it can't. */
  async refresh(): Promise<void> {
    await this.#attempt("sync", async () => {
      await this.#sync();
      this.set({ reveals: this.state.reveals + 1 });
    });
  }

  /** In the background: a failure only shows as `hasSyncIssue`. */
  async poll(): Promise<void> {
    await this.#sync().catch(() => {});
    await this.#settleLeft();
  }

  async loadOlder(): Promise<void> {
    const { conversationId, thread, isLoadingOlder } = this.state;
    const before = thread?.nextBefore;
    if (!conversationId || !before || isLoadingOlder) return;
    this.set({ isLoadingOlder: true });
    await this.#attempt("older", async () => {
      const page = await this.#options.hub.getHubCompanionConversationThread({ conversationId, before });
      this.set({ thread: withOlderPage(this.state.thread ?? thread, page) });
    });
    this.set({ isLoadingOlder: false });
  }

  /** Sends the draft. Returns the Echomate's reply when one came back with the message. */
  async send(): Promise<HubMessage | undefined> {
    const { conversationId, thread, sessions, draft, isSending } = this.state;
    const body = messageOf(draft, HUB_MESSAGE_MAX_LENGTH);
    if (!conversationId || !body || isSending) return;
    const { hub } = this.#options;
    this.#draft.leave(thread?.messages.at(-1)?.createdAt);
    this.#isSettling = true;
    const page = await this.#attempt("send", () => hub.sendHubCompanionConversationMessage({ conversationId, body }));
    this.#draft.settle(!!page);
    this.#isSettling = false;
    if (!page) return;
    this.#showNewest(page);
    this.set({ reveals: this.state.reveals + 1 });

    if (this.partner.mode === "dm") {
      await relayToDeskVisit(hub, this.partner.targetMembershipId, body, sessions);
      return;
    }
    const known = new Set(thread?.messages.map(({ id }) => id));
    return page.messages.findLast(({ id, role, isMine, recalledAt }) => {
      return role === "ai" && !isMine && !recalledAt && !known.has(id);
    });
  }

  async accept(sessionId: string): Promise<void> {
    if (this.state.acceptingId) return;
    this.set({ acceptingId: sessionId });
    await this.#attempt("accept", async () => {
      const accepted = await this.#options.hub.acceptHubCompanionSession(sessionId);
      this.set({ sessions: this.state.sessions.map((session) => (session.id === accepted.id ? accepted : session)) });
      await this.poll();
    });
    this.set({ acceptingId: null });
  }

  async #attempt<Result>(step: ChatStep, work: () => Promise<Result>): Promise<Result | undefined> {
    this.set({ failure: null });
    try {
      return await work();
    } catch (cause) {
      this.set({ failure: { step, cause } });
      return undefined;
    }
  }

  /** A sync that is asked for while one runs is dropped. The thread does not wait for the sessions, nor fail with them. */
  async #sync(): Promise<void> {
    const { conversationId, isSyncing } = this.state;
    if (!conversationId || isSyncing) return;
    const { hub, listsSessions } = this.#options;
    this.set({ isSyncing: true });
    const listing = listsSessions ? hub.listHubCompanionSessions(conversationId).catch(() => null) : null;
    try {
      this.#showNewest(await hub.getHubCompanionConversationThread({ conversationId }));
      const sessions = await listing;
      if (sessions) this.set({ sessions });
    } catch (failure) {
      this.set({ hasSyncIssue: true });
      throw failure;
    } finally {
      this.set({ isSyncing: false });
    }
  }

  /** The window that has sent a message may be closed before the answer. Then the thread tells whether it has arrived. */
  async #settleLeft(): Promise<void> {
    const { conversationId } = this.state;
    const { hub } = this.#options;
    const { leaving } = this.#draft;
    if (!conversationId || !leaving || this.#isSettling) return;
    this.#isSettling = true;
    try {
      await hub.waitForHubCompanionMessages({ conversationId });
      const page = await hub.getHubCompanionConversationThread({ conversationId });
      this.#showNewest(page);
      const isThere = await this.#isInThread(leaving, page);
      const { text, after } = this.#draft.leaving ?? {};
      // Its own window may have been quicker.
      if (text === leaving.text && after === leaving.after) {
        this.#draft.settle(isThere);
        if (!isThere) this.set({ failure: { step: "send", cause: null } });
      }
    } catch {
      // The next poll asks again.
    }
    this.#isSettling = false;
  }

  /** Much may have been written since the message, here or elsewhere. */
  async #isInThread(message: LeavingMessage, { id, messages, nextBefore }: HubConversationThread): Promise<boolean> {
    if (hasArrived(message, messages)) return true;
    if (!nextBefore || Date.parse(nextBefore) <= Date.parse(message.after)) return false;
    const before = { conversationId: id, before: nextBefore };
    return this.#isInThread(message, await this.#options.hub.getHubCompanionConversationThread(before));
  }

  #showNewest(page: HubConversationThread): void {
    const { now, messagesKept = Infinity } = this.#options;
    const { thread, failure } = this.state;
    const merged = withNewestPage(thread, page);
    this.set({
      thread: { ...merged, messages: merged.messages.slice(-messagesKept) },
      syncedAt: now(),
      hasSyncIssue: false,
      failure: failure?.step === "sync" ? null : failure,
    });
  }
}
