import type { Lane } from "./rules/duel-state";

/** Where a fighter can be hit; nowhere during a jump. */
export type Footing = Lane | null;

/** Steps that are older than this are forgotten. */
const MEMORY_MS = 5000;
/** How much later than the last time the opponent may move on and still be in the same rhythm. */
const SLACK_MS = 100;

/** Watches how an opponent moves. Whoever hammers the keys hops in a rhythm, and so can be met where they will be. */
export class Footwork {
  #steps: { footing: Footing; atMs: number }[] = [];

  /** Call once a frame. */
  watch(footing: Footing, nowMs: number): void {
    if (this.#steps.at(-1)?.footing === footing) return;
    this.#steps = [...this.#steps.filter(({ atMs }) => nowMs - atMs < MEMORY_MS), { footing, atMs: nowMs }];
  }

  /** Where the opponent will be after `ms` if they go on as after their last step like this; else where they are. */
  footingIn(ms: number, nowMs: number): Footing {
    const steps = this.#steps;
    const [before, current] = steps.slice(-2);
    if (!before || !current) return before?.footing ?? null;
    const last = steps.findLastIndex(
      ({ footing, atMs }, index) =>
        footing === current.footing && steps[index - 1]?.footing === before.footing && atMs + ms <= current.atMs,
    );
    const stayedMs = nowMs - current.atMs;
    if (last < 0 || stayedMs > steps[last + 1]!.atMs - steps[last]!.atMs + SLACK_MS) return current.footing;
    return steps.findLast(({ atMs }) => atMs <= steps[last]!.atMs + stayedMs + ms)!.footing;
  }
}
