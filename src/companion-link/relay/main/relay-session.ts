/*
 * Holds one status record for the link to a paired device and moves it as relay frames arrive.
 * Each frame enters through `handleFrame`, which checks it against the current session and then
 * changes the status, passes it to the command exchange, or returns a reason to close the
 * connection. A status change goes through `note`, which is silent, or `publish`, which also
 * reports it. Outgoing commands, acknowledgements and live signals share `#sendToPeer`, which
 * stamps them with the session id of that moment.
 */
import { type CompanionCommandAck, parseRelayAck } from "../../commands/command-ack";
import { CommandExchange } from "../../commands/main/command-exchange";
import type { CompanionTransportOptions } from "../../companion-transport";
import { deviceIdSchema } from "../../identifiers";
import { errorIn, linkFailure } from "../../link-failure";
import { type CompanionRole, IDLE_LINK_STATUS, type LocalDevCompanionStatus, peerRoleOf } from "../../link-status";
import { admitLiveSignal } from "../../live/live-signal";
import { type CloseReason, type RelayMessage, sessionReadySchema } from "../relay-protocol";
import type { DeviceIdentityStore } from "./device-identity";
import { newRequestId, type RelayConnection } from "./relay-connection";

export const RELAY_ACK_TIMEOUT_MS = 6000;

type RemoteStatus = Required<LocalDevCompanionStatus>;

/**
 * Kept apart from `NO_PEER`, so that a session can end while the paired device stays in the
 * status.
 */
export const NO_SESSION = { ...IDLE_LINK_STATUS, errorCode: null, pairingExpiresAt: null } as const;
export const NO_PEER = { peerDeviceId: null, peerDeviceName: null } as const;

export const waitingPhaseOf = (role: CompanionRole | null) => (role === "receiver" ? "hosting" : "connecting");

export interface RelaySessionOptions extends CompanionTransportOptions {
  identity: DeviceIdentityStore;
  /**
   * A function, since the client replaces its connection after a loss: ask again at each use and
   * don't keep the result.
   */
  connection(): RelayConnection | null;
  isExplicitlyStopped(): boolean;
}

/** The link's status as the relay's frames move it, and all that travels to and from the paired device. */
export class RelaySession {
  readonly #options: RelaySessionOptions;
  readonly #commands: CommandExchange;
  #status: RemoteStatus = { ...NO_SESSION, transport: "remote", deviceId: null, ...NO_PEER };

