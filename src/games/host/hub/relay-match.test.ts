// Mika reads a dice session in which Noor plays the other copy.
import { expect, it, vi } from "vitest";
import type { Account } from "../../../../services/hub/accounts";
import { answering } from "../../../../services/hub/faults";
import { openHub } from "../../../../services/hub/stand-in.fixture";
import { hubTexts } from "../../../hub/hub-texts";
import { hubPageOf } from "../../../hub/main/hub-page.fixture";
import type { HubSessionEvent } from "../../../hub/records/sessions";
import { ManualClock } from "../../../shell/manual-clock.fixture";
import { isRelayed, seedFromSessionId } from "./friend-match";
import { GameSessionReader, UNREAD_SESSION } from "./game-session-reader";
import { playingProgress, roomReadiness, summarizeFriendProgress } from "./relay-progress";
import { RelayReporter } from "./relay-reporter";
import { sessionErrorTexts } from "./room-texts";
import { slightlyBefore } from "./session-events";

/**
 * isGameEvent compares payload.gameId, so an event posted without this field would count for no
 * game at all.
 */
const dice = { gameId: "dice" };

/**
 * Opens a hub on which Noor has invited Mika and Mika has accepted, and reads it through Mika's
 * bridge. Tests post events straight into the session and then call read, so what they check has
 * passed through the reader's own loading and merging.
 */
async function diceSession() {
  const hub = await openHub();
  const { mika, noor } = hub.accounts;
  const session = hub.sessions.invite(noor, mika, "dice").accept(mika);
  const { bridge } = await hubPageOf("mika", hub);
  // Each reader made by readerOf writes its views into this one variable. That is why read can be
  // given another reader and still return what that reader found.
  let view = UNREAD_SESSION;
  const readerOf = (id: string) => new GameSessionReader(bridge, id, "dice", (read) => (view = read));
  const reader = readerOf(session.id);
  // The view is picked up only once the refresh has settled. Reading it any sooner would return
  // the view of an earlier load.
  const read = (from = reader) => from.refresh().then(() => view);
  const progress = async () => summarizeFriendProgress((await read()).events, "dice", mika.membershipId);
  const match = { sessionId: session.id, gameType: "dice" } as const;
  return { hub, mika, noor, session, match, reader, readerOf, read, progress };
}

it("counts a friend as ready from a start until a leave, and only in an active session of this game", async () => {
  const { mika, noor, session, read } = await diceSession();
  const readiness = async () => roomReadiness(await read(), "dice");
  // A start for another game must not make Noor ready: the filter by game drops it, and with
  // nothing else from her she stays "waiting".
  session.post(noor, "game.start", { gameId: "rps" });
  session.post(mika, "game.start", dice);
  expect(await readiness()).toEqual({ self: "ready", friend: "waiting", areBothReady: false });
  session.post(noor, "game.start", dice);
  session.post(noor, "game.leave", dice);
  expect(await readiness()).toEqual({ self: "ready", friend: "left", areBothReady: false });
  // An acceptance after a leave brings Noor back, but only as far as "waiting". She needs a new
  // start to be ready.
  session.post(noor, "game.accept", dice);
  expect((await readiness()).friend).toBe("waiting");
  session.post(noor, "game.start", dice);
  expect((await readiness()).areBothReady).toBe(true);
  // Both starts still stand in the log here. The answer turns false only because the session is no
  // longer active.
  session.end(noor);
  expect((await readiness()).areBothReady).toBe(false);
});

it("takes nobody for waiting who is playing, and lets the user join in", async () => {
  const { mika, noor, session, read } = await diceSession();
  for (const player of [mika, noor]) session.post(player, "game.start", dice);
  // Noor's last readiness event is still her start. This report is what turns her "ready" into
  // "playing".
  session.post(noor, "game.input", { ...dice, input: playingProgress(0) });
  session.post(mika, "game.accept", dice);
  expect(roomReadiness(await read(), "dice")).toEqual({ self: "waiting", friend: "playing", areBothReady: false });
  session.post(mika, "game.start", dice);
  // areBothReady is worked out from the friend's "ready" before that is shown as "playing", so a
  // friend in mid-game doesn't stop Mika from beginning.
  expect(roomReadiness(await read(), "dice").areBothReady).toBe(true);
});

