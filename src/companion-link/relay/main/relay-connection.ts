import { randomBytes, sign } from "node:crypto";
import { WebSocket } from "ws";
import { logFor } from "../../../shell/log";
import { parseJson } from "../../../shell/records";
import { linkFailure } from "../../link-failure";
import { FLOOD_MESSAGES_PER_SECOND, RateWindow } from "../../rate-window";
import {
  CLOSE_CODES,
  type CloseReason,
  challengeSchema,
  challengeText,
  RELAY_MESSAGE_MAX_BYTES,
  RELAY_PROTOCOL_VERSION,
  type RelayMessage,
  relayMessageSchema,
} from "../relay-protocol";
import type { LoadedCompanionIdentity } from "./device-identity";

const log = logFor("link");

export const RELAY_AUTHENTICATION_TIMEOUT_MS = 15_000;
export const RELAY_REQUEST_TIMEOUT_MS = 10_000;
export const RELAY_HEARTBEAT_MS = 25_000;
export const RELAY_MAX_PENDING_REQUESTS = 32;
const BUFFER_MAX_BYTES = 4 * RELAY_MESSAGE_MAX_BYTES;
/** How long a relay is given to take our goodbye. */
const CLOSING_MS = 1000;

export const newRequestId = () => randomBytes(18).toString("base64url");

export interface RelayConnectionOptions {
  serverUrl: string;
  deviceName: string;
  loadIdentity(): Promise<LoadedCompanionIdentity>;
  onAuthenticated(identity: LoadedCompanionIdentity): void;
  /**
   * One frame at a time, before the request that it answers is settled; `answered` is that request's type. Returns why
   * to close, if the frame is a bad one.
   */
  onFrame(frame: RelayMessage, answered?: string): Promise<CloseReason | undefined>;
  /** Once, and only if there was a socket. */
  onClosed(): void;
}

interface PendingRelayRequest {
  type: string;
  awaits: readonly string[];
  settle(outcome: RelayMessage | Error): void;
}

/** One connection to the relay, from loading the identity to its close. A reconnection is a new one. */
export class RelayConnection {
  /** Completes when the relay has accepted this device. */
  readonly authenticated: Promise<void>;
  readonly #options: RelayConnectionOptions;
  readonly #pendingRequests = new Map<string, PendingRelayRequest>();
  readonly #rate = new RateWindow(FLOOD_MESSAGES_PER_SECOND);
  #attempt!: { resolve(): void; reject(error: unknown): void };
  #socket: WebSocket | null = null;
  #inbound: Promise<void> = Promise.resolve();
  /** First the deadline of the authentication, then the heartbeat. */
  #timer: NodeJS.Timeout | undefined;
  #isClosed = false;
  /** By the relay's clock, and when that was by a clock that nobody sets. */
  #challenge: { expiresAt: number; receivedAt: number } | null = null;

  constructor(options: RelayConnectionOptions) {
    this.#options = options;
    this.authenticated = new Promise((resolve, reject) => {
      this.#attempt = { resolve, reject };
    });
    this.#open().catch((error) => this.#finish(error));
  }

  get isClosed(): boolean {
    return this.#isClosed;
  }

  /**
   * What to judge the relay's times by: this computer's clock, unless it is ahead of the relay's. The relay can't be
   * past the end of its challenge by more than the time since then.
   */
  get now(): number {
    const { expiresAt, receivedAt } = this.#challenge ?? { expiresAt: Number.POSITIVE_INFINITY, receivedAt: 0 };
    return Math.min(Date.now(), expiresAt + performance.now() - receivedAt);
  }

  /** Returns whether the frame was handed to the socket. */
  send(type: string, fields: object): boolean {
    const socket = this.#socket;
    if (socket?.readyState !== WebSocket.OPEN) return false;
    const text = JSON.stringify({ version: RELAY_PROTOCOL_VERSION, type, ...fields });
    const fits = Buffer.byteLength(text) <= RELAY_MESSAGE_MAX_BYTES && socket.bufferedAmount <= BUFFER_MAX_BYTES;
    if (fits) socket.send(text);
    else this.close("message too large");
    return fits;
  }