  constructor(options: RelaySessionOptions) {
    this.#options = options;
    this.#commands = new CommandExchange({
      ...options,
      ackTimeoutMs: RELAY_ACK_TIMEOUT_MS,
      status: () => this.#status,
      write: (command) => this.#sendToPeer("command.send", { command }),
    });
  }

  get status(): RemoteStatus {
    return { ...this.#status };
  }

  /** Changes the status without a report. */
  note(change: Partial<RemoteStatus>): void {
    this.#status = { ...this.#status, ...change };
    // Runs on every change made while no peer is connected, not just on the one that loses it.
    if (!this.#status.peerConnected) this.#commands.losePeer();
  }

  publish(change: Partial<RemoteStatus> = {}): RemoteStatus {
    this.note(change);
    this.#options.onStatus(this.status);
    return this.status;
  }

  /** `byPeer`: the user hasn't asked for it, and would miss the paired device without a word. */
  async clearPersistedPeer(byPeer = false): Promise<void> {
    await this.#options.identity.persistPeer({ peerDeviceId: null, role: null });
    // The order of the spreads matters: the error must come after `NO_SESSION`, whose `errorCode:
    // null` would wipe it out. When `byPeer` is false, nothing is spread and no error shows.
    this.publish({ ...NO_SESSION, ...NO_PEER, ...(byPeer && errorIn(linkFailure("pairing-removed"))) });
  }

  sendIntent(intent: unknown): Promise<CompanionCommandAck> {
    return this.#commands.sendIntent(intent);
  }

  sendLiveSignal(raw: unknown): boolean {
    const signal = this.#status.peerConnected ? admitLiveSignal("remote", raw, this.#status) : null;
    return signal !== null && this.#sendToPeer("live.signal", { signal });
  }

  /** Returns why to close the connection, if the frame is a bad one. */
  async handleFrame(frame: RelayMessage, answered?: string): Promise<CloseReason | undefined> {
    const { sessionId } = this.#status;
    const isOfThisSession = sessionId !== null && frame.sessionId === sessionId;
    switch (frame.type) {
      case "session.ready":
        return this.#acceptSessionReady(frame, answered === "pair.redeem");
      case "session.waiting":
        this.#awaitPeer();
        return;
      // An end without a request counts if it names the current session, or if there is none, as
      // after a reconnection. One that names another session is ignored.
      case "session.ended":
        // The reply to this desktop's own goodbye is no news, and its user may be on the way back by now.
        if (!answered && (isOfThisSession || sessionId === null)) this.#acceptSessionEnded();
        return;
      case "pair.removed":
        return this.#acceptPairRemoved(frame.peerDeviceId, answered !== "pair.remove");
      case "command.receive":
        if (isOfThisSession) this.#acceptCommand(frame);
        return;
      case "command.acknowledged": {
        const ack = parseRelayAck(frame.ack, sessionId);
        if (ack) this.#commands.acceptAck(ack);
        return;
      }
      case "live.signal.received":
        return isOfThisSession ? this.#acceptLiveSignal(frame.signal) : undefined;
      case "error":
        // The refusal counts only as the answer to a request. The user's own `pair.remove` clears
        // the pairing without an error; after other requests, the status says that the peer
        // removed it.
        if (answered && frame.code === "not-paired") await this.clearPersistedPeer(answered !== "pair.remove");
    }
  }

  async #acceptSessionReady(frame: RelayMessage, redeemsCode: boolean): Promise<CloseReason | undefined> {
    const ready = sessionReadySchema.safeParse(frame).data;
    const { peerDeviceId, sessionCode } = this.#status;
    // A stranger comes in only by a code that this desktop's user has shown or typed, whatever the relay says.
    const isExpected = redeemsCode || sessionCode !== null || ready?.peerDeviceId === peerDeviceId;
    if (!ready || !isExpected) return "invalid session";
    this.#commands.beginSession(ready.role);
    // The schema has stripped the frame to its four known fields, so nothing else from the relay
    // gets into the status. The report waits until the pairing is saved: if saving fails, no
    // connected status is published.
    this.note({ ...NO_SESSION, ...ready, phase: "connected", peerConnected: true });
    await this.#options.identity.persistPeer({ peerDeviceId: ready.peerDeviceId, role: ready.role });
    this.publish();
  }

  #acceptSessionEnded(): void {
    const { connection, isExplicitlyStopped } = this.#options;
    const { role, peerDeviceId } = this.#status;
    connection()?.failRequests();
    // Without a saved peer and role there is nobody to wait for, so the status falls back to idle.
    if (isExplicitlyStopped() || !peerDeviceId || !role) this.publish(NO_SESSION);
    else this.#awaitPeer({ sessionId: null });
  }

  /** The relay tells when the paired desktop is there. */
  #awaitPeer(change: Partial<RemoteStatus> = {}): void {
    const phase = waitingPhaseOf(this.#status.role);
    this.publish({ ...change, phase, peerConnected: false, ...errorIn(linkFailure("peer-offline")) });
  }

  async #acceptPairRemoved(named: unknown, byPeer: boolean): Promise<CloseReason | undefined> {
    const removed = deviceIdSchema.safeParse(named).data;
    // With no known peer, `removed` is compared with itself, so any valid id passes. Otherwise it
    // must be the paired device's.
    if (!removed || removed !== (this.#status.peerDeviceId ?? removed)) return "invalid pair removal";
    await this.clearPersistedPeer(byPeer);
  }

  #acceptCommand({ command, requestId }: RelayMessage): void {
    const ack = this.#commands.acceptCommand(command);
    // A refused command is acknowledged too. The ack repeats the command's request id; if that is
    // no string, `undefined` lets `#sendToPeer` make a new one.
    this.#sendToPeer("command.ack", { ack }, typeof requestId === "string" ? requestId : undefined);
  }

  #acceptLiveSignal(raw: unknown): CloseReason | undefined {
    const { role, sessionId, peerConnected } = this.#status;
    // The signal is judged by the sender's role, which is the opposite of this desktop's.
    const signal = admitLiveSignal("remote", raw, { role: peerRoleOf(role), sessionId });
    if (!signal) return "invalid live signal";
    // A valid signal that comes while the peer is away is dropped, and the connection stays open.
    if (peerConnected) this.#options.onLiveSignal(signal);
  }

  #sendToPeer(type: string, content: object, requestId = newRequestId()): boolean {
    return (
      this.#options.connection()?.send(type, { requestId, sessionId: this.#status.sessionId, ...content }) ?? false
    );
  }
}
