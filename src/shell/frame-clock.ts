export interface Clock {
  /** Monotonic milliseconds, on the same clock as the times of the display's frames. */
  now(): number;
  /** Calls back once after the delay, unless the returned function is called first. */
  after(delayMs: number, callback: () => void): () => void;
}

export interface FrameClock extends Clock {
  /** Calls back once before the display's next frame, unless the returned function is called first. */
  nextFrame(callback: (now: number) => void): () => void;
}

/** One pending callback: starting it again drops the one before. */
export class Timer {
  readonly #clock: Clock;
  #cancel: (() => void) | null = null;

  constructor(clock: Clock) {
    this.#clock = clock;
  }

  get isRunning(): boolean {
    return this.#cancel !== null;
  }

  start(delayMs: number, callback: () => void): void {
    this.stop();
    this.#cancel = this.#clock.after(delayMs, () => {
      this.#cancel = null;
      callback();
    });
  }

  stop(): void {
    this.#cancel?.();
    this.#cancel = null;
  }
}
