/** Counts the pictures that are on their way, and tells when the first sets out and when the last has arrived. */
export class AssetLoads {
  readonly #onChange: (loading: boolean) => void;
  #pending = 0;

  constructor(onChange: (loading: boolean) => void = () => {}) {
    this.#onChange = onChange;
  }

  get isLoading(): boolean {
    return this.#pending > 0;
  }

  async track<Value>(load: Promise<Value>): Promise<Value> {
    if (++this.#pending === 1) this.#onChange(true);
    try {
      return await load;
    } finally {
      if (--this.#pending === 0) this.#onChange(false);
    }
  }
}
