/** Runs a store's operations one at a time, in call order. A failed one does not hold up those behind it. */
export class OrderedQueue {
  #tail: Promise<unknown> = Promise.resolve();

  /** An operation must not wait for another one of the same queue: that one's turn would never come. */
  run<Result>(operation: () => Result | Promise<Result>): Promise<Result> {
    const result = this.#tail.then(operation);
    this.#tail = result.catch(() => {});
    return result;
  }
}
