import { errorIn, type LinkFailureCode, linkFailure, NO_ERROR } from "../link-failure";
import type { NetworkMode } from "../link-status";
import { Handshake } from "./handshake";
import {
  IDLE_LIVE_SHARE_STATUS,
  isLiveShareActive,
  isLiveShareSettled,
  LIVE_NEGOTIATION_TIMEOUT_MS,
  LIVE_REQUEST_TIMEOUT_MS,
  LIVE_STOP_TIMEOUT_MS,
  type LiveSharePhase,
  type LiveShareRole,
  type LocalLiveShareStatus,
} from "./live-share-status";
import { type LiveSignal, type LiveSignalType, type LiveStopReason, parseRendererSignal } from "./live-signal";
import { SignalLine } from "./signal-line";

/** Enough for every share whose signals can still be on their way. */
const REMEMBERED_IDS = 16;

/** What can end a share from without, and the failure that it is. To close the panel is the user's own wish. */
const OUTSIDE_ENDS = {
  "panel-closed": undefined,
  "session-ended": "loopback-ended",
  "security-ended": "ended-for-security",
} as const;
export type OutsideEnd = keyof typeof OUTSIDE_ENDS;

export interface LiveShareControllerOptions {
  networkMode: NetworkMode;
  now(): number;
  createId(): string;
  sendSignal(signal: LiveSignal): boolean;
  onStatus(status: LocalLiveShareStatus): void;
  /** The accepted signals that the page's video peer must know of. */
  onIncomingSignal(signal: LiveSignal): void;
  /** Asks the owner to stop this desktop's capture. */
  onRemoteStopRequested(reason: LiveStopReason): void;
}

/**
 * One live share at a time, as its viewer or as its sharer. It has no timer: its owner calls `expire` at the deadline.
 * The callbacks may call back in, so every operation changes the status before it publishes.
 */
export class LiveShareController {
  readonly #options: LiveShareControllerOptions;
  readonly #line: SignalLine;
  #status: LocalLiveShareStatus = IDLE_LIVE_SHARE_STATUS;
  #handshake = new Handshake();
  #stopSent = false;
  /** The request and live ids of shares that are over. The peer may have spoken of one before it knew. */
  #pastIds: string[] = [];

  constructor(options: LiveShareControllerOptions) {
    this.#options = options;
    this.#line = new SignalLine(options.networkMode, options.sendSignal);
  }

