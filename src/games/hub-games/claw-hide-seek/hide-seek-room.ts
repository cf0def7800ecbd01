/*
 * Keeps one player's state of a hide-and-seek round and publishes each change as a new view
 * through `onChange`. Commands send messages, and `read` walks through the session's events to
 * apply those of both players. A round opens with `hide` or an offer read back, and `start` needs
 * one. The seeker then reports its search; the hider replays it and answers with an ack or, once
 * it is decided, with a reveal that the seeker checks. Both sides share a timer routine that marks
 * the round frozen when the friend falls silent.
 */
import { hubTexts } from "../../../hub/hub-texts";
import { failureText } from "../../../shell/failure";
import { type Clock, Timer } from "../../../shell/frame-clock";
import type { ClawEvent, ClawState } from "../../claw/claw-state";
import type { HubGameSessionView } from "../../host/hub/game-session-reader";
import { friendMembershipId, protocolInputOf } from "../game-inputs";
import { HIDE_SEEK_TEXTS } from "./hide-seek-texts";
import {
  CLAW_HIDE,
  type ClawHideMessage,
  type ClawHideSecret,
  type HideRole,
  type HideRound,
  type HideTimeLimit,
  maySend,
  NO_SEARCH,
  parseHideOffer,
  parseSearch,
} from "./messages";
import { EMPTY_ROOM, type HideSeekView, NO_ROUND } from "./room-view";
import { SearchReporter } from "./search-reporter";
import { type CommitmentScope, computeHideCommitment, decideRound, verifyProgress, verifyReveal } from "./verdicts";

const FREEZE_AFTER_MS = 20_000;

/** These messages are repeated until they arrive, so a failure is no error to show. */
const REPEATED: readonly ClawHideMessage["kind"][] = ["progress", "ack", "reveal"];

export interface HideSeekRoomOptions extends CommitmentScope {
  clock: Clock;
  send(message: ClawHideMessage): Promise<unknown>;
  randomHex(bytes: number): string;
  loadSecret(roundId: string): ClawHideSecret | null;
  saveSecret(roundId: string, secret: ClawHideSecret): void;
  onChange(view: HideSeekView): void;
}

/**
 * Whoever is not the host counts as the seeker, even while there is no session.
 */
export const hideRoleOf = ({ session }: HubGameSessionView): HideRole =>
  session?.role === "host" ? "hider" : "seeker";

/** One player's side of hide-and-seek. It follows the session's events, its own among them. No method rejects. */
export class HideSeekRoom {
  #view = EMPTY_ROOM;
  /**
   * A reading may bring events that an earlier one has handled; their ids keep them from being
   * applied twice.
   */
  readonly #processedIds = new Set<string>();
  #reading = Promise.resolve();
  /** The last progress of the round: as verified on the hider, as read back from the hub on the seeker. */
  #accepted = NO_SEARCH;
  /**
   * Whether the event in hand lies before the latest offer or cancel. `#end` copies it into the
   * view.
   */
  #isPast = false;
  /**
   * Set by `start` and dropped by the next `#begin`. It is null on the hider and on a seeker who
   * has reloaded.
   */
  #reporter: SearchReporter | null = null;
  readonly #silence: Timer;
  #closed = false;

  constructor(private readonly options: HideSeekRoomOptions) {
    this.#silence = new Timer(options.clock);
  }

  /**
   * Handles the events not yet handled, in order, up to the end of a round. One whose answer can't be sent is left for
   * the next reading.
   */
  read(hub: HubGameSessionView): Promise<void> {
    // Readings run one after the other; two at once could both handle an event while the first
    // awaits its answer. The catch lets later readings run after a failed one.
    this.#reading = this.#reading.then(() => this.#readEvents(hub)).catch(() => {});
    return this.#reading;
  }

