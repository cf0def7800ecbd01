// Two desktops' live sharing, with a line between them that delivers when the test says so, and with made-up pages.

import { countTurns } from "../../../tools/count-turns";
import { description, uuid } from "../link.fixture";
import { type CompanionRole, IDLE_LINK_STATUS, type LocalDevCompanionStatus } from "../link-status";
import { admitLiveSignal, type LiveSignal } from "../live/live-signal";
import { LiveSharing } from "./live-sharing";

const DISPLAY = { id: "1", label: "", width: 800, height: 600, scaleFactor: 1, isPrimary: true };
const SOURCE = { id: "screen:1:0", name: "", displayId: "1" };
const FRAME = { processId: 1, routingId: 1, url: "page" };

/**
 * The link and the panel are plain fields that the callbacks read at the time of each call, so a
 * test changes what `sharing` sees by setting them.
 */
export class SharingDesktop {
  readonly sharing: LiveSharing;
  /** Sent, and not yet delivered. */
  outbox: LiveSignal[] = [];
  /** Every status that the page has been told. */
  readonly shown: { phase: string; error: string | null }[] = [];
  link: LocalDevCompanionStatus = IDLE_LINK_STATUS;
  isPanelOpen = true;
  missedRequests = 0;
  /** The capture whose tracks the page holds, and the last one that it was told to release. */
  capturing: string | null = null;
  toldToStop: string | null = null;

  constructor(readonly role: CompanionRole) {
    this.sharing = new LiveSharing({
      networkMode: "loopback",
      onChange() {},
      onMissedRequest: () => this.missedRequests++,
      transport: {
        getStatus: () => this.link,
        // A signal is dropped when no peer is linked or `admitLiveSignal` refuses it, and the
        // share hears false. `push` returns the new length, at least 1, so a queued signal gives
        // true.
        sendLiveSignal: (raw) => {
          const signal = this.link.peerConnected && admitLiveSignal("loopback", raw, this.link);
          return Boolean(signal && this.outbox.push(signal));
        },
      },
      panel: {
        isOpen: () => this.isPanelOpen,
        push: ({ channel }, ...[value]) => {
          if (channel === "stop-local-display-capture") this.toldToStop = String(value);
          if (channel === "local-live-share-status") this.shown.push(value as (typeof this.shown)[number]);
        },
        // `closePanel` has already ended the share and confirmed the stop when `onGone` confirms
        // it again.
        destroy: (onGone) => {
          this.closePanel();
          onGone();
        },
      },
    });
    this.setLinked(true);
  }

  get status() {
    return this.sharing.share.getStatus();
  }

  /**
   * The session id is the same in both states, but `followLink` takes an unlinked desktop's
   * session as null. So unlinking ends the share, while linking again starts from null and ends
   * nothing. Signals still in the outbox are lost with the line.
   */
  setLinked(peerConnected: boolean): void {
    const phase = peerConnected ? "connected" : "hosting";
    this.link = { ...IDLE_LINK_STATUS, phase, role: this.role, sessionId: uuid(1), peerConnected };
    this.outbox = [];
    this.sharing.followLink(this.link);
  }

  /**
   * The panel must count as closed before the share ends: `stopDisplayCapture` then finds no page
   * to tell and confirms the stop at once, and `toldToStop` keeps its old value.
   */
  closePanel(): void {
    this.isPanelOpen = false;
    this.capturing = null;
    this.sharing.endLiveShareAndCapture("panel-closed", { immediate: true });
  }

  /** The owner chooses a display. Returns whether there was a request to answer. */
  arm(): boolean {
    const { permit, canArmCapture } = this.sharing;
    if (!this.isPanelOpen || !canArmCapture || permit.getStatus().requestId) return false;
    // The permit is bound to this session and request, which `isCaptureForThisShare` compares
    // later, and it gets the request's own deadline.
    permit.arm({
      display: DISPLAY,
      source: SOURCE,
      frame: FRAME,
      sessionId: uuid(1),
      liveRequestId: this.status.requestId!,
      expiresAt: this.status.expiresAt!,
    });
    return true;
  }

  /** The page asks for the screen, whether or not it should. */
  askForScreen(): void {
    const { permit } = this.sharing;
    const request = { frame: FRAME, videoRequested: true, audioRequested: false, userGesture: true };
    if (this.isPanelOpen && permit.consumeDisplayMediaRequest(request)) this.capturing = permit.getStatus().requestId;
  }

  /**
   * True only if the start has moved the share on to "negotiating"; a start that comes when no
   * request waits any more stops the capture instead.
   */
  reportStarted(): boolean {
    return this.sharing.acceptStartedCapture(this.capturing);
  }

  releaseScreen(): void {
    // A capture that began after the last order to stop has another id and is kept.
    if (this.capturing === this.toldToStop) this.capturing = null;
    this.sharing.permit.confirmStopped(this.toldToStop);
  }

  /**
   * The receiver is the one that shares its screen, so it offers to send and the controller
   * answers that it only receives.
   */
  describe(): boolean {
    const [type, direction] =
      this.role === "receiver" ? (["offer", "sendonly"] as const) : (["answer", "recvonly"] as const);
    return this.sharing.share.sendRendererSignal({ type, sdp: description(direction) });
  }

  report(state: "streaming" | "failed"): boolean {
    return this.sharing.share.reportRendererTransport(this.status.liveId, state);
  }

  /**
   * The signals leave the outbox before the first is handled. With three waiting and a count of 1,
   * two stay for later, in their order.
   */
  deliverTo(peer: SharingDesktop, count = Number.POSITIVE_INFINITY): void {
    for (const signal of this.outbox.splice(0, count)) peer.sharing.receiveSignal(signal);
  }
}

export function sharingDesktops() {
  const [a, b] = [new SharingDesktop("controller"), new SharingDesktop("receiver")];
  const deliverAll = () => {
    // A delivered signal may bring a reply, so the rounds go on until both outboxes are empty.
    for (const turn = countTurns(100, "the last signal"); a.outbox.length + b.outbox.length > 0; turn()) {
      a.deliverTo(b);
      b.deliverTo(a);
    }
  };
  /** The way of one share, from the request to the picture. */
  const steps = [
    () => a.sharing.requestLiveShare(),
    () => b.arm(),
    () => b.askForScreen(),
    () => b.reportStarted(),
    () => b.describe(),
    () => a.describe(),
    () => [a, b].map((side) => side.report("streaming")),
  ];
  // `share(2)` stops once the display is chosen, before the page asks for the screen. The line is
  // emptied after each step, since the next one relies on what the other side has heard.
  const share = (stepCount = steps.length) => {
    for (const step of steps.slice(0, stepCount)) {
      step();
      deliverAll();
    }
  };
  return { a, b, deliverAll, share };
}
