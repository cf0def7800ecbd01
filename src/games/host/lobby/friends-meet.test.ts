// Two friends who want to play with each other come and go as they like, on a hub that is late and refuses.
import { setImmediate } from "node:timers/promises";
import { expect, it } from "vitest";
import type { DesktopGameId } from "../../../companions/games/desktop-games";
import type { HubSession, HubSessionEvent } from "../../../hub/records/sessions";
import { nextXorshift, unitOf } from "../../kit/seeded-random";
import type { HubFriendMatch } from "../hub/friend-match";
import { hasFriendCome } from "../hub/relay-progress";
import { FriendLobby, type FriendLobbyView, UNREAD_LOBBY } from "./friend-lobby";

/** The pace of the lobby, and of whoever follows a friend. */
const LOOK_MS = 8000;

/**
 * Taken from what FriendLobby asks for, so the type follows its constructor. Object.fromEntries
 * yields any at the end of bridgeOf, so the compiler doesn't notice a call that is missing there.
 */
type Bridge = ConstructorParameters<typeof FriendLobby>[0];

interface Session extends Pick<HubSession, "id" | "createdAt" | "state"> {
  host: string;
  events: HubSessionEvent[];
  turnSeatId: "host" | "guest";
}

/** What passes between the friends' computers and the hub, in a time of its own. */
class World {
  /**
   * All chances draw from this one state. One draw more or less shifts every later one of the same
   * seed.
   */
  #random: number;
  #now = Date.UTC(2026, 0, 1);
  #due: { at: number; go(): void }[] = [];
  readonly sessions: Session[] = [];
  isCalm = false;

  constructor(
    seed: number,
    readonly gameId: DesktopGameId,
  ) {
    this.#random = nextXorshift(seed * 7919);
  }

  chance(likelihood: number): boolean {
    this.#random = nextXorshift(this.#random);
    return unitOf(this.#random) < likelihood;
  }

  /**
   * Runs the trips that come due within the span, earliest first, and sets the clock to each as it
   * lands. A quick request sent at 0 arrives at 100 and its answer at 200, so 300 ms hold the
   * whole exchange. A slow trip of 15,000 ms sent at 0 stays queued through one pass of 8000 and
   * lands in the second.
   */
  async pass(ms: number): Promise<void> {
    const end = this.#now + ms;
    for (;;) {
      // Lets the promises that the last trip resolved go on first. They may queue the next trip,
      // which the loop would otherwise miss and end too early.
      await setImmediate();
      const next = this.#due.sort((a, b) => a.at - b.at)[0];
      if (!next || next.at > end) break;
      this.#due.shift();
      this.#now = next.at;
      next.go();
    }
    this.#now = end;
  }

  /** Now and then a request or its answer is lost, or takes longer than the friends' patience. */
  async #carry<Answer>(answer: () => Answer): Promise<Answer> {
    // Called once for each direction, so a delay can hit before or after the hub has acted.
    const travel = () => {
      const ms = this.isCalm || this.chance(0.8) ? 100 : 15_000;
      return new Promise<void>((go) => this.#due.push({ at: this.#now + ms, go }));
    };
    await travel();
    // Thrown before the answer is worked out: a refused request has changed nothing on the hub.
    if (!this.isCalm && this.chance(0.15)) throw new Error("Refused");
    // The copy fixes the answer at this moment. Without it, later changes to a session would show
    // in an answer that is still under way.
    const answered = structuredClone(answer());
    await travel();
    // Here the hub has already acted. A session may exist or be active although the caller sees a
    // failure.
    if (!this.isCalm && this.chance(0.1)) throw new Error("Lost");
    return answered;
  }

  /**
   * Moves the clock on by one ms, so that two records stamped in direct succession don't share a
   * time.
   */
  #stamp = () => new Date(++this.#now).toISOString();
  #get = (id: string) => this.sessions.find((session) => session.id === id)!;

  /**
   * Takes out the fields that only this world keeps, and tells the role from the side of whoever
   * asks.
   */
  #seenBy(me: string, { host, events: _, turnSeatId: __, ...session }: Session): HubSession {
    const authority = this.gameId === "gomoku" ? "server_authoritative" : "session_relay";
    return {
      ...session,
      kind: "game",
      role: host === me ? "host" : "guest",
      participants: ["mika", "noor"].map((name) => ({ membershipId: name, displayName: name }) as never),
      game: { id: this.gameId, title: null, authority, revision: null },
      conversationId: null,
      updatedAt: session.createdAt,
    };
  }

