import { setTimeout } from "node:timers/promises";
import { expect, it, vi } from "vitest";
import { Account } from "../../../../services/hub/accounts";
import { answering, FAULTS } from "../../../../services/hub/faults";
import type { HubStandIn } from "../../../../services/hub/stand-in";
import { openHub } from "../../../../services/hub/stand-in.fixture";
import type { DesktopGameId } from "../../../companions/games/desktop-games";
import { authStatus } from "../../../hub/auth/auth-status";
import { hubTexts } from "../../../hub/hub-texts";
import { hubPageOf } from "../../../hub/main/hub-page.fixture";
import type { HubFriendMatch } from "../hub/friend-match";
import { FriendLobby, UNREAD_LOBBY } from "./friend-lobby";
import { lobbyErrorTexts } from "./lobby-texts";

/**
 * The listener puts each new view into `shown`, because the lobby replaces its view instead of
 * changing it. Read `shown.view` afresh after every call; a view taken out earlier is stale.
 */
async function lobbyAt(hub: HubStandIn, name: "mika" | "noor", gameId: DesktopGameId = "dice") {
  const { bridge, openHubChat } = await hubPageOf(name, hub);
  const shown = { view: UNREAD_LOBBY };
  const onMatch = vi.fn();
  const lobby = new FriendLobby(bridge, gameId, { onChange: (view) => (shown.view = view), onMatch });
  return { lobby, shown, onMatch, openHubChat };
}

async function lobbyOfMika(gameId?: DesktopGameId) {
  const hub = await openHub();
  return { hub, ...hub.accounts, ...(await lobbyAt(hub, "mika", gameId)) };
}

it("invites the chosen friend once, however often the button is pressed", async () => {
  const { hub, mika, theo, lobby, onMatch, openHubChat } = await lobbyOfMika();
  mika.befriend(theo);
  // `select` searches the contacts of the last load, so without this one it would find nobody.
  await lobby.refresh();
  lobby.select(theo.membershipId);
  // A reload keeps the selection by membership id. If it were lost, the first contact would be
  // invited instead of Theo.
  await lobby.refresh();
  // The first call sets `busyWith` before it awaits anything, so the second does nothing and
  // reports that nothing was sent: one session, one match, one chat.
  await Promise.all([lobby.invite(), lobby.invite()]);

  expect(hub.sessions.of(mika)).toMatchObject([{ host: { name: "Theo" }, gameId: "dice" }]);
  expect(onMatch.mock.calls).toMatchObject([
    [
      {
        sessionId: hub.sessions.of(mika)[0]!.id,
        authority: "session_relay",
        contact: { displayName: "Theo" },
        isAccepted: false,
      },
    ],
  ]);
  expect(openHubChat).toHaveBeenCalledOnce();
});

it("lists only this game's invitations that wait for the user, and names an inviter who is no contact", async () => {
  const { hub, mika, noor, theo, lobby, shown } = await lobbyOfMika();
  // She has sent no other, which would hide it.
  hub.sessions.invite(mika, new Account("Iris", "#b4642d"), "dice");
  // Three of the sessions are Noor's, one of them for another game, yet she is listed once.
  hub.sessions.invite(noor, mika, "rps");
  hub.sessions.invite(noor, mika, "dice").accept(mika);
  hub.sessions.invite(noor, mika, "dice");
  const stranger = hub.sessions.invite(theo, mika, "dice").seenBy(mika);
  const listed = hub.sessions.of(mika).map((session) => session.seenBy(mika));
  // With the participants reversed, Theo must be found by leaving out the viewer's id and not by
  // his position.
  hub.faults.next(
    "/sessions",
    answering(200, { sessions: listed.with(-1, { ...stranger, participants: stranger.participants.toReversed() }) }),
  );
  await lobby.refresh();
  expect(shown.view.invitations.map(({ contact }) => contact.displayName)).toEqual(["Noor", "Theo"]);
});

it("offers only the latest of a friend's invitations", async () => {
  const { hub, mika, noor, lobby, shown } = await lobbyOfMika();
  hub.sessions.invite(noor, mika, "dice");
  const latest = hub.sessions.invite(noor, mika, "dice");
  await lobby.refresh();
  expect(shown.view.invitations).toMatchObject([{ session: { id: latest.id } }]);
});

