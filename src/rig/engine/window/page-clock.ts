import type { EngineClock } from "../animation-engine";

/** The clock that `requestAnimationFrame` takes its frame times from. */
export const pageClock: EngineClock = {
  now: () => performance.now(),
  after(delayMs, callback) {
    const timer = setTimeout(callback, delayMs);
    return () => clearTimeout(timer);
  },
};
