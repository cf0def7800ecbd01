/*
 * Guards a single display capture with a small state machine. `arm` stores what the capture is
 * bound to, a fitting media request moves it to "starting", and `markStarted` to "streaming".
 * `stop` drops the grant but keeps the request id until `confirmStopped` brings back "idle"; a
 * failure or expiry drops both and leaves "error". Each change goes through `#publish`, which also
 * tells the listener.
 */
import { type LinkFailureCode, linkFailure } from "../link-failure";
import { type CaptureDisplay, IDLE_CAPTURE_STATUS, type LocalDisplayCaptureStatus } from "./capture-status";

export const CAPTURE_ARM_WINDOW_MS = 30_000;

export interface CaptureSource {
  id: string;
  name: string;
  displayId: string;
}

export interface CaptureFrame {
  processId: number;
  routingId: number;
  url: string;
}

/** All that a permit is bound to. */
export interface CaptureGrant {
  display: CaptureDisplay;
  source: CaptureSource;
  /** The control panel's main frame, which armed it. */
  frame: CaptureFrame;
  sessionId: string;
  /** The live share's request that it answers. */
  liveRequestId: string;
}

export interface DisplayMediaRequest {
  frame: CaptureFrame;
  videoRequested: boolean;
  audioRequested: boolean;
  userGesture: boolean;
}

export interface DisplayCapturePermitOptions {
  now(): number;
  createRequestId(): string;
  onStatus(status: LocalDisplayCaptureStatus): void;
}

const isSameCaptureFrame = (a: CaptureFrame, b: CaptureFrame) =>
  a.processId === b.processId && a.routingId === b.routingId && a.url === b.url;

/**
 * Accepts a whole screen whose source belongs to the chosen display, so a source id such as
 * "window:12:0" is refused. The safe integer test also turns away NaN and fractions.
 */
function isWellFormed({ display, source, frame, sessionId, liveRequestId }: CaptureGrant): boolean {
  const isWholeDisplay = source.id.startsWith("screen:") && source.displayId === display.id;
  const isFrame = Number.isSafeInteger(frame.processId) && Number.isSafeInteger(frame.routingId) && frame.url !== "";
  return isWholeDisplay && isFrame && sessionId !== "" && liveRequestId !== "";
}

/** The gate for the one capture of a display. It opens once for each arming, and shuts only when the page confirms. */
export class DisplayCapturePermit {
  readonly #options: DisplayCapturePermitOptions;
  #status: LocalDisplayCaptureStatus = IDLE_CAPTURE_STATUS;
  /** There while the permit is armed, starting or streaming. */
  #grant: CaptureGrant | null = null;

  constructor(options: DisplayCapturePermitOptions) {
    this.#options = options;
  }

  getStatus(): LocalDisplayCaptureStatus {
    return structuredClone(this.#status);
  }

  arm(grant: CaptureGrant): LocalDisplayCaptureStatus {
    const { now, createRequestId } = this.#options;
    // The id is still there while stopping, so a new capture cannot be armed until the page has
    // confirmed the end of the last one. From "error" it can, since the id is null by then.
    if (this.#status.requestId !== null) throw linkFailure("capture-not-stopped");
    if (!isWellFormed(grant)) throw linkFailure("permit-refused");
    // A copy, so that later changes to the caller's object cannot alter what was granted.
    this.#grant = structuredClone(grant);
    const expiresAt = now() + CAPTURE_ARM_WINDOW_MS;
    this.#publish({ phase: "armed", requestId: createRequestId(), display: this.#grant.display, expiresAt });
    return this.getStatus();
  }

  /** Returns the source to capture. A request that does not fit leaves the permit armed. */
  consumeDisplayMediaRequest({ frame, ...wanted }: DisplayMediaRequest): CaptureSource | null {
    // Goes first, so that a permit past its time becomes an error instead of being used.
    this.expireArmed();
    const grant = this.#grant;
    if (!grant || this.#status.phase !== "armed" || !isSameCaptureFrame(grant.frame, frame)) return null;
    if (!wanted.videoRequested || wanted.audioRequested || !wanted.userGesture) return null;
    // Leaving "armed" is what makes the permit single-use: a second request fails the phase test
    // above. It also clears `expiresAt`, so a capture that has begun does not expire.
    this.#publish({ phase: "starting" });
    return { ...grant.source };
  }

  markStarted(requestId: unknown): boolean {
    // The id must match as well, so a late report about an earlier capture cannot start this one.
    if (this.#status.phase !== "starting" || requestId !== this.#status.requestId) return false;
    this.#publish({ phase: "streaming" });
    return true;
  }

  markFailed(code: LinkFailureCode = "capture-failed"): void {
    // Without a grant there is nothing to fail. In particular, a failure reported while stopping
    // does not cut short the wait for `confirmStopped`.
    if (!this.#grant) return;
    this.#grant = null;
    this.#publish({ phase: "error", requestId: null, error: linkFailure(code).message });
  }

  expireArmed(): void {
    if (this.#isExpired) this.markFailed("permit-expired");
  }

  /** Returns the id of the request that is stopping now, or null if there was none to stop. */
  stop(code?: LinkFailureCode): string | null {
    const { phase, requestId } = this.#status;
    // Stopping after an error just clears it. The grant is already gone, so the result is null.
    if (phase === "error") this.#publish(IDLE_CAPTURE_STATUS);
    if (!this.#grant) return null;
    // A second `stop` finds no grant and returns null, while the phase stays "stopping" with its
    // id.
    this.#grant = null;
    this.#publish({ phase: "stopping", error: code ? linkFailure(code).message : null });
    return requestId;
  }

  confirmStopped(requestId: unknown): boolean {
    if (this.#status.phase !== "stopping" || requestId !== this.#status.requestId) return false;
    this.#publish(IDLE_CAPTURE_STATUS);
    return true;
  }

  isArmedForFrame(frame: CaptureFrame, sessionId: string | null): boolean {
    // Only reads: an expired permit answers false here without being turned into an error.
    const grant = this.#status.phase === "armed" && !this.#isExpired ? this.#grant : null;
    return grant !== null && grant.sessionId === sessionId && isSameCaptureFrame(grant.frame, frame);
  }

  isBoundToLiveRequest(sessionId: string | null, liveRequestId: string | null): boolean {
    // With no grant the left side is undefined, which equals neither a string nor null, so the
    // second half is not reached.
    return this.#grant?.sessionId === sessionId && this.#grant.liveRequestId === liveRequestId;
  }

  get #isExpired(): boolean {
    // The last moment is already too late: armed at 1000, the permit has expired at 31000. Outside
    // "armed" `expiresAt` is null, so this is false.
    return this.#status.expiresAt !== null && this.#status.expiresAt <= this.#options.now();
  }

  #publish(change: Partial<LocalDisplayCaptureStatus>): void {
    // The expiry and the error last for one status unless the change sets them again, whereas the
    // request id and the display carry over until they are replaced.
    this.#status = { ...this.#status, expiresAt: null, error: null, ...change };
    this.#options.onStatus(this.getStatus());
  }
}
