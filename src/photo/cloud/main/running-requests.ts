/** Work that can be canceled by its id. */
export class RunningRequests {
  readonly #controllers = new Map<string, AbortController>();

  get size(): number {
    return this.#controllers.size;
  }

  has(id: string): boolean {
    return this.#controllers.has(id);
  }

  /** For an id that is not running. It counts as running from this call until the work ends or is aborted. */
  async run<Result>(id: string, work: (signal: AbortSignal) => Promise<Result>): Promise<Result> {
    const controller = new AbortController();
    this.#controllers.set(id, controller);
    try {
      return await work(controller.signal);
    } finally {
      if (this.#controllers.get(id) === controller) this.#controllers.delete(id);
    }
  }

  /** Returns whether there was such work. */
  abort(id: string): boolean {
    this.#controllers.get(id)?.abort();
    return this.#controllers.delete(id);
  }

  abortAll(): void {
    for (const id of [...this.#controllers.keys()]) this.abort(id);
  }
}
