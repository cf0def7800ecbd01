/*
 * Tests `FriendDuel` and `DuelLobby` without a network. The link is a stub, the clock is moved by
 * hand, and the friend's signals are built as hub events. Most tests feed events to a duel and
 * watch whether it opens a new link or lobby, while the last one joins two lobbies directly.
 */
import { randomUUID } from "node:crypto";
import { expect, it, vi } from "vitest";
import type { HubSessionEvent } from "../../../hub/records/sessions";
import { ManualClock } from "../../../shell/manual-clock.fixture";
import type { DuelLinkOptions } from "./duel-link";
import { DuelLobby } from "./duel-lobby";
import { FriendDuel } from "./friend-duel";
import { FISHING_DUEL_PROTOCOL } from "./signals";

const [REQUEST, OTHER_REQUEST, ROUND] = ["a".repeat(32), "b".repeat(32), "c".repeat(32)];

/**
 * Fills in only some of an event's fields, hence the cast through `unknown`.
 */
const eventOf = (id: string, actorMembershipId: string, kind: string, requestId: string, more = {}) =>
  ({
    id,
    type: "game.input",
    actorMembershipId,
    payload: { gameId: "fishing", input: { protocol: FISHING_DUEL_PROTOCOL, kind, requestId, ...more } },
  }) as unknown as HubSessionEvent;

/**
 * The stub link reports REQUEST and ROUND as its ids from the start, so the ids in an event decide
 * whether it belongs to the current attempt.
 */
function duelWith({ host = true, getIceServers = async () => [] as [] } = {}) {
  const clock = new ManualClock();
  const receive = vi.fn();
  const createLink = vi.fn((_: DuelLinkOptions) => ({
    negotiationId: REQUEST,
    roundId: ROUND,
    start: async () => {},
    receive,
    send() {},
    close() {},
  }));
  const duel = new FriendDuel({
    host,
    friendMembershipId: "friend",
    clock,
    signal: async () => {},
    getIceServers,
    createLink,
    randomUuid: randomUUID,
  });
  return { duel, clock, receive, createLink };
}

it("hands the link only the friend's signals, each once, and begins anew only for its own negotiation", async () => {
  const { duel, receive, createLink } = duelWith();
  const events = [eventOf("1", "friend", "hello", REQUEST), eventOf("2", "stranger", "hello", OTHER_REQUEST)];
  duel.read(events);
  await vi.waitFor(() => expect(createLink).toHaveBeenCalledOnce());
  createLink.mock.calls[0]![0].onConnection(true);
  // Events 1 and 2 are read again to show that they are skipped. Event 3 names another negotiation
  // than the link's, so the connection stays up.
  duel.read([...events, eventOf("3", "friend", "reconnect", OTHER_REQUEST)]);
  expect(duel.lobby.connected).toBe(true);
  // Event 4 names the link's own negotiation and resets the duel. Event 5 then finds no link,
  // waits in the queue and reaches the second one. The stranger's hello would have made a third
  // call of `receive`.
  duel.read([...events, eventOf("4", "friend", "reconnect", REQUEST), eventOf("5", "friend", "hello", OTHER_REQUEST)]);
  expect(duel.lobby.connected).toBe(false);
  await vi.waitFor(() => expect(createLink).toHaveBeenCalledTimes(2));
  expect(receive.mock.calls.flat()).toEqual(
    [REQUEST, OTHER_REQUEST].map((requestId) => ({ kind: "hello", requestId })),
  );
});

const offerOf = (roundId: string) => ({ roundId, index: 0, total: 1, chunk: "v=0" });
// In each row the first signal fits the stub's ids and keeps the lobby. The second differs in the
// request id for a hello, but only in the round id for an offer.
it.each([
  ["the guest, who says hello once more", true, "hello", OTHER_REQUEST, {}, {}],
  ["the host, who answers once more", false, "offer", REQUEST, offerOf(ROUND), offerOf(OTHER_REQUEST)],
])("goes back to the lobby with %s after leaving a match", async (_, host, kind, requestId, first, second) => {
  const { duel, createLink } = duelWith({ host });
  await vi.waitFor(() => expect(createLink).toHaveBeenCalledOnce());
  const { lobby } = duel;
  lobby.setConnected(true);
  duel.read([eventOf("1", "friend", kind, REQUEST, first)]);
  expect(duel.lobby).toBe(lobby);
  duel.read([eventOf("2", "friend", kind, requestId, second)]);
  expect(duel.lobby).not.toBe(lobby);
  await vi.waitFor(() => expect(createLink).toHaveBeenCalledTimes(2));
});

it("says so when the ICE servers don't come", () => {
  // This promise never settles, so nothing but the timeout can end the attempt.
  const { duel, clock } = duelWith({ getIceServers: () => new Promise(() => {}) });
  clock.pass(15_000);
  expect(duel.error).toBe("timeout");
});

it("begins a match only when both are ready for the same choice, and its clock only when both scenes are there", () => {
  const lobbyOf = (isHost: boolean): DuelLobby =>
    new DuelLobby({
      host: isHost,
      startingFishId: "p1",
      randomUuid: randomUUID,
      now: () => 0,
      // Delivery is immediate. `host` and `guest` are looked up only when something is sent, by
      // which time both are set.
      send: (message) => (isHost ? guest : host).handleChannelMessage(message),
    });
  const [host, guest] = [lobbyOf(true), lobbyOf(false)];
  for (const lobby of [guest, host]) lobby.setConnected(true);
  const oldConfigId = guest.configId;
  guest.markReady();
  host.chooseStartingFish("p2");
  host.markReady();
  // The guest's mark for the old choice mustn't count for the new one.
  host.handleChannelMessage({ kind: "ready", configId: oldConfigId, ready: true });
  // This `begin` has the right id and the right fish, and is refused only because the guest isn't
  // ready.
  guest.handleChannelMessage({ kind: "begin", matchId: randomUUID(), configId: guest.configId, startingFishId: "p2" });
  expect([host.match, guest.match, guest.localReady]).toEqual([null, null, false]);

  // Completes the pair: within this call the host starts its match and its `begin` starts the
  // guest's.
  guest.markReady();
  expect(guest.match?.getState().roles).toEqual({ p1: "rod", p2: "fish" });
  host.match?.onReady();
  expect([host.match?.hold, host.match?.isPaused()]).toEqual(["loading", true]);
  guest.match?.onReady();
  expect([host.match?.hold, guest.match?.isPaused()]).toEqual([null, false]);
});
