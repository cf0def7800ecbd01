/*
 * Drives two simulated desktops, viewer `a` and sharer `b`, through live sharing on a fake clock.
 * Messages between them wait until a test delivers them, so crossings and silence can be staged.
 * Fixed cases check how a share ends, what a viewer may send and when the window is taken away; a
 * seeded random run then checks that capturing never outlives consent. Several tests finish by
 * sharing again, to show that nothing of the old share blocks a new one.
 */
import { afterEach, beforeEach, expect, it, vi } from "vitest";
import { drawRandom } from "../../games/kit/seeded-random";
import { candidateSignal, description, uuid } from "../link.fixture";
import { isLiveShareSettled } from "../live/live-share-status";
import type { LiveSignal } from "../live/live-signal";
import { sharingDesktops } from "./sharing-desktops.fixture";

// The fake clock replaces `Date` as well as the timers, and is undone after each test even if that
// test failed.
beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

type Desktops = ReturnType<typeof sharingDesktops>;
/**
 * How many steps `share` takes before it stops, each count including the steps before it. Left
 * out, the count leads to streaming.
 */
const [ASKED, ARMED, STARTING, ACCEPTED, STREAMING] = [1, 2, 3, 4, 7];

// Each row gives a name, the steps to take first, what then happens, and the error codes expected
// on `a` and `b`. The row that sets the clock back shows that expiry follows elapsed time and not
// the date.
it.each<[string, number, (desktops: Desktops) => unknown, (string | null)[]]>([
  ["nobody answers", ASKED, () => vi.advanceTimersByTime(30_000), ["request-expired", "request-expired"]],
  [
    "the clock is set back while the owner thinks it over",
    ARMED,
    () => vi.setSystemTime(0).advanceTimersByTime(30_000),
    ["request-expired", "request-expired"],
  ],
  ["the owner declines", ASKED, ({ b }) => b.sharing.declineIncomingShare(), ["request-declined", "request-declined"]],
  ["the viewer withdraws", STARTING, ({ a }) => a.sharing.share.endByViewer(), [null, "request-withdrawn"]],
  ["the owner closes the panel that asks", ASKED, ({ b }) => b.closePanel(), ["request-unavailable", null]],
  ["the viewer closes its panel", ASKED, ({ a }) => a.closePanel(), [null, "request-withdrawn"]],
  [
    "the consent crosses the withdrawal",
    STARTING,
    ({ a, b }) => [a.sharing.share.endByViewer(), b.reportStarted(), b.describe()],
    [null, null],
  ],
  ["no video comes", ACCEPTED, () => vi.advanceTimersByTime(15_000), [null, null]],
  ["the viewer stops", STREAMING, ({ a }) => a.sharing.share.endByViewer(), [null, null]],
  ["the watching panel closes", STREAMING, ({ a }) => a.closePanel(), [null, null]],
  [
    "both stop at once",
    STREAMING,
    ({ a, b }) => [a.sharing.share.endByViewer(), b.sharing.stopDisplayCapture()],
    [null, null],
  ],
])("ends on both sides when %s, and can begin again", (_name, stepCount, happen, errorCodes) => {
  const desktops = sharingDesktops();
  const { a, b, share, deliverAll } = desktops;
  share(stepCount);
  happen(desktops);
  // Delivered once before the screen is released and once after, since the release may itself have
  // something to tell the other side.
  deliverAll();
  b.releaseScreen();
  deliverAll();
  expect([a.status, b.status]).toMatchObject(errorCodes.map((errorCode) => ({ phase: "ended", errorCode })));
  expect([b.capturing, b.sharing.permit.getStatus().phase]).toEqual([null, "idle"]);

  // Some rows closed a panel, and a new share needs it open.
  for (const side of [a, b]) side.isPanelOpen = true;
  share();
  expect([a.status.phase, b.status.phase]).toEqual(["streaming", "streaming"]);
});

