// Real clients over the stand-in.
import { generateKeyPairSync, sign } from "node:crypto";
import { once } from "node:events";
import { join } from "node:path";
import { expect, it, onTestFinished } from "vitest";
import { WebSocket } from "ws";
import { requestSignal } from "../../src/companion-link/link.fixture";
import { deviceIdFromPublicKey } from "../../src/companion-link/relay/main/device-identity";
import { relayDesktop } from "../../src/companion-link/relay/main/relay-client.fixture";
import { challengeText } from "../../src/companion-link/relay/relay-protocol";
import { temporaryFolder } from "../../src/shell/main/store/store.fixture";
import { startRelay } from "./stand-in";

/**
 * Sent as an intent by one desktop; the other receives it as a `pet.action` command.
 */
const WAVE = { type: "action", actionId: "greet" };
const CONNECTED = { phase: "connected", error: null } as const;

/**
 * Some tests close the relay themselves, so it is closed a second time when they finish. That does
 * no harm, since `close` ignores what the server reports to its callback.
 */
async function openRelay(options?: Parameters<typeof startRelay>[0]) {
  const relay = await startRelay(options);
  onTestFinished(() => relay.close());
  return relay;
}

async function pairedDesktops() {
  const pairingsFile = join(temporaryFolder(), "pairings.json");
  // The file lets a test start a second relay that still knows the pair.
  const relay = await openRelay({ pairingsFile });
  const [a, b] = [relayDesktop(relay.url, "Mika"), relayDesktop(relay.url, "Noor")];
  // The receiver goes first, because the relay accepts a code only while the receiver that made it
  // is online.
  const { sessionCode } = await b.link.startReceiver();
  // The relay compares codes without trimming them, so the spaces check that the client does.
  expect(await a.link.joinController(` ${sessionCode} `)).toMatchObject({ ...CONNECTED, peerDeviceName: "Noor" });
  // The relay tells the two sides over separate connections, so `b` may learn of the session later
  // than `a` and has to be waited for.
  await b.shows({ ...CONNECTED, role: "receiver", sessionCode: null, peerDeviceName: "Mika" });
  return { relay, pairingsFile, a, b, sessionCode };
}

it("pairs two desktops by a code that works once, and carries commands, acks and signals", async () => {
  const { relay, a, b, sessionCode } = await pairedDesktops();
  expect(await a.link.sendIntent(WAVE)).toMatchObject({ status: "accepted" });
  expect(b.commands).toMatchObject([{ kind: "pet.action", payload: { actionId: "greet" } }]);
  expect(a.link.sendLiveSignal(requestSignal(a.link.getStatus().sessionId))).toBe(true);
  // A signal gets no acknowledgement from the relay, so its arrival can only be polled for.
  await expect.poll(() => b.signals).toHaveLength(1);

  const stranger = relayDesktop(relay.url);
  // Text that is no code and a code that is used up are told apart, although the relay's `#redeem`
  // has a single refusal for both.
  await expect(stranger.link.joinController("no_code_at_all")).rejects.toMatchObject({ code: "invalid-pairing-code" });
  await expect(stranger.link.joinController(sessionCode)).rejects.toMatchObject({ code: "pairing-refused" });
  expect(stranger.link.getStatus()).toMatchObject({ phase: "idle", role: null });
  await expect(stranger.link.resumePairing()).rejects.toMatchObject({ code: "nothing-to-resume" });
});

it("finds together again when the relay is killed and comes back", async () => {
  const { relay, pairingsFile, a, b } = await pairedDesktops();
  await a.link.sendIntent(WAVE);
  await relay.close();
  // Both sides must have noticed the loss first, or the next intent could still meet a session
  // that looks alive.
  await Promise.all([a, b].map(({ shows }) => shows({ phase: "error" })));
  expect(await a.link.sendIntent(WAVE)).toMatchObject({ reason: "session-inactive" });
  // The same port, because the clients return to the address they know, and the same file, because
  // it holds the pair. Nothing is called on the clients: they have to reconnect by themselves.
  await openRelay({ port: relay.port, pairingsFile });
  await Promise.all([a, b].map(({ shows }) => shows(CONNECTED)));
  expect(await a.link.sendIntent(WAVE)).toMatchObject({ status: "accepted" });
});

it("drops a pairing that the relay no longer knows", async () => {
  const { relay, a } = await pairedDesktops();
  await relay.close();
  // Without a file the new relay starts with no pairs, and answers `not-paired` to a device that
  // wants to resume.
  await openRelay({ port: relay.port });
  await a.shows({ phase: "idle", peerDeviceId: null, errorCode: "pairing-removed" });
});