  /** Sends a frame and returns the reply of one of the awaited types. */
  async request(type: string, fields: object, ...awaits: string[]): Promise<RelayMessage> {
    if (this.#pendingRequests.size >= RELAY_MAX_PENDING_REQUESTS) throw linkFailure("too-many-requests");
    const requestId = newRequestId();
    return new Promise((resolve, reject) => {
      const settle = (outcome: RelayMessage | Error) => {
        clearTimeout(timer);
        this.#pendingRequests.delete(requestId);
        if (outcome instanceof Error) reject(outcome);
        else resolve(outcome);
      };
      const timer = setTimeout(() => settle(linkFailure("relay-timed-out")), RELAY_REQUEST_TIMEOUT_MS);
      this.#pendingRequests.set(requestId, { type, awaits, settle });
      if (!this.send(type, { requestId, ...fields })) settle(linkFailure("relay-unavailable"));
    });
  }

  /** Fails the requests that wait. A ping is none of a session's, so it outlives that. */
  failRequests({ pings = false } = {}): void {
    for (const { awaits, settle } of this.#pendingRequests.values()) {
      if (pings || !awaits.includes("pong")) settle(linkFailure("relay-session-ended"));
    }
  }

  /** The connection counts as closed at once: a relay that has gone silent would never confirm it. */
  close(reason: CloseReason): void {
    const socket = this.#socket;
    if (socket && !this.#isClosed) {
      socket.close(CLOSE_CODES[reason], reason);
      setTimeout(() => socket.terminate(), CLOSING_MS).unref();
    }
    this.#finish(linkFailure(reason === "authentication timeout" ? "relay-timed-out" : "relay-closed"));
  }

  async #open(): Promise<void> {
    const identity = await this.#options.loadIdentity();
    if (this.#isClosed) return;
    const socket = new WebSocket(this.#options.serverUrl, { maxPayload: BUFFER_MAX_BYTES, perMessageDeflate: false });
    this.#socket = socket;
    this.#timer = setTimeout(() => this.close("authentication timeout"), RELAY_AUTHENTICATION_TIMEOUT_MS);
    socket.on("message", (data: Buffer) => this.#enqueue(data, identity));
    socket.on("error", () => {
      socket.terminate();
      this.#finish(linkFailure("relay-unreachable"));
    });
    socket.on("close", (_code, reason) => this.#finish(linkFailure("relay-closed", { message: String(reason) })));
  }

  #enqueue(data: Buffer, identity: LoadedCompanionIdentity): void {
    if (!this.#rate.take(Date.now())) this.close("too many messages");
    if (this.#isClosed) return;
    this.#inbound = this.#inbound.then(async () => {
      if (this.#isClosed) return;
      const fault = await this.#handleMessage(data, identity).catch((error): CloseReason => {
        log.error("A frame of the relay could not be handled:", error);
        return "message handling failed";
      });
      if (fault) this.close(fault);
    });
  }

  async #handleMessage(data: Buffer, identity: LoadedCompanionIdentity): Promise<CloseReason | undefined> {
    if (data.length > RELAY_MESSAGE_MAX_BYTES) return "message too large";
    const value = parseJson(data.toString("utf8"));
    if (value === undefined) return "invalid json";
    const frame = relayMessageSchema.safeParse(value).data;
    if (!frame) return "invalid message";
    if (frame.type === "challenge") return this.#answerChallenge(frame, identity);
    if (frame.type === "authenticated") return this.#acceptAuthentication(frame, identity);

    const request = typeof frame.requestId === "string" ? this.#pendingRequests.get(frame.requestId) : undefined;
    const fault = await this.#options.onFrame(frame, request?.type);
    if (fault) return fault;
    if (request?.awaits.includes(frame.type)) request.settle(frame);
    else if (frame.type === "error") {
      const message = typeof frame.message === "string" ? frame.message : undefined;
      request?.settle(linkFailure("relay-refused", { message }));
    }
  }

  #answerChallenge(frame: RelayMessage, identity: LoadedCompanionIdentity): CloseReason | undefined {
    const challenge = challengeSchema.safeParse(frame).data;
    if (!challenge) return "invalid challenge";
    this.#challenge = { expiresAt: challenge.expiresAt, receivedAt: performance.now() };
    const { deviceId, publicKey, privateKey } = identity;
    const claim = { deviceId, deviceName: this.#options.deviceName, publicKey, ...challenge };
    const signature = sign(null, Buffer.from(challengeText(claim)), privateKey).toString("base64");
    this.send("authenticate", { ...claim, signature });
  }

  #acceptAuthentication(frame: RelayMessage, identity: LoadedCompanionIdentity): CloseReason | undefined {
    if (frame.deviceId !== identity.deviceId) return "identity mismatch";
    clearTimeout(this.#timer);
    const ping = () => void this.request("ping", {}, "pong").catch(() => this.close("heartbeat timeout"));
    this.#timer = setInterval(ping, RELAY_HEARTBEAT_MS);
    this.#attempt.resolve();
    this.#options.onAuthenticated(identity);
  }

  #finish(failure: unknown): void {
    if (this.#isClosed) return;
    this.#isClosed = true;
    clearTimeout(this.#timer);
    this.#attempt.reject(failure);
    this.failRequests({ pings: true });
    if (this.#socket) this.#options.onClosed();
  }
}
