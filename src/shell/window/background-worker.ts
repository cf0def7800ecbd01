import { type Remote, wrap } from "comlink";

/** A worker that offers `Api` through comlink. It starts with the first call, and again after it has been stopped. */
export class BackgroundWorker<Api> {
  readonly #start: () => Worker;
  readonly #rejecters = new Set<(error: unknown) => void>();
  #running: { worker: Worker; api: Remote<Api> } | null = null;

  constructor(start: () => Worker) {
    this.#start = start;
  }

  /** Fails when the worker breaks down or is stopped meanwhile, where comlink alone would wait for good. */
  call<Result>(ask: (api: Remote<Api>) => Promise<Result>): Promise<Result> {
    return new Promise((resolve, reject) => {
      const answer = ask(this.#api());
      this.#rejecters.add(reject);
      void answer.then(resolve, reject).finally(() => this.#rejecters.delete(reject));
    });
  }

  /** Frees all of the worker's memory. */
  stop(reason: unknown = new DOMException("The worker was stopped", "AbortError")): void {
    this.#running?.worker.terminate();
    this.#running = null;
    for (const reject of this.#rejecters) reject(reason);
    this.#rejecters.clear();
  }

  #api(): Remote<Api> {
    if (!this.#running) {
      const worker = this.#start();
      worker.addEventListener("error", ({ message }) => this.stop(new Error(message || "The worker did not start")));
      this.#running = { worker, api: wrap<Api>(worker) };
    }
    return this.#running.api;
  }
}
