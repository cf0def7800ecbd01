/*
 * Runs one end of a link between two desktops on the same computer, as receiver behind a
 * `LoopbackHost` or as controller over a socket it opens itself. In either role the connection
 * ends up in `#wire`, and commands, acks and live signals from the peer pass through `#receive`.
 * Starting and joining first end the session before them, in the same queue step. Status changes
 * leave through `#publish`, and ending or failing a session runs `#disconnect` before that.
 */
import { connect } from "node:net";
import { type Failure, toFailure } from "../../../shell/failure";
import { OrderedQueue } from "../../../shell/main/store/ordered-queue";
import { type CompanionCommandAck, parseCommandAck } from "../../commands/command-ack";
import { CommandExchange } from "../../commands/main/command-exchange";
import type { CompanionTransport, CompanionTransportOptions } from "../../companion-transport";
import { type LinkFailureCode, linkFailure } from "../../link-failure";
import { IDLE_LINK_STATUS, type LocalDevCompanionStatus, peerRoleOf } from "../../link-status";
import { admitLiveSignal, parseLiveSignal } from "../../live/live-signal";
import { LOOPBACK_HOST, type LoopbackSessionCode, parseLoopbackSessionCode } from "../session-code";
import { LOOPBACK_HELLO_TIMEOUT_MS, LoopbackHost } from "./loopback-host";
import { LoopbackWire, type LoopbackWireMessage } from "./loopback-wire";

export const LOOPBACK_ACK_TIMEOUT_MS = 4000;

/** Links two instances of the application on one computer. Nothing leaves the loopback address. */
export class LoopbackCompanionSession implements CompanionTransport {
  readonly #options: CompanionTransportOptions;
  readonly #commands: CommandExchange;
  /** Starting, joining and ending run one after another. */
  readonly #lifecycle = new OrderedQueue();
  #status: LocalDevCompanionStatus = IDLE_LINK_STATUS;
  /**
   * Set once the host listens, and null for a controller.
   */
  #host: LoopbackHost | null = null;
  /**
   * The connection in either role. A controller has it from the moment it dials, so
   * `peerConnected`, not this field, tells whether the link stands.
   */
  #wire: LoopbackWire | null = null;
  /** Completes the `joinController` that waits, or fails it. */
  #settleJoin: ((failure?: Failure) => void) | null = null;

