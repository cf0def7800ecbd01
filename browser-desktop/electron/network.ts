const BROKEN = ["ECONNRESET", "EPIPE", "UND_ERR_SOCKET"];

const codeOf = (error: unknown) => Reflect.get(Object(error), "code");

/** The requests of one session. The real one's habit that costs money is kept: see `fetch`. */
export class Network {
  /** The origins to which a connection stands that has served a request. */
  readonly #served = new Set<string>();

  /** A request is sent again when a connection that has served an earlier one breaks before the answer. */
  readonly fetch = async (url: string, init?: RequestInit): Promise<Response> => {
    const { origin } = new URL(url);
    const isReused = this.#served.delete(origin);
    try {
      const answer = await fetch(url, init);
      this.#served.add(origin);
      return answer;
    } catch (error) {
      const isBroken = [error, Reflect.get(Object(error), "cause")].some((cause) => BROKEN.includes(codeOf(cause)));
      if (!isReused || !isBroken) throw error;
      return this.fetch(url, init);
    }
  };

  async closeAllConnections(): Promise<void> {
    this.#served.clear();
  }
}