it("offers a match that was accepted elsewhere, or left, for as long as the friend is in it", async () => {
  const { hub, mika, noor, lobby, shown, onMatch } = await lobbyOfMika();
  const match = hub.sessions.invite(noor, mika, "dice").accept(mika);
  const isOffered = async () => {
    await lobby.refresh();
    return shown.view.invitations.length > 0;
  };
  // Mika's acceptance alone doesn't show that Noor has come, so the match is merely unfinished.
  // Her start makes her wait, and her input then counts as playing.
  expect(await isOffered()).toBe(true);
  expect(shown.view.invitations).toMatchObject([{ standing: "unfinished" }]);
  match.post(noor, "game.start", { gameId: "dice" });
  expect([await isOffered(), shown.view.invitations[0]?.standing]).toEqual([true, "friend-waits"]);
  match.post(noor, "game.input", { gameId: "dice", input: { phase: "playing" } });
  expect([await isOffered(), shown.view.invitations[0]?.standing]).toEqual([true, "friend-plays"]);
  match.post(noor, "game.leave", { gameId: "dice" });
  // An input after the leave doesn't bring the friend back; the accept that follows does.
  match.post(noor, "game.input", { gameId: "dice", input: {} });
  expect(await isOffered()).toBe(false);
  match.post(noor, "game.accept", { gameId: "dice" });
  // Only the friend's leave takes a match away. Mika's own must leave her a way back.
  match.post(mika, "game.leave", { gameId: "dice" });
  expect(await isOffered()).toBe(true);
  await lobby.accept(shown.view.invitations[0]!);
  // The session is active already, so entering it must not accept it a second time.
  expect(hub.callsTo("/respond")).toEqual([]);
  expect(onMatch.mock.calls).toMatchObject([[{ sessionId: match.id, isAccepted: true }]]);

  // The hub's clock tells that nothing has been heard for an hour, whatever this computer's may say.
  hub.faults.next("/profile", { headers: { Date: new Date(Date.now() + 3_600_000).toUTCString() } });
  // An hour is more than the 20 minutes of silence after which a match counts as abandoned.
  expect(await isOffered()).toBe(false);
});

it.each(["mika", "noor"] as const)("takes nobody for waiting in a match that %s has finished", async (name) => {
  const { hub, mika, noor, lobby, shown, onMatch } = await lobbyOfMika();
  const match = hub.sessions.invite(noor, mika, "dice").accept(mika);
  for (const player of [mika, noor]) match.post(player, "game.start", { gameId: "dice" });
  match.post(hub.accounts[name], "game.end", { gameId: "dice" });
  await lobby.refresh();
  expect(shown.view.invitations).toEqual([]);
  // With no match left to join, this creates a new session, which is still pending: hence
  // `isAccepted` is false. Going back into the finished one would give true.
  await lobby.invite();
  expect(onMatch.mock.calls).toMatchObject([[{ isAccepted: false }]]);
});

it("leads two friends who have invited each other, and left, into the match that one of them accepts", async () => {
  const { hub, mika, noor, ...atMika } = await lobbyOfMika();
  const atNoor = await lobbyAt(hub, "noor");
  const fromMika = hub.sessions.invite(mika, noor, "dice");
  // Sets the creation times of the two invitations apart, so that Noor's is certainly the later.
  await setTimeout(2);
  hub.sessions.invite(noor, mika, "dice");
  await atNoor.lobby.refresh();
  await atNoor.lobby.accept(atNoor.shown.view.invitations[0]!);
  await atMika.lobby.refresh();
  // Noor's own invitation is newer and still pending, but the accept command she sent into Mika's
  // session tells where she is.
  expect(atMika.shown.view.invitations).toMatchObject([{ session: { id: fromMika.id }, standing: "friend-waits" }]);
  // The invitation that is left over is no way back to a friend who has gone.
  fromMika.post(noor, "game.leave", { gameId: "dice" });
  await atMika.lobby.refresh();
  expect(atMika.shown.view.invitations).toEqual([]);
});

it("follows a friend to a later match, and asks a hub that refuses once at each look", async () => {
  const { hub, mika, noor, lobby, onMatch } = await lobbyOfMika("gomoku");
  await lobby.challenge(noor.asContact());
  const [[own]] = onMatch.mock.calls as [[HubFriendMatch]];
  const later = hub.sessions.invite(noor, mika, "gomoku");
  // Mika is thinking about a move.
  await lobby.follow(own, false);
  expect(hub.callsTo("/respond")).toHaveLength(0);
  // The first two looks meet these refusals and the third gets through. Until then `onMatch` has
  // only the call from the challenge, and each look adds exactly one request.
  hub.faults.next("/respond", answering(409, {}), answering(503, {}));
  for (const asked of [1, 2, 3]) {
    expect(onMatch).toHaveBeenCalledOnce();
    await lobby.follow(own, true);
    expect(hub.callsTo("/respond")).toHaveLength(asked);
  }
  expect(onMatch.mock.lastCall).toMatchObject([{ sessionId: later.id, isAccepted: true }]);
  // Mika leaves the board during a look, and so accepts nothing more.
  const latest = hub.sessions.invite(noor, mika, "gomoku");
  const board = new AbortController();
  const look = lobby.follow(own, true, board.signal);
  // The look is still awaiting its reload here; `follow` checks the signal right after that,
  // before it accepts anything.
  board.abort();
  await look;
  expect(latest.state).toBe("pending");
  // Ended first, so that the next look can't be drawn to this newer invitation.
  latest.end(noor);
  // Who is in the later match stays there.
  await lobby.follow(onMatch.mock.lastCall![0], true);
  expect(onMatch).toHaveBeenCalledTimes(2);
});

