/*
 * Holds what the page knows of a live share and runs the video peer behind it. The main process
 * pushes statuses and signals once start is called: a status is stored and may end the transport,
 * an offer opens one for a viewer, and later signals go to its peer. A sharer opens its transport
 * through startSending. There is one transport at a time, and a new one, an end or a failure goes
 * through stopTransport, whose abort closes the peer and tells work still under way to give up.
 */
import type { BridgeOf } from "../../../shell/channel-table";
import { logFor } from "../../../shell/log";
import { followPushedValue } from "../../../shell/pushed-value";
import { StateStore } from "../../../shell/state-store";
import { displayClock } from "../../../shell/window/display-clock";
import type { linkChannels, liveShareChannels } from "../../channels";
import type { LiveConnectionQuality } from "../../live/connection-quality";
import { IDLE_LIVE_SHARE_STATUS, isLiveShareSettled, type LocalLiveShareStatus } from "../../live/live-share-status";
import type { LiveSignal } from "../../live/live-signal";
import type { TransportDirection } from "../path-watch";
import { PEER_FAILURES } from "../peer-failures";
import { LocalLiveVideoPeer } from "./live-video-peer";
import { isPetCircleStream } from "./pet-circle-stream";

const log = logFor("live video");

export type LiveShareBridge = BridgeOf<typeof liveShareChannels & Pick<typeof linkChannels, "getCompanionIceConfig">>;

export interface LiveShareState {
  status: LocalLiveShareStatus;
  remoteStream: MediaStream | null;
  quality: LiveConnectionQuality | null;
  /** The viewer's video broke. It stays so until the next request. */
  hasVideoFailed: boolean;
  /** The viewer's request, or its withdrawal, is under way. */
  isBusy: boolean;
  error: "requestError" | "switchError" | null;
}

interface ShareIds {
  liveId: string;
  epoch: string;
}

/** The video of one share. Its peer comes with the ICE servers, and is null if the share ends before. */
interface Transport extends ShareIds {
  peer: Promise<LocalLiveVideoPeer | null>;
  closer: AbortController;
}

/** The page's side of the live share. Every share gets a new peer, since the relay's credentials expire. */
export class LiveShare extends StateStore<LiveShareState> {
  readonly #bridge: LiveShareBridge;
  #transport: Transport | null = null;

  constructor(bridge: LiveShareBridge) {
    super({
      status: IDLE_LIVE_SHARE_STATUS,
      remoteStream: null,
      quality: null,
      hasVideoFailed: false,
      isBusy: false,
      error: null,
    });
    this.#bridge = bridge;
  }

