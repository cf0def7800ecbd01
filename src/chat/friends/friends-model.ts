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
type Options = Pick<OpenedChatsOptions, "hub" | "now" | "keptField">;

/** The full page: a list of entries, of which one is selected and may have its conversation open. */
export class FriendsModel extends StateStore<FriendsState> {
  readonly account: HubAccount;
  #route: Route = { mode: null, target: null };
  /** Whether the route's entry has been opened. */
  #isThere = false;
  readonly #options: Options;
  readonly #chats: OpenedChats;
  #ownId: string | null = null;

  constructor(options: Options) {
    super({ selection: null, chat: null, isWebUnavailable: false });
    this.#options = options;
    this.#chats = new OpenedChats({ ...options, listsSessions: true });
    this.account = new HubAccount(options.hub);
    this.account.subscribe(() => this.#followAccount());
  }

  /** Opens what the page is asked for, as soon as the account is there. */
  turnTo(route: Route): void {
    this.#route = route;
    this.#isThere = false;
    this.#followAccount();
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

  /** Keeps the selection on a listed entry. Each account begins with the route's, which is opened unasked. */
  #followAccount(): void {
    const { phase, profile, contacts } = this.account.state;
    if (phase !== "ready" || !profile) return;
    const ownId = profile.membershipId;
    const listed = (id: string | null) => contacts.find(({ membershipId }) => membershipId === id)?.membershipId;
    if (ownId !== this.#ownId) {
      this.#ownId = ownId;
      this.#chats.startFor(ownId);
      this.#isThere = false;
    }
    if (this.#isThere && (this.state.selection === ownId || listed(this.state.selection))) return;

    const firstFriend = this.#route.mode === "active-friend" ? contacts[0]?.membershipId : undefined;
    const selection = listed(this.#route.target) ?? firstFriend ?? ownId;
    this.select(selection);
    if (this.#isThere) return;
    this.#isThere = true;
    void this.open(selection === ownId ? "echomate" : "dm");
  }
}