it("stays ended until its user reconnects or restarts, even when a game asks for ICE servers", async () => {
  const { relay, a, b } = await pairedDesktops();
  // Ending closes the session but keeps the pairing, so the peer's name is still there.
  expect(await b.link.end()).toMatchObject({ phase: "idle", peerDeviceName: "Mika" });
  await a.shows({ phase: "connecting", peerConnected: false, errorCode: "peer-offline" });
  // Asking for ICE servers must not bring `b` back into a session with `a`, which is still waiting
  // for it.
  await b.link.getIceConfig();
  expect(b.link.getStatus()).toMatchObject({ phase: "idle", role: null });

  expect(await b.link.resumePairing()).toMatchObject(CONNECTED);
  await b.link.end();
  // A new client over the same folder stands for a restart of the same device. Only `start` is
  // called on it, so the saved pairing must be enough to connect.
  const restarted = relayDesktop(relay.url, "Noor", b.folder);
  await restarted.link.start();
  await Promise.all([a, restarted].map(({ shows }) => shows(CONNECTED)));
});

it("takes a new partner in place of the old one, who is told", async () => {
  const { relay, a, b } = await pairedDesktops();
  await b.link.end();
  // A new code does not yet undo the old pairing; the relay removes that when Theo redeems the
  // code, and tells `a` then.
  const { phase, sessionCode } = await b.link.startReceiver();
  expect(phase).toBe("hosting");
  await relayDesktop(relay.url, "Theo").link.joinController(sessionCode);
  await Promise.all([
    b.shows({ ...CONNECTED, peerDeviceName: "Theo" }),
    a.shows({ phase: "idle", peerDeviceId: null }),
  ]);
});

it("says that the friend is offline, or has removed the pairing meanwhile, to whoever comes back", async () => {
  const { a, b } = await pairedDesktops();
  await a.link.end();
  await b.link.end();
  // An absent peer is no failure: the call resolves and the link goes on waiting. A removed
  // pairing, further down, rejects.
  expect(await a.link.resumePairing()).toMatchObject({ phase: "connecting", errorCode: "peer-offline" });
  await a.link.end();
  await b.link.forgetPeer();
  await expect(a.link.resumePairing()).rejects.toMatchObject({ code: "pairing-removed" });
  await a.shows({ phase: "idle", peerDeviceId: null });
});

it("forgets a pairing on both sides, and after a reset is another device", async () => {
  const { a, b } = await pairedDesktops();
  const { deviceId } = await a.link.end();
  expect(await a.link.forgetPeer()).toMatchObject({ phase: "idle", peerDeviceId: null });
  await b.shows({ phase: "idle", peerDeviceId: null });
  expect(await a.link.resetIdentity()).toMatchObject({ deviceId: null });
  // The new id must be neither the old one nor null, as it was right after the reset.
  expect([deviceId, null]).not.toContain((await a.link.startReceiver()).deviceId);
});

// The first change is made before signing and so is both signed and sent; the second is made
// afterwards and only sent. An answer in words is the type of the relay's reply, a number is the
// code that it closes the socket with.
it.each<[string, object, object, string | number]>([
  ["its own key", {}, {}, "authenticated"],
  ["another challenge", { nonce: "old" }, {}, 4003],
  ["another name than it gives", {}, { deviceName: "Noor" }, 4003],
  ["a key that is not its id's", { deviceId: "d".repeat(43) }, {}, 4003],
])("answers a device that has signed with %s", async (_name, signedChange, laterChange, answer) => {
  const socket = new WebSocket((await openRelay()).url);
  const next = async () => JSON.parse(String((await once(socket, "message"))[0]));
  const keys = generateKeyPairSync("ed25519");
  const publicKey = keys.publicKey.export({ format: "der", type: "spki" }).toString("base64");
  const device = { deviceId: deviceIdFromPublicKey(publicKey), deviceName: "Mika", publicKey };
  // The first message on a connection is the challenge, whose fields go back in the answer.
  const claim = { ...(await next()), type: "authenticate", ...device, ...signedChange };
  const signature = sign(null, Buffer.from(challengeText(claim)), keys.privateKey).toString("base64");
  socket.send(JSON.stringify({ ...claim, signature, ...laterChange }));
  // Success shows as a message and refusal as a close, so whichever comes first is the answer.
  expect(await Promise.race([next().then(({ type }) => type), once(socket, "close").then(([code]) => code)])).toBe(
    answer,
  );
});