it("lets the viewer go when the sharer is silent, and takes no harm from what it says later", () => {
  const { a, b, share, deliverAll } = sharingDesktops();
  share();
  a.sharing.share.endByViewer();
  // No delivery happens in these five seconds, so the viewer has to reach `ended` without any
  // answer from `b`.
  vi.advanceTimersByTime(5000);
  expect(a.status.phase).toBe("ended");
  // This request goes out while `b` has not yet released the screen of the first share. It comes
  // to nothing, and only the later `share` gets through.
  a.sharing.requestLiveShare();
  deliverAll();
  b.releaseScreen();
  deliverAll();
  expect([a.status.phase, b.status.phase]).toEqual(["ended", "ended"]);
  share();
  expect([a.status.phase, b.status.phase]).toEqual(["streaming", "streaming"]);
});

it("declines at once when there is no panel to ask the owner in, and tells of it", () => {
  const { a, b, share } = sharingDesktops();
  b.closePanel();
  share(ASKED);
  expect([a.status.errorCode, b.status.errorCode]).toEqual(["request-unavailable", "request-unavailable"]);
  expect(b.missedRequests).toBe(1);
});

it("takes the window from a page that does not let go of the screen", () => {
  const { b, share } = sharingDesktops();
  share();
  b.sharing.stopDisplayCapture();
  // The page has 2000 ms to let go: at 1999 the panel still stands, and one millisecond later it
  // is gone and the permit is idle.
  vi.advanceTimersByTime(1999);
  expect(b.isPanelOpen).toBe(true);
  vi.advanceTimersByTime(1);
  expect([b.isPanelOpen, b.sharing.permit.getStatus().phase, b.status.phase]).toEqual([false, "idle", "ended"]);
});

// The last column is the phase of `b`'s permit afterwards. A wrong answer, candidate or epoch
// stops the share, whereas a stop that does not fit is ignored and streaming goes on.
it.each<[string, object[], string]>([
  ["a second answer", [{ type: "answer", sdp: description("recvonly") }], "stopping"],
  ["24 candidates", Array(24).fill(candidateSignal()), "streaming"],
  ["25 candidates", Array(25).fill(candidateSignal()), "stopping"],
  ["a candidate after the last", [{ type: "end-of-candidates" }, candidateSignal()], "stopping"],
  ["a signal of another epoch", [{ ...candidateSignal(), epoch: uuid(9) }], "stopping"],
  ["a stop out of sequence", [{ type: "stop", reason: "session-ended", sequence: 1 }], "streaming"],
  ["a stop of another session", [{ type: "stop", reason: "session-ended", sessionId: uuid(9) }], "streaming"],
])("judges a viewer that sends %s", (_name, signals, phase) => {
  const { b, share } = sharingDesktops();
  share();
  const { sessionId, liveId, epoch } = b.status;
  for (const [index, fields] of signals.entries()) {
    // Sequence numbers run from 2 upwards. A row's own fields are spread last and win, which is
    // how the stop out of sequence keeps its 1.
    b.sharing.receiveSignal({ version: 1, sessionId, liveId, epoch, sequence: 2 + index, ...fields } as LiveSignal);
  }
  expect(b.sharing.permit.getStatus().phase).toBe(phase);
});

