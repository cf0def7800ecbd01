interface SharedLoad<Value> {
  inputs: readonly unknown[];
  value: Promise<Value>;
  users: number;
}

/**
 * Loads once what several canvases of a page have in common, and releases it when the last of them has given it back.
 */
export class SharedLoads<Value> {
  readonly #loads = new Set<SharedLoad<Value>>();
  readonly #borrowed = new Map<Value, SharedLoad<Value>>();

  constructor(private readonly release: (value: Value) => void) {}

  /** Calls `load` only if no value made from the same inputs is in use. */
  async borrow(inputs: readonly unknown[], load: () => Promise<Value>): Promise<Value> {
    const isAlike = (known: SharedLoad<Value>) => inputs.every((input, index) => input === known.inputs[index]);
    const shared = [...this.#loads].find(isAlike) ?? { inputs, value: load(), users: 0 };
    this.#loads.add(shared);
    shared.users++;
    try {
      const value = await shared.value;
      this.#borrowed.set(value, shared);
      return value;
    } catch (error) {
      this.#loads.delete(shared);
      throw error;
    }
  }

  /** Call once for each `borrow`. */
  giveBack(value: Value): void {
    const shared = this.#borrowed.get(value);
    if (!shared || --shared.users > 0) return;
    this.#loads.delete(shared);
    this.#borrowed.delete(value);
    this.release(value);
  }
}
