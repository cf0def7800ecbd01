import type { FaceMood } from "../../character/face/face-mood";

const BLINK: FaceMood = { eyes: "closed" };
const BLINK_MS = 130;
const PAUSE_MS = { least: 2400, spread: 3600 };

/** Shuts the eyes for a moment every few seconds. */
export class Blinking {
  readonly #random: () => number;
  #nextAt = Number.NEGATIVE_INFINITY;

  constructor(random: () => number) {
    this.#random = random;
  }

  /** Null while the eyes are open. */
  moodAt(now: number): FaceMood | null {
    if (now >= this.#nextAt + BLINK_MS) this.#nextAt = now + PAUSE_MS.least + this.#random() * PAUSE_MS.spread;
    return now >= this.#nextAt ? BLINK : null;
  }
}
