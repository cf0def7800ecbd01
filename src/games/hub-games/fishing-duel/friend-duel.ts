/*
 * Keeps a duel with one friend going over several attempts at a connection. Signals found in the
 * hub's events go to the current link, wait in a queue until there is one, or make the duel start
 * over. Starting over closes the link, replaces the lobby and connects again, so callers have to
 * read `lobby` anew each time. A counter of attempts lets asynchronous work notice that it has
 * been overtaken.
 */
import type { CompanionIceServer } from "../../../companion-link/relay/ice-config";
import type { HubSessionEvent } from "../../../hub/records/sessions";
import type { Clock } from "../../../shell/frame-clock";
import type { PlayerId } from "../../host/session/participants";
import { protocolInputOf } from "../game-inputs";
import type { DuelLink, DuelLinkOptions } from "./duel-link";
import { DuelLobby } from "./duel-lobby";
import type { FishingDuelTextKey } from "./fishing-duel-texts";
import { FISHING_DUEL, type FishingDuelSignal, parseDuelSignal } from "./signals";

const ICE_CONFIG_WITHIN_MS = 15_000;
/**
 * When the queue is full, further signals are dropped and the earlier ones kept.
 */
const MAX_PENDING_SIGNALS = 128;

export interface FriendDuelOptions extends Pick<DuelLinkOptions, "host" | "signal"> {
  friendMembershipId: string;
  clock: Clock;
  getIceServers(): Promise<CompanionIceServer[]>;
  createLink(options: DuelLinkOptions & { iceServers: CompanionIceServer[] }): DuelLink;
  randomUuid(): string;
}

/** The duel with one friend. Each attempt at a connection has a link and a lobby of its own. */
export class FriendDuel {
  lobby: DuelLobby;
  #failure: FishingDuelTextKey | null = null;
  #link: DuelLink | null = null;
  readonly #seenEventIds = new Set<string>();
  /** Signals that have come while there was no link. */
  #pending: FishingDuelSignal[] = [];
  /**
   * Raised by `close` and by the timeout. Asynchronous work remembers the value it began with and
   * gives up if that has changed.
   */
  #attempt = 0;

  constructor(private readonly options: FriendDuelOptions) {
    this.lobby = this.#openLobby("p1");
    void this.#connect();
  }

  get error(): FishingDuelTextKey | null {
    return this.lobby.match?.lockstep.error ?? this.#failure;
  }

