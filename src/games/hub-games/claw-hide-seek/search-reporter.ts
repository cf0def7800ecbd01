import { type Clock, Timer } from "../../../shell/frame-clock";
import type { ClawEvent, ClawState } from "../../claw/claw-state";
import type { ClawDrop, Search } from "./messages";

const REPORT_EVERY_MS = 2000;
/** Often enough to be heard. A long pause should not fill the session's record. */
const REPORT_PAUSE_EVERY_MS = 6000;

/** Records the seeker's game and tells the hider of it: at once of a catch, a pause and the end, else every 2 s. */
export class SearchReporter {
  readonly #drops: ClawDrop[] = [];
  readonly #timer: Timer;
  #latest: ClawState | null = null;
  #isSending = false;
  #hasNews = false;
  #stopped = false;

  constructor(
    clock: Clock,
    /** Never rejects. */
    private readonly send: (progress: Search & { paused: boolean }) => Promise<unknown>,
  ) {
    this.#timer = new Timer(clock);
  }

  /** A drop is recorded within its step, and the state that has it only with the next frame. */
  get search(): Search {
    const elapsedMs = this.#latest?.elapsedMs ?? 0;
    return { elapsedMs, drops: this.#drops.filter(({ atMs }) => atMs <= elapsedMs) };
  }

  record(event: ClawEvent): void {
    if (event.type === "claw-drop") this.#drops.push({ x: event.x, atMs: event.elapsedMs });
  }

  follow(state: ClawState): void {
    const before = this.#latest;
    this.#latest = state;
    if (state.caughtCount !== before?.caughtCount || state.paused !== before.paused || state.phase === "round-over")
      void this.reportSeekerProgress();
  }

  async reportSeekerProgress(): Promise<void> {
    this.#hasNews = this.#isSending;
    if (!this.#latest || this.#isSending || this.#stopped) return;
    this.#isSending = true;
    const { elapsedMs, drops } = this.search;
    const { paused } = this.#latest;
    await this.send({ elapsedMs, paused, drops });
    this.#isSending = false;
    const pauseMs = this.#hasNews ? 0 : paused ? REPORT_PAUSE_EVERY_MS : REPORT_EVERY_MS;
    if (!this.#stopped) this.#timer.start(pauseMs, () => void this.reportSeekerProgress());
  }

  stop(): void {
    this.#stopped = true;
    this.#timer.stop();
  }
}