  async hide(seed: number, timeLimitMs: HideTimeLimit, targetToyId: string): Promise<void> {
    if (this.#view.busy) return;
    const { options } = this;
    this.#change({ busy: true });
    try {
      // The salt keeps the seeker from finding the toy by hashing the few candidates against the
      // commitment.
      const secret = { targetToyId, salt: options.randomHex(32) };
      const terms = { roundId: options.randomHex(32), seed, timeLimitMs };
      const round = { ...terms, commitment: await computeHideCommitment(options, terms, secret) };
      // First, because the offer may be read back before its sending has been answered.
      options.saveSecret(round.roundId, secret);
      await this.#send({ kind: "offer", ...round });
      // If the offer was read back during the sending, the round has begun already, and a second
      // `#begin` would wipe what has happened in it since.
      if (this.#view.round?.roundId !== round.roundId) this.#begin(round, secret);
    } catch (failure) {
      this.#change({ error: failureText(failure, hubTexts, HIDE_SEEK_TEXTS.hideFailed) });
    }
    this.#change({ busy: false });
  }

  async hideAgain(): Promise<void> {
    // The cancel is read back later and does no harm then: there is no round, or a new one with
    // another id.
    if (await this.#tell({ kind: "cancel" })) this.#begin(null);
  }

  async requestPause(paused: boolean): Promise<void> {
    await this.#tell({ kind: "pause-request", paused });
  }

  async start(): Promise<void> {
    if (this.#view.busy || this.#view.localStart) return;
    this.#change({ busy: true });
    if (await this.#tell({ kind: "start" })) {
      // Created after the start has arrived, so that no progress goes out before it.
      this.#reporter = new SearchReporter(this.options.clock, (progress) =>
        this.#tell({ kind: "progress", ...progress }),
      );
      this.#change({ localStart: true });
      // The silence counts from here, so a hider who never answers is noticed too.
      this.#heardFriend();
    }
    this.#change({ busy: false });
  }

  async requestRestart(): Promise<void> {
    if (await this.#tell({ kind: "restart-request" })) this.#change({ restartRequested: true });
  }

  onClawState(state: ClawState): void {
    this.#reporter?.follow(state);
    if (state.phase === "round-over" && this.#reporter) this.#change({ timeIsUp: true });
  }

  onClawEvent(event: ClawEvent): void {
    this.#reporter?.record(event);
  }

  retry(): void {
    this.#change({ error: null });
    void this.#reporter?.reportSeekerProgress();
  }

  close(): void {
    this.#closed = true;
    this.#stopSearch();
  }

  async #readEvents(hub: HubGameSessionView): Promise<void> {
    // Without a friend no event is marked as handled, so all wait for a later reading.
    const friendId = friendMembershipId(hub);
    if (!friendId) return;
    const role = hideRoleOf(hub);
    // Events of anyone else find no role here and are skipped.
    const senders = new Map<unknown, HideRole>([
      [hub.viewerMembershipId, role],
      [friendId, role === "hider" ? "seeker" : "hider"],
    ]);
    const latestRound = hub.events.findLastIndex((event) => {
      const kind = protocolInputOf(event, CLAW_HIDE)?.kind;
      return kind === "offer" || kind === "cancel";
    });
    for (const [index, event] of hub.events.entries()) {
      const [message, sender] = [protocolInputOf(event, CLAW_HIDE), senders.get(event.actorMembershipId)];
      if (!message || !sender || this.#processedIds.has(event.id) || this.#closed) continue;
      const { result } = this.#view;
      this.#isPast = index < latestRound;
      if (maySend(sender, message.kind)) await this.#handle(role, message.kind, message);
      // Marked after the handling, so an answer that throws leaves the event for the next reading.
      // A message its sender may not send is marked as well.
      this.#processedIds.add(event.id);
      // Its result is shown, and reported, before what came after it is read.
      if (this.#view.result && !result) return;
    }
  }

  async #handle(role: HideRole, kind: ClawHideMessage["kind"], message: Record<string, unknown>): Promise<void> {
    const { round, result, pauseRequest } = this.#view;
    if (kind === "offer") {
      const offer = parseHideOffer(message);
      // Ignores the player's own offer read back and an offer during an undecided round. After a
      // false reveal `result` is null, so a cancel has to come first.
      if (!offer || offer.roundId === round?.roundId || (round && !result)) return;
      return this.#begin(offer, role === "hider" ? this.options.loadSecret(offer.roundId) : null);
    }
    if (!round || message.roundId !== round.roundId) return;
    if (kind === "cancel") return this.#begin(null);
    if (kind === "restart-request") return this.#change({ restartRequested: true });
    // A cancel or a restart request still counts after the result, the kinds below do not.
    if (result) return;
    switch (kind) {
      case "start":
        if (role === "hider") this.#heardFriend();
        return this.#change({ seekerStarted: true });
      case "pause-request":
        if (typeof message.paused !== "boolean") return;
        // The growing id tells two equal requests apart: after id 2 comes 3, even if `paused` is
        // the same.
        return this.#change({ pauseRequest: { id: (pauseRequest?.id ?? 0) + 1, paused: message.paused } });
      case "ack":
        if (this.#reporter) this.#heardFriend();
        return;
      case "progress":
        if (role === "hider") return this.#answerProgress(round, message);
        this.#accepted = parseSearch(message) ?? this.#accepted;
        return;
      case "reveal": {
        // The seeker's own record goes first. After a reload there is none, and the progress read
        // back from the hub takes its place.
        const verified = await verifyReveal(this.options, round, this.#reporter?.search ?? this.#accepted, message);
        return this.#end(round, { result: verified, falseReveal: !verified });
      }
    }
  }

  async #answerProgress(round: HideRound, message: Record<string, unknown>): Promise<void> {
    const verdict = verifyProgress(round, this.#accepted, message);
    if (verdict === "ignored") return;
    if (verdict === "impossible") return this.#change({ error: HIDE_SEEK_TEXTS.impossibleSearch });
    const { search, state } = verdict;
    const { roundId } = round;
    const { secret } = this.#view;
    // Set before the answer is sent. If that fails, the same progress is verified against itself
    // next time, so `verifyProgress` must not ignore an equal one.
    this.#accepted = search;
    this.#heardFriend();
    this.#change({ seekerState: state, seekerPaused: message.paused === true, seekerStarted: true });
    const result = secret && decideRound(state, secret.targetToyId);
    if (!result) return this.#send({ kind: "ack", roundId, elapsedMs: search.elapsedMs });
    await this.#send({ kind: "reveal", roundId, ...secret, ...search });
    this.#end(round, { result });
  }

  #begin(round: HideRound | null, secret: ClawHideSecret | null = null): void {
    this.#stopSearch();
    this.#reporter = null;
    this.#accepted = NO_SEARCH;
    // Resets what belongs to a round but leaves `busy` to the command that set it.
    this.#change({ ...NO_ROUND, round, secret, error: null });
  }

  /** The round may have been given up while its end was being sent or checked. */
  #end(round: HideRound, ending: Partial<HideSeekView>): void {
    if (round !== this.#view.round) return;
    this.#stopSearch();
    this.#change({ ...ending, frozen: false, isPast: this.#isPast });
  }

  #stopSearch(): void {
    this.#silence.stop();
    this.#reporter?.stop();
  }

  #heardFriend(): void {
    this.#silence.start(FREEZE_AFTER_MS, () => this.#change({ frozen: true }));
    if (this.#view.frozen) this.#change({ frozen: false });
  }

  /** Sends a message of the current round. Returns whether it has arrived while that round still is the current one. */
  async #tell({ kind, ...fields }: WithoutRound<ClawHideMessage>): Promise<boolean> {
    const { round } = this.#view;
    if (!round) return false;
    // Compares by identity. `#change` copies the view but keeps the round object, so other changes
    // don't matter here.
    return this.#send({ kind, roundId: round.roundId, ...fields } as ClawHideMessage).then(
      () => round === this.#view.round && !this.#closed,
      () => false,
    );
  }

  async #send(message: ClawHideMessage): Promise<void> {
    try {
      await this.options.send(message);
      if (this.#view.error) this.#change({ error: null });
    } catch (failure) {
      if (!REPEATED.includes(message.kind))
        this.#change({ error: failureText(failure, hubTexts, HIDE_SEEK_TEXTS.sendFailed) });
      // Thrown on for the callers: `#tell` turns it into false, and a reading stops at the event.
      throw failure;
    }
  }

  #change(changes: Partial<HideSeekView>): void {
    this.#view = { ...this.#view, ...changes };
    if (!this.#closed) this.options.onChange(this.#view);
  }
}

/**
 * The conditional type applies `Omit` to each member of the union. On the whole union it would
 * lose fields such as `paused` that not all messages have.
 */
type WithoutRound<Message> = Message extends unknown ? Omit<Message, "roundId"> : never;