it("offers a match that the hub runs until it is decided, and tells whose turn it is", async () => {
  const { hub, mika, noor, lobby, shown } = await lobbyOfMika("gomoku");
  const { id, gomoku } = hub.sessions.invite(noor, mika, "gomoku").accept(mika);
  const move = { kind: "place-stone", row: 7, column: 7 } as const;
  // The invited player has the host's seat, so Mika moves first. The second pass submits the same
  // action once more, which adds no revision: the resignation below still expects revision 1.
  for (const standing of ["own-turn", "friends-turn"]) {
    await lobby.refresh();
    expect(shown.view.invitations).toMatchObject([{ session: { id }, standing }]);
    gomoku.submit("host", { ...move, actionId: "first", expectedRevision: 0 });
  }
  gomoku.submit("guest", { actionId: "a", kind: "resign", expectedRevision: 1 });
  await lobby.refresh();
  expect(shown.view.invitations).toEqual([]);
});

it("enters the friend's own match instead of inviting, also while it reloads", async () => {
  const { hub, mika, noor, lobby, onMatch, openHubChat } = await lobbyOfMika();
  await lobby.refresh();
  const asked = hub.sessions.invite(noor, mika, "dice");
  // Left running on purpose: the view doesn't hold Noor's invitation yet, and `invite` must join
  // this reload before it decides to send one.
  void lobby.refresh();
  await lobby.invite();
  // Without her start the match would be merely unfinished, and the challenge would send a new
  // invitation instead of entering it.
  asked.post(noor, "game.start", { gameId: "dice" });
  await lobby.challenge(noor.asContact());
  const entered = [{ sessionId: asked.id, isAccepted: true }];
  expect(onMatch.mock.calls).toMatchObject([entered, entered]);
  expect(openHubChat).not.toHaveBeenCalled();
});

it("enters the room although the note of acceptance is lost", async () => {
  const { hub, mika, noor, lobby, shown, onMatch } = await lobbyOfMika();
  const invitation = hub.sessions.invite(noor, mika, "dice");
  await lobby.refresh();
  // Reading a pending invitation with no earlier match asks for no events, so this fault hits the
  // accept command.
  hub.faults.next("/events", answering(500, {}));
  await lobby.accept(shown.view.invitations[0]!);
  expect(JSON.parse(hub.callsTo("/events")[0]!.body).payload.inviteId).toBe(`hubgame-${invitation.id}`);
  expect(onMatch.mock.calls).toMatchObject([[{ sessionId: invitation.id }]]);
});

it("says that an invitation has expired, and still says so after the reload that takes it away", async () => {
  const { hub, mika, noor, lobby, shown, onMatch } = await lobbyOfMika();
  const invitation = hub.sessions.invite(noor, mika, "dice");
  await lobby.refresh();
  // Ended after the load, so the view still offers it. The hub then answers with a session that
  // isn't active, which counts as expired.
  invitation.end(noor);
  hub.faults.next("/respond", answering(200, { session: invitation.seenBy(mika) }));
  await lobby.accept(shown.view.invitations[0]!);
  expect(shown.view).toMatchObject({ invitations: [], busyWith: null, actionError: lobbyErrorTexts.inviteExpired });
  expect(onMatch).not.toHaveBeenCalled();
});

it("stays in the lobby when the hub refuses an invitation or confirms another game", async () => {
  const { hub, mika, noor, lobby, shown, onMatch } = await lobbyOfMika();
  await lobby.refresh();
  // A successful answer, but for rps: the lobby for dice must not take it for its own match.
  const otherGame = answering(200, { session: hub.sessions.invite(mika, noor, "rps").seenBy(mika) });
  for (const [fault, text] of [
    [FAULTS.friendUpdateRequired, hubTexts.friendUpdateRequired],
    [otherGame, lobbyErrorTexts.gameUnconfirmed],
  ] as const) {
    // The first request looks for an invitation of the friend's.
    hub.faults.next("/sessions", {}, fault);
    await lobby.invite();
    expect(shown.view).toMatchObject({ busyWith: null, actionError: text });
  }
  expect(onMatch).not.toHaveBeenCalled();
});

it("keeps the friends through a failed reload, and recovers from it and from a failed sign-in", async () => {
  const { hub, mika, noor, lobby, shown } = await lobbyOfMika();
  hub.sessions.invite(noor, mika, "dice");
  await lobby.refresh();
  hub.faults.next("/sessions", answering(503, {}));
  await lobby.refresh();
  // A failed load empties the invitations, which may be out of date, but leaves the contacts
  // alone.
  expect(shown.view).toMatchObject({
    load: "error",
    loadError: hubTexts.serverUnavailable,
    contacts: [{ displayName: "Noor" }],
    invitations: [],
  });

  await lobby.followSignIn(authStatus("expired"));
  expect(shown.view.actionError).toBe(lobbyErrorTexts.expired);
  // Being connected clears the action's error and reloads, and that load clears the earlier load
  // error too.
  await lobby.followSignIn(authStatus("connected"));
  expect(shown.view).toMatchObject({ load: "ready", loadError: null, actionError: null, invitations: [{}] });
});
