import type { DesktopGameId } from "../../../companions/games/desktop-games";
import type { HubAuthStatus } from "../../../hub/auth/auth-status";
import { hubTexts } from "../../../hub/hub-texts";
import { type FriendGame, friendGames, isFriendElsewhere, meetingPlace } from "../../../hub/records/friend-games";
import type { HubSession } from "../../../hub/records/sessions";
import { ExplainedFailure, failureText } from "../../../shell/failure";
import type { LocaleRow } from "../../../shell/texts";
import { type HubBridge, type HubFriend, type HubFriendMatch, hubGameInviteId, isRelayed } from "../hub/friend-match";
import { friendCameAt, hasFriendCome, hasFriendLeft, isFriendPlaying, isOver } from "../hub/relay-progress";
import { fetchSessionEventPages, mergeSessionEvents, type ReadEvents } from "../hub/session-events";
import { dedupeContacts, type GameInvitation, type MatchStanding } from "./invitations";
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

/** In these a friend is to be joined, and not invited once more. */
const JOINED: readonly MatchStanding[] = ["invited", "friend-waits", "friend-plays"];

/** A running game is never silent for this long: the friend's application must have ended without saying so. */
const ABANDONED_AFTER_MS = 20 * 60_000;

interface LobbyReader {
  hubNow: number;
  viewerId: string | null;
  contacts: readonly HubFriend[];
}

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

  /** Challenges the chosen friend, and opens the chat with them to say so. */
  async invite(): Promise<void> {
    const { selected } = this.#view;
    if (!selected || !(await this.challenge(selected))) return;
    this.hub.openHubChat({ targetMembershipId: selected.membershipId }).catch(() => {});
  }

  async accept(invitation: GameInvitation): Promise<void> {
    await this.#act(invitation, () => this.#enter(invitation));
    if (this.#view.actionError) await this.refresh();
  }

  /**
   * Enters the match in which the friend waits. Only where there is none does it send an invitation, and returns true:
   * both friends may ask for a match at the same time.
   */
  async challenge(friend: HubFriend): Promise<boolean> {
    let isSent = false;
    await this.#act("inviting", async () => {
      await this.refresh();
      const awaited = this.#view.invitations.find(
        ({ standing, contact }) => contact.membershipId === friend.membershipId && JOINED.includes(standing),
      );
      if (awaited) return this.#enter(awaited);
      const { membershipId: targetMembershipId } = friend;
      const session = await this.hub.createHubCompanionSession({
        targetMembershipId,
        kind: "game",
        gameId: this.gameType,
      });
      const match = this.#matchOf(session, friend);
      if (!match) throw new ExplainedFailure(lobbyErrorTexts.gameUnconfirmed);
      isSent = true;
      this.listener.onMatch(match);
    });
    return isSent;
  }

  /**
   * Goes from a match over to the one in which the friend is. Call it again and again: the hub may refuse at first. An
   * invitation is only accepted for a user who `isWaiting`, and not thinking about a move. `signal` aborts when the
   * user leaves the match.
   */
  async follow(
    { sessionId: id, createdAt, contact }: HubFriendMatch,
    isWaiting: boolean,
    signal?: { readonly aborted: boolean },
  ): Promise<void> {
    await this.refresh();
    if (signal?.aborted) return;
    const there = this.#view.invitations.find((each) => each.contact.membershipId === contact.membershipId);
    if (!there || !isFriendElsewhere({ id, createdAt }, there.session, there.cameAt)) return;
    if (isWaiting || there.standing !== "invited") await this.#act(there, () => this.#enter(there));
  }

  async #enter({ session: offered, contact }: GameInvitation): Promise<void> {
    const session = offered.state === "active" ? offered : await this.hub.acceptHubCompanionSession(offered.id);
    const match = this.#matchOf(session, contact);
    if (!match?.isAccepted) throw new ExplainedFailure(lobbyErrorTexts.inviteExpired);
    // This command only informs the friend. The session is active already, so a failure must not keep the user out.
    const command = { type: "game.accept", gameId: this.gameType, inviteId: hubGameInviteId(session.id) } as const;
    await this.hub.sendHubCompanionCommand({ sessionId: session.id, command }).catch(() => {});
    this.listener.onMatch(match);
  }

  async #load(): Promise<void> {
    const { hub } = this;
    const { authenticated, auth, profile, hubNow } = await hub.getHubCompanionBootstrap();
    const [listed, sessions] = authenticated
      ? await Promise.all([hub.listHubCompanionContacts(), hub.listHubCompanionSessions()])
      : [[], []];
    const contacts = dedupeContacts(listed);
    const reader = { hubNow, viewerId: profile?.membershipId ?? null, contacts };
    const games = friendGames(sessions).filter(({ latest }) => latest.game?.id === this.gameType);
    const invitations = await Promise.all(games.map((game) => this.#invitationOf(game, reader)));
    const selectedId = this.#view.selected?.membershipId;
    this.#show({
      load: "ready",
      loadError: null,
      isSignedIn: authenticated,
      signIn: auth.state,
      contacts,
      selected: contacts.find(({ membershipId }) => membershipId === selectedId) ?? contacts[0] ?? null,
      invitations: invitations.filter((invitation) => invitation !== null),
    });
  }

  async #invitationOf(game: FriendGame, { hubNow, viewerId, contacts }: LobbyReader): Promise<GameInvitation | null> {
    const isOpen = game.latest.state === "pending";
    const events = isOpen && game.match ? await this.#eventsOf(game.match.id).catch(() => []) : [];
    const cameAt = friendCameAt(events, this.gameType, viewerId);
    const session = meetingPlace(game, cameAt);
    const others = session?.participants.filter(({ membershipId }) => membershipId !== viewerId) ?? [];
    // An inviter need not be among the contacts.
    const contact =
      contacts.find((each) => others.some(({ membershipId }) => membershipId === each.membershipId)) ?? others.at(-1);
    const standing = session && contact && (await this.#standingOf(session, hubNow, viewerId));
    return standing ? { session, game, contact, standing, cameAt } : null;
  }

  async #eventsOf(sessionId: string): Promise<ReadEvents["events"]> {
    const held = this.#eventsRead.get(sessionId);
    const read = await fetchSessionEventPages(this.hub, sessionId, held?.cursor ?? null);
    const events = mergeSessionEvents(held?.events ?? [], read.events);
    this.#eventsRead.set(sessionId, { events, cursor: read.cursor });
    return events;
  }

  /** How a match stands; null once it is decided, the friend has gone, or it can't be read. */
  async #standingOf(
    { id, state, role, game, createdAt }: HubSession,
    hubNow: number,
    viewerId: string | null,
  ): Promise<MatchStanding | null> {
    if (state === "pending") return "invited";
    try {
      if (game?.authority === "server_authoritative") {
        const { outcome, turnSeatId } = await this.hub.getHubCompanionGomokuSnapshot(id);
        if (outcome) return null;
        return turnSeatId === role ? "own-turn" : "friends-turn";
      }
      const events = await this.#eventsOf(id);
      const isSilent = hubNow - Date.parse(events.at(-1)?.createdAt ?? createdAt) > ABANDONED_AFTER_MS;
      if (isSilent || isOver(events, this.gameType) || hasFriendLeft(events, this.gameType, viewerId)) return null;
      if (!hasFriendCome(events, this.gameType, viewerId)) return "unfinished";
      const hasOwnCopy = game && isRelayed({ gameType: game.id, authority: game.authority });
      return hasOwnCopy && isFriendPlaying(events, this.gameType, viewerId) ? "friend-plays" : "friend-waits";
    } catch {
      return null;
    }
  }

  /** Does nothing while something else is under way. */
  async #act(busyWith: FriendLobbyView["busyWith"], action: () => Promise<void>): Promise<void> {
    if (this.#view.busyWith) return;
    this.#show({ busyWith, actionError: null });
    try {
      await action();
    } catch (failure) {
      this.#show({ actionError: failureText(failure, hubTexts, lobbyErrorTexts.hubError) });
    }
    this.#show({ busyWith: null });
  }

  #matchOf({ id, kind, game, state, createdAt }: HubSession, contact: HubFriend): HubFriendMatch | null {
    if (kind !== "game" || game?.id !== this.gameType) return null;
    const isAccepted = state === "active";
    return { sessionId: id, gameType: game.id, authority: game.authority, contact, isAccepted, createdAt };
  }

  #show(change: Partial<FriendLobbyView>): void {
    this.#view = { ...this.#view, ...change };
    this.listener.onChange(this.#view);
  }
}
