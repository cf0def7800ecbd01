/** The operations of all queues that are running or waiting, and what else the quit waits for. None of these promises fails. */
const unfinished = new Set<Promise<unknown>>();

/** Completes when no store has anything left to do. */
export async function whenQueuesAreIdle(): Promise<void> {
  while (unfinished.size > 0) await Promise.all(unfinished);
}

/** For work that must not be cut short by the quit. Returns a promise that completes with it and never fails. */
export function holdQuitFor(work: Promise<unknown>): Promise<unknown> {
  const forget = () => unfinished.delete(settled);
  const settled: Promise<unknown> = work.then(forget, forget);
  unfinished.add(settled);
  return settled;
}

/** Runs a store's operations one at a time, in call order. A failed one does not hold up those behind it. */
export class OrderedQueue {
  #tail: Promise<unknown> = Promise.resolve();

  /** An operation must not wait for another one of the same queue: that one's turn would never come. */
  run<Result>(operation: () => Result | Promise<Result>): Promise<Result> {
    const result = this.#tail.then(operation);
    this.#tail = holdQuitFor(result);
    return result;
  }
}
