const FIRST_DELAY_MS = 1000;
const LONGEST_DELAY_MS = 30_000;

/** At most one reconnection ahead, after a wait that doubles with every attempt. */
export class ReconnectTimer {
  readonly #reconnect: () => void;
  #timer: NodeJS.Timeout | undefined;
  #attempts = 0;

  constructor(reconnect: () => void) {
    this.#reconnect = reconnect;
  }

  schedule(): void {
    this.#timer ??= setTimeout(
      () => {
        this.#timer = undefined;
        this.#reconnect();
      },
      Math.min(LONGEST_DELAY_MS, FIRST_DELAY_MS * 2 ** this.#attempts++),
    );
  }

  /** The next wait is the shortest again. */
  reset(): void {
    clearTimeout(this.#timer);
    this.#timer = undefined;
    this.#attempts = 0;
  }
}
