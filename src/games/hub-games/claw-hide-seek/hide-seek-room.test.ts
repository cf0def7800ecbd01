/*
 * Plays rounds between two `HideSeekRoom` instances that share one event list in memory instead of
 * a hub. `honestGame` runs the claw rules once and yields a search with one toy caught and one
 * left; a test decides who wins by making one of these the secret. `startedRound` brings both
 * seats to a running round. From there a room learns of new events just when a test calls its
 * `read`, so the order of those calls decides who knows what.
 */
import { expect, it, vi } from "vitest";
import { countTurns } from "../../../../tools/count-turns";
import type { HubSession, HubSessionEvent } from "../../../hub/records/sessions";
import { ManualClock } from "../../../shell/manual-clock.fixture";
import { randomHex, sha256Hex } from "../../../shell/window/hex-digits";
import { evaluateClawAim } from "../../claw/aim";
import { stepClawState } from "../../claw/claw-rules";
import type { ClawState } from "../../claw/claw-state";
import { STEP_MS } from "../../kit/fixed-step-clock";
import { HideSeekRoom } from "./hide-seek-room";
import { HIDE_SEEK_TEXTS } from "./hide-seek-texts";
import { CLAW_HIDE, type ClawDrop, type ClawHideSecret } from "./messages";
import { createHideCabinet, replaySeekerRound } from "./replay";
import { EMPTY_ROOM } from "./room-view";
import { buildHideSettlement } from "./verdicts";

const SEED = 7;
const LIMIT_MS = 30_000;

/** Goes for one sure catch, starting with a drop in the first step that allows one, and lets the time run out. */
function honestGame() {
  const states: ClawState[] = [];
  const turn = countTurns(10_000, "the end of the round");
  // The state is pushed after each step, so `states` lacks the fresh cabinet and ends with the
  // round-over state.
  for (let state = createHideCabinet(SEED, LIMIT_MS); state.phase !== "round-over"; states.push(state)) {
    turn();
    const isSure = state.phase === "aiming" && evaluateClawAim(state).grade === "perfect";
    // The button is held from the first step until one attempt is used. Then the claw moves left
    // until its aim is perfect and drops again, unless a toy has been caught, which makes the
    // catch the last drop.
    const dropPressed = state.attempts.used === 0 || (isSure && state.caughtCount === 0);
    state = stepClawState(state, STEP_MS, { moveX: state.attempts.used === 0 || isSure ? 0 : -1, dropPressed });
  }
  const drops = states.flatMap(({ events }) =>
    events.flatMap((event) => (event.type === "claw-drop" ? { x: event.x, atMs: event.elapsedMs } : [])),
  );
  const last = states.at(-1)!;
  // Throws if the round ends with no toy in the wanted state, so a change of the claw's rules that
  // spoils the example shows up at once.
  const toyThatIs = (wanted: string) => last.toys.find(({ state }) => state === wanted)!.id;
  return { states, drops, last, caughtId: toyThatIs("delivered"), leftId: toyThatIs("available") };
}
/**
 * Computed while the file loads, because the `it.each` tables below need its toys and drops before
 * a test runs.
 */
const GAME = honestGame();

