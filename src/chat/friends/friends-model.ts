import type { HubConversationMode } from "../../hub/records/conversations";
import { StateStore } from "../../shell/state-store";
import type { ChatRoute } from "../chat-route";
import { HubAccount } from "../hub-account";
import type { HubChat } from "../hub-chat";
import { OpenedChats, type OpenedChatsOptions } from "../opened-chats";

export interface FriendsState {
  /** A friend's membership id, or the user's own for the Echomate. */
  selection: string | null;
  /** Null while the selected entry shows its start card. */
  chat: HubChat | null;
  isWebUnavailable: boolean;
}

type Route = Pick<ChatRoute, "mode" | "target">;
type Options = Pick<OpenedChatsOptions, "hub" | "now" | "keptDraft">;

/** The full page: a list of entries, of which one is selected and may have its conversation open. */
export class FriendsModel extends StateStore<FriendsState> {
  readonly account: HubAccount;
  readonly #route: Route;
  readonly #options: Options;
  readonly #chats: OpenedChats;
  #ownId: string | null = null;

  constructor(route: Route, options: Options) {
    super({ selection: null, chat: null, isWebUnavailable: false });
    this.#route = route;
    this.#options = options;
    this.#chats = new OpenedChats({ ...options, listsSessions: true });
    this.account = new HubAccount(options.hub);
    this.account.subscribe(() => this.#followAccount());
  }

  select(selection: string): void {
    this.set({ selection, chat: null, isWebUnavailable: false });
  }

  async open(mode: HubConversationMode): Promise<void> {
    const targetMembershipId = this.state.selection;
    if (!targetMembershipId) return;
    const chat = this.#chats.with({ targetMembershipId, mode });
    this.set({ chat, isWebUnavailable: false });
    await chat.open();
  }

  /** Opens the hub's own page of what is shown here. */
  async openWeb(): Promise<void> {
    const { chat, selection } = this.state;
    const conversationId = chat?.state.conversationId ?? null;
    const friendId = conversationId || selection === this.#ownId ? null : selection;
    this.set({ isWebUnavailable: false });
    await this.#options.hub
      .openHubChat(friendId ? { targetMembershipId: friendId, mode: "dm" } : { conversationId })
      .catch(() => this.set({ isWebUnavailable: true }));
  }

  /** Keeps the selection on a listed entry. An account's first one is opened unasked. */
  #followAccount(): void {
    const { phase, profile, contacts } = this.account.state;
    if (phase !== "ready" || !profile) return;
    const ownId = profile.membershipId;
    const listed = (id: string | null) => contacts.find(({ membershipId }) => membershipId === id)?.membershipId;
    const isNewAccount = ownId !== this.#ownId;
    if (!isNewAccount && (this.state.selection === ownId || listed(this.state.selection))) return;

    const firstFriend = this.#route.mode === "active-friend" ? contacts[0]?.membershipId : undefined;
    const selection = listed(this.#route.target) ?? firstFriend ?? ownId;
    this.select(selection);
    if (!isNewAccount) return;
    this.#ownId = ownId;
    this.#chats.startFor(ownId);
    void this.open(selection === ownId ? "echomate" : "dm");
  }
}
