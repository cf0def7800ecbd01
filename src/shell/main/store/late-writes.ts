const PAUSE_MS = 30_000;

/**
 * What the disk has refused although it must not get lost, such as the way to something that is paid for. It is tried
 * again from time to time until the disk takes it. Whoever looks at such a thing has it tried at once.
 */
export class LateWrites {
  readonly #refused = new Map<string, () => Promise<unknown>>();
  #timer: NodeJS.Timeout | undefined;
  #trial: Promise<void> | null = null;

  get names(): string[] {
    return [...this.#refused.keys()];
  }

  /** `write` has to write what is true at its own time. It takes the place of an earlier one of that name. */
  keep(name: string, write: () => Promise<unknown>): void {
    this.#refused.set(name, write);
    this.#timer ??= setTimeout(() => {
      this.#timer = undefined;
      void this.tryAgain();
    }, PAUSE_MS).unref();
  }

  forget(name: string): void {
    this.#refused.delete(name);
  }

  /** It never fails. */
  tryAgain(): Promise<void> {
    this.#trial ??= this.#tryAll().finally(() => {
      this.#trial = null;
    });
    return this.#trial;
  }

  async #tryAll(): Promise<void> {
    for (const [name, write] of [...this.#refused]) {
      try {
        await write();
        if (this.#refused.get(name) === write) this.#refused.delete(name);
      } catch {
        if (this.#refused.get(name) === write) this.keep(name, write);
      }
    }
  }
}
