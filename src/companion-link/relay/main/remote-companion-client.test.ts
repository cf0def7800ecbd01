// The client against a relay that does whatever the test tells it to.
import { once } from "node:events";
import type { AddressInfo } from "node:net";
import { afterEach, expect, it, onTestFinished, vi } from "vitest";
import { type WebSocket, WebSocketServer } from "ws";
import { requestSignal, uuid } from "../../link.fixture";
import { ReconnectTimer } from "./reconnect-timer";
import { relayDesktop } from "./relay-client.fixture";

const SESSION = uuid(1);
const PEER = "p".repeat(43);
const STRANGER = "s".repeat(43);
const READY = {
  type: "session.ready",
  sessionId: SESSION,
  role: "controller",
  peerDeviceId: PEER,
  peerDeviceName: "N",
};
const frame = (fields: object) => JSON.stringify({ version: 1, ...fields });
const signalFrame = (signal: object) => frame({ type: "live.signal.received", sessionId: SESSION, signal });

afterEach(() => void vi.useRealTimers());
/**
 * Fakes only the timeouts and intervals. `Date` and the rest of the event loop stay real, so the
 * sockets still carry messages while the client's timers stand still.
 */
const holdTimers = () => vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout", "setInterval", "clearInterval"] });

async function scriptedRelay() {
  const server = new WebSocketServer({ host: "127.0.0.1", port: 0 });
  await once(server, "listening");
  const desktop = relayDesktop(`ws://127.0.0.1:${(server.address() as AddressInfo).port}`);
  onTestFinished(() => {
    // Closing the server doesn't disconnect its clients, so they are cut off first.
    for (const socket of server.clients) socket.terminate();
    server.close();
  });
  const accept = async () => {
    const [socket] = (await once(server, "connection")) as [WebSocket];
    // Hears only a message that arrives after the call, so a test has to ask before the client's
    // next message can come in.
    const next = async () => JSON.parse(String((await once(socket, "message"))[0]));
    // Listens from the start, so a close is caught even if the test looks at it much later. It
    // reads like "4002 invalid json".
    const closed = once(socket, "close").then(([code, reason]) => `${code} ${reason}`);
    return { socket, next, closed, push: (fields: object) => socket.send(frame(fields)) };
  };
  const signIn = async (relayNow = Date.now()) => {
    // `start` is not awaited here, as it settles only after the login that the next lines play
    // out. `accept` has to listen in the same turn, or it could miss the connection.
    const [started, line] = [desktop.link.start(), await accept()];
    line.push({ type: "challenge", nonce: "n", expiresAt: relayNow + 15_000 });
    // The client's answer to the challenge names its device id, and the welcome must repeat that
    // id.
    line.push({ type: "authenticated", deviceId: (await line.next()).deviceId });
    await started;
    return line;
  };
  /** Pairs by a code, as a user does. */
  const meetPeer = async (change: object = {}) => {
    const line = await signIn();
    const joining = desktop.link.joinController("ABCDE-FGHIJ");
    // The repeated request id makes this the answer to `pair.redeem`. Without it, the peer would
    // be a stranger and the session refused.
    line.push({ ...READY, ...change, requestId: (await line.next()).requestId });
    await joining;
    return line;
  };
  return { ...desktop, server, accept, signIn, meetPeer };
}

// Each row gives the frames that the relay sends to a paired controller, and the close code and
// reason that must follow. The oversized frame has a type of 65,536 characters, so its JSON is
// over the limit of 65,536 bytes. The last signal names the right session but comes from the wrong
// side: the peer is the receiver here.
it.each<[string, string[], string]>([
  ["rubbish", ["{"], "4002 invalid json"],
  ["another version", [frame({ type: "pong", version: 2 })], "4002 invalid message"],
  ["too large a frame", [frame({ type: "x".repeat(65_536) })], "1009 message too large"],
  ["a flood", Array(400).fill(frame({ type: "pong" })), "4002 too many messages"],
  ["a bad challenge", [frame({ type: "challenge", nonce: 1, expiresAt: 1 })], "4003 invalid challenge"],
  ["another device's welcome", [frame({ type: "authenticated", deviceId: PEER })], "4003 identity mismatch"],
  ["a bad session", [frame({ ...READY, sessionId: "1" })], "4002 invalid session"],
  ["a stranger in the friend's place", [frame({ ...READY, peerDeviceId: STRANGER })], "4002 invalid session"],
  ["a stranger's removal", [frame({ type: "pair.removed", peerDeviceId: STRANGER })], "4002 invalid pair removal"],
  ["a signal of another session", [signalFrame(requestSignal(uuid(2)))], "4002 invalid live signal"],
  ["a receiver's request to watch", [signalFrame(requestSignal(SESSION))], "4002 invalid live signal"],
])("closes the connection on %s, and keeps its pairing", async (_name, frames, closing) => {
  const desktop = await scriptedRelay();
  const { socket, closed } = await desktop.meetPeer();
  for (const text of frames) socket.send(text);
  expect(await closed).toBe(closing);
  // The session is gone but the peer's id is still there: a bad frame costs the connection, not
  // the pairing.
  await desktop.shows({ phase: "error", errorCode: "reconnecting", sessionId: null, peerDeviceId: PEER });
  expect(desktop.signals).toEqual([]);
});

