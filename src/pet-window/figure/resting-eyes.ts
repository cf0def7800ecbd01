import type { FaceMood } from "../../actions/faces/face-mood";

/** A face keeps one picture for each mood object, so everything that glances aside has to use these two. */
export const LEFT: FaceMood = { glance: -1 };
export const RIGHT: FaceMood = { glance: 1 };

const BLINK: FaceMood = { eyes: "closed" };
const BLINK_MS = 130;
const PAUSE_MS = { least: 2400, spread: 3600 };

/** Where the eyes look when they open again: mostly ahead. */
const AFTER_A_BLINK: readonly (FaceMood | null)[] = [LEFT, null, null, null, RIGHT];
const GLANCE_MS = 1300;

/** The eyes of a face without a mood: they blink every few seconds, and now and then look around. */
export class RestingEyes {
  readonly #random: () => number;
  #blinkAt = Number.NEGATIVE_INFINITY;
  #glance: FaceMood | null = null;
  #glanceUntil = 0;

  constructor(random: () => number) {
    this.#random = random;
  }

  /** Null while the eyes are open and look ahead. */
  moodAt(now: number): FaceMood | null {
    if (now >= this.#blinkAt + BLINK_MS) {
      this.#glance = AFTER_A_BLINK[Math.floor(this.#random() * AFTER_A_BLINK.length)] ?? null;
      this.#glanceUntil = this.#blinkAt + GLANCE_MS;
      this.#blinkAt = now + PAUSE_MS.least + this.#random() * PAUSE_MS.spread;
    }
    if (now >= this.#blinkAt) return BLINK;
    return now < this.#glanceUntil ? this.#glance : null;
  }

  /** When `moodAt` will next return something else; infinite when it has not been called for long. */
  changesAt(now: number): number {
    const changes = [this.#blinkAt, this.#blinkAt + BLINK_MS, this.#glanceUntil];
    return Math.min(...changes.filter((at) => at > now));
  }
}
