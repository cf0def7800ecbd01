/*
 * Runs DeskVisitPoll against a fixture hub, with mock listeners where windows and pet would be.
 * Sessions and events are set up on the hub, passes are called by hand instead of by the timer,
 * and the results are read from the listeners or from the requests the hub received. Faults queued
 * on the hub play the part of failures, empty pages and a differing clock. The last test adds
 * InvitationNews, which feeds on the session list of the same passes.
 */
import { expect, it, vi } from "vitest";
import { answering } from "../../../../services/hub/faults";
import type { Session } from "../../../../services/hub/sessions";
import { signedInDevice } from "../../main/hub-connection.fixture";
import { listeningAudience } from "./audience.fixture";
import { DeskVisitPoll } from "./desk-visit-poll";
import { InvitationNews } from "./invitation-news";

const secondsAgo = (seconds: number) => new Date(Date.now() - seconds * 1000).toISOString();

async function mikaIsVisited() {
  const { hub, apiClient } = await signedInDevice();
  // The delivery gets the hub's clock, the one the poll also measures freshness by, so that tests
  // with a shifted clock don't mix two times.
  const { audience, delivery } = listeningAudience(() => apiClient.hubNow);
  const mayPoll = vi.fn(() => true);
  const poll = new DeskVisitPoll({ apiClient, delivery, mayPoll });
  const { mika, noor } = hub.accounts;
  return {
    hub,
    audience,
    mayPoll,
    visit: hub.sessions.visit(noor, mika),
    pass: () => poll.pollDeskVisitEvents(),
    noorSays: (session: Session, text: string, details = {}) =>
      session.post(noor, "bubble.show", { text, ttlMs: 900 }, details),
    shown: () => audience.showSpeechBubble.mock.calls.map(([text]) => text),
  };
}

it("shows the last of a visiting friend's fresh words once, and nothing else", async () => {
  const { hub, audience, visit, pass, noorSays, shown } = await mikaIsVisited();
  const { mika, noor } = hub.accounts;
  // Words stay fresh for 20 seconds, so 25 is too old. The next ones are new, but their own expiry
  // has passed.
  noorSays(visit, "old", { createdAt: secondsAgo(25) });
  noorSays(visit, "run out", { expiresAt: secondsAgo(1) });
  // The poll asks only active desk visits for events, so words said in a game's session are not
  // fetched.
  noorSays(hub.sessions.invite(noor, mika, "dice").accept(mika), "in a game");
  visit.post(mika, "bubble.show", { text: "my own", ttlMs: 900 });
  visit.post(noor, "pet.action", { actionId: "dance" });
  noorSays(visit, "fresh");
  noorSays(visit, "and last");
  await pass();
  await pass();
  expect(shown()).toEqual(["and last"]);
  expect(audience.tellWindows).toHaveBeenCalledTimes(2);
});

it.each([1, -1])("shows fresh words when this computer's clock is %i h ahead of the hub's", async (hours) => {
  const { hub, visit, pass, noorSays, shown } = await mikaIsVisited();
  // With this computer an hour ahead, the fresh words are 3603 seconds old by its clock and would
  // be dropped if it were used. With it an hour behind, the old ones lie 3560 seconds in its
  // future and would wrongly pass.
  const byHub = (seconds: number) => ({ createdAt: secondsAgo(hours * 3600 + seconds) });
  noorSays(visit, "fresh", byHub(3));
  noorSays(visit, "old", byHub(40));
  // This date format has whole seconds only; ages of 3 and 40 are far enough from the limit of 20
  // for that not to matter.
  const headers = { Date: new Date(Date.now() - hours * 3_600_000).toUTCString() };
  // Shifting the date on the events answer is enough, because the poll reads hubNow while
  // filtering, after that answer has come.
  hub.faults.next("/events", { headers });
  await pass();
  expect(shown()).toEqual(["fresh"]);
});

it("takes its cursor from the hub alone, so that an empty page skips nothing", async () => {
  const { hub, visit, pass, noorSays, shown } = await mikaIsVisited();
  hub.faults.next("/events", answering(200, { events: [] }));
  await pass();
  // Dated before the empty pass: a cursor made from the local time of that pass would lie after
  // these words and skip them.
  noorSays(visit, "by a clock that is behind", { createdAt: secondsAgo(8) });
  for (let count = 0; count < 3; count++) await pass();
  expect(shown()).toEqual(["by a clock that is behind"]);
  const cursors = hub.callsTo("/events").map(({ url }) => url.searchParams.get("after"));
  // The empty page sets no cursor, so the second request again asks from the start. That one finds
  // the words, and their time becomes the third request's cursor.
  expect(cursors.slice(0, 3)).toEqual([null, null, expect.any(String)]);
  expect(cursors.at(-1)).not.toBeNull();
});

it("goes on to the next visit after one that can't be read, and to the next pass after a failure", async () => {
  const { hub, pass, noorSays, shown } = await mikaIsVisited();
  noorSays(hub.sessions.visit(hub.accounts.mika, hub.accounts.noor), "still heard");
  // Without the session list there is nothing to visit, so this failure ends the whole pass. The
  // failed "/events" below costs only the one visit it hits.
  hub.faults.next("/sessions", answering(500, {}));
  await pass();
  expect(shown()).toEqual([]);
  hub.faults.next("/events", answering(500, {}));
  await pass();
  expect(shown()).toEqual(["still heard"]);
});

it("runs one pass at a time, and none while it may not", async () => {
  const { hub, mayPoll, pass } = await mikaIsVisited();
  // The running flag is set before the first await, so the second call returns at once and only
  // one request for sessions is made.
  await Promise.all([pass(), pass()]);
  mayPoll.mockReturnValue(false);
  await pass();
  expect(hub.callsTo("/sessions")).toHaveLength(1);
});

it("tells of a friend's invitation to a game once, as soon as the companion may speak", async () => {
  const { hub, apiClient } = await signedInDevice();
  const { mika, noor } = hub.accounts;
  const announce = vi.fn(() => false);
  const news = new InvitationNews(announce);
  const { delivery } = listeningAudience();
  // Bound because the poll calls it as a member of its options, where "this" would otherwise not
  // be the InvitationNews.
  const onSessions = news.follow.bind(news);
  const poll = new DeskVisitPoll({ apiClient, delivery, mayPoll: () => true, onSessions });
  hub.sessions.invite(mika, noor, "rps");
  hub.sessions.invite(noor, mika, "rps").accept(mika);
  hub.sessions.invite(noor, mika);
  hub.sessions.invite(noor, mika, "match3");
  hub.sessions.invite(mika, noor, "match3").accept(noor);
  hub.sessions.invite(noor, mika, "dice");
  // The refused first attempt is repeated on the next pass. Once the companion has spoken, the
  // third pass stays silent, which leaves two calls for three passes.
  for (const isTold of [false, true, true]) {
    announce.mockReturnValue(isTold);
    await poll.pollDeskVisitEvents();
  }
  const told = expect.objectContaining({ friend: "Noor", gameId: "dice" });
  expect(announce.mock.calls).toEqual([
    [told, 1],
    [told, 1],
  ]);
  // The friend waits only in the last match of each game.
  for (const gameId of ["dice", "jigsaw", "dice"] as const) hub.sessions.invite(noor, mika, gameId);
  await poll.pollDeskVisitEvents();
  // Three invitations were sent but two count: the second for dice takes the place of the first,
  // and jigsaw adds the other.
  expect(announce.mock.calls.slice(2)).toEqual([[told, 2]]);
});