it("is not moved by frames of another session or of no request", async () => {
  const desktop = await scriptedRelay();
  const { push, next } = await desktop.meetPeer({ peerDeviceName: "n".repeat(60) });
  // Drops the reports of the pairing itself, so that the empty list below speaks for the pushed
  // frames alone.
  desktop.statuses.length = 0;
  push({ type: "session.ended", sessionId: uuid(2) });
  push({ type: "error", code: "not-paired", requestId: "unknown" });
  push({ type: "command.receive", sessionId: uuid(2), command: {}, requestId: "other" });
  push({ type: "command.receive", sessionId: SESSION, command: {}, requestId: "ours" });
  // Frames arrive in order, so an ack for "ours" as the very next message shows that the command
  // of the other session got none.
  expect(await next()).toMatchObject({ type: "command.ack", requestId: "ours", ack: { reason: "invalid" } });
  expect(desktop.statuses).toEqual([]);
  expect(desktop.link.getStatus()).toMatchObject({ phase: "connected", peerDeviceName: "n".repeat(48) });
});

it.each([
  ["the same clock", 0],
  ["this computer's clock an hour ahead", -3_600_000],
])(
  "refuses TURN credentials that are about to expire, and passes on the relay's own refusal, with %s",
  async (_name, lead) => {
    const { link, signIn } = await scriptedRelay();
    const relayNow = Date.now() + lead;
    const { push, next } = await signIn(relayNow);
    // Makes the client ask for credentials, then answers under the id of that request.
    const answeredWith = async (reply: object) => {
      const config = link.getIceConfig();
      push({ requestId: (await next()).requestId, ...reply });
      return config;
    };
    const credentials = (lifeMs: number) => ({
      type: "turn.credentials",
      iceServers: [],
      expiresAt: relayNow + lifeMs,
    });
    // With the relay an hour behind, these credentials ended 50 minutes ago by this computer's
    // clock. They pass only because the client reckons in the relay's time.
    expect(await answeredWith(credentials(600_000))).toMatchObject({ networkMode: "remote" });
    // A life of 30 s is refused, as the expiry must lie beyond the relay's present time plus the
    // margin of 30 s.
    await expect(answeredWith(credentials(30_000))).rejects.toMatchObject({ code: "invalid-turn-credentials" });
    await expect(answeredWith({ type: "error", message: "Over quota" })).rejects.toThrow("Over quota");
  },
);

it("gives up on a relay that never challenges, and on one that stops answering", async () => {
  holdTimers();
  const desktop = await scriptedRelay();
  const [started, mute] = [desktop.link.start(), await desktop.accept()];
  // The pong shows that the client's socket is open before the clock is moved.
  mute.socket.ping();
  await once(mute.socket, "pong");
  vi.advanceTimersByTime(15_000);
  await started;
  expect(await mute.closed).toBe("4000 authentication timeout");

  const { closed } = await desktop.signIn();
  // The timeout had left an error in the status. A login without a saved pairing sets it back to
  // idle.
  expect(desktop.link.getStatus()).toMatchObject({ phase: "idle", error: null });
  await vi.advanceTimersByTimeAsync(25_000 + 10_000);
  expect(await closed).toBe("4000 heartbeat timeout");
});

