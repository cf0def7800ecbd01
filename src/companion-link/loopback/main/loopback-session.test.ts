/*
 * Runs companion sessions against each other and against raw sockets over real loopback
 * connections. A hosting desktop supplies a session code; the tests then join it properly, or take
 * the code apart and write their own lines to its port. The opposite case, a misbehaving receiver,
 * is played by a small server with a made-up code. Deadlines are tested with fake timers, and what
 * a desktop reports is read from the lists that its callbacks fill.
 */
import { once } from "node:events";
import { type AddressInfo, connect, createServer, type Socket } from "node:net";
import { afterEach, expect, it, onTestFinished, vi } from "vitest";
import { listeningDesktop, requestSignal, uuid } from "../../link.fixture";
import { formatLoopbackSessionCode, parseLoopbackSessionCode } from "../session-code";
import { LoopbackCompanionSession } from "./loopback-session";

const WAVE = { type: "action", actionId: "greet" };
/**
 * The line feed ends a message, so repeating the result gives a series of separate messages.
 */
const line = (message: object) => `${JSON.stringify(message)}\n`;
/**
 * Resuming discards incoming data; unread data could otherwise hold back the end of the stream and
 * with it "close". The error handler is needed because a reset connection emits "error", which
 * would be thrown if nobody listened.
 */
const closed = (socket: Socket) =>
  new Promise((resolve) =>
    socket
      .resume()
      .on("error", () => {})
      .once("close", resolve),
  );

// Polling and later tests need the real clock, also after a test that failed halfway.
afterEach(() => void vi.useRealTimers());

function desktop() {
  const { heard, callbacks } = listeningDesktop();
  const link = new LoopbackCompanionSession(callbacks);
  onTestFinished(() => void link.end());
  return { link, ...heard, phaseIs: (phase: string) => expect.poll(() => link.getStatus().phase).toBe(phase) };
}

/**
 * Gives a test both ways in: `dial` opens a connection that says nothing, and `join` sends the
 * valid hello. The hello is built from the parsed code, so a test can spoil a single field of it.
 */
async function hostingDesktop() {
  const receiver = desktop();
  const code = (await receiver.link.startReceiver()).sessionCode!;
  const { port, sessionId, secret } = parseLoopbackSessionCode(code)!;
  const dial = () => connect(port, "127.0.0.1");
  const hello = { type: "hello", sessionId, secret };
  const join = async () => {
    const socket = dial();
    socket.write(line(hello));
    // Waiting here makes sure that whatever a test writes next comes from an accepted controller
    // and is not taken for a first message.
    await receiver.phaseIs("connected");
    return socket;
  };
  return { ...receiver, code, sessionId, hello, dial, join };
}

/** A receiver that answers the hello with whatever it is given. */
async function strangeReceiver(answer: string) {
  // It answers only the first data it gets, whatever that says, so the reply arrives after the
  // controller's hello.
  const server = createServer((socket) => socket.on("error", () => {}).once("data", () => socket.write(answer)));
  onTestFinished(() => void server.close());
  await once(server.listen(0, "127.0.0.1"), "listening");
  return formatLoopbackSessionCode({
    port: (server.address() as AddressInfo).port,
    sessionId: uuid(1),
    secret: uuid(2),
  });
}

it("links by a pasted code, carries what each role may send, and lets the controller come back", async () => {
  const [a, b] = [desktop(), await hostingDesktop()];
  // The second visit uses the same code, which shows that the host keeps its port and secret after
  // a controller has left.
  for (const _visit of [1, 2]) {
    expect(await a.link.joinController(` ${b.code}\n`)).toMatchObject({ phase: "connected", sessionCode: null });
    expect(await a.link.sendIntent(WAVE)).toMatchObject({ status: "accepted" });
    expect(await b.link.sendIntent({ type: "speech", text: " hi " })).toMatchObject({ status: "accepted" });
    // A refusal on the sender's own side has no `commandId`, because no command went out.
    expect(await b.link.sendIntent(WAVE)).toMatchObject({ reason: "not-allowed", commandId: null });
    expect(await a.link.sendIntent({ type: "action" })).toMatchObject({ reason: "invalid" });
    // A "request" is the controller's to send, hence true for `a` and false for `b`.
    expect([a, b].map(({ link }) => link.sendLiveSignal(requestSignal(b.sessionId)))).toEqual([true, false]);
    await a.link.end();
    // The place is free only after the host has noticed the departure; a second visit before that
    // would be refused.
    await b.phaseIs("hosting");
  }
  // One command per visit reached each side. The refused ones left no trace, and the spaces around
  // the spoken text were kept.
  expect(b.commands.map(({ payload }) => payload)).toEqual([{ actionId: "greet" }, { actionId: "greet" }]);
  expect(a.commands.map(({ payload }) => payload)).toEqual([{ text: " hi " }, { text: " hi " }]);
  expect(b.signals).toHaveLength(2);
  expect(await a.link.sendIntent(WAVE)).toMatchObject({ reason: "session-inactive" });

  await a.link.joinController(b.code);
  await b.link.end();
  await expect.poll(() => a.link.getStatus()).toMatchObject({ phase: "error", error: "本机测试会话已断开" });
  // The code is still well formed, but nothing listens on its port any more. The next one fails
  // earlier, when the code is parsed.
  await expect(a.link.joinController(b.code)).rejects.toMatchObject({ code: "join-refused" });
  await expect(a.link.joinController(`${b.code}:more`)).rejects.toMatchObject({ code: "invalid-session-code" });
});

