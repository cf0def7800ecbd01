import type { Clock } from "./frame-clock";

/** A clock that moves only when it is told to. */
export class ManualClock implements Clock {
  #time = 0;
  readonly #timers = new Set<{ due: number; callback: () => void }>();

  now(): number {
    return this.#time;
  }

  after(delayMs: number, callback: () => void): () => void {
    const timer = { due: this.#time + delayMs, callback };
    this.#timers.add(timer);
    return () => this.#timers.delete(timer);
  }

  /** Lets the time pass, fires the timers that are due, and returns the new time. */
  pass(ms: number): number {
    this.#time += ms;
    for (const timer of this.#timers) {
      if (timer.due > this.#time) continue;
      this.#timers.delete(timer);
      timer.callback();
    }
    return this.#time;
  }
}
