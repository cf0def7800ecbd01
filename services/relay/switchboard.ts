/*
 * Keeps track of which devices are online, which of them want a session, and which two share one.
 * A device enters by `arrive`, then each of its frames goes through `handle`, and `leave` clears
 * it away. `#answer` either replies, returns a refusal code that `handle` turns into an error, or
 * passes the frame on to the peer in the session. Pairs come from `Pairings` and outlast sessions;
 * a session needs both devices of a pair to be online and present.
 */
import { randomUUID } from "node:crypto";
import type { RelayMessage } from "../../src/companion-link/relay/relay-protocol";
import type { Pair, Pairings } from "./pairings";

const TURN_LIFETIME_MS = 60 * 60_000;

/** What one device sends for the other: the type that it arrives under, and the key of its content. */
const FORWARDED = new Map<string, [arrivesAs: string, content: string]>([
  ["command.send", ["command.receive", "command"]],
  ["command.ack", ["command.acknowledged", "ack"]],
  ["live.signal", ["live.signal.received", "signal"]],
]);

export interface Device {
  deviceId: string;
  deviceName: string;
  send(type: string, fields?: object): void;
  disconnect(): void;
}

type Reply = Device["send"];

/**
 * The id must belong to the pair, as any id but the receiver's yields the receiver.
 */
const peerIdIn = (pair: Pair, deviceId: string) => (pair.receiver === deviceId ? pair.controller : pair.receiver);

/** Joins paired devices that are signed in into sessions, and passes their frames to each other and to nobody else. */
export class Switchboard {
  readonly #pairings: Pairings;
  /**
   * By device id, whereas the other two collections hold the `Device` object, which stands for one
   * connection.
   */
  readonly #online = new Map<string, Device>();
  /** The devices that want a session with their peer. */
  readonly #present = new Set<Device>();
  /**
   * A session has two entries, one for each side, which are set and deleted together.
   */
  readonly #sessions = new Map<Device, { sessionId: string; peer: Device }>();

  constructor(pairings: Pairings) {
    this.#pairings = pairings;
  }

  arrive(device: Device): void {
    const earlier = this.#online.get(device.deviceId);
    // The earlier connection leaves before the new one is entered, so its peer hears that the
    // session is over.
    if (earlier) this.leave(earlier);
    earlier?.disconnect();
    this.#online.set(device.deviceId, device);
  }

