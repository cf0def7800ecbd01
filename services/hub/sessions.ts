/*
 * Takes desk visits and games from invitation to end, each with its own log of events. A Session
 * starts pending, becomes active through `accept` and ended through `end`; it takes posts and
 * gives out its gomoku match only while active. Its events all pass through #log, and their times
 * are the cursors of `eventsAfter`. Sessions ties each invitation to the "dm" conversation of the
 * two accounts and looks sessions up only among an account's own.
 */
import { randomUUID } from "node:crypto";
import { type DesktopGameId, gameDisplayName } from "../../src/companions/games/desktop-games";
import type { SeatId } from "../../src/hub/records/sessions";
import type { Account } from "./accounts";
import { stamp } from "./clock";
import type { Conversations } from "./conversations";
import { GomokuMatch } from "./gomoku";
import { found, Refusal } from "./http";

const EVENT_PAGE_SIZE = 50;

interface EventDetails {
  clientEventId?: string;
  sequence?: number;
  /** For tests: an event that is old, or has run out. */
  createdAt?: string;
  expiresAt?: string;
}

/** A desk visit, or a game where it has a `gameId`. The guest invites; the host accepts. */
export class Session {
  readonly id = `session:${randomUUID()}`;
  readonly createdAt = stamp();
  state: "pending" | "active" | "ended" = "pending";
  readonly #gomoku: GomokuMatch | undefined;
  readonly #events: { clientEventId: string | null; createdAt: string }[] = [];

  constructor(
    readonly guest: Account,
    readonly host: Account,
    readonly conversationId: string,
    readonly gameId?: DesktopGameId,
  ) {
    // Other games get no match here: their moves travel as posted events, and the `gomoku` getter
    // answers 404 for them.
    if (gameId === "gomoku") this.#gomoku = new GomokuMatch(this.id);
    this.#log(guest, "session.requested");
  }

  /** There once the invitation is accepted. */
  get gomoku(): GomokuMatch {
    return found(this.state === "active" ? this.#gomoku : undefined);
  }

  /**
   * Whoever is not the host counts as the guest, so pass only accounts that take part, as those
   * who come through `Sessions.get` do.
   */
  seatOf(account: Account): SeatId {
    return account === this.host ? "host" : "guest";
  }

  accept(account: Account): this {
    if (account !== this.host) throw new Refusal(403, "not_invited");
    if (this.state === "ended") throw new Refusal(404, "session_ended");
    // Accepting again while active is allowed and logs no second event.
    if (this.state === "pending") this.#log(account, "session.accepted");
    this.state = "active";
    return this;
  }

  end(account: Account): void {
    this.state = "ended";
    this.#log(account, "session.ended");
  }

  /** The payload is stored unread, so that a test can send what a client must refuse. A repeat is stored once. */
  post(actor: Account, type: string, payload: object, details: EventDetails = {}) {
    if (this.state !== "active") throw new Refusal(409, "session_not_active");
    // Events without a client id hold null, which does not equal a missing id, so posts without
    // one are stored each time. The match ignores the actor and the payload: a repeat gets the
    // first event back.
    const earlier = this.#events.find(({ clientEventId }) => clientEventId === details.clientEventId);
    return earlier ?? this.#log(actor, type, payload, details);
  }

  eventsAfter(after: string | null) {
    const later = this.#events.filter(({ createdAt }) => !after || Date.parse(createdAt) > Date.parse(after));
    // Oldest first: 70 events come as 50, then 20, then an empty page with a null cursor. Passing
    // null back starts again from the first event, so a reader has to keep its last cursor.
    const events = later.slice(0, EVENT_PAGE_SIZE);
    return { events, nextCursor: events.at(-1)?.createdAt ?? null };
  }

  seenBy(account: Account) {
    const { id, conversationId, state, createdAt, gameId } = this;
    // Reads the private match and not the getter, which would throw a 404 for a session that is
    // pending or ended.
    const game = gameId && {
      id: gameId,
      title: gameDisplayName("en", gameId),
      authority: this.#gomoku ? "server_authoritative" : "session_relay",
      revision: this.#gomoku?.revision,
    };
    const participants = [this.host.asParticipant(), this.guest.asParticipant()];
    const kind = game ? "game" : "desk_visit";
    return { id, conversationId, kind, role: this.seatOf(account), participants, state, createdAt, game };
  }

  #log(actor: Account, type: string, payload: object = {}, details: EventDetails = {}) {
    // `details` is spread last so that it can replace the null client id and, in tests, the time.
    // An event with a replaced time keeps its place in the list.
    const event = {
      id: `event:${randomUUID()}`,
      sessionId: this.id,
      type,
      actorMembershipId: actor.membershipId,
      clientEventId: null,
      payload,
      createdAt: stamp(),
      ...details,
    };
    this.#events.push(event);
    return event;
  }
}

export class Sessions {
  readonly #conversations: Conversations;
  readonly #all: Session[] = [];

  constructor(conversations: Conversations) {
    this.#conversations = conversations;
  }

  invite(guest: Account, host: Account, gameId?: DesktopGameId): Session {
    // Each invitation makes a new session, even between the same two accounts, but they share one
    // conversation.
    const session = new Session(guest, host, this.#conversations.open(guest, host).id, gameId);
    this.#all.push(session);
    return session;
  }

  /** The running desk visit of `guest` at `host`'s desk; one is begun and accepted if need be. */
  visit(guest: Account, host: Account): Session {
    // `of(host)` also lists sessions where the host is somebody's guest; the check on `guest`
    // drops those. A pending visit does not count, so a new one is begun beside it.
    const running = this.of(host).find((each) => each.guest === guest && !each.gameId && each.state === "active");
    return running ?? this.invite(guest, host).accept(host);
  }

  of(account: Account): Session[] {
    return this.#all.filter(({ host, guest }) => host === account || guest === account);
  }

  get(account: Account, id: string): Session {
    return found(this.of(account).find((session) => session.id === id));
  }
}