async function startedRound(targetToyId: string) {
  const events: HubSessionEvent[] = [];
  const clock = new ManualClock();
  // Lives outside the rooms, so a second seat for the host finds the secret again, as after a
  // reload.
  const secrets = new Map<string, ClawHideSecret>();
  const post = (actorMembershipId: string, message: object) => {
    const payload = { gameId: "claw", input: { protocol: CLAW_HIDE.protocol, ...message } };
    const event = { id: `${events.length}`, type: "game.input", actorMembershipId, payload };
    // The JSON round trip hands the reader a copy, so the rooms share no objects through the
    // events.
    events.push(JSON.parse(JSON.stringify(event)));
  };
  const seat = (role: "host" | "guest") => {
    const send = vi.fn(async (message: object) => post(role, message));
    const room = new HideSeekRoom({
      sessionId: "session",
      clock,
      send,
      sha256Hex,
      randomHex,
      loadSecret: (roundId) => secrets.get(roundId) ?? null,
      saveSecret: (roundId, secret) => secrets.set(roundId, secret),
      onChange: (view) => Object.assign(player, { view }),
    });
    const session = { role, participants: [{ membershipId: "host" }, { membershipId: "guest" }] } as HubSession;
    // Each reading gets a copy of the list. What a room posts while it reads is thus met in the
    // next reading.
    const read = () => room.read({ session, viewerMembershipId: role, events: [...events], error: null });
    // `onChange` puts each new view into this object, so tests have to look up `view` again after
    // each step.
    const player = { room, send, read, view: EMPTY_ROOM };
    return player;
  };
  const [hider, seeker] = [seat("host"), seat("guest")];
  await hider.room.hide(SEED, LIMIT_MS, targetToyId);
  // The seeker has to know the offer before `start`, which does nothing without a round.
  await seeker.read();
  await seeker.room.start();
  const { roundId } = seeker.view.round!;
  const search = async () => {
    for (const event of GAME.states.flatMap((state) => state.events)) seeker.room.onClawEvent(event);
    seeker.room.onClawState(GAME.last);
  };
  return {
    hider,
    seeker,
    seat,
    clock,
    search,
    secret: secrets.get(roundId)!,
    // `message` is spread last, so a test can replace the round's id, as the forged offer below
    // does.
    post: (actor: string, message: object) => post(actor, { roundId, ...message }),
  };
}

it.each([
  ["caught", GAME.caughtId, true],
  ["left", GAME.leftId, false],
])(
  "decides alike on both sides, and after a reload, when the secret toy is %s",
  async (_, targetToyId, wonBySeeker) => {
    const { hider, seeker, seat, search } = await startedRound(targetToyId);
    await search();
    // The hider's answer to the search fails once. The event stays unhandled without an error on
    // show, and the next reading answers it again.
    hider.send.mockRejectedValueOnce(new Error());
    await hider.read();
    expect(hider.view).toMatchObject({ result: null, error: null });
    // The hider reads first, since its reveal is what the seeker waits for. The two new seats
    // rebuild the round from the events alone.
    for (const player of [hider, seeker, seat("host"), seat("guest")]) {
      await player.read();
      const result = { wonBySeeker, targetToyId, state: { toys: GAME.last.toys } };
      expect(player.view).toMatchObject({ result, isPast: false });
    }
  },
);

it("gives who was away the result of their round before what came after it, and one trophy for it", async () => {
  const { hider, seat, search, seeker } = await startedRound(GAME.caughtId);
  await search();
  await hider.read();
  await hider.room.hideAgain();
  await hider.room.hide(SEED, LIMIT_MS, GAME.leftId);
  const returned = seat("guest");
  await returned.read();
  const { round, result, isPast } = returned.view;
  expect(isPast).toBe(true);
  const report = buildHideSettlement(round!, result!, "seeker");
  // `seeker` has not read since the start, so its view still holds the first round.
  expect(report).toMatchObject({ outcomeForLocalPlayer: "win", matchId: seeker.view.round!.roundId });
  // Goes on behind the first result, with the cancel and the second offer.
  await returned.read();
  expect(returned.view).toMatchObject({ round: hider.view.round, result: null });
});

it.each<[string, object, boolean?]>([
  ["another toy", { targetToyId: GAME.leftId }],
  ["another salt", { salt: "0".repeat(64) }],
  ["a search without its winning drop", { drops: GAME.drops.slice(0, -1) }],
  ["a search that is not decided", { drops: [], elapsedMs: 500 }],
  ["a search that was never played", { drops: [] }, false],
])("finds out a reveal of %s", async (_, lie, isPlayed = true) => {
  const { seeker, search, post, secret } = await startedRound(GAME.caughtId);
  if (isPlayed) await search();
  // The lie is spread last and overrides the true part of the reveal that it names.
  post("host", { kind: "reveal", ...secret, elapsedMs: LIMIT_MS, drops: GAME.drops, ...lie });
  await seeker.read();
  await seeker.room.requestRestart();
  expect(seeker.view).toMatchObject({ result: null, falseReveal: true });
});

