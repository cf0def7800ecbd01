/*
 * Sets up a peer connection between host and guest by exchanging signals, then carries JSON
 * messages over its data channel. The guest's start sends a hello, the host replies with an offer
 * in chunks, and the guest returns an answer, while both pass on ICE candidates as they are found.
 * Incoming signals are handled one at a time, because the handlers share the peer, the ids, the
 * assembly and the early candidates across awaits. Connection changes and failures reach the owner
 * through callbacks until close is called.
 */
import { Timer } from "../../../../shell/frame-clock";
import { displayClock } from "../../../../shell/window/display-clock";
import { randomHex } from "../../../../shell/window/hex-digits";
import type { DuelLink, DuelLinkOptions } from "../duel-link";
import type { FishingDuelTextKey } from "../fishing-duel-texts";
import {
  buildDescriptionSignals,
  buildIceSignal,
  DescriptionAssembly,
  type DescriptionSignal,
  type DuelCandidate,
  type FishingDuelSignal,
  joinCandidate,
  type NegotiationRound,
  parseJsonWithin,
} from "../signals";

const CHANNEL_LABEL = "fishing-duel";
const CONNECT_WITHIN_MS = 25_000;
const MAX_MESSAGE_CHARS = 4096;
const MAX_BUFFERED_BYTES = 65_536;
const MAX_EARLY_ROUNDS = 2;
const MAX_EARLY_CANDIDATES = 64;

const createNegotiationId = () => randomHex(16);

/** Negotiates a data channel for JSON messages: the guest says hello, the host offers, the guest answers. */
export class DataChannelSignaller implements DuelLink {
  negotiationId: string | null = null;
  /**
   * Null on the guest until the first chunk of a matching offer fixes it. From then on, signals of
   * other rounds are ignored.
   */
  roundId: string | null = null;
  #peer: RTCPeerConnection | null = null;
  #channel: RTCDataChannel | null = null;
  /** Ends every listener of the current peer connection and its channel. */
  #listening = new AbortController();
  #assembly = new DescriptionAssembly();
  /** The candidates that have come before their round's description, by round. */
  readonly #earlyCandidates = new Map<string, DuelCandidate[]>();
  /**
   * The tail of the chain of signal handlers. A new signal starts once the one before has settled.
   */
  #queue = Promise.resolve();
  readonly #timeout = new Timer(displayClock);
  #announcedConnected = false;
  #closed = false;

  constructor(private readonly options: DuelLinkOptions & { iceServers: RTCIceServer[] }) {}

  /**
   * Both sides get 25 seconds until the channel opens. The host sends nothing here, as it has no
   * request id before a hello arrives.
   */
  async start(): Promise<void> {
    this.#timeout.start(CONNECT_WITHIN_MS, () => this.#fail("timeout"));
    if (this.options.host) return;
    this.negotiationId = createNegotiationId();
    await this.#signal({ kind: "hello", requestId: this.negotiationId });
  }

  receive(signal: FishingDuelSignal): void {
    // The catch sits inside the chain, so a signal that throws is reported and the next one still
    // runs.
    this.#queue = this.#queue.then(() => this.#process(signal)).catch(() => this.#fail("invalidSignal"));
  }

  /**
   * Throws if the channel is not open, so callers have to wait for the connection. With more than
   * 65,536 bytes waiting, the message is dropped and reported as congestion.
   */
  send(message: object): void {
    if (this.#channel?.readyState !== "open") throw new Error("The channel is closed");
    if (this.#channel.bufferedAmount > MAX_BUFFERED_BYTES) this.#fail("congested");
    else this.#channel.send(JSON.stringify(message));
  }

  close(): void {
    // Set first, so that nothing is announced, reported or signalled while the peer is torn down.
    this.#closed = true;
    this.#timeout.stop();
    this.#closePeer();
  }

  get #isOpen(): boolean {
    return this.#channel?.readyState === "open";
  }

  async #process(signal: FishingDuelSignal): Promise<void> {
    const { host } = this.options;
    if (this.#closed || signal.kind === "reconnect") return;
    if (signal.kind === "hello") return host && !this.#isOpen ? this.#answerHello(signal.requestId) : undefined;
    // While roundId is null, the signal's own round is compared with itself and passes. The
    // request id must match in either case.
    if (signal.requestId !== this.negotiationId || signal.roundId !== (this.roundId ?? signal.roundId)) return;
    if (signal.kind === "ice") return this.#takeCandidate(signal.roundId, joinCandidate(signal.candidateParts));
    if (signal.kind === (host ? "answer" : "offer")) return this.#takeDescription(signal);
  }

  /**
   * A repeated hello with the same request id gets the existing offer again, so the round goes on.
   * Any other hello replaces the peer and begins a new round.
   */
  async #answerHello(requestId: string): Promise<void> {
    const offered = requestId === this.negotiationId && this.#peer?.localDescription;
    if (offered && this.roundId)
      return this.#sendDescription("offer", { roundId: this.roundId, requestId }, offered.sdp);
    // Has to come before the new peer is created, since it replaces the abort controller whose
    // signal the new listeners use.
    this.#closePeer();
    const round = { roundId: createNegotiationId(), requestId };
    this.negotiationId = requestId;
    this.roundId = round.roundId;
    const peer = this.#createPeer(round);
    // The channel must exist before the local description is made, or the offer would contain no
    // section for data.
    this.#attachChannel(peer.createDataChannel(CHANNEL_LABEL, { ordered: true }));
    await peer.setLocalDescription();
    await this.#sendDescription("offer", round, peer.localDescription?.sdp);
  }

