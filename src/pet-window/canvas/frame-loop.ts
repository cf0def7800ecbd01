import type { FrameClock } from "../../shell/frame-clock";

const LONGEST_RETRY_MS = 1000;
const LOG_INTERVAL_MS = 5000;

export interface RenderHealth {
  /** Frames that have failed in a row; 0 when all is well. */
  failures: number;
  retryDelayMs: number;
}

export interface FrameLoopListener {
  drawFrame(now: number): void;
  /** Returns the time until which the loop may sleep. Called after each frame. */
  restsUntil(): number;
  /** Called for every failure, and for the first success after one. */
  onHealthChange(health: RenderHealth): void;
  /** Called for the first failure in a row, and then once every few seconds. */
  logFailure(error: unknown): void;
}

/**
 * Draws one frame for each frame of the display, unless the loop may rest. A frame that throws is tried again, after
 * ever longer delays.
 */
export class FrameLoop {
  readonly #clock: FrameClock;
  readonly #listener: FrameLoopListener;
  #cancel: (() => void) | null = null;
  #isResting = false;
  #isWoken = false;
  #failures = 0;
  #loggedAt = 0;

  constructor(clock: FrameClock, listener: FrameLoopListener) {
    this.#clock = clock;
    this.#listener = listener;
  }

  start(): void {
    if (!this.#cancel) this.#awaitFrame();
  }

  stop(): void {
    this.#cancel?.();
    this.#cancel = null;
    this.#isResting = false;
  }

  /** Ends a rest early. A loop that is stopped stays so. */
  wake(): void {
    this.#isWoken = true;
    if (!this.#isResting) return;
    this.stop();
    this.start();
  }

  /** Draws at once, whether or not the loop runs. Returns the delay before the next attempt: 0 after a success. */
  drawNow(now = this.#clock.now()): number {
    try {
      this.#listener.drawFrame(now);
    } catch (error) {
      return this.#noteFailure(error, now);
    }
    if (this.#failures > 0) this.#listener.onHealthChange({ failures: 0, retryDelayMs: 0 });
    this.#failures = 0;
    return 0;
  }

  #awaitFrame(): void {
    this.#isResting = false;
    this.#cancel = this.#clock.nextFrame((now) => this.#step(now));
  }

  /**
   * A frame after a rest is drawn straight from the timer: an animation frame would keep the compositor awake longer.
   */
  #step(now: number): void {
    // A `wake` while the frame is being drawn must not start a second loop.
    this.#isResting = this.#isWoken = false;
    const begunAt = this.#clock.now();
    const retryDelay = this.drawNow(now);
    // In an iframe, the times of animation frames lie behind the clock's, so the clock only measures the time spent.
    const spent = this.#clock.now() - begunAt;
    const delay = retryDelay || (this.#isWoken ? 0 : this.#listener.restsUntil() - now - spent);
    this.#isResting = retryDelay === 0;
    if (delay <= 0) this.#awaitFrame();
    else if (retryDelay > 0) this.#cancel = this.#clock.after(delay, () => this.#awaitFrame());
    else this.#cancel = this.#clock.after(Math.ceil(delay), () => this.#step(this.#clock.now()));
  }

  #noteFailure(error: unknown, now: number): number {
    const failures = ++this.#failures;
    const retryDelayMs = Math.min(LONGEST_RETRY_MS, 16 * 2 ** failures);
    this.#listener.onHealthChange({ failures, retryDelayMs });
    if (failures === 1 || now - this.#loggedAt >= LOG_INTERVAL_MS) {
      this.#loggedAt = now;
      this.#listener.logFailure(error);
    }
    return retryDelayMs;
  }
}
