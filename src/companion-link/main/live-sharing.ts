import { randomUUID } from "node:crypto";
import type { PushRow } from "../../shell/channel-table";
import type { LocalDisplayCaptureStatus } from "../capture/capture-status";
import { DisplayCapturePermit } from "../capture/display-capture-permit";
import { displayCaptureChannels, liveShareChannels } from "../channels";
import type { CompanionTransport } from "../companion-transport";
import { type LinkFailureCode, linkFailure } from "../link-failure";
import { connectedSessionAs, type LocalDevCompanionStatus, type NetworkMode } from "../link-status";
import { LiveShareController, type OutsideEnd } from "../live/live-share-controller";
import { isLiveShareSettled, type LocalLiveShareStatus } from "../live/live-share-status";
import type { LiveSignal } from "../live/live-signal";

export const CAPTURE_START_TIMEOUT_MS = 10_000;
export const CAPTURE_STOP_CONFIRM_MS = 2000;

/** The control panel, whose page holds the captured picture and the video connection. */
export interface SharingPanel {
  isOpen(): boolean;
  push<Values extends unknown[]>(row: PushRow<Values>, ...values: NoInfer<Values>): void;
  /** Destroys the window, if there is one, and calls back when its page is gone. */
  destroy(onGone: () => void): void;
}

export interface LiveSharingOptions {
  networkMode: NetworkMode;
  transport: Pick<CompanionTransport, "getStatus" | "sendLiveSignal">;
  panel: SharingPanel;
  onChange(): void;
  /** A friend has asked for a visit, and there was no panel to ask the owner in. */
  onMissedRequest(): void;
}

/** Ties the live share, the capture permit and their deadlines together: whatever ends one of them ends the other. */
export class LiveSharing {
  readonly share: LiveShareController;
  readonly permit: DisplayCapturePermit;
  readonly #options: LiveSharingOptions;
  #shareTimer: NodeJS.Timeout | undefined;
  #captureTimer: NodeJS.Timeout | undefined;
  #linkedSessionId: string | null = null;

  constructor(options: LiveSharingOptions) {
    const { networkMode, transport, panel } = options;
    this.#options = options;
    this.share = new LiveShareController({
      networkMode,
      now: () => Date.now(),
      createId: randomUUID,
      sendSignal: (signal) => transport.sendLiveSignal(signal),
      onStatus: (status) => this.#followShare(status),
      onIncomingSignal: (signal) => panel.push(liveShareChannels.onLocalLiveSignal, signal),
      onRemoteStopRequested: () => this.stopDisplayCapture(),
    });
    this.permit = new DisplayCapturePermit({
      createRequestId: randomUUID,
      onStatus: (status) => this.#followCapture(status),
    });
  }