  getStatus(): LocalLiveShareStatus {
    return { ...this.#status };
  }

  requestFromViewer(sessionId: string): LocalLiveShareStatus {
    if (!isLiveShareSettled(this.#status.phase)) throw linkFailure("share-not-over");
    const requestId = this.#options.createId();
    this.#line.bind(sessionId);
    this.#open("viewer", sessionId, requestId);
    if (!this.#line.emit("request", { requestId })) this.#enter("error", "request-not-sent");
    return this.getStatus();
  }

  /** Withdraws the request, or asks the sharer to stop and waits for that. */
  endByViewer(reason: LiveStopReason = "viewer-switched-light"): LocalLiveShareStatus {
    const { phase, requestId } = this.#status;
    if (phase === "request-sent") {
      this.#enter("ended");
      if (!this.#line.emit("cancel-request", { requestId })) this.#enter("error", "withdrawal-not-sent");
    } else if (this.#isActiveAs("viewer")) this.#beginStopping(reason);
    return this.getStatus();
  }

  canArmCapture(sessionId: string | null): boolean {
    return this.#status.phase === "awaiting-consent" && this.#status.sessionId === sessionId;
  }

  declineIncomingRequest(reason: "declined" | "unavailable" = "declined"): LocalLiveShareStatus {
    if (this.#status.phase === "awaiting-consent") {
      this.#line.emit("reject", { requestId: this.#status.requestId, reason });
      this.#enter("ended", `request-${reason}`);
    }
    return this.getStatus();
  }

  /** The owner's consent, which is that the capture has started. It throws when no request waits for it. */
  acceptStartedCapture(sessionId: string): LocalLiveShareStatus {
    const { createId } = this.#options;
    if (!this.canArmCapture(sessionId)) throw linkFailure("consent-not-valid");
    this.#negotiate(createId(), createId());
    if (!this.#emitActive("accept", { requestId: this.#status.requestId })) this.#enter("error", "accept-not-sent");
    return this.getStatus();
  }

  captureStopping(reason: LiveStopReason): void {
    if (this.#isActiveAs("sharer")) this.#beginStopping(reason);
  }

  captureStopped(reason: LiveStopReason): void {
    if (this.#status.role !== "sharer" || !this.#status.liveId) return;
    if (this.#status.phase !== "stopping") this.captureStopping(reason);
    this.#enter("ended");
    this.#emitActive("stopped", { reason });
  }

  /** Returns whether a signal of this desktop's video peer was valid, in its turn and sent. */
  sendRendererSignal(raw: unknown): boolean {
    const signal = parseRendererSignal(this.#options.networkMode, raw);
    const { phase, role } = this.#status;
    if (!signal || !role || !isLiveShareActive(phase)) return false;
    return this.#handshake.admit(role, signal.type, { isOwn: true }) && this.#emitActive(signal.type, signal);
  }

  reportRendererTransport(liveId: unknown, state: unknown): boolean {
    const { phase } = this.#status;
    if (!isLiveShareActive(phase) || liveId !== this.#status.liveId) return false;
    if (state === "failed") this.#abort("transport-failed");
    else if (state === "streaming" && phase === "negotiating" && this.#handshake.isComplete) this.#enter("streaming");
    else return false;
    return true;
  }

  /** Ends a phase whose time is over. */
  expire(): void {
    const { phase, requestId } = this.#status;
    if (phase === "negotiating") this.#abort("transport-failed");
    else if (phase === "stopping") this.#enter("ended");
    else {
      if (phase === "awaiting-consent") this.#line.emit("reject", { requestId, reason: "expired" });
      this.#enter("ended", "request-expired");
    }
  }

  /** Ends the share here and now, without waiting for the peer. */
  endForSession(end: OutsideEnd): void {
    const { phase, role, requestId } = this.#status;
    const reason = end === "panel-closed" ? "session-ended" : end;
    if (isLiveShareSettled(phase)) return;
    if (phase === "request-sent") this.#line.emit("cancel-request", { requestId });
    else if (phase === "awaiting-consent") this.#line.emit("reject", { requestId, reason: "unavailable" });
    else if (role === "viewer") this.#emitStop(reason);
    if (role === "sharer") this.#options.onRemoteStopRequested(reason);
    this.#enter("ended", OUTSIDE_ENDS[end]);
  }

  resetWireConnection(): void {
    this.#line.bind(null);
  }

  /** Returns whether the signal was accepted. One that is valid but out of turn ends the share. */
  receiveRemoteSignal(raw: unknown): boolean {
    const signal = this.#line.receive(raw);
    if (!signal) return false;
    if (this.#takeLate(signal) || this.#take(signal)) return true;
    if (isLiveShareActive(this.#status.phase)) this.#abort("security-ended");
    else this.#enter("error", "signal-out-of-turn");
    return false;
  }

  #takeLate(signal: LiveSignal): boolean {
    const id = "requestId" in signal ? signal.requestId : signal.liveId;
    if (signal.type === "request" || !this.#pastIds.includes(id)) return false;
    // The sharer's offer follows its accept, under an id that this side has never had.
    if (signal.type === "accept") this.#remember(signal.liveId);
    return true;
  }

  #take(signal: LiveSignal): boolean {
    const { phase, role, requestId, liveId, epoch } = this.#status;
    if (signal.type === "request") {
      if (isLiveShareSettled(phase)) this.#open("sharer", signal.sessionId, signal.requestId);
      else {
        if (signal.requestId !== requestId) this.#remember(signal.requestId);
        this.#line.emit("reject", { requestId: signal.requestId, reason: "busy" });
      }
      return true;
    }
    if ("requestId" in signal) return signal.requestId === requestId && this.#takeAboutRequest(signal);

    const isEnd = signal.type === "stop" || signal.type === "stopped";
    if (!isLiveShareActive(phase)) return isEnd && role === "viewer" && isLiveShareSettled(phase);
    if (signal.liveId !== liveId || signal.epoch !== epoch) return false;
    if (signal.type === "stop" && role === "sharer") {
      this.#abort(signal.reason);
      return true;
    }
    if (isEnd) this.#enter("ended");
    else if (!this.#handshake.admit(role === "viewer" ? "sharer" : "viewer", signal.type, { isOwn: false }))
      return false;
    this.#options.onIncomingSignal(signal);
    return true;
  }

  #takeAboutRequest(signal: LiveSignal): boolean {
    const { phase } = this.#status;
    if (signal.type === "accept" && phase === "request-sent") this.#negotiate(signal.liveId, signal.epoch);
    else if (signal.type === "reject" && phase === "request-sent") {
      const message = signal.reason === "declined" ? undefined : "本次实时陪伴请求未能建立";
      this.#enter("ended", `request-${signal.reason}`, message);
    } else if (signal.type !== "cancel-request") return false;
    else if (phase === "awaiting-consent") this.#enter("ended", "request-withdrawn");
    else if (this.#isActiveAs("sharer")) this.#abort("viewer-switched-light");
    else return false;
    return true;
  }

  #isActiveAs(role: LiveShareRole): boolean {
    return this.#status.role === role && isLiveShareActive(this.#status.phase);
  }

  #open(role: LiveShareRole, sessionId: string, requestId: string): void {
    this.#handshake = new Handshake();
    this.#stopSent = false;
    // Whatever ids a viewer chooses, it can't make its new request deaf to its own withdrawal.
    this.#pastIds = this.#pastIds.filter((id) => id !== requestId);
    const phase = role === "viewer" ? "request-sent" : "awaiting-consent";
    const expiresAt = this.#options.now() + LIVE_REQUEST_TIMEOUT_MS;
    this.#publish({ ...IDLE_LIVE_SHARE_STATUS, phase, role, sessionId, requestId, expiresAt });
  }

  #negotiate(liveId: string, epoch: string): void {
    this.#publish({
      phase: "negotiating",
      liveId,
      epoch,
      expiresAt: this.#options.now() + LIVE_NEGOTIATION_TIMEOUT_MS,
    });
  }

  /** Stops an active share from either side. */
  #abort(reason: LiveStopReason): void {
    this.#beginStopping(reason);
    if (this.#status.role === "sharer") this.#options.onRemoteStopRequested(reason);
  }

  /** The sharer's capture has a deadline of its own; the viewer does not wait for ever for one that is silent. */
  #beginStopping(reason: LiveStopReason): void {
    const expiresAt = this.#status.role === "viewer" ? this.#options.now() + LIVE_STOP_TIMEOUT_MS : null;
    this.#publish({ phase: "stopping", expiresAt, ...NO_ERROR });
    this.#emitStop(reason);
  }

  #emitStop(reason: LiveStopReason): void {
    if (this.#stopSent) return;
    this.#stopSent = true;
    this.#emitActive("stop", { reason });
  }

  #emitActive(type: LiveSignalType, fields: object): boolean {
    return this.#line.emit(type, { liveId: this.#status.liveId, epoch: this.#status.epoch, ...fields });
  }

  #remember(id: string | null): void {
    if (id && !this.#pastIds.includes(id)) this.#pastIds = [...this.#pastIds, id].slice(-REMEMBERED_IDS);
  }

  /** For the phases without a deadline. */
  #enter(phase: LiveSharePhase, code?: LinkFailureCode, message?: string): void {
    if (isLiveShareSettled(phase)) for (const id of [this.#status.requestId, this.#status.liveId]) this.#remember(id);
    this.#publish({ phase, expiresAt: null, ...(code ? errorIn(linkFailure(code, { message })) : NO_ERROR) });
  }

  #publish(change: Partial<LocalLiveShareStatus>): void {
    this.#status = { ...this.#status, ...change };
    this.#options.onStatus(this.getStatus());
  }
}
