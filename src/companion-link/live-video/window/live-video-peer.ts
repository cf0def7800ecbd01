import type { Clock } from "../../../shell/frame-clock";
import type { LiveConnectionQuality } from "../../live/connection-quality";
import { isIceCandidate, MAX_CANDIDATES_PER_SHARE } from "../../live/ice-candidates";
import type { LiveSignal, RendererLiveSignal } from "../../live/live-signal";
import { sanitizeSessionDescription } from "../../live/session-description";
import type { CompanionIceConfig } from "../../relay/ice-config";
import { PathWatch, type TransportDirection } from "../path-watch";
import { PEER_FAILURES } from "../peer-failures";
import { stopStreamTracks } from "./pet-circle-stream";

export interface LocalLiveVideoPeerOptions extends Pick<CompanionIceConfig, "networkMode" | "iceServers"> {
  direction: TransportDirection;
  clock: Clock;
  /** This and the next return whether the main process accepted it. */
  sendSignal(signal: RendererLiveSignal): Promise<boolean>;
  reportStreaming(): Promise<boolean>;
  /** Not before the path is proven and the main process has confirmed it. */
  onRemoteStream(stream: MediaStream): void;
  onQuality(quality: LiveConnectionQuality): void;
  /** At most once, and the peer has closed itself by then. */
  onFailure(error: unknown): void;
}

/** One end of one live share: a single video track, in a single direction. Once closed, it tells and sends nothing. */
export class LocalLiveVideoPeer {
  readonly #options: LocalLiveVideoPeerOptions;
  readonly #connection: RTCPeerConnection;
  readonly #path: PathWatch;
  readonly #closer = new AbortController();
  #incoming: Promise<void> = Promise.resolve();
  #outgoing: Promise<void> = Promise.resolve();
  /** Local candidates wait here until the description has left; null from then on. */
  #heldSignals: RendererLiveSignal[] | null = [];
  readonly #earlyCandidates: RTCIceCandidateInit[] = [];
  #candidatesSent = 0;
  #hasAnnouncedAll = false;
  #remoteStream: MediaStream | null = null;
  #proof: "none" | "pending" | "confirmed" = "none";