  leave(device: Device): void {
    // A replaced connection leaves a second time when its socket closes. By then the id belongs to
    // its successor, which must stay online.
    if (this.#online.get(device.deviceId) === device) this.#online.delete(device.deviceId);
    this.#present.delete(device);
    this.#endSession(device, "peer-disconnected");
  }

  handle(device: Device, frame: RelayMessage): void {
    const reply: Reply = (type, fields) => device.send(type, { requestId: frame.requestId, ...fields });
    const refusal = this.#answer(device, frame, reply);
    if (refusal) reply("error", { code: refusal });
  }

  /** Returns the code of a refusal. */
  #answer(device: Device, frame: RelayMessage, reply: Reply): string | undefined {
    const session = this.#sessions.get(device);
    const saved = this.#pairings.pairOf(device.deviceId);
    // A frame counts for a pair only if it names the present partner, so one that still names a
    // former partner is refused as `not-paired`.
    const pair = saved && peerIdIn(saved, device.deviceId) === frame.peerDeviceId ? saved : null;
    switch (frame.type) {
      case "ping":
        reply("pong");
        return;
      case "turn.request":
        // There is no TURN server here: the video finds its way only where two desktops reach each other directly.
        reply("turn.credentials", { iceServers: [], expiresAt: Date.now() + TURN_LIFETIME_MS });
        return;
      case "pair.create":
        // Whoever offers a code steps out of the running session, but stays paired until somebody
        // redeems the code.
        this.#present.delete(device);
        this.#endSession(device, "peer-ended");
        reply("pair.created", this.#pairings.createCode(device.deviceId));
        return;
      case "pair.redeem":
        return this.#redeem(device, frame.code, reply);
      case "pair.remove":
        if (!pair) return "not-paired";
        this.#unpair(device.deviceId);
        reply("pair.removed", { peerDeviceId: frame.peerDeviceId });
        return;
      case "session.resume":
        if (!pair) return "not-paired";
        this.#resume(device, pair, reply);
        return;
    }

    // The id must match too, so that a frame left over from an earlier session does not reach the
    // new one.
    if (!session || session.sessionId !== frame.sessionId) return "no-session";
    if (frame.type === "session.end") {
      this.#present.delete(device);
      this.#endSession(device, "peer-ended");
      reply("session.ended", { sessionId: session.sessionId, reason: "ended" });
      return;
    }
    const forwarded = FORWARDED.get(frame.type);
    if (!forwarded) return "unknown-type";
    const [type, content] = forwarded;
    // A `command.send` arrives as `command.receive` with the same request id and its `command`;
    // other fields of the frame are not passed on.
    session.peer.send(type, { requestId: frame.requestId, sessionId: session.sessionId, [content]: frame[content] });
  }

  #redeem(controller: Device, code: unknown, reply: Reply): string | undefined {
    const receiver = this.#online.get(this.#pairings.takeCode(code, controller.deviceId) ?? "");
    if (!receiver) return "invalid-code";
    // Both give up their earlier pairs first, because `pairOf` expects at most one pair for a
    // device. These two are not told of it, as they get `session.ready` instead; a former partner
    // that is online is told.
    for (const { deviceId } of [receiver, controller]) this.#unpair(deviceId, [receiver, controller]);
    const pair = { receiver: receiver.deviceId, controller: controller.deviceId };
    this.#pairings.add(pair);
    // Making the code took the receiver out of `#present`; without this, `#resume` would only
    // answer `session.waiting`.
    this.#present.add(receiver);
    this.#resume(controller, pair, reply);
  }

  /** Every session is a new one, so that both sides start counting afresh together. */
  #resume(device: Device, pair: Pair, reply: Reply): void {
    // Noted even if the peer is away, so that the session starts as soon as the peer resumes.
    this.#present.add(device);
    const peer = this.#online.get(peerIdIn(pair, device.deviceId));
    if (!peer || !this.#present.has(peer)) {
      reply("session.waiting");
      return;
    }
    const sessionId = randomUUID();
    const ready = (one: Device, other: Device) => {
      this.#sessions.set(one, { sessionId, peer: other });
      // The role comes from the pair, so it does not depend on which side resumes.
      const role = pair.receiver === one.deviceId ? "receiver" : "controller";
      return { sessionId, role, peerDeviceId: other.deviceId, peerDeviceName: other.deviceName };
    };
    peer.send("session.ready", ready(peer, device));
    reply("session.ready", ready(device, peer));
  }

  #unpair(deviceId: string, untold: Device[] = []): void {
    const pair = this.#pairings.pairOf(deviceId);
    if (!pair) return;
    this.#pairings.remove(pair);
    const [device, peer] = [deviceId, peerIdIn(pair, deviceId)].map((id) => this.#online.get(id));
    // The sessions go without a `session.ended`; `pair.removed` tells the peer enough, and the
    // device that asked gets its own reply.
    for (const one of [device, peer]) if (one) this.#sessions.delete(one);
    if (peer && !untold.includes(peer)) peer.send("pair.removed", { peerDeviceId: deviceId });
  }

  /** Only the peer is told. */
  #endSession(device: Device, reason: string): void {
    const session = this.#sessions.get(device);
    if (!session) return;
    // Both entries go before the peer is told, so a second call for either side finds nothing and
    // sends nothing.
    this.#sessions.delete(device);
    this.#sessions.delete(session.peer);
    session.peer.send("session.ended", { sessionId: session.sessionId, reason });
  }
}
