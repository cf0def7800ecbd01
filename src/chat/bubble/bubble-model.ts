import { StateStore } from "../../shell/state-store";
import type { ChatRoute } from "../chat-route";
import { HubAccount } from "../hub-account";
import { HubChat, type HubChatOptions } from "../hub-chat";

const MESSAGES_KEPT = 80;

export type BubbleMode = "ai" | "friend";

export interface BubbleState {
  mode: BubbleMode;
  friendId: string | null;
  /** Null while there is nobody to talk to. */
  chat: HubChat | null;
}

export interface BubbleOptions extends Pick<HubChatOptions, "hub" | "now"> {
  /** Has the user's own pet say a text. */
  speak(text: string): void;
}

/** The bubble beside the pet: one chat at a time, with the user's Echomate or with a chosen friend. */
export class BubbleModel extends StateStore<BubbleState> {
  readonly account: HubAccount;
  readonly #options: BubbleOptions;
  #chatKey = "";

  constructor({ mode, target }: Pick<ChatRoute, "mode" | "target">, options: BubbleOptions) {
    super({ mode: mode === "friend" ? "friend" : "ai", friendId: target, chat: null });
    this.#options = options;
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
    if (reply?.body && chat === this.state.chat) this.#options.speak(reply.body);
  }

  /** A chat that could not be opened is tried again, so that the bubble comes back with the hub. */
  async poll(): Promise<void> {
    const { chat } = this.state;
    await (chat?.state.conversationId ? chat.poll() : chat?.open());
  }

  /** The chat, and with it the draft, stays for as long as the same two are talking. */
  #turnToPartner(): void {
    const { phase, profile, contacts } = this.account.state;
    if (phase !== "ready" || !profile) return;
    const isAi = this.state.mode === "ai";
    const friendId = contacts.find(({ membershipId }) => membershipId === this.state.friendId)?.membershipId ?? null;
    const targetMembershipId = isAi ? profile.membershipId : friendId;
    const key = `${profile.membershipId} ${targetMembershipId}`;
    if (key === this.#chatKey) return;

    this.#chatKey = key;
    const options = { ...this.#options, messagesKept: MESSAGES_KEPT };
    const chat = targetMembershipId
      ? new HubChat({ targetMembershipId, mode: isAi ? "echomate" : "dm" }, options)
      : null;
    this.set({ friendId, chat });
    void chat?.open();
  }
}
