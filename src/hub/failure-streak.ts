import { toFailure } from "../shell/failure";

/** Tells a screen that asks the hub again and again which failures are worth a word: one late answer is not. */
export class FailureStreak {
  #length = 0;

  constructor(
    /** As many failures of the connection or the service in a row last. */
    private readonly lastingLength: number,
  ) {}

  end(): void {
    this.#length = 0;
  }

  isLastingWith(error: unknown): boolean {
    this.#length++;
    return !["connection", "service"].includes(toFailure(error).fault) || this.#length >= this.lastingLength;
  }
}
