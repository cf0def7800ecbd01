/*
 * Tests which commands CommandRouter accepts, and the reason it gives for each refusal. Every test
 * builds its own router with createRouter, whose clock moves only when the test sets it, so the
 * limits can be met to the millisecond. A test sends a valid command with a few fields changed and
 * compares the outcome: "accepted" or the reason.
 */
import { expect, it } from "vitest";
import { allowedKindsFor, CommandRouter } from "./command-router";
import { COMPANION_COMMAND_KINDS } from "./companion-command";

const NOW = 1_000_000;
/**
 * Both ends of the range from 0 to 1, so where moves are allowed this also shows that the ends
 * count as valid.
 */
const MOVE = { kind: "pet.move.commit", payload: { displayId: "1", xNorm: 0, yNorm: 1 } };
const speech = (text: string) => ({ kind: "speech.show", payload: { text } });
const affinity = (score: number) => ({ kind: "relationship.affinity", payload: { score } });

/**
 * By default a receiver that can play, which admits actions, expressions and talk but no moves.
 */
function createRouter(kinds = allowedKindsFor("receiver", true)) {
  const clock = { now: NOW };
  const router = new CommandRouter({
    isSessionActive: (id) => id === "s",
    allowedKinds: () => kinds,
    now: () => clock.now,
  });
  let count = 0;
  // Each call counts up, so ids and sequences are fresh unless `change`, spread last, replaces
  // them. A refusal then comes from the changed fields alone.
  const route = (change: object = {}) =>
    router.route({
      version: 1,
      sessionId: "s",
      commandId: `c${++count}`,
      sequence: count,
      sentAt: NOW,
      expiresAt: NOW + 15_000,
      kind: "pet.action",
      payload: { actionId: "headPat" },
      ...change,
    });
  const outcome = (change?: object) => {
    const { ack, command } = route(change);
    // A command must be handed on exactly when its ack accepts it.
    expect(command !== undefined).toBe(ack.status === "accepted");
    return ack.status === "accepted" ? ack.status : ack.reason;
  };
  return { router, clock, route, outcome };
}

// Where a case breaks two rules, the expected reason shows which is checked first. The 101 emoji
// have a length of 202 in JavaScript, as each takes two UTF-16 units.
it.each<[string, object, string]>([
  ["too long a life", { expiresAt: NOW + 15_001 }, "invalid"],
  ["no life at all", { expiresAt: NOW }, "invalid"],
  ["another version", { version: 2 }, "invalid"],
  ["an extra key, before the session is looked at", { sessionId: "other", admin: true }, "invalid"],
  ["another session, before the kind is looked at", { sessionId: "other", ...MOVE }, "session-inactive"],
  ["a kind that no role admits", MOVE, "not-allowed"],
  ["a state in place of an action", { payload: { actionId: "remoteHeadPat" } }, "invalid"],
  ["an inherited key as an action", { payload: { actionId: "constructor" } }, "invalid"],
  ["the longest text", speech("x".repeat(200)), "accepted"],
  ["a longer text", speech("😀".repeat(101)), "invalid"],
  ["a blank text", speech(" \n"), "invalid"],
  ["a payload where none belongs", { kind: "speech.clear" }, "invalid"],
  ["the highest affinity", affinity(100), "accepted"],
  ["a fraction of it", affinity(99.5), "invalid"],
])("judges a command with %s", (_name, change, outcome) => {
  expect(createRouter().outcome(change)).toBe(outcome);
});

it.each([
  ["is right", 0],
  ["is an hour ahead", 3_600_000],
  ["is an hour behind", -3_600_000],
])("takes the commands of a friend whose clock %s, but for one that took 15 s longer than another", (_name, ahead) => {
  const { clock, outcome } = createRouter();
  // Makes the time 10,000,000, so that `sentAt` stays positive for a clock an hour behind. From
  // 1,000,000 it would be negative and the command invalid.
  clock.now *= 10;
  const arrivingAfter = (delay: number) => {
    const sentAt = clock.now + ahead - delay;
    return outcome({ sentAt, expiresAt: sentAt + 15_000 });
  };
  // The first delay, 40 ms, becomes the measure for the rest. A delay of 15,039 then leaves 1 ms
  // of life, and 15,040 leaves none, whatever `ahead` is.
  expect([40, 15_039, 15_040].map(arrivingAfter)).toEqual(["accepted", "accepted", "expired"]);
});

it("echoes only harmless ids", () => {
  const { route } = createRouter();
  expect(route({ commandId: "<b>" }).ack).toMatchObject({ sessionId: "s", commandId: null, reason: "invalid" });
});

it.each([
  ["a controller", allowedKindsFor("controller", true)],
  ["a receiver whose pet is a video", allowedKindsFor("receiver", false)],
])("lets nobody move %s, only talk to it", (_name, kinds) => {
  const { outcome } = createRouter(kinds);
  expect([outcome(), outcome(speech("hi"))]).toEqual(["not-allowed", "accepted"]);
});

it("refuses replays and old sequences of a kind, and after a reconnection still the replays", () => {
  const { router, clock, outcome } = createRouter();
  const first = { commandId: "first", sequence: 9 };
  // The repeated id is called a duplicate although its sequence is old as well, since ids are
  // checked first. Sequence 3 passes after 9 because speech is counted apart from actions.
  expect([outcome(first), outcome(first), outcome({ sequence: 9 }), outcome({ sequence: 3, ...speech("hi") })]).toEqual(
    ["accepted", "duplicate", "out-of-order", "accepted"],
  );
  router.resetConnectionState();
  expect([outcome({ sequence: 0 }), outcome(first)]).toEqual(["accepted", "duplicate"]);
  clock.now += 15_000;
  expect(outcome(first)).toBe("expired");
});

it("takes 24 commands a second, 20 of them moves, and a refused one uses nothing up", () => {
  const { clock, outcome } = createRouter(COMPANION_COMMAND_KINDS);
  const accepted = (count: number, change: object) =>
    Array.from({ length: count }, () => outcome(change)).filter((result) => result === "accepted").length;
  // Moves fill their own 20 places, and actions get the 4 that remain of 24. Had the 10 refused
  // moves counted, nothing would remain.
  expect([accepted(30, MOVE), accepted(30, {})]).toEqual([20, 4]);
  const late = { commandId: "late", sequence: 99 };
  clock.now += 999;
  expect(outcome(late)).toBe("rate-limited");
  clock.now += 1;
  // The same id and sequence pass 1 ms later, so the refusal recorded neither.
  expect(outcome(late)).toBe("accepted");
});
