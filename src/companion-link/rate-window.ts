export const RATE_WINDOW_MS = 1000;

/** Far more than a well-behaved peer or relay sends in a second. A connection that goes beyond it is closed. */
export const FLOOD_MESSAGES_PER_SECOND = 300;

/** Counts what has happened within the last second. */
export class RateWindow {
  readonly #limit: number;
  #times: number[] = [];

  constructor(limit: number) {
    this.#limit = limit;
  }

  hasRoom(now: number): boolean {
    this.#times = this.#times.filter((time) => time > now - RATE_WINDOW_MS && time <= now);
    return this.#times.length < this.#limit;
  }

  /** Counts one more if there is room, and returns whether there was. */
  take(now: number): boolean {
    if (!this.hasRoom(now)) return false;
    this.#times.push(now);
    return true;
  }
}
