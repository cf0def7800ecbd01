/*
 * Listens on the loopback address and turns at most one incoming connection at a time into the
 * controller. A new connection waits, with a deadline, until its first message proves that it
 * knows the session id and secret from the code; after that its messages go straight to the
 * listener. When the controller leaves, the place is free again and the same code still works,
 * because id and secret last as long as the host.
 */
import { randomUUID, timingSafeEqual } from "node:crypto";
import { once } from "node:events";
import { type AddressInfo, createServer, type Socket } from "node:net";
import { formatLoopbackSessionCode, LOOPBACK_HOST } from "../session-code";
import { LoopbackWire, type LoopbackWireMessage } from "./loopback-wire";

export const LOOPBACK_HELLO_TIMEOUT_MS = 5000;
/**
 * With four waiting, a fifth connection pushes out the oldest.
 */
export const MAX_PENDING_RECEIVER_SOCKETS = 4;

/**
 * `onMessage` and `onLeft` concern only a connection for which `onJoined` was called; those that
 * fail the hello come and go unreported.
 */
export interface LoopbackHostListener {
  onJoined(wire: LoopbackWire): void;
  onMessage(message: LoopbackWireMessage | null): void;
  onLeft(): void;
  onError(error: Error): void;
}

/** The receiver's door: it lets in one controller at a time, and only one that knows the code's secret. */
export class LoopbackHost {
  readonly sessionId = randomUUID();
  readonly #secret = randomUUID();
  readonly #server = createServer((socket) => this.#greet(socket));
  readonly #listener: LoopbackHostListener;
  /** The connections that have not said hello yet, the oldest first. */
  #waiting: LoopbackWire[] = [];
  #controller: LoopbackWire | null = null;

  constructor(listener: LoopbackHostListener) {
    this.#listener = listener;
  }

  /** Returns the session code. */
  async listen(): Promise<string> {
    // Port 0 lets the system pick a free one. If listening fails, `once` rejects and so does this
    // method; the lasting error handler is added afterwards, so `onError` is for later errors
    // only.
    await once(this.#server.listen(0, LOOPBACK_HOST), "listening");
    this.#server.on("error", (error) => this.#listener.onError(error));
    const { port } = this.#server.address() as AddressInfo;
    return formatLoopbackSessionCode({ port, sessionId: this.sessionId, secret: this.#secret });
  }

  /** The listener hears nothing more. */
  close(): void {
    // Closing the server only stops new connections, so the open ones are closed here one by one.
    for (const wire of [this.#controller, ...this.#waiting]) wire?.close();
    // An `onClose` that runs after this finds its wire is no longer the controller and does not
    // call `onLeft`.
    this.#controller = null;
    this.#waiting = [];
    this.#server.close();
  }

  #greet(socket: Socket): void {
    const wire: LoopbackWire = new LoopbackWire(socket, {
      onMessage: (message) => {
        if (wire === this.#controller) return this.#listener.onMessage(message);
        if (this.#controller || !this.#isGoodHello(message)) return wire.close();
        // Without this the hello timer would close the controller five seconds after it connected.
        stopWaiting();
        this.#controller = wire;
        // Written before `onJoined`, so that the ack precedes whatever the listener sends over the
        // wire.
        wire.write({ type: "hello-ack", sessionId: this.sessionId });
        this.#listener.onJoined(wire);
      },
      onClose: () => {
        stopWaiting();
        if (wire !== this.#controller) return;
        this.#controller = null;
        this.#listener.onLeft();
      },
    });
    // The callbacks above use `wire` and `stopWaiting`, which have no value until the constructor
    // has returned and this part has run, so `LoopbackWire` must not call them while it is being
    // constructed.
    const helloTimer = setTimeout(() => wire.close(), LOOPBACK_HELLO_TIMEOUT_MS);
    const stopWaiting = () => {
      clearTimeout(helloTimer);
      this.#waiting = this.#waiting.filter((other) => other !== wire);
    };
    if (this.#controller) wire.close();
    else if (this.#waiting.push(wire) > MAX_PENDING_RECEIVER_SOCKETS) this.#waiting.shift()?.close();
  }

  #isGoodHello(message: LoopbackWireMessage | null): boolean {
    if (message?.type !== "hello" || message.sessionId !== this.sessionId) return false;
    // The comparison time does not reveal how much of the secret matched. `timingSafeEqual` throws
    // on buffers of different lengths, so it needs a secret as long as the 36-character UUID.
    return timingSafeEqual(Buffer.from(message.secret), Buffer.from(this.#secret));
  }
}
