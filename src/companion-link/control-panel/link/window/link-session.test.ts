/*
 * Runs LinkSession against a bridge whose calls stay pending until the test settles them. That
 * lets a test choose the order in which answers, failures and pushed statuses arrive, which is
 * what the session has to cope with. The checks read link.state, partly through the functions that
 * turn it into feedback and the quick row.
 */
import { expect, it } from "vitest";
import { Failure } from "../../../../shell/failure";
import { IDLE_LINK_STATUS } from "../../../link-status";
import { linkFailureTexts } from "../../link-failure-texts";
import { describeAckFeedback } from "../delivery";
import { COMPANION_ACTION_INTENTS, pickQuickIntents } from "../intent-catalog";
import { COMPANION_LINK_MESSAGES } from "../link-texts";
import { type LinkBridge, LinkSession } from "./link-session";

function setUp() {
  // Holds the calls in the order they were made. After start(), answers[0] is the question for the
  // status, and the user's first action is answers[1].
  const answers: { resolve(value: unknown): void; reject(failure?: Failure): void }[] = [];
  // The promise's function runs at once, so the entry is there as soon as the session's method has
  // been called, without an await.
  const ask = () => new Promise((resolve, reject) => answers.push({ resolve, reject }));
  let push = (_status: object) => {};
  // Pushes "hosting" on subscription, while the question for the status is still unanswered.
  const onLocalDevCompanionStatus = (listener: typeof push) => {
    push = listener;
    listener({ phase: "hosting" });
  };
  const bridge = {
    sendLocalDevCompanionIntent: ask,
    getLocalDevCompanionStatus: ask,
    joinLocalDevCompanionSession: ask,
    endLocalDevCompanionSession: ask,
    onLocalDevCompanionStatus,
  };
  // The arrow function looks push up when called. Handing over push itself would give the function
  // that does nothing, as start() replaces it only later.
  return { link: new LinkSession(bridge as unknown as LinkBridge), answers, push: (status: object) => push(status) };
}

it.each([
  [{ status: "accepted" }, "Delivered: Hug", "hug greet smile heart-eyes"],
  [{ status: "rejected", reason: "rate-limited" }, "Not delivered: too many requests", "greet smile heart-eyes cheer"],
])("sends a doubly clicked intent once, and follows the ack %j", async (ack, feedback, quickRow) => {
  const { link, answers } = setUp();
  const hug = COMPANION_ACTION_INTENTS.find(({ id }) => id === "hug")!;
  // The second call finds "hug" in sending and resolves to false without asking the bridge.
  const clicks = [link.sendIntent(hug), link.sendIntent(hug)];
  expect(answers).toHaveLength(1);
  answers[0]!.resolve(ack);
  await Promise.all(clicks);
  expect(describeAckFeedback(link.state.delivery!, "en")).toBe(feedback);
  expect(pickQuickIntents(link.state.recentIntentIds).map(({ id }) => id)).toEqual(quickRow.split(" "));
});

it.each([
  [" hello ", "accepted", ""],
  ["hello again", "accepted", "hello again"],
  ["hello", "rejected", "hello"],
])("empties the speech field only of what was delivered (%j, %s)", async (typedSince, status, left) => {
  const { link, answers } = setUp();
  link.type({ speech: "hello" });
  const sent = link.sendSpeech();
  // This happens while "hello" is under way. " hello " trims to the text that was sent, so the
  // field is emptied; "hello again" differs and stays. After a rejection nothing is compared.
  link.type({ speech: typedSince });
  answers[0]!.resolve({ status });
  await sent;
  expect(link.state.speech).toBe(left);
});

// The first failure has a text of its own; the second falls back on the one that join() names.
it.each([
  [new Failure("join-refused"), linkFailureTexts["join-refused"]],
  [new Failure("loopback-lost"), COMPANION_LINK_MESSAGES.connectPairingError],
])("keeps a pushed status over an older answer and over %s, of which it tells", async (failure, error) => {
  const { link, answers } = setUp();
  link.start();
  const joined = link.join();
  answers[0]!.resolve(IDLE_LINK_STATUS);
  answers[1]!.reject(failure);
  await joined;
  expect(link.state).toMatchObject({ status: { phase: "hosting" }, error });
});

it("calls it no failure when its user ends what is under way", async () => {
  const { link, answers } = setUp();
  // end() is the latest change by the time join() fails, so that failure isn't told.
  const changes = [link.join(), link.end()];
  answers[0]!.reject();
  answers[1]!.resolve(IDLE_LINK_STATUS);
  await Promise.all(changes);
  expect(link.state.error).toBeNull();
});

it("says no more of what was delivered once the session is over", async () => {
  const { link, answers, push } = setUp();
  link.start();
  push({ phase: "connected", sessionId: "session" });
  const sent = link.clearSpeech();
  answers[1]!.resolve({ status: "accepted" });
  await sent;
  expect(link.state.delivery).not.toBeNull();
  // The session id goes from "session" to null, and with that change the delivery is dropped.
  push({ phase: "idle", sessionId: null });
  expect(link.state.delivery).toBeNull();
});