it("opens no socket and shows no error when it is ended while it loads its identity", async () => {
  const { link, statuses, signIn, server } = await scriptedRelay();
  // `end` runs while `start` still waits for the identity. The one idle status comes from `end`,
  // and the single client counted below belongs to the later `signIn`.
  await Promise.all([link.start(), link.end()]);
  expect(statuses).toMatchObject([{ phase: "idle" }]);
  await signIn();
  expect(server.clients.size).toBe(1);
});

it("waits for nobody when the relay has no code to give", async () => {
  const { link, signIn } = await scriptedRelay();
  const { push, next } = await signIn();
  const hosting = link.startReceiver();
  push({ type: "error", requestId: (await next()).requestId, message: "Full" });
  await expect(hosting).rejects.toThrow("Full");
  // `startReceiver` had already shown itself as hosting, so the refusal has to take back both the
  // phase and the role.
  expect(link.getStatus()).toMatchObject({ phase: "idle", role: null });
});

it("is out of the session at once, whenever the relay says goodbye, and lets its user come back meanwhile", async () => {
  const desktop = await scriptedRelay();
  const { push, next, socket } = await desktop.meetPeer();
  const ending = desktop.link.end();
  // Idle before the relay has answered, since `end` publishes first and says goodbye afterwards.
  expect(desktop.link.getStatus()).toMatchObject({ phase: "idle", peerConnected: false });
  const goodbye = await next();
  const back = desktop.link.resumePairing();
  const { requestId } = await next();
  // This names the very session that the status held before, but it answers the goodbye, so it
  // must not disturb the resuming.
  push({ type: "session.ended", sessionId: SESSION, requestId: goodbye.requestId });
  push({ ...READY, sessionId: uuid(2), requestId });
  expect(await back).toMatchObject({ phase: "connected", sessionId: uuid(2) });
  await ending;
  // `resumePairing` lifted the stop while the goodbye was pending, so `end` leaves the connection
  // open when it finishes.
  expect(socket.readyState).toBe(socket.OPEN);

  // This time it is the peer that comes back meanwhile.
  const endingAgain = desktop.link.end();
  const secondGoodbye = await next();
  // Without a request id this still gets in, because it names the paired device. `end` then finds
  // the phase no longer idle and publishes the end once more.
  push({ ...READY, sessionId: uuid(3) });
  push({ type: "error", code: "no-session", requestId: secondGoodbye.requestId });
  await endingAgain;
  await desktop.shows({ phase: "idle", peerConnected: false });
});

it("forgets a pairing that the other desktop has removed first", async () => {
  const desktop = await scriptedRelay();
  const { push, next } = await desktop.meetPeer();
  const forgetting = desktop.link.forgetPeer();
  // The refusal does what the user wanted anyway, so it clears the pairing and shows no error.
  push({ type: "error", code: "not-paired", requestId: (await next()).requestId });
  expect(await forgetting).toMatchObject({ phase: "idle", peerDeviceId: null, errorCode: null });
});

it("says that the other person has removed the pairing, whether this desktop was there or not", async () => {
  const gone = { phase: "idle", peerDeviceId: null, errorCode: "pairing-removed" } as const;
  const present = await scriptedRelay();
  (await present.meetPeer()).push({ type: "pair.removed", peerDeviceId: PEER });
  await present.shows(gone);

  const away = await scriptedRelay();
  (await away.meetPeer()).socket.close();
  const { push, next } = await away.signIn();
  // With a pairing saved, the client asks to resume it right after login. This refusal is how a
  // desktop that was away learns of the removal.
  push({ type: "error", code: "not-paired", requestId: (await next()).requestId });
  await away.shows(gone);
});

it("waits twice as long before each reconnection, up to 30 s", () => {
  vi.useFakeTimers({ now: 0 });
  const seconds: number[] = [];
  const timer: ReconnectTimer = new ReconnectTimer(() => {
    seconds.push(Date.now() / 1000);
    if (seconds.length === 7) timer.reset();
    timer.schedule();
    // The second call must not add another firing while the first is pending.
    timer.schedule();
  });
  timer.schedule();
  vi.advanceTimersByTime(92_000);
  // The gaps are 1, 2, 4, 8, 16, 30 and 30 s. The seventh firing, at 91 s, resets the timer, so
  // the next gap is 1 s again.
  expect(seconds).toEqual([1, 3, 7, 15, 31, 61, 91, 92]);
});