it("captures only between the owner's consent and the first stop, and always comes to rest", () => {
  let streamedRuns = 0;
  for (let seed = 1; seed <= 300; seed++) {
    // Every choice in a run draws from this state, so a seed named in a failure replays the same
    // run.
    const dice = { rngState: seed * 2_654_435 };
    const pick = <Item>(items: readonly Item[]) => items[Math.floor(drawRandom(dice) * items.length)]!;
    const { a, b, deliverAll, share } = sharingDesktops();
    /** The request that the owner has said yes to, until anything stops it. */
    let consent: string | null = null;
    // Runs begin at different depths, from 0 to 7 steps: seed 10 starts after 2, with the owner's
    // consent just given.
    share(seed % (STREAMING + 1));
    if (b.sharing.permit.getStatus().requestId) consent = b.status.requestId;
    // Clears the expected consent after the act, so the checks below demand that `b` has stopped
    // within the same step.
    const stop = (act: () => unknown) => () => {
      act();
      consent = null;
    };
    const setLinked = (linked: boolean) => [a, b].map((side) => side.setLinked(linked));
    const onward = [
      () => a.link.peerConnected && isLiveShareSettled(a.status.phase) && a.sharing.requestLiveShare(),
      () => {
        if (b.arm()) consent = b.status.requestId;
      },
      () => b.askForScreen(),
      () => b.reportStarted(),
      () => [a, b].map((side) => side.describe()),
      () => pick([a, b]).sharing.share.sendRendererSignal(candidateSignal()),
      () => pick([a, b]).report("streaming"),
      () => a.deliverTo(b, 1),
      () => b.deliverTo(a, 1),
      () => deliverAll(),
      () => b.releaseScreen(),
      () => [a, b].map((side) => Object.assign(side, { isPanelOpen: true })),
      () => a.link.peerConnected || setLinked(true),
    ];
    const mishaps = [
      () => vi.advanceTimersByTime(pick([500, 2500, 11_000, 16_000, 29_990, 31_000])),
      () => a.sharing.share.endByViewer(),
      () => a.closePanel(),
      () => pick([a, b]).report("failed"),
      () => b.sharing.share.declineIncomingRequest(),
      stop(() => b.sharing.stopDisplayCapture()),
      stop(() => b.closePanel()),
      stop(() => b.sharing.endLiveShareAndCapture("security-ended")),
      stop(() => setLinked(false)),
    ];

    for (let step = 0; step < 250; step++) {
      // The first draw chooses the list and the second an entry in it. Every third seed has
      // mishaps in 2 of 100 steps instead of 15, so that longer shares get a chance to unfold.
      pick(drawRandom(dice) < (seed % 3 === 0 ? 0.02 : 0.15) ? mishaps : onward)();
      const { phase, requestId } = b.status;
      // Consent belongs to one request and does not come back: another request id, a stop or a
      // settled phase ends it.
      if (requestId !== consent || phase === "stopping" || isLiveShareSettled(phase)) consent = null;
      const isPermitted = ["armed", "starting", "streaming"].includes(b.sharing.permit.getStatus().phase);
      // A capture whose page was already told to stop is not counted, as the page may need time to
      // let go.
      const holdsScreen = b.capturing !== null && b.capturing !== b.toldToStop;
      const isSending = phase === "negotiating" || phase === "streaming";
      if ((isPermitted || holdsScreen || isSending) && !consent)
        expect.fail(`No consent at step ${step} of seed ${seed}`);
    }
    if (a.shown.some(({ phase }) => phase === "streaming")) streamedRuns++;

    a.sharing.share.endByViewer();
    // Each round outlasts the 30 seconds a request may wait. Timers that fire can cause new
    // messages, hence more than one round.
    for (const _round of [1, 2, 3]) {
      deliverAll();
      vi.advanceTimersByTime(31_000);
    }
    const rest = {
      seed,
      settled: [a, b].every(({ status }) => isLiveShareSettled(status.phase)),
      timers: vi.getTimerCount(),
    };
    // Looks through all statuses shown during the run, since an `error` phase could have been
    // replaced by the end of it.
    const faults = [...a.shown, ...b.shown].filter(({ phase }) => phase === "error");
    expect({ ...rest, faults, capturing: b.capturing }).toEqual({
      seed,
      settled: true,
      timers: 0,
      faults: [],
      capturing: null,
    });

    // `setLinked` changes both sides together, so asking `a` is enough.
    if (!a.link.peerConnected) setLinked(true);
    b.isPanelOpen = true;
    share();
    expect([seed, a.status.phase, b.status.phase]).toEqual([seed, "streaming", "streaming"]);
    // The next seed shares this fake clock, and timers left here would spoil its count of zero.
    vi.clearAllTimers();
  }
  // Guards against runs that pass because nothing happened. Only 37 of the 300 seeds start with
  // all 7 steps taken, so random steps must bring others to streaming as well.
  expect(streamedRuns).toBeGreaterThan(60);
});