// Each row gets the real session id, so that it can be wrong in one respect only. The "reject" in
// the last row has the right session and all its fields, and fails because a controller may not
// send that type.
it.each<[string, (sessionId: string) => string]>([
  ["rubbish", () => "\u0000ÿ{\n"],
  ["an endless line", () => "x".repeat(40_000)],
  ["too long a command", () => line({ type: "command", command: "x".repeat(8192) })],
  ["a flood", () => line({ type: "command", command: 1 }).repeat(400)],
  ["a flood of nothing", () => "\n".repeat(400)],
  ["an unknown message", () => line({ type: "shell" })],
  ["a message without its content", () => line({ type: "command" })],
  ["an extra key", () => line({ type: "command", command: {}, more: 1 })],
  [
    "an ack of another session",
    () => line({ type: "ack", ack: { version: 1, sessionId: "x", commandId: "c", status: "accepted" } }),
  ],
  ["a signal of another session", () => line({ type: "live-signal", signal: requestSignal(uuid(9)) })],
  [
    "a signal that only a receiver sends",
    (id) => line({ type: "live-signal", signal: { ...requestSignal(id), type: "reject", reason: "busy" } }),
  ],
])("closes the connection of a controller that sends %s, and goes on hosting", async (_name, text) => {
  const b = await hostingDesktop();
  const socket = await b.join();
  socket.write(text(b.sessionId));
  await closed(socket);
  await b.phaseIs("hosting");
  // Nothing of the bad input was handed to the desktop, and the next line shows that a proper
  // controller can still join.
  expect([b.commands, b.signals]).toEqual([[], []]);
  expect(await desktop().link.joinController(b.code)).toMatchObject({ phase: "connected" });
});

it("lets in nobody without the secret, keeps few waiting, and no second controller", async () => {
  const b = await hostingDesktop();
  const reports = b.statuses.length;
  // The first has the right session id but another secret. The second would be a valid signal from
  // a controller, but it comes before any hello.
  for (const first of [
    { ...b.hello, secret: uuid(5) },
    { type: "live-signal", signal: requestSignal(b.sessionId) },
  ]) {
    const socket = b.dial();
    socket.write(line(first));
    await closed(socket);
  }
  const silent = [];
  // Four may wait, so the fifth connection closes the first. Waiting for each "connect" keeps them
  // in order, which makes `silent[0]` the oldest.
  for (let count = 0; count < 5; count++) {
    const socket = b.dial();
    silent.push(closed(socket));
    await once(socket, "connect");
  }
  await silent[0];
  // An unchanged count means that connections without a valid hello cause no status report.
  expect([b.statuses.length, b.signals]).toEqual([reports, []]);

  // Four silent connections are still waiting, so this one pushes out another and gets in all the
  // same.
  await b.join();
  await expect(desktop().link.joinController(b.code)).rejects.toMatchObject({ code: "join-refused" });
  expect(b.link.getStatus().phase).toBe("connected");
});

it("settles every command that a silent peer leaves unanswered", async () => {
  const b = await hostingDesktop();
  await b.join();
  // Switched on only after joining, which polls on the real clock. Only the timeout functions are
  // faked, so sockets go on working.
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });
  // The raw socket never sends an ack. Of the 33 commands the last, at index 32, is refused at
  // once; the first stays open until the clock moves on 4000 ms.
  const acks = Array.from({ length: 33 }, () => b.link.sendIntent({ type: "clear-speech" }));
  expect(await acks[32]).toMatchObject({ reason: "rate-limited" });
  vi.advanceTimersByTime(4000);
  // The `commandId` shows that the command was really issued, unlike one refused beforehand.
  expect(await acks[0]).toMatchObject({ reason: "session-inactive", commandId: expect.any(String) });
  // The fake clock stands still from here on, so it is `end` that settles this command and not its
  // deadline.
  const cutShort = b.link.sendIntent({ type: "clear-speech" });
  await b.link.end();
  expect(await cutShort).toMatchObject({ reason: "session-inactive", sessionId: b.sessionId });
});

// The made-up code names session `uuid(1)`. The first answer confirms `uuid(3)` instead, the
// second names the right session but is a request, which a receiver may not send, and the third
// has a number where the ack should be.
it.each([
  [{ type: "hello-ack", sessionId: uuid(3) }, "hello-mismatch"],
  [{ type: "live-signal", signal: requestSignal(uuid(1)) }, "forbidden-signal"],
  [{ type: "ack", ack: 1 }, "invalid-data"],
])("gives up on a receiver that answers %j", async (answer, code) => {
  const a = desktop();
  await expect(a.link.joinController(await strangeReceiver(line(answer)))).rejects.toMatchObject({ code });
  expect(a.link.getStatus()).toMatchObject({ phase: "error", role: null });
});

it("ends a join that is not confirmed, at its deadline or when asked", async () => {
  const [a, code] = [desktop(), await strangeReceiver("")];
  // The expectation is attached before `end` is called, so the rejection has a handler when it
  // comes. The caller of the join sees an error, while the desktop itself returns to idle without
  // one.
  const ended = expect(a.link.joinController(code)).rejects.toMatchObject({ code: "loopback-ended" });
  expect(await a.link.end()).toMatchObject({ phase: "idle", error: null });
  await ended;

  // The timers must be faked before the join starts, or its deadline would run on the real clock.
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });
  const timedOut = expect(a.link.joinController(code)).rejects.toMatchObject({ code: "hello-timed-out" });
  await vi.advanceTimersByTimeAsync(5000);
  await timedOut;
});
