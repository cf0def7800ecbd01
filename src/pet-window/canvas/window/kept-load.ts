interface Load<Value> {
  inputs: readonly unknown[];
  value: Promise<Value>;
  cancel: AbortController;
}

const isMadeFrom = (load: Load<unknown> | null, inputs: readonly unknown[]) =>
  load !== null && inputs.every((input, index) => input === load.inputs[index]);

/** Keeps a loaded value for as long as its inputs stay the same, and the old value until a new one is shown. */
export class KeptLoad<Value> {
  #shown: Load<Value> | null = null;
  #wanted: Load<Value> | null = null;

  constructor(private readonly release: (value: Value) => void = () => {}) {}

  isShowing(inputs: readonly unknown[]): boolean {
    return isMadeFrom(this.#shown, inputs);
  }

  /** Calls `load` only for inputs that are neither shown nor loading. Drops what was wanted before. */
  want(inputs: readonly unknown[], load: (signal: AbortSignal) => Promise<Value>): Promise<Value> {
    if (this.#wanted && isMadeFrom(this.#wanted, inputs)) return this.#wanted.value;
    if (this.#wanted !== this.#shown) this.#drop(this.#wanted);
    const wanted = (this.isShowing(inputs) && this.#shown) || this.#start(inputs, load);
    this.#wanted = wanted;
    return wanted.value;
  }

  /**
   * Call when the wanted value is used instead of the shown one, which is then released. Returns whether they differ.
   */
  replaceShown(): boolean {
    if (this.#wanted === this.#shown) return false;
    this.#drop(this.#shown);
    this.#shown = this.#wanted;
    return true;
  }

  clear(): void {
    this.replaceShown();
    this.#drop(this.#shown);
    this.#shown = this.#wanted = null;
  }

  #start(inputs: readonly unknown[], load: (signal: AbortSignal) => Promise<Value>): Load<Value> {
    const cancel = new AbortController();
    const started = { inputs, cancel, value: load(cancel.signal) };
    started.value.catch(() => {
      if (this.#wanted === started) this.#wanted = this.#shown;
    });
    return started;
  }

  #drop(load: Load<Value> | null): void {
    load?.cancel.abort();
    load?.value.then(this.release, () => {});
  }
}