  /** Takes the friend's signals out of the hub session's events, each once. */
  read(events: readonly HubSessionEvent[]): void {
    // Events are marked as seen whoever sent them, so the whole list can be passed in again each
    // time.
    for (const event of events) {
      if (this.#seenEventIds.has(event.id)) continue;
      this.#seenEventIds.add(event.id);
      const isFriends = event.actorMembershipId === this.options.friendMembershipId;
      const signal = isFriends && parseDuelSignal(protocolInputOf(event, FISHING_DUEL));
      if (signal) this.#takeSignal(signal);
    }
  }

  /** Takes both players back to the lobby on a new channel. An unfinished match doesn't count. */
  requestReconnect(): void {
    // The id has to be read before the reset, which drops the link, and the attempt after it, so
    // that a failed request is reported on the new attempt. Without an id nothing is sent, and the
    // queued signals are kept for the next link.
    const requestId = this.#currentNegotiationId;
    const asked = requestId && this.options.signal({ kind: "reconnect", requestId });
    this.#resetDuel(requestId ? [] : this.#pending);
    const attempt = this.#attempt;
    if (asked) asked.catch(() => this.#fail(attempt, "retryFailed"));
  }

  close(): void {
    this.#attempt++;
    this.#link?.close();
    this.#link = null;
    this.lobby.setConnected(false);
  }

  /**
   * Before it has a link, the host goes by the latest hello in its queue. The guest has no id
   * until then.
   */
  get #currentNegotiationId(): string | undefined {
    const hello = this.options.host ? this.#pending.findLast(({ kind }) => kind === "hello") : undefined;
    return this.#link?.negotiationId ?? hello?.requestId;
  }

  /**
   * A reconnect for an older negotiation is ignored. A signal from another stay becomes the first
   * in the new attempt's queue, so the link to come still gets it.
   */
  #takeSignal(signal: FishingDuelSignal): void {
    if (signal.kind === "reconnect") {
      if (signal.requestId === this.#currentNegotiationId) this.#resetDuel([]);
    } else if (this.#link && this.#isFromAnotherStay(signal, this.#link)) this.#resetDuel([signal]);
    else if (this.#link) this.#link.receive(signal);
    else if (this.#pending.length < MAX_PENDING_SIGNALS) this.#pending.push(signal);
  }

  /** A friend who has left the game and come back knows nothing of the match that was running. */
  #isFromAnotherStay(signal: FishingDuelSignal, { negotiationId, roundId }: DuelLink): boolean {
    // With a link begun by hello A, a repeated A goes to the link, and a hello B starts over.
    if (this.options.host)
      return signal.kind === "hello" && negotiationId !== null && signal.requestId !== negotiationId;
    // The guest's own hello gives the request id, so a restarted host shows only in a new round
    // id. While `roundId` is null, no offer has been taken yet, and the first one passes.
    const isOffer = signal.kind === "offer" && signal.requestId === negotiationId;
    return isOffer && roundId !== null && signal.roundId !== roundId;
  }

  #resetDuel(pending: FishingDuelSignal[]): void {
    this.close();
    this.#pending = pending;
    this.lobby = this.#openLobby(this.lobby.startingFishId);
    void this.#connect();
  }

  #openLobby(startingFishId: PlayerId): DuelLobby {
    const { host, randomUuid, clock } = this.options;
    const lobby = new DuelLobby({
      host,
      startingFishId,
      randomUuid,
      now: () => clock.now(),
      // The scene of an abandoned match may still send something for a moment.
      send: (message) => lobby === this.lobby && this.#sendChannelMessage(message),
    });
    return lobby;
  }

  #sendChannelMessage(message: object): void {
    try {
      this.#link?.send(message);
    } catch {
      // The link throws while it is down. The error ends here, and the lobby is told instead,
      // which also pauses a running match.
      this.lobby.setConnected(false);
      this.#failure = "interrupted";
    }
  }

  async #connect(): Promise<void> {
    const { host, signal, clock, getIceServers, createLink } = this.options;
    const [attempt, lobby] = [this.#attempt, this.lobby];
    this.#failure = null;
    // Raising the counter makes servers that arrive too late open no link.
    const stopTimeout = clock.after(ICE_CONFIG_WITHIN_MS, () => {
      if (attempt !== this.#attempt) return;
      this.#failure = "timeout";
      this.#attempt++;
    });
    try {
      const iceServers = await getIceServers().finally(stopTimeout);
      if (attempt !== this.#attempt) return;
      const link = createLink({
        host,
        signal,
        iceServers,
        onConnection: (connected) => {
          if (connected) this.#failure = null;
          // Each link's callbacks hold the lobby of their own attempt, so a late message can't
          // reach a newer lobby.
          lobby.setConnected(connected);
        },
        onError: (failure) => this.#fail(attempt, failure),
        onMessage: (value) => lobby.handleChannelMessage(value),
      });
      this.#link = link;
      // The link is started first, then gets the queued signals in the order they came, and only
      // then is the start awaited. `splice` empties the queue.
      const started = link.start();
      for (const early of this.#pending.splice(0)) link.receive(early);
      await started;
    } catch {
      this.#fail(attempt, "cannotConnect");
    }
  }

  #fail(attempt: number, failure: FishingDuelTextKey): void {
    if (attempt === this.#attempt) this.#failure = failure;
  }
}
