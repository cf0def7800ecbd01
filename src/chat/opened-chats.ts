import type { KeptField } from "./draft";
import { type ChatPartner, HubChat, type HubChatOptions } from "./hub-chat";

export interface OpenedChatsOptions extends Omit<HubChatOptions, "kept"> {
  /** `chat` names one conversation of one account. */
  keptField(chat: string): KeptField;
}

/** The chats that a screen has shown so far. Each keeps its unsent text while the user looks at another. */
export class OpenedChats {
  readonly #options: OpenedChatsOptions;
  readonly #chats = new Map<string, HubChat>();
  #ownId = "";

  constructor(options: OpenedChatsOptions) {
    this.#options = options;
  }

  with(partner: ChatPartner): HubChat {
    const key = `${this.#ownId} ${partner.mode} ${partner.targetMembershipId}`;
    const { keptField, ...options } = this.#options;
    const chat = this.#chats.get(key) ?? new HubChat(partner, { ...options, kept: keptField(key) });
    this.#chats.set(key, chat);
    return chat;
  }

  /** Call with the membership id of whoever has signed in. */
  startFor(ownId: string): void {
    this.#ownId = ownId;
    for (const chat of this.#chats.values()) chat.close();
    this.#chats.clear();
  }
}