  /** Follows the main process until the returned function is called. */
  start(): () => void {
    const bridge = this.#bridge;
    const subscriptions = [
      followPushedValue(
        bridge.getLocalLiveShareStatus,
        bridge.onLocalLiveShareStatus,
        (status) => this.#apply(status),
        () => log.warn("The live share's status can't be read"),
      ),
      bridge.onLocalLiveSignal((signal) => this.#receive(signal)),
      bridge.onStopLocalLiveShare((liveId) => liveId === this.#transport?.liveId && this.stopTransport()),
    ];
    return () => {
      for (const unsubscribe of subscriptions) unsubscribe();
      this.stopTransport();
    };
  }

  request(): Promise<void> {
    this.set({ hasVideoFailed: false });
    return this.#askAsViewer(this.#bridge.requestLocalLiveShare, "requestError");
  }

  /** Withdraws the request, or ends the visit. */
  end(): Promise<void> {
    return this.#askAsViewer(this.#bridge.endLocalLiveShare, "switchError");
  }

  async decline(): Promise<void> {
    // A rejection reaches the caller here, whereas request and end turn it into the state's error.
    this.#apply(await this.#bridge.declineLocalLiveShare());
  }

  /** Sends a pet's circle, and refuses any other stream. */
  async startSending(stream: MediaStream): Promise<void> {
    if (!isPetCircleStream(stream)) throw new Error(PEER_FAILURES.notACircle);
    // Asks for the status now, since the pushed one may not have arrived when sending starts.
    this.#apply(await this.#bridge.getLocalLiveShareStatus());
    const { phase, role, liveId, epoch } = this.state.status;
    if (phase !== "negotiating" || role !== "sharer" || !liveId || !epoch) throw new Error(PEER_FAILURES.canceled);
    // A repeated call for the same share leaves its transport alone, even while the peer is still
    // being made.
    if (liveId === this.#transport?.liveId) return;
    const peer = await this.#open({ liveId, epoch }, "sending").peer;
    // The wait for the peer gives the share time to end, which makes the peer null, and the stream
    // time to change, so both are checked again.
    if (!peer || !isPetCircleStream(stream)) throw new Error(PEER_FAILURES.canceled);
    await peer.startSending(stream);
  }

  stopTransport(): void {
    // Aborts before anything else, so that a failure raised by the closing itself finds the signal
    // aborted and is ignored. Without a transport this does nothing.
    this.#transport?.closer.abort();
    this.#transport = null;
    this.set({ remoteStream: null, quality: null });
  }

  async #askAsViewer(ask: () => Promise<LocalLiveShareStatus>, error: LiveShareState["error"]): Promise<void> {
    // A second click while the first is under way is dropped, and its promise resolves at once.
    if (this.state.isBusy) return;
    this.stopTransport();
    this.set({ isBusy: true, error: null });
    await ask().then(
      (status) => this.#apply(status),
      () => this.set({ error }),
    );
    this.set({ isBusy: false });
  }

  #apply(status: LocalLiveShareStatus): void {
    const isOver = status.phase === "stopping" || isLiveShareSettled(status.phase);
    // A late end of share "first" must not stop the transport of "second". A status without an id
    // names no share, and ends whichever is running.
    if (isOver && (status.liveId === null || status.liveId === this.#transport?.liveId)) this.stopTransport();
    this.set({ status });
  }

  #receive(signal: LiveSignal): void {
    if (!("liveId" in signal)) return;
    // Only an offer can open a transport, and only if there is none. An offer for another share
    // meanwhile fails the comparison below and is dropped.
    const transport = this.#transport ?? (signal.type === "offer" ? this.#open(signal, "receiving") : null);
    if (transport?.liveId !== signal.liveId || transport.epoch !== signal.epoch) return;
    if (signal.type === "stop" || signal.type === "stopped") this.stopTransport();
    // All wait for the same promise, which keeps their order.
    else void transport.peer.then((peer) => peer?.receive(signal));
  }

  #open({ liveId, epoch }: ShareIds, direction: TransportDirection): Transport {
    this.stopTransport();
    const bridge = this.#bridge;
    const closer = new AbortController();
    // Only the first failure of a transport counts: stopTransport aborts the closer, so later ones
    // return at the first line, as do errors after an intended stop. The null lets this serve as
    // the catch of create, where it becomes the missing peer.
    const fail = (error: unknown) => {
      if (closer.signal.aborted) return null;
      log.warn("The video failed", error);
      this.stopTransport();
      if (direction === "receiving") this.set({ hasVideoFailed: true });
      // Should this be lost, the share ends at its deadline or by the other side.
      bridge.reportLocalLiveTransportState(liveId, "failed").catch(() => {});
      return null;
    };
    const create = async () => {
      const config = await bridge.getCompanionIceConfig();
      // If the share ended during the wait, the abort has already happened and the listener below
      // would never run, so no peer may be made.
      if (closer.signal.aborted) return null;
      const peer = new LocalLiveVideoPeer({
        ...config,
        direction,
        clock: displayClock,
        sendSignal: bridge.sendLocalLiveSignal,
        reportStreaming: () => bridge.reportLocalLiveTransportState(liveId, "streaming"),
        onRemoteStream: (remoteStream) => this.set({ remoteStream }),
        onQuality: (quality) => this.set({ quality }),
        onFailure: fail,
      });
      closer.signal.addEventListener("abort", () => peer.close());
      return peer;
    };
    // The catch runs later than this assignment even if create fails at once, so fail finds this
    // transport in place and can stop it.
    this.#transport = { liveId, epoch, closer, peer: create().catch(fail) };
    return this.#transport;
  }
}