it("begins no copy of a match that a friend has finished, except for who was ready before", async () => {
  const { mika, noor, session, read } = await diceSession();
  const post = (...types: [Account, string][]) => {
    for (const [actor, type] of types) session.post(actor, type, dice);
  };
  const over = { self: "over", friend: "over", areBothReady: false };
  // Noor's game is over before Mika looks again.
  post([mika, "game.start"], [noor, "game.start"], [noor, "game.end"], [noor, "game.leave"]);
  // Mika's last readiness event is a start that precedes the end, and no end is her own, so she
  // still has a copy to play.
  expect(roomReadiness(await read(), "dice").areBothReady).toBe(true);
  // Her acceptance is now her last readiness event, so she no longer counts as ready before the
  // end. The start that follows comes after the end and can't undo this.
  post([mika, "game.accept"]);
  expect(roomReadiness(await read(), "dice")).toEqual(over);
  post([mika, "game.start"]);
  expect(roomReadiness(await read(), "dice")).toEqual(over);
});

it("tells the friend how the copy is going, then its result, then the end", async () => {
  const { hub, match, progress } = await diceSession();
  const clock = new ManualClock();
  const reporter = new RelayReporter((await hubPageOf("noor", hub)).bridge, match, clock);
  // The reporter doesn't wait for its sends, so the log is read again and again until the expected
  // report turns up.
  const sees = (expected: object) => vi.waitFor(async () => expect(await progress()).toMatchObject(expected), 20_000);
  reporter.start();
  await sees({ phase: "playing", elapsedSeconds: 0 });
  // This is 100,000 seconds, which wholeSeconds cuts to its limit of 86,400.
  clock.pass(100_000_000);
  await sees({ phase: "playing", elapsedSeconds: 86_400, ended: false });

  // The name with a hyphen is dropped before the first six figures are taken, so it uses up no
  // place: a to f remain and g is cut. The 2e12 of b is clamped to 1e9.
  reporter.finish({
    mode: "solo",
    outcomeForLocalPlayer: "win",
    score: { a: 12.5, "no-hyphen": 1, b: 2e12, c: 3, d: 4, e: 5, f: 6, g: 7 },
  });
  // finish has stopped the timer, so this minute adds no report. The four posts counted below are
  // two progress reports, the result and the end.
  clock.pass(60_000);
  await sees({ phase: "completed", outcome: "win", ended: true });
  const { score } = await progress();
  expect(score).toEqual({ a: 12.5, b: 1e9, c: 3, d: 4, e: 5, f: 6 });
  expect(hub.callsTo("/events").filter(({ method }) => method === "POST")).toHaveLength(4);
});

it("shows the friend's last match only, and what can be read of a strange report", async () => {
  const { mika, noor, session, progress } = await diceSession();
  // A result outranks later news of the same copy, so the "playing" that follows doesn't hide it.
  session.post(noor, "game.input", { ...dice, input: { phase: "completed" } });
  session.post(noor, "game.input", { ...dice, input: { phase: "playing" } });
  expect((await progress()).phase).toBe("completed");
  session.post(noor, "game.accept", dice);
  expect((await progress()).phase).toBeNull();
  session.post(noor, "game.start", dice);
  // Mika's own end says nothing about Noor's copy, so ended stays false below.
  session.post(mika, "game.end", dice);
  session.post(noor, "game.state", {
    ...dice,
    state: { phase: 7, outcome: "note", elapsedSeconds: -4, score: { a: "x" } },
  });
  expect(await progress()).toEqual({ phase: null, outcome: null, elapsedSeconds: 0, score: {}, ended: false });
});

it("goes on with a very long log at the next load, and keeps the newest events", async () => {
  const { noor, session, read } = await diceSession();
  // These inputs have no kind, so none is folded away as a repeat. Of 1,100 the newest 120 remain,
  // which begin at 1100 - 120 + 1 = 981.
  for (let n = 1; n <= 1100; n++) session.post(noor, "game.input", { ...dice, input: { n } });
  expect(await read()).toMatchObject({ error: null, events: { length: 120 } });
  const { events } = await read();
  expect([events[0]!.payload.input, events.at(-1)!.payload.input]).toEqual([{ n: 981 }, { n: 1100 }]);
});

it("keeps a match's beginning through the reports of a long one, of which each sender's last says all", async () => {
  const { mika, noor, session, read } = await diceSession();
  const report = (actor: Account, input: object) => session.post(actor, "game.input", { ...dice, input });
  const beginning = [mika, noor].map((player) => session.post(player, "game.start", dice));
  const reports = Array.from({ length: 100 }, (_, seconds) => [
    report(noor, playingProgress(seconds * 1000)),
    report(mika, { kind: "ack", seconds }),
  ]).flat();
  // A pause request is no report, so it parts two runs. Noor's report of 99 seconds is kept before
  // it although her report of 100 seconds follows, while the other 198 reports go.
  const pause = report(mika, { kind: "pause-request" });
  // The end of a run of reports stays where it was: what comes later may refer to it.
  const last = report(noor, playingProgress(100_000));
  const { events } = await read();
  // Two events are in the log before the test posts its own, hence the slice.
  expect(events.slice(2)).toMatchObject([...beginning, ...reports.slice(-2), pause, last]);
});