// A single drop at x 480 and 1000 ms is possible, as the next test shows. So 700 fails for its
// time, 104 for its place, and in the pair it is the drop at 2000 that comes too soon.
it.each<[string, ClawDrop[], number]>([
  ["before the claw is ready", [{ x: 480, atMs: 700 }], 5000],
  ["out of reach", [{ x: 104, atMs: 1000 }], 5000],
  [
    "while the claw is down",
    [
      { x: 480, atMs: 1000 },
      { x: 480, atMs: 2000 },
    ],
    5000,
  ],
  ["in the future", [{ x: 480, atMs: 6000 }], 5000],
  ["with more time than was given", [], LIMIT_MS + 1],
])("can't replay a drop %s", (_, drops, elapsedMs) => {
  expect(
    replaySeekerRound({ roundId: "", commitment: "", seed: SEED, timeLimitMs: LIMIT_MS }, { drops, elapsedMs }),
  ).toBeNull();
});

it("answers no progress that goes back, rewrites a drop, is impossible or comes from somebody else", async () => {
  const { hider, seeker, post } = await startedRound(GAME.leftId);
  const progress = (actor: string, elapsedMs: number, x = 480, ...more: ClawDrop[]) =>
    post(actor, { kind: "progress", elapsedMs, paused: false, drops: [{ x, atMs: 1000 }, ...more] });
  progress("guest", 2000);
  progress("guest", 1500);
  progress("guest", 3000, 481);
  progress("host", 3000);
  progress("stranger", 3000);
  // Newer than the accepted 2000 ms and true to the first drop, but the claw can't drop again 1500
  // ms after it. This one raises the error.
  progress("guest", 3000, 480, { x: 480, atMs: 2500 });
  post("guest", { kind: "cancel" });
  post("host", { kind: "offer", ...hider.view.round, roundId: "a".repeat(64) });
  await Promise.all([hider.read(), seeker.read()]);
  // The offer comes from `hide`. Of all the messages above, just the first progress is answered.
  expect(hider.send.mock.calls.flat()).toMatchObject([{ kind: "offer" }, { kind: "ack", elapsedMs: 2000 }]);
  expect(hider.view).toMatchObject({ error: HIDE_SEEK_TEXTS.impossibleSearch, round: seeker.view.round });
});

it("tells both of a friend who has gone silent, until the friend is heard again", async () => {
  const { hider, seeker, clock } = await startedRound(GAME.leftId);
  await hider.read();
  clock.pass(20_001);
  expect([hider.view.frozen, seeker.view.frozen]).toEqual([true, true]);
  // The seeker's progress wakes the hider, whose ack then wakes the seeker, so the hider must read
  // first.
  seeker.room.onClawState(GAME.states[0]!);
  await hider.read();
  await seeker.read();
  expect([hider.view.frozen, seeker.view.frozen]).toEqual([false, false]);
});

it("hands the hider's pauses to the seeker's claw, and begins anew when the hider hides again", async () => {
  const { hider, seeker } = await startedRound(GAME.leftId);
  await hider.read();
  for (const [id, paused] of [true, false].entries()) {
    await hider.room.requestPause(paused);
    await seeker.read();
    // Ids count from 1, so the two requests arrive as 1 and 2.
    expect(seeker.view.pauseRequest).toEqual({ id: id + 1, paused });
    seeker.room.onClawState({ ...GAME.states[id]!, paused });
    await hider.read();
    expect(hider.view.seekerPaused).toBe(paused);
  }

  await seeker.room.requestRestart();
  await hider.read();
  expect(hider.view.restartRequested).toBe(true);
  await hider.room.hideAgain();
  await seeker.read();
  expect([hider.view, seeker.view]).toEqual([EMPTY_ROOM, EMPTY_ROOM]);
  await hider.room.hide(SEED, LIMIT_MS, GAME.caughtId);
  await seeker.read();
  // No pause or restart request of the former round may survive into the new one.
  expect(seeker.view).toEqual({ ...EMPTY_ROOM, round: hider.view.round });
});
