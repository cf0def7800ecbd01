import type { DesktopGameId } from "../../../companions/games/desktop-games";
import type { HubAuthStatus } from "../../../hub/auth/auth-status";
import { hubTexts } from "../../../hub/hub-texts";
import type { HubSession } from "../../../hub/records/sessions";
import { ExplainedFailure, failureText } from "../../../shell/failure";
import type { LocaleRow } from "../../../shell/texts";
import { type HubBridge, type HubFriend, type HubFriendMatch, hubGameInviteId } from "../hub/friend-match";
import { hasFriendCome, hasFriendLeft } from "../hub/relay-progress";
import { fetchSessionEventPages, mergeSessionEvents, type ReadEvents } from "../hub/session-events";
import { dedupeContacts, findGameInvitations, type GameInvitation, type MatchStanding } from "./invitations";
import { lobbyErrorTexts } from "./lobby-texts";

export interface FriendLobbyView {
  load: "loading" | "ready" | "error";
  isSignedIn: boolean;
  signIn: HubAuthStatus["state"] | null;
  contacts: readonly HubFriend[];
  /** The friend to invite. */
  selected: HubFriend | null;
  invitations: readonly GameInvitation[];
  /** The request that is under way; for an acceptance, the invitation that is being accepted. */
  busyWith: "signing-in" | "inviting" | GameInvitation | null;
  loadError: LocaleRow | null;
  /** Why the last sign-in, invitation or acceptance failed. Reloading does not take it away. */
  actionError: LocaleRow | null;
}

export const UNREAD_LOBBY: FriendLobbyView = {
  load: "loading",
  isSignedIn: false,
  signIn: null,
  contacts: [],
  selected: null,
  invitations: [],
  busyWith: null,
  loadError: null,
  actionError: null,
};

type Hub = HubBridge<
  | "getHubCompanionBootstrap"
  | "listHubCompanionContacts"
  | "listHubCompanionSessions"
  | "startHubCompanionAuthorization"
  | "createHubCompanionSession"
  | "acceptHubCompanionSession"
  | "listHubCompanionSessionEvents"
  | "sendHubCompanionCommand"
  | "getHubCompanionGomokuSnapshot"
  | "openHubChat"
>;

/** A running game is never silent for this long: the friend's application must have ended without saying so. */
const ABANDONED_AFTER_MS = 20 * 60_000;

interface LobbyListener {
  onChange(view: FriendLobbyView): void;
  onMatch(match: HubFriendMatch): void;
}

/** The hub's side of a game's lobby: signing in, inviting a friend, accepting an invitation. No method rejects. */
export class FriendLobby {
  #view = UNREAD_LOBBY;
  #refreshing: Promise<void> | null = null;
  /** The events that have been read, by the session's id. */
  readonly #eventsRead = new Map<string, ReadEvents>();

  constructor(
    private readonly hub: Hub,
    private readonly gameType: DesktopGameId,
    private readonly listener: LobbyListener,
  ) {}

