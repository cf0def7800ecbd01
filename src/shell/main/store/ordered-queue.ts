/** The operations of all queues that are running or waiting. None of these promises fails. */
const unfinished = new Set<Promise<unknown>>();

/** Completes when no store has anything left to do. */
export async function whenQueuesAreIdle(): Promise<void> {
  while (unfinished.size > 0) await Promise.all(unfinished);
}

/** Runs a store's operations one at a time, in call order. A failed one does not hold up those behind it. */
export class OrderedQueue {
  #tail: Promise<unknown> = Promise.resolve();

  /** An operation must not wait for another one of the same queue: that one's turn would never come. */
  run<Result>(operation: () => Result | Promise<Result>): Promise<Result> {
    const result = this.#tail.then(operation);
    const forget = () => unfinished.delete(tail);
    const tail: Promise<unknown> = result.then(forget, forget);
    unfinished.add(tail);
    this.#tail = tail;
    return result;
  }
}
