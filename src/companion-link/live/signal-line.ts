import type { NetworkMode } from "../link-status";
import { LIVE_SIGNAL_VERSION, type LiveSignal, type LiveSignalType, parseLiveSignal } from "./live-signal";

/** Numbers the live signals of one link session in both directions, across all its shares. */
export class SignalLine {
  readonly #mode: NetworkMode;
  readonly #send: (signal: LiveSignal) => boolean;
  #sessionId: string | null = null;
  #nextOutgoing = 0;
  #nextIncoming = 0;

  constructor(mode: NetworkMode, send: (signal: LiveSignal) => boolean) {
    this.#mode = mode;
    this.#send = send;
  }

  /** Null is for a peer that is gone: nothing of an old share is sent to the one that comes next. */
  bind(sessionId: string | null): void {
    if (sessionId !== null && sessionId === this.#sessionId) return;
    this.#sessionId = sessionId;
    this.#nextOutgoing = 0;
    this.#nextIncoming = 0;
  }

  /** Returns whether the signal is valid and the transport took it. */
  emit(type: LiveSignalType, fields: object): boolean {
    const header = { version: LIVE_SIGNAL_VERSION, sessionId: this.#sessionId, sequence: this.#nextOutgoing++ };
    const signal = parseLiveSignal(this.#mode, { ...header, ...fields, type });
    return signal !== null && this.#send(signal);
  }

  /** The signal, if it is valid, of this session and the very next one. */
  receive(raw: unknown): LiveSignal | null {
    const signal = parseLiveSignal(this.#mode, raw);
    if (!signal || signal.sequence !== this.#nextIncoming) return null;
    if (signal.sessionId !== (this.#sessionId ?? signal.sessionId)) return null;
    if (signal.type === "request") this.bind(signal.sessionId);
    this.#nextIncoming = signal.sequence + 1;
    return signal;
  }
}
