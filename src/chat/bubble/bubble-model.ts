import { StateStore } from "../../shell/state-store";
import type { ChatRoute } from "../chat-route";
import { HubAccount } from "../hub-account";
import type { HubChat } from "../hub-chat";
import { OpenedChats, type OpenedChatsOptions } from "../opened-chats";

const MESSAGES_KEPT = 80;

export type BubbleMode = "ai" | "friend";

export interface BubbleState {
  mode: BubbleMode;
  friendId: string | null;
  /** Null while there is nobody to talk to. */
  chat: HubChat | null;
}

export interface BubbleOptions extends Pick<OpenedChatsOptions, "hub" | "now" | "keptField"> {
  /** Has the user's own pet say a text. */
  speak(text: string): void;
}

/** The bubble beside the pet: one chat at a time, with the user's Echomate or with a chosen friend. */
export class BubbleModel extends StateStore<BubbleState> {
  readonly account: HubAccount;
  readonly #speak: BubbleOptions["speak"];
  readonly #chats: OpenedChats;
  #ownId: string | null = null;

  constructor({ mode, target }: Pick<ChatRoute, "mode" | "target">, { speak, ...options }: BubbleOptions) {
    super({ mode: mode === "friend" ? "friend" : "ai", friendId: target, chat: null });
    this.#speak = speak;
    this.#chats = new OpenedChats({ ...options, messagesKept: MESSAGES_KEPT });
    this.account = new HubAccount(options.hub);
    this.account.subscribe(() => this.#turnToPartner());
  }

  choose(choice: Partial<Pick<BubbleState, "mode" | "friendId">>): void {
    this.set(choice);
    this.#turnToPartner();
  }

  async send(): Promise<void> {
    const { chat } = this.state;
    const reply = await chat?.send();
    if (reply?.body && chat === this.state.chat) this.#speak(reply.body);
  }

  /** An account or a chat that could not be had is tried again, so that the bubble comes back with the hub. */
  async poll(): Promise<void> {
    const { chat } = this.state;
    if (this.account.state.phase === "error") await this.account.refresh();
    else await (chat?.state.conversationId ? chat.poll() : chat?.open());
  }

  #turnToPartner(): void {
    const { phase, profile, contacts } = this.account.state;
    if (phase !== "ready" || !profile) return;
    if (profile.membershipId !== this.#ownId) this.#chats.startFor(profile.membershipId);
    this.#ownId = profile.membershipId;

    const isAi = this.state.mode === "ai";
    const friendId = contacts.find(({ membershipId }) => membershipId === this.state.friendId)?.membershipId ?? null;
    const targetMembershipId = isAi ? profile.membershipId : friendId;
    const chat = targetMembershipId ? this.#chats.with({ targetMembershipId, mode: isAi ? "echomate" : "dm" }) : null;
    const isAnother = chat !== this.state.chat;
    this.set({ friendId, chat });
    if (isAnother) void chat?.open();
  }
}
