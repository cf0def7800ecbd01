import { setMostRecent } from "../../shell/recent-entries";

/** Caches the results of asynchronous work. Pending results are shared too, and failed ones are forgotten. */
export class AsyncLruCache<Value> {
  /** From the least to the most recently used. */
  readonly #entries = new Map<string, Promise<Value>>();

  constructor(private readonly capacity: number) {
    if (!Number.isInteger(capacity) || capacity < 1)
      throw new Error("The cache's capacity must be a positive whole number");
  }

  get size(): number {
    return this.#entries.size;
  }

  getOrCreate(key: string, create: () => Promise<Value>): Promise<Value> {
    const result = this.#entries.get(key) ?? this.#forgottenOnFailure(key, create());
    setMostRecent(this.#entries, key, result, this.capacity);
    return result;
  }

  clear(): void {
    this.#entries.clear();
  }

  #forgottenOnFailure(key: string, result: Promise<Value>): Promise<Value> {
    result.catch(() => {
      if (this.#entries.get(key) === result) this.#entries.delete(key);
    });
    return result;
  }
}