  bridgeOf(me: string, friend: string): Bridge {
    const answers = {
      getHubCompanionBootstrap: () => ({
        authenticated: true,
        auth: { state: "connected" },
        profile: { membershipId: me },
        hubNow: this.#now,
      }),
      listHubCompanionContacts: () => [{ membershipId: friend, displayName: friend }],
      listHubCompanionSessions: () => this.sessions.map((session) => this.#seenBy(me, session)),
      createHubCompanionSession: () => {
        const id = `session-${this.sessions.length}`;
        const session: Session = {
          id,
          createdAt: this.#stamp(),
          state: "pending",
          host: friend,
          events: [],
          turnSeatId: "host",
        };
        this.sessions.push(session);
        return this.#seenBy(me, session);
      },
      // Accepting again gives the same result, so it can be repeated after an answer was lost.
      acceptHubCompanionSession: (id: string) => {
        const session = this.#get(id);
        session.state = "active";
        return this.#seenBy(me, session);
      },
      listHubCompanionSessionEvents: ({ sessionId }: { sessionId: string }) => ({
        events: this.#get(sessionId).events,
        nextCursor: null,
      }),
      // Nothing can be sent while a session is pending. The error is thrown inside #carry and
      // reaches the sender as a rejected promise, after the first trip.
      sendHubCompanionCommand: ({ sessionId, command }: Parameters<Bridge["sendHubCompanionCommand"]>[0]) => {
        const { state, events } = this.#get(sessionId);
        if (state !== "active") throw new Error("The invitation is open");
        const id = `${sessionId}-${events.length}`;
        const event = { id, type: command.type, actorMembershipId: me, payload: command, createdAt: this.#stamp() };
        events.push(event as never);
      },
      // No match is decided here and no turn passes on: turnSeatId keeps the value from creation.
      getHubCompanionGomokuSnapshot: (id: string) => ({ outcome: null, turnSeatId: this.#get(id).turnSeatId }),
      openHubChat() {},
    };
    // Each answer is worked out only when its request arrives, so it shows the hub as it is then
    // and not as it was at the call.
    const carried = Object.entries(answers).map(([name, answer]) => [
      name,
      (request: never) => this.#carry(() => answer(request)),
    ]);
    return Object.fromEntries(carried);
  }
}

/** One of the two, at their companion's board: away from it, in the lobby or in a match. */
class Player {
  match: HubFriendMatch | null = null;
  /**
   * Null while the player is away from the board. The callbacks compare against it to tell whether
   * their lobby is still the present one.
   */
  #lobby: FriendLobby | null = null;
  #there = new AbortController();
  #view: FriendLobbyView = UNREAD_LOBBY;
  readonly #hub: Bridge;

  constructor(
    readonly world: World,
    readonly name: string,
    readonly friend: string,
  ) {
    this.#hub = world.bridgeOf(name, friend);
  }

  /**
   * Begins a new stay, with a fresh lobby and an unread view. A match that the lobby reports leads
   * back here, so entering one ends the stay before it.
   */
  #open(match: HubFriendMatch | null): void {
    this.#close();
    this.match = match;
    this.#view = UNREAD_LOBBY;
    const lobby = new FriendLobby(this.#hub, this.world.gameId, {
      onChange: (view) => {
        if (this.#lobby === lobby) this.#view = view;
      },
      // What comes after the board was left is not followed.
      onMatch: (entered) => {
        if (this.#lobby === lobby) this.#open(entered);
      },
    });
    // Has to come before look, which asks whatever lobby is set here.
    this.#lobby = lobby;
    this.look();
  }

  /** What the board does by itself. */
  look(): void {
    if (!this.match) {
      void this.#lobby?.refresh();
      return;
    }
    // Read straight from the world, without delay or loss. The session is there because sessions
    // are never removed.
    const { state, events, host, turnSeatId } = this.world.sessions.find(({ id }) => id === this.match?.sessionId)!;
    const isOwnTurn = this.world.gameId === "gomoku" && turnSeatId === (host === this.name ? "host" : "guest");
    const isFriendThere = hasFriendCome(events, this.world.gameId, this.name);
    // In gomoku the flag drops once the session is active, the friend has come and the turn is the
    // player's own.
    void this.#lobby?.follow(this.match, state === "pending" || !isFriendThere || !isOwnTurn, this.#there.signal);
  }

  /** Does what leads to a match: accepts what is offered, else invites. */
  seek(): void {
    // Coming back to the board only opens the lobby. Accepting or inviting takes a later call,
    // when a view has arrived.
    const { invitations, contacts } = this.#view;
    if (this.match) return;
    if (!this.#lobby) this.#open(null);
    else if (invitations[0]) void this.#lobby.accept(invitations[0]);
    else if (contacts[0] && this.world.chance(0.7)) void this.#lobby.challenge(contacts[0]);
  }

  /** Closing the board tells the friend, ending the application does not. */
  leave(): void {
    // Kept aside because the match is cleared below, while the message still needs its session.
    const { match } = this;
    const command = { type: "game.leave", gameId: this.world.gameId } as const;
    if (match?.authority === "session_relay" && this.world.chance(0.7))
      this.#hub.sendHubCompanionCommand({ sessionId: match.sessionId, command }).catch(() => {});
    this.match = null;
    this.#close();
  }

  /**
   * An aborted controller can't be used again, so the next stay gets a new one.
   */
  #close(): void {
    this.#lobby = null;
    this.#there.abort();
    this.#there = new AbortController();
  }
}

/**
 * Runs 25 rough steps and then 8 calm looks, and gives the session in which each friend ends, or
 * "none".
 */
async function meet(seed: number, gameId: DesktopGameId): Promise<string[]> {
  const world = new World(seed, gameId);
  const players = [new Player(world, "mika", "noor"), new Player(world, "noor", "mika")];
  for (let step = 0; step < 25; step++) {
    for (const player of players) {
      if (world.chance(0.5)) player.seek();
      if (world.chance(0.12)) player.leave();
      if (world.chance(0.4)) player.look();
    }
    await world.pass(world.chance(0.5) ? 300 : LOOK_MS);
  }
  // From here trips take 100 ms and none fail. A slow trip from before has at most 15 s left and
  // lands within the first two looks of 8 s.
  world.isCalm = true;
  for (let look = 0; look < 8; look++) {
    for (const player of players) {
      player.seek();
      player.look();
    }
    await world.pass(LOOK_MS);
  }
  return players.map(({ match }) => match?.sessionId ?? "none");
}

it("brings two friends into one match, whatever they and the hub have done before", async () => {
  // Collects the failures of all 120 runs, 40 seeds with three games each, so that one report
  // names every seed and game to run again.
  const apart: unknown[] = [];
  for (let seed = 1; seed <= 40; seed++) {
    for (const gameId of ["dice", "gomoku", "claw"] as const) {
      const [mika, noor] = await meet(seed, gameId);
      // Two friends without a match agree as well, hence the second condition.
      if (mika !== noor || mika === "none") apart.push([seed, gameId, mika, noor]);
    }
  }
  expect(apart).toEqual([]);
});
