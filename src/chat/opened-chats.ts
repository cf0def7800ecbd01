import { type ChatPartner, HubChat, type HubChatOptions } from "./hub-chat";

/** The chats that a screen has shown so far. Each keeps its unsent text while the user looks at another. */
export class OpenedChats {
  readonly #options: HubChatOptions;
  readonly #chats = new Map<string, HubChat>();

  constructor(options: HubChatOptions) {
    this.#options = options;
  }

  get holdUnsentText(): boolean {
    return [...this.#chats.values()].some(({ state }) => state.draft.trim() !== "");
  }

  with(partner: ChatPartner): HubChat {
    const key = `${partner.mode} ${partner.targetMembershipId}`;
    const chat = this.#chats.get(key) ?? new HubChat(partner, this.#options);
    this.#chats.set(key, chat);
    return chat;
  }

  /** Call when somebody else has signed in. */
  clear(): void {
    this.#chats.clear();
  }
}