  constructor(options: LocalLiveVideoPeerOptions) {
    const isRemote = options.networkMode === "remote";
    const connection = new RTCPeerConnection({
      iceServers: isRemote ? options.iceServers : [],
      iceCandidatePoolSize: isRemote ? 1 : 0,
      bundlePolicy: "max-bundle",
      rtcpMuxPolicy: "require",
    });
    this.#options = options;
    this.#connection = connection;
    this.#path = new PathWatch({ ...options, readStats: () => connection.getStats() });

    const untilClosed = { signal: this.#closer.signal };
    connection.addEventListener("icecandidate", ({ candidate }) => this.#announce(candidate), untilClosed);
    connection.addEventListener("track", (event) => this.#takeTrack(event), untilClosed);
    connection.addEventListener("connectionstatechange", () => this.#followConnection(), untilClosed);
    connection.addEventListener("datachannel", () => this.#fail(new Error(PEER_FAILURES.dataChannel)), untilClosed);
    // With a relay this is routine: it is raised for each server that one of the network cards can't reach.
    if (!isRemote)
      connection.addEventListener(
        "icecandidateerror",
        () => this.#fail(new Error(PEER_FAILURES.gathering)),
        untilClosed,
      );
  }

  /** Offers the stream, whose owner stops it. A failure also rejects. */
  async startSending(stream: MediaStream): Promise<void> {
    try {
      this.#connection.addTransceiver(stream.getVideoTracks()[0]!, { direction: "sendonly", streams: [stream] });
      await this.#describe("offer", await this.#connection.createOffer());
    } catch (error) {
      if (this.#isClosed) return;
      this.#fail(error);
      throw error;
    }
  }

  /** Takes a signal of this peer's share. Signals are handled one after another. */
  receive(signal: LiveSignal): void {
    this.#incoming = this.#incoming.then(() => this.#handle(signal)).catch((error) => this.#fail(error));
  }

  close(): void {
    this.#closer.abort();
    this.#path.stop();
    this.#connection.close();
    if (this.#remoteStream) stopStreamTracks(this.#remoteStream);
  }

  get #isClosed(): boolean {
    return this.#closer.signal.aborted;
  }

  #fail(error: unknown): void {
    if (this.#isClosed) return;
    this.close();
    this.#options.onFailure(error);
  }

  async #handle(signal: LiveSignal): Promise<void> {
    if (this.#isClosed) return;
    const isSending = this.#options.direction === "sending";
    switch (signal.type) {
      case "offer":
        if (isSending || this.#connection.remoteDescription) return;
        await this.#takeDescription(signal);
        return this.#describe("answer", await this.#connection.createAnswer());
      case "answer":
        if (!isSending) throw new Error(PEER_FAILURES.strayAnswer);
        return this.#takeDescription(signal);
      case "candidate":
        return this.#takeCandidate(signal);
      case "end-of-candidates":
        return this.#takeCandidate({ candidate: "" });
    }
  }

  async #takeDescription({ type, sdp }: RTCSessionDescriptionInit): Promise<void> {
    await this.#connection.setRemoteDescription({ type, sdp });
    for (const candidate of this.#earlyCandidates.splice(0)) await this.#connection.addIceCandidate(candidate);
  }

  async #takeCandidate(candidate: RTCIceCandidateInit): Promise<void> {
    if (this.#connection.remoteDescription) return this.#connection.addIceCandidate(candidate);
    if (this.#earlyCandidates.push(candidate) > MAX_CANDIDATES_PER_SHARE) throw new Error(PEER_FAILURES.candidateQueue);
  }

  async #describe(type: "offer" | "answer", description: RTCSessionDescriptionInit): Promise<void> {
    // The text as it was created: the connection's own copy takes in addresses as they are gathered.
    const sdp = sanitizeSessionDescription(description.sdp, type === "offer" ? "sendonly" : "recvonly");
    if (!sdp) throw new Error(PEER_FAILURES[type]);
    await this.#connection.setLocalDescription(description);
    await this.#send({ type, sdp });
    const held = this.#heldSignals ?? [];
    this.#heldSignals = null;
    for (const signal of held) this.#enqueue(signal);
  }

  #announce(found: RTCIceCandidate | null): void {
    // A change of the network makes the browser search again, but the other side takes nothing after the end.
    if (this.#hasAnnouncedAll) return;
    if (!found) {
      this.#hasAnnouncedAll = true;
      this.#enqueue({ type: "end-of-candidates" });
      return;
    }
    const { candidate, sdpMid, sdpMLineIndex, usernameFragment } = found;
    // Several network cards can give more candidates than the main process takes.
    if (!isIceCandidate(this.#options.networkMode, candidate) || ++this.#candidatesSent > MAX_CANDIDATES_PER_SHARE)
      return;
    this.#enqueue({
      type: "candidate",
      candidate,
      sdpMid,
      sdpMLineIndex: sdpMLineIndex === 0 ? 0 : null,
      usernameFragment,
    });
  }

  #enqueue(signal: RendererLiveSignal): void {
    if (this.#heldSignals) this.#heldSignals.push(signal);
    else this.#outgoing = this.#outgoing.then(() => this.#send(signal)).catch((error) => this.#fail(error));
  }

  async #send(signal: RendererLiveSignal): Promise<void> {
    if (!this.#isClosed && !(await this.#options.sendSignal(signal))) throw new Error(PEER_FAILURES.refusedSignal);
  }

  #takeTrack({ track, streams }: RTCTrackEvent): void {
    const isExpected = this.#options.direction === "receiving" && track.kind === "video" && !this.#remoteStream;
    this.#remoteStream ??= streams[0] ?? new MediaStream([track]);
    if (!isExpected) this.#fail(new Error(PEER_FAILURES.strayTrack));
    else if (this.#remoteStream.getTracks().length !== 1) this.#fail(new Error(PEER_FAILURES.strayStream));
    else this.#showRemoteStream();
  }

  #showRemoteStream(): void {
    if (this.#remoteStream && this.#proof === "confirmed") this.#options.onRemoteStream(this.#remoteStream);
  }

  #followConnection(): void {
    const state = this.#connection.connectionState;
    if (state === "failed" || state === "disconnected") this.#fail(new Error(PEER_FAILURES.interrupted));
    if (state === "connected" && this.#proof === "none") this.#stream().catch((error) => this.#fail(error));
  }

  async #stream(): Promise<void> {
    this.#proof = "pending";
    await this.#path.verify();
    if (this.#isClosed) return;
    if (!(await this.#options.reportStreaming())) throw new Error(PEER_FAILURES.refusedReport);
    if (this.#isClosed) return;
    this.#proof = "confirmed";
    this.#showRemoteStream();
    await this.#path.follow(this.#options.onQuality);
  }
}