  get connectedReceiverSessionId(): string | null {
    return connectedSessionAs("receiver", this.#options.transport.getStatus());
  }

  /** Whether a request of the linked desktop waits for this one's answer. */
  get canArmCapture(): boolean {
    return this.share.canArmCapture(this.connectedReceiverSessionId);
  }

  get canEndViewerShare(): boolean {
    const { role, phase } = this.share.getStatus();
    return role === "viewer" && !isLiveShareSettled(phase);
  }

  get isCaptureForThisShare(): boolean {
    return this.permit.isBoundToLiveRequest(this.connectedReceiverSessionId, this.share.getStatus().requestId);
  }

  requestLiveShare(): LocalLiveShareStatus {
    const sessionId = connectedSessionAs("controller", this.#options.transport.getStatus());
    if (!sessionId) throw linkFailure("connect-first");
    return this.share.requestFromViewer(sessionId);
  }

  declineIncomingShare(): LocalLiveShareStatus {
    if (!this.connectedReceiverSessionId) throw linkFailure("not-receiver");
    if (this.share.getStatus().phase !== "awaiting-consent") throw linkFailure("nothing-to-decline");
    return this.share.declineIncomingRequest();
  }

  /** The page tells that its capture runs. Returns whether that has answered the request that waits. */
  acceptStartedCapture(requestId: unknown): boolean {
    const sessionId = this.connectedReceiverSessionId;
    if (!sessionId || !this.isCaptureForThisShare || !this.permit.markStarted(requestId)) return false;
    if (this.canArmCapture && this.share.acceptStartedCapture(sessionId).phase === "negotiating") return true;
    this.stopDisplayCapture();
    return false;
  }

  stopDisplayCapture(error?: LinkFailureCode): LocalDisplayCaptureStatus {
    const { panel } = this.#options;
    const running = this.permit.getStatus();
    const hasTracks = (running.phase === "starting" || running.phase === "streaming") && panel.isOpen();
    // Before all that the stop leads to, which keeps the page busy while its deadline runs.
    if (hasTracks) panel.push(displayCaptureChannels.onStopLocalDisplayCapture, running.requestId!);
    const requestId = this.permit.stop(error);
    if (!hasTracks) this.permit.confirmStopped(requestId);
    return this.permit.getStatus();
  }

  stopDisplayCaptureByRequest(requestId: unknown): boolean {
    const capture = this.permit.getStatus();
    if (!capture.requestId || capture.requestId !== requestId || capture.phase === "stopping") return false;
    this.stopDisplayCapture();
    return true;
  }

  /** `immediate` is for a page that is gone or going, and so won't confirm that it has stopped. */
  endLiveShareAndCapture(end: OutsideEnd, { immediate = false } = {}): void {
    this.share.endForSession(end);
    const { requestId } = this.stopDisplayCapture();
    if (immediate) this.permit.confirmStopped(requestId);
  }

  /** Call with every status of the link. No share outlives the session that it was asked for in. */
  followLink({ peerConnected, sessionId }: LocalDevCompanionStatus): void {
    const before = this.#linkedSessionId;
    this.#linkedSessionId = peerConnected ? sessionId : null;
    if (before === null || before === this.#linkedSessionId) return;
    this.share.resetWireConnection();
    this.endLiveShareAndCapture("session-ended");
  }

  receiveSignal(signal: LiveSignal): void {
    this.share.receiveRemoteSignal(signal);
    // Only the panel can ask the owner.
    if (signal.type !== "request" || this.#options.panel.isOpen()) return;
    this.share.declineIncomingRequest("unavailable");
    this.#options.onMissedRequest();
  }

  #followShare(status: LocalLiveShareStatus): void {
    const { panel, onChange } = this.#options;
    const { phase, role, liveId, expiresAt } = status;
    clearTimeout(this.#shareTimer);
    // The timer itself ends the phase: whoever sets the computer's clock back gains no time by it.
    if (expiresAt !== null) this.#shareTimer = setTimeout(() => this.share.expire(), expiresAt - Date.now());

    // The page is told before anything that leads to a further status, so that it hears them all in their order.
    panel.push(liveShareChannels.onLocalLiveShareStatus, status);
    const isOver = isLiveShareSettled(phase);
    if (liveId && (isOver || phase === "stopping")) panel.push(liveShareChannels.onStopLocalLiveShare, liveId);
    if (isOver && role === "sharer") this.stopDisplayCapture();
    onChange();
  }

  #followCapture(status: LocalDisplayCaptureStatus): void {
    this.#scheduleCaptureDeadline(status);
    this.#options.panel.push(displayCaptureChannels.onLocalDisplayCaptureStatus, status);
    if (status.phase === "stopping") this.share.captureStopping("sharer-ended");
    if (status.phase === "idle") this.share.captureStopped("sharer-ended");
    if (status.phase === "error") this.share.captureStopped("security-ended");
    this.#options.onChange();
  }

  #scheduleCaptureDeadline({ phase, requestId }: LocalDisplayCaptureStatus): void {
    const after = (delayMs: number, act: () => void) => {
      this.#captureTimer = setTimeout(act, delayMs);
    };
    clearTimeout(this.#captureTimer);
    if (phase === "starting") after(CAPTURE_START_TIMEOUT_MS, () => this.stopDisplayCapture("capture-timed-out"));
    // A page that does not let go of the screen loses its window, and the capture with it.
    if (phase === "stopping") {
      after(CAPTURE_STOP_CONFIRM_MS, () => this.#options.panel.destroy(() => this.permit.confirmStopped(requestId)));
    }
  }
}