  async #takeDescription(part: DescriptionSignal): Promise<void> {
    const round = { roundId: part.roundId, requestId: part.requestId };
    this.roundId = round.roundId;
    const sdp = this.#assembly.add(part);
    // Repeated chunks can complete the same description again, so one that comes after the remote
    // description is set is ignored.
    if (!sdp || this.#peer?.remoteDescription) return;
    const peer = this.#peer ?? this.#createPeer(round);
    await peer.setRemoteDescription({ type: part.kind, sdp });
    // A peer connection rejects candidates until it has a remote description, which is why they
    // were held until now.
    for (const candidate of this.#earlyCandidates.get(round.roundId) ?? []) await peer.addIceCandidate(candidate);
    this.#earlyCandidates.clear();
    if (part.kind === "answer") return;
    await peer.setLocalDescription();
    await this.#sendDescription("answer", round, peer.localDescription?.sdp);
  }

  async #takeCandidate(roundId: string, candidate: DuelCandidate | undefined): Promise<void> {
    if (!candidate) return;
    if (this.#peer?.remoteDescription) return this.#peer.addIceCandidate(candidate);
    const early = this.#earlyCandidates.get(roundId);
    // A known round takes up to 64 candidates, and a new one is admitted only while fewer than two
    // are held. Beyond that, candidates are dropped silently.
    if (early ? early.length < MAX_EARLY_CANDIDATES : this.#earlyCandidates.size < MAX_EARLY_ROUNDS)
      this.#earlyCandidates.set(roundId, [...(early ?? []), candidate]);
  }

  /** All chunks are queued at once, so that no candidate gets between them. */
  async #sendDescription(kind: "offer" | "answer", round: NegotiationRound, sdp = ""): Promise<void> {
    await Promise.all(buildDescriptionSignals(kind, round, sdp).map((part) => this.#signal(part)));
  }

  async #sendCandidate(round: NegotiationRound, candidate: RTCIceCandidate): Promise<void> {
    await this.#signal(buildIceSignal(round, candidate.toJSON()));
  }

  async #signal(signal: FishingDuelSignal): Promise<void> {
    // A handler may still be awaiting when close is called, so the check is made at the moment of
    // sending.
    if (!this.#closed) await this.options.signal(signal);
  }

  #createPeer(round: NegotiationRound): RTCPeerConnection {
    const peer = new RTCPeerConnection({ iceServers: this.options.iceServers });
    const { signal } = this.#listening;
    const onCandidate = ({ candidate }: RTCPeerConnectionIceEvent) => {
      // A null or empty candidate only marks the end of gathering and is not sent.
      if (candidate?.candidate) this.#sendCandidate(round, candidate).catch(() => this.#fail("signalFailed"));
    };
    const onChannel = ({ channel }: RTCDataChannelEvent) => {
      if (this.#channel || channel.label !== CHANNEL_LABEL) channel.close();
      else this.#attachChannel(channel);
    };
    // A disconnected peer can recover, so it is announced as a lost connection and not as a
    // failure. Recovery counts only if the channel is open too.
    const onStateChange = () => {
      if (peer.connectionState === "failed") this.#fail("unreachable");
      else if (peer.connectionState === "disconnected") this.#announce(false);
      else if (peer.connectionState === "connected" && this.#isOpen) this.#announce(true);
    };
    peer.addEventListener("icecandidate", onCandidate, { signal });
    peer.addEventListener("datachannel", onChannel, { signal });
    peer.addEventListener("connectionstatechange", onStateChange, { signal });
    this.#peer = peer;
    return peer;
  }

  #attachChannel(channel: RTCDataChannel): void {
    const { signal } = this.#listening;
    const onOpen = () => {
      // The deadline covers the whole negotiation, so it ends when the channel opens and not when
      // the peer connects.
      this.#timeout.stop();
      this.#announce(true);
    };
    const onMessage = ({ data }: MessageEvent) => {
      const value = typeof data === "string" ? parseJsonWithin(data, MAX_MESSAGE_CHARS) : undefined;
      if (value !== undefined) this.options.onMessage(value);
    };
    // A channel that has closed never opens again.
    const onLoss = () => this.#fail("interrupted");
    channel.addEventListener("open", onOpen, { signal });
    channel.addEventListener("message", onMessage, { signal });
    channel.addEventListener("close", onLoss, { signal });
    channel.addEventListener("error", onLoss, { signal });
    this.#channel = channel;
  }

  #announce(connected: boolean): void {
    if (this.#closed || connected === this.#announcedConnected) return;
    this.#announcedConnected = connected;
    this.options.onConnection(connected);
  }

  /**
   * The owner hears of the lost connection before the error. Nothing is closed here, so that
   * remains for the owner to do.
   */
  #fail(failure: FishingDuelTextKey): void {
    this.#announce(false);
    if (!this.#closed) this.options.onError(failure);
  }

  #closePeer(): void {
    // Aborting first removes the close listener, so closing the channel on purpose is not reported
    // as an interruption.
    this.#listening.abort();
    this.#listening = new AbortController();
    this.#channel?.close();
    this.#peer?.close();
    this.#channel = null;
    this.#peer = null;
    this.#assembly = new DescriptionAssembly();
    this.#earlyCandidates.clear();
    this.#announcedConnected = false;
  }
}