  /** Reloads without showing it, or joins the reload that runs. */
  refresh(): Promise<void> {
    this.#refreshing ??= this.#load()
      .catch((failure) =>
        this.#show({
          load: "error",
          invitations: [],
          loadError: failureText(failure, hubTexts, lobbyErrorTexts.hubError),
        }),
      )
      .finally(() => {
        this.#refreshing = null;
      });
    return this.#refreshing;
  }

  retry(): Promise<void> {
    this.#show({ load: "loading", loadError: null });
    return this.refresh();
  }

  select(membershipId: string): void {
    this.#show({ selected: this.#view.contacts.find((contact) => contact.membershipId === membershipId) ?? null });
  }

  /** Call with every sign-in status that the main process pushes. */
  async followSignIn({ state, message }: HubAuthStatus): Promise<void> {
    this.#show({ signIn: state });
    if (state === "error" || state === "expired") {
      this.#show({
        actionError: message ? hubTexts[message] : lobbyErrorTexts[state === "error" ? "authFailed" : "expired"],
      });
    } else if (state === "connected") {
      this.#show({ actionError: null });
      await this.refresh();
    }
  }

  async signIn(): Promise<void> {
    await this.#act("signing-in", async () => {
      const { state, message } = await this.hub.startHubCompanionAuthorization();
      this.#show({ signIn: state });
      if (state === "connected") await this.refresh();
      else if (state !== "needs-approval")
        throw new ExplainedFailure(message ? hubTexts[message] : lobbyErrorTexts.openAuthFailed);
    });
  }

  /** Invites the chosen friend, and opens the chat with them to say so. */
  async invite(): Promise<void> {
    const { selected } = this.#view;
    if (!selected || !(await this.#challenge(selected))) return;
    this.hub.openHubChat({ targetMembershipId: selected.membershipId }).catch(() => {});
  }

  async accept(invitation: GameInvitation): Promise<void> {
    await this.#act(invitation, async () => {
      const { id, state } = invitation.session;
      const session = state === "active" ? invitation.session : await this.hub.acceptHubCompanionSession(id);
      const match = this.#matchOf(session, invitation.contact);
      if (!match?.isAccepted) throw new ExplainedFailure(lobbyErrorTexts.inviteExpired);
      // This command only informs the friend. The session is active already, so a failure must not keep the user out.
      const command = { type: "game.accept", gameId: this.gameType, inviteId: hubGameInviteId(session.id) } as const;
      await this.hub.sendHubCompanionCommand({ sessionId: session.id, command }).catch(() => {});
      this.listener.onMatch(match);
    });
    if (this.#view.actionError) await this.refresh();
  }

  /** Both friends may ask for another match at the same time, so the friend's invitation is looked for first. */
  async playAgain(friend: HubFriend): Promise<void> {
    await this.refresh();
    const asked = this.#view.invitations.find(
      ({ session, contact }) => session.state === "pending" && contact.membershipId === friend.membershipId,
    );
    await (asked ? this.accept(asked) : this.#challenge(friend));
  }

  #challenge(friend: HubFriend): Promise<boolean> {
    return this.#act("inviting", async () => {
      const { membershipId: targetMembershipId } = friend;
      const session = await this.hub.createHubCompanionSession({
        targetMembershipId,
        kind: "game",
        gameId: this.gameType,
      });
      const match = this.#matchOf(session, friend);
      if (!match) throw new ExplainedFailure(lobbyErrorTexts.gameUnconfirmed);
      this.listener.onMatch(match);
    });
  }

  async #load(): Promise<void> {
    const { hub } = this;
    const { authenticated, auth, profile, hubNow } = await hub.getHubCompanionBootstrap();
    const [listed, sessions] = authenticated
      ? await Promise.all([hub.listHubCompanionContacts(), hub.listHubCompanionSessions()])
      : [[], []];
    const contacts = dedupeContacts(listed);
    const viewerId = profile?.membershipId;
    const found = findGameInvitations(sessions, contacts, this.gameType, viewerId);
    const standings = await Promise.all(found.map(({ session }) => this.#standingOf(session, hubNow, viewerId)));
    const selectedId = this.#view.selected?.membershipId;
    this.#show({
      load: "ready",
      loadError: null,
      isSignedIn: authenticated,
      signIn: auth.state,
      contacts,
      selected: contacts.find(({ membershipId }) => membershipId === selectedId) ?? contacts[0] ?? null,
      invitations: found.flatMap((invitation, index) => {
        const standing = standings[index];
        return standing ? { ...invitation, standing } : [];
      }),
    });
  }

  /** How a match stands; null once it is decided, the friend has gone, or it can't be read. */
  async #standingOf(
    session: HubSession,
    hubNow: number,
    viewerId: string | null = null,
  ): Promise<MatchStanding | null> {
    const { id, state, role, game, createdAt } = session;
    if (state === "pending") return "invited";
    try {
      if (game?.authority === "server_authoritative") {
        const { outcome, turnSeatId } = await this.hub.getHubCompanionGomokuSnapshot(id);
        if (outcome) return null;
        return turnSeatId === role ? "own-turn" : "friends-turn";
      }
      const held = this.#eventsRead.get(id);
      const read = await fetchSessionEventPages(this.hub, id, held?.cursor ?? null);
      const events = mergeSessionEvents(held?.events ?? [], read.events);
      this.#eventsRead.set(id, { events, cursor: read.cursor });
      const isSilent = hubNow - Date.parse(events.at(-1)?.createdAt ?? createdAt) > ABANDONED_AFTER_MS;
      if (isSilent || hasFriendLeft(events, this.gameType, viewerId)) return null;
      return hasFriendCome(events, this.gameType, viewerId) ? "friend-waits" : "unfinished";
    } catch {
      return null;
    }
  }

  /** Returns whether it worked. Does nothing while something else is under way. */
  async #act(busyWith: FriendLobbyView["busyWith"], action: () => Promise<void>): Promise<boolean> {
    if (this.#view.busyWith) return false;
    this.#show({ busyWith, actionError: null });
    try {
      await action();
    } catch (failure) {
      this.#show({ actionError: failureText(failure, hubTexts, lobbyErrorTexts.hubError) });
    }
    this.#show({ busyWith: null });
    return this.#view.actionError === null;
  }

  #matchOf({ id, kind, game, state }: HubSession, contact: HubFriend): HubFriendMatch | null {
    const isThisGame = kind === "game" && game?.id === this.gameType;
    const isAccepted = state === "active";
    return isThisGame ? { sessionId: id, gameType: game.id, authority: game.authority, contact, isAccepted } : null;
  }

  #show(change: Partial<FriendLobbyView>): void {
    this.#view = { ...this.#view, ...change };
    this.listener.onChange(this.#view);
  }
}