  constructor(options: CompanionTransportOptions) {
    this.#options = options;
    this.#commands = new CommandExchange({
      ...options,
      ackTimeoutMs: LOOPBACK_ACK_TIMEOUT_MS,
      // Status and wire change after the exchange is built, so both are looked up at each call.
      // Without a wire a command counts as not written.
      status: () => this.#status,
      write: (command) => this.#wire?.write({ type: "command", command }) ?? false,
    });
  }

  getStatus(): LocalDevCompanionStatus {
    return { ...this.#status };
  }

  startReceiver(): Promise<LocalDevCompanionStatus> {
    return this.#lifecycle.run(async () => {
      this.#endSession();
      const host = this.#createHost();
      // `#fail` publishes the error status and hands the failure back, so the caller's promise
      // rejects with that same failure.
      const sessionCode = await host.listen().catch((error) => {
        throw this.#fail(toFailure(error));
      });
      this.#host = host;
      this.#commands.beginSession("receiver");
      return this.#publish({ phase: "hosting", role: "receiver", sessionId: host.sessionId, sessionCode });
    });
  }

  async joinController(pasted: unknown): Promise<LocalDevCompanionStatus> {
    // The wait for the receiver is no step of the queue, or `end` could not cut it short.
    const { joined } = await this.#lifecycle.run(() => {
      this.#endSession();
      const code = parseLoopbackSessionCode(pasted);
      if (!code) throw this.#fail(linkFailure("invalid-session-code"));
      // Wrapped in an object, because a bare promise would be adopted by the queue's own and the
      // step would last as long as the wait.
      return { joined: this.#join(code) };
    });
    return joined;
  }

  end(): Promise<LocalDevCompanionStatus> {
    return this.#lifecycle.run(() => this.#endSession());
  }

  sendIntent(intent: unknown): Promise<CompanionCommandAck> {
    return this.#commands.sendIntent(intent);
  }

  sendLiveSignal(raw: unknown): boolean {
    // False covers a missing peer, a signal that is not admitted for this side's status, and a
    // write that failed.
    const signal = this.#status.peerConnected ? admitLiveSignal("loopback", raw, this.#status) : null;
    return signal !== null && (this.#wire?.write({ type: "live-signal", signal }) ?? false);
  }

  #createHost(): LoopbackHost {
    return new LoopbackHost({
      onJoined: (wire) => {
        this.#wire = wire;
        this.#publish({ phase: "connected", peerConnected: true });
      },
      onMessage: (message) => {
        // A fault here only closes the wire, while a fault met by a controller fails its whole
        // session.
        if (this.#receive(message)) this.#wire?.close();
      },
      onLeft: () => {
        this.#wire = null;
        this.#commands.losePeer();
        // Role, session id and code stay in the status, since `#publish` merges.
        this.#publish({ phase: "hosting", peerConnected: false });
      },
      onError: (error) => this.#fail(toFailure(error)),
    });
  }

  #join({ port, sessionId, secret }: LoopbackSessionCode): Promise<LocalDevCompanionStatus> {
    const socket = connect(port, LOOPBACK_HOST);
    const wire: LoopbackWire = new LoopbackWire(socket, {
      onMessage: (message) => {
        // Only a controller expects `hello-ack`; on the receiver's side `#receive` judges it
        // `invalid-data`.
        const fault = message?.type === "hello-ack" ? this.#confirmJoin(message.sessionId) : this.#receive(message);
        if (fault) this.#fail(linkFailure(fault));
      },
      onClose: () => {
        // `#disconnect` clears `#wire` before the socket's close event arrives, so a wire dropped
        // on purpose cannot fail the session that follows it.
        if (wire === this.#wire) this.#fail(linkFailure(this.#status.peerConnected ? "loopback-lost" : "join-refused"));
      },
    });
    socket.once("connect", () => {
      if (!wire.write({ type: "hello", sessionId, secret })) this.#fail(linkFailure("hello-not-sent"));
    });
    // Socket events come after this synchronous code, so wire, status and `#settleJoin` are in
    // place before the first of them.
    this.#wire = wire;
    this.#commands.beginSession("controller");
    this.#publish({ phase: "connecting", role: "controller", sessionId });

    return new Promise((resolve, reject) => {
      // One limit covers both the connecting and the wait for `hello-ack`. The timeout rejects the
      // join by way of `#fail`, `#disconnect` and `#settleJoin`.
      const helloTimer = setTimeout(() => this.#fail(linkFailure("hello-timed-out")), LOOPBACK_HELLO_TIMEOUT_MS);
      this.#settleJoin = (failure) => {
        clearTimeout(helloTimer);
        this.#settleJoin = null;
        if (failure) reject(failure);
        else resolve(this.getStatus());
      };
    });
  }

  #confirmJoin(sessionId: string): LinkFailureCode | null {
    // A second `hello-ack` finds the phase already `connected`, so it too is a mismatch and ends
    // the session.
    if (this.#status.phase !== "connecting" || sessionId !== this.#status.sessionId) return "hello-mismatch";
    this.#publish({ phase: "connected", peerConnected: true });
    this.#settleJoin?.();
    return null;
  }

  /** Acts on a message of the peer, or returns what is wrong with it. */
  #receive(message: LoopbackWireMessage | null): LinkFailureCode | null {
    const { role, sessionId, peerConnected } = this.#status;
    if (message?.type === "command") {
      this.#wire?.write({ type: "ack", ack: this.#commands.acceptCommand(message.command) });
      return null;
    }
    if (message?.type === "ack") {
      const ack = parseCommandAck(message.ack);
      if (!ack?.commandId || ack.sessionId !== sessionId) return "invalid-data";
      this.#commands.acceptAck(ack);
      return null;
    }
    if (message?.type !== "live-signal" || !parseLiveSignal("loopback", message.signal)) return "invalid-data";
    // Judged with the peer's role, since the peer is the sender. A malformed signal was
    // `invalid-data` above; a well-formed one that is not admitted, or comes without a connected
    // peer, is `forbidden-signal`.
    const signal = admitLiveSignal("loopback", message.signal, { role: peerRoleOf(role), sessionId });
    if (!signal || !peerConnected) return "forbidden-signal";
    this.#options.onLiveSignal(signal);
    return null;
  }

  #endSession(): LocalDevCompanionStatus {
    this.#disconnect(linkFailure("loopback-ended"));
    return this.#publish(IDLE_LINK_STATUS);
  }

  #fail(failure: Failure): Failure {
    this.#disconnect(failure);
    this.#publish({ ...IDLE_LINK_STATUS, phase: "error", error: failure.message });
    return failure;
  }

  /**
   * Serves both roles and skips what is not there. The failure reaches only a join that still
   * waits.
   */
  #disconnect(joinFailure: Failure): void {
    this.#host?.close();
    this.#wire?.close();
    this.#host = null;
    this.#wire = null;
    this.#settleJoin?.(joinFailure);
    this.#commands.losePeer();
  }

  #publish(change: Partial<LocalDevCompanionStatus>): LocalDevCompanionStatus {
    // Fields that `change` leaves out keep their value. Listener and caller each get a copy, so
    // neither can alter the session's own status.
    this.#status = { ...this.#status, ...change };
    this.#options.onStatus(this.getStatus());
    return this.getStatus();
  }
}