it("sees an event that the hub logs in the millisecond of the last one read", async () => {
  const { noor, session, read } = await diceSession();
  const { events } = await read();
  // The new event has exactly the time of the last one read. It is found because reading resumes
  // 250 ms before the cursor, and merging by id keeps the events read twice from being doubled.
  session.post(noor, "game.start", dice, { createdAt: events.at(-1)!.createdAt });
  expect((await read()).events).toHaveLength(events.length + 1);
});

it("reads back what is sent while a load is under way", async () => {
  const { hub, mika, session, read } = await diceSession();
  await read();
  // The promise's executor runs at once, so answer is the resolver by the time it is called. Until
  // then the faked empty page is held back.
  let answer = () => {};
  const until = new Promise<void>((resolve) => (answer = resolve));
  hub.faults.next("/events", { ...answering(200, { events: [], nextCursor: null }), until });
  const asked = hub.callsTo("/events").length;
  const overtaken = read();
  // The start must be posted only after the first load has reached the hub, or that load wouldn't
  // be overtaken.
  await vi.waitFor(() => expect(hub.callsTo("/events").length).toBe(asked + 1), 20_000);
  session.post(mika, "game.start", dice);
  // If this read merely shared the load under way, it would get the empty page and miss the start.
  const afterSending = read();
  answer();
  expect(roomReadiness(await afterSending, "dice").self).toBe("ready");
  await overtaken;
});

it("asks for little while nothing happens, and nothing for the push of an event that it has just read", async () => {
  const { hub, noor, session, reader, read } = await diceSession();
  for (const ms of [0, 15_000]) session.post(noor, "game.input", { ...dice, input: playingProgress(ms) });
  await read();
  const asked = hub.callsTo("").length;
  for (let load = 0; load < 5; load++) await read();
  // The earlier of the two reports was folded away as a repeat, yet hearing of it again must cause
  // no request either. The five requests below all belong to the five loads.
  for (const event of session.eventsAfter(null).events) await reader.hear(event as HubSessionEvent);
  expect(
    hub
      .callsTo("")
      .slice(asked)
      .map(({ url }) => url.pathname.split("/").at(-1)),
  ).toEqual(Array(5).fill("events"));

  // Both in one millisecond, and the second only after the first has been read.
  const createdAt = new Date(Date.now() + 1000).toISOString();
  // The second event has the same time as the first, so time alone can't tell whether it has been
  // read. Each of the two must cause one request.
  for (const type of ["game.start", "game.leave"]) {
    const reads = hub.callsTo("/events").length;
    await reader.hear(session.post(noor, type, dice, { createdAt }) as HubSessionEvent);
    expect([type, hub.callsTo("/events").length]).toEqual([type, reads + 1]);
  }
});

it("explains a failure that lasts, keeps what it knew, and recovers", async () => {
  const { hub, mika, noor, readerOf, read } = await diceSession();
  const known = await read();
  // The hub names as next page the very cursor it was asked with, which is the last event's time
  // less the overlap. Going on from there would ask for the same page again.
  hub.faults.next(
    "/events",
    answering(200, { events: [], nextCursor: slightlyBefore(known.events.at(-1)!.createdAt) }),
  );
  expect(await read()).toEqual({ ...known, error: sessionErrorTexts.repeatedCursor });
  expect(await read()).toEqual(known);
  // The first two failures in a row leave the view without an error, and the third is explained.
  // The fourth load succeeds and clears it.
  hub.faults.next("/events", ...Array(3).fill(answering(503, {})));
  for (const error of [null, null, hubTexts.serverUnavailable, null]) expect(await read()).toEqual({ ...known, error });
  expect((await read(readerOf("unknown"))).error).toBe(sessionErrorTexts.notFound);
  expect((await read(readerOf(hub.sessions.invite(noor, mika, "rps").id))).error).toBe(sessionErrorTexts.otherGame);
});

// The authority alone doesn't decide: claw and fishing aren't relayed even under session_relay.
it.each([
  ["dice", "session_relay", true],
  ["dice", "server_authoritative", false],
  ["gomoku", "session_relay", true],
  ["gomoku", "server_authoritative", false],
  ["claw", "session_relay", false],
  ["fishing", "session_relay", false],
] as const)("plays %s under %s as two copies: %s", (gameType, authority, expected) => {
  expect(isRelayed({ gameType, authority })).toBe(expected);
});

it("derives the seed that every other version derives", () => {
  // The numbers are written out so that a changed derivation fails here, even one that is
  // consistent in itself. It would no longer agree with a copy that derives the seed differently
  // from the same session id.
  expect([seedFromSessionId("abc"), seedFromSessionId("")]).toEqual([440_920_331, 2_166_136_261]);
});
