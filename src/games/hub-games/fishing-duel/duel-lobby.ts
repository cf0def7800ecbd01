/*
 * Settles over one channel who starts as the fish, and begins one match once both players are
 * ready. The host sends its choice under an id, ready marks count only for that id, and the host
 * alone turns two of them into a `begin`. Once there is a match, the lobby hands it the
 * connection's changes and its messages, and ignores the others.
 */
import type { PlayerId } from "../../host/session/participants";
import { type FishingDuelChannelMessage, parseChannelMessage } from "./channel-messages";
import { DuelMatch } from "./duel-match";

interface DuelLobbyOptions {
  host: boolean;
  startingFishId: PlayerId;
  send(message: FishingDuelChannelMessage): void;
  randomUuid(): string;
  now(): number;
}

/** What is said on one channel: the host chooses who is the fish first, both get ready, and one match is played. */
export class DuelLobby {
  readonly localPlayerId: PlayerId;
  startingFishId: PlayerId;
  connected = false;
  /** Every choice of the host has its own, so that nobody is ready for a choice that they haven't seen. */
  configId: string | null = null;
  localReady = false;
  friendReady = false;
  match: DuelMatch | null = null;

  constructor(private readonly options: DuelLobbyOptions) {
    this.localPlayerId = options.host ? "p1" : "p2";
    this.startingFishId = options.startingFishId;
  }

  /**
   * On its first connection the host sends its choice under a new id. A reconnection before the
   * match repeats the id, so ready marks already given for it stay.
   */
  setConnected(connected: boolean): void {
    this.connected = connected;
    if (this.match) this.match.setChannelUp(connected);
    else if (connected && this.options.host)
      this.#sendConfig(this.configId ?? this.options.randomUuid(), this.startingFishId);
  }

  chooseStartingFish(startingFishId: PlayerId): void {
    if (this.options.host && this.connected && !this.match) this.#sendConfig(this.options.randomUuid(), startingFishId);
  }

  markReady(): void {
    if (!this.connected || !this.configId) return;
    this.localReady = true;
    this.options.send({ kind: "ready", configId: this.configId, ready: true });
    this.#tryBeginMatch();
  }

  handleChannelMessage(value: unknown): void {
    const message = parseChannelMessage(value);
    if (!message) return;
    if (message.kind === "frame" || message.kind === "stage-ready") {
      this.match?.receive(message);
      return;
    }
    // `config` and `begin` go from host to guest, so the host takes nothing but `ready` here.
    if (this.match || (this.options.host && message.kind !== "ready")) return;
    if (message.kind === "config") this.#adoptConfig(message.configId, message.startingFishId);
    // A config has just been adopted and passes. If the host has gone from choice A to B, a late
    // `ready` for A stops here.
    if (message.configId !== this.configId) return;
    if (message.kind === "ready") {
      this.friendReady = message.ready;
      this.#tryBeginMatch();
    } else if (message.kind === "begin" && this.localReady && message.startingFishId === this.startingFishId) {
      this.#startMatch(message.matchId);
    }
  }

  #sendConfig(configId: string, startingFishId: PlayerId): void {
    this.#adoptConfig(configId, startingFishId);
    this.options.send({ kind: "config", configId, startingFishId });
  }

  #adoptConfig(configId: string, startingFishId: PlayerId): void {
    if (configId !== this.configId)
      Object.assign(this, { configId, startingFishId, localReady: false, friendReady: false });
  }

  /**
   * Runs after either side's ready mark, so their order doesn't matter. The host's match exists
   * before `begin` goes out, so that whatever the guest sends for it finds a match.
   */
  #tryBeginMatch(): void {
    const { configId, startingFishId, options } = this;
    if (!options.host || !configId || !this.localReady || !this.friendReady || !this.connected || this.match) return;
    const matchId = options.randomUuid();
    this.#startMatch(matchId);
    options.send({ kind: "begin", matchId, configId, startingFishId });
  }

  #startMatch(matchId: string): void {
    const { localPlayerId, startingFishId } = this;
    const { send, now } = this.options;
    this.match = new DuelMatch({ matchId, localPlayerId, startingFishId, send, now });
  }
}
