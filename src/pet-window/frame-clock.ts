import type { EngineClock } from "../rig/engine/animation-engine";

export interface FrameClock extends EngineClock {
  /** Calls back once before the display's next frame, unless the returned function is called first. */
  nextFrame(callback: (now: number) => void): () => void;
}

/** One pending callback: starting it again drops the one before. */
export class Timer {
  readonly #clock: EngineClock;
  #cancel: (() => void) | null = null;

  constructor(clock: EngineClock) {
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
