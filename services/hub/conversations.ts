/*
 * Keeps conversations in memory and renders each as a thread for one reader. Lookups in
 * Conversations go through `of`, so a conversation that is closed to an account gives it the same
 * 404 as an unknown id. Messages are stored once with their sender, and titles, names and `isMine`
 * are worked out on reading. The strictly rising times from `stamp` are the paging cursor.
 */
import { randomUUID } from "node:crypto";
import type { HubConversationMode } from "../../src/hub/records/conversations";
import type { Account } from "./accounts";
import { stamp } from "./clock";
import { found } from "./http";

const THREAD_PAGE_SIZE = 50;

interface Message {
  id: string;
  role: "user" | "ai";
  sender: Account;
  body: string;
  createdAt: string;
}

export class Conversation {
  readonly id = `conversation:${randomUUID()}`;
  readonly #messages: Message[] = [];

  constructor(
    readonly opener: Account,
    readonly friend: Account,
    readonly mode: HubConversationMode,
  ) {}

  /** What is said to a friend's Echomate, the friend does not see. */
  isOpenTo(account: Account): boolean {
    return account === this.opener || (this.mode === "dm" && account === this.friend);
  }

  partnerOf(account: Account): Account {
    return account === this.opener ? this.friend : this.opener;
  }

  /** A message that is sent again under its id is kept once. An Echomate answers at once. */
  send(sender: Account, body: string, id: string = randomUUID()): void {
    // This return also skips the Echomate's reply, so a repeat does not add a second one.
    if (this.#messages.some((message) => message.id === id)) return;
    this.#messages.push({ id, role: "user", sender, body, createdAt: stamp() });
    if (this.mode === "dm") return;
    const reply = `“${body.slice(0, 80)}” – I’ll remember that for ${this.friend.name}.`;
    this.#messages.push({ id: randomUUID(), role: "ai", sender: this.friend, body: reply, createdAt: stamp() });
  }

  threadFor(reader: Account, before: string | null = null) {
    // The comparison is strict, so the message whose time is the cursor is not shown again on the
    // older page.
    const older = this.#messages.filter(({ createdAt }) => !before || Date.parse(createdAt) < Date.parse(before));
    // Takes the newest of what is left. With 120 messages the pages hold 50, 50 and 20, and the
    // last has a null `nextBefore`.
    const page = older.slice(-THREAD_PAGE_SIZE);
    const { name } = this.partnerOf(reader);
    const title = this.mode === "dm" ? name : `${name}’s Echomate`;
    return {
      id: this.id,
      kind: this.mode === "dm" ? "dm" : "ai",
      title,
      messages: page.map(({ sender, ...message }) => ({
        ...message,
        senderName: message.role === "ai" ? title : sender.name,
        senderColor: sender.color,
        isMine: message.role === "user" && sender === reader,
      })),
      nextBefore: older.length > page.length ? page[0]?.createdAt : null,
    };
  }
}

export class Conversations {
  readonly #all: Conversation[] = [];

  /** There is one for each friend and mode. */
  open(account: Account, friend: Account, mode: HubConversationMode = "dm"): Conversation {
    // `partnerOf` works from either side, so when Noor opens a "dm" with Mika she gets the one
    // Mika opened. An "echomate" conversation is not open to the friend, so each of them has their
    // own.
    const existing = this.of(account).find((each) => each.mode === mode && each.partnerOf(account) === friend);
    const conversation = existing ?? new Conversation(account, friend, mode);
    if (!existing) this.#all.push(conversation);
    return conversation;
  }

  of(account: Account): Conversation[] {
    return this.#all.filter((conversation) => conversation.isOpenTo(account));
  }

  get(account: Account, id: string | null): Conversation {
    return found(this.of(account).find((conversation) => conversation.id === id));
  }
}
