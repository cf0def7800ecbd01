import { smoothstep, TAU } from "../../shell/numbers";

const GATHERING_MS = 150;
const RELEASE_MS = 130;
/** The share of its height by which a plush figure gathers itself, and by which it breathes meanwhile. */
const CROUCH = 0.06;
const BREATH = 0.014;
const BREATH_MS = 1100;
/** How far its weight shifts to one side and the other, in heights of the figure. */
const SWAY = 0.04;
const SWAY_MS = 1700;

/** How a figure stands on its planted feet: its height in its usual ones, and how far its head is off to one side. */
interface Bearing {
  height: number;
  lean: number;
}

const UPRIGHT: Bearing = { height: 1, lean: 0 };

/** Lets a figure gather itself for a deed whose pictures are still being fetched, so that it never stands there frozen. */
export class WindUp {
  #since: number | null = null;
  #releasedAt = Number.NEGATIVE_INFINITY;
  #held = UPRIGHT;

  /** Call for every frame. */
  bearingAt(isWaiting: boolean, now: number): Bearing {
    if (isWaiting) {
      this.#since ??= now;
      this.#held = gathered(now - this.#since);
      this.#releasedAt = now;
      return this.#held;
    }
    this.#since = null;
    const rest = 1 - smoothstep(0, RELEASE_MS, now - this.#releasedAt);
    if (rest === 0) return UPRIGHT;
    return { height: 1 - rest * (1 - this.#held.height), lean: rest * this.#held.lean };
  }
}

function gathered(elapsedMs: number): Bearing {
  const share = smoothstep(0, GATHERING_MS, elapsedMs);
  const breath = 0.5 - 0.5 * Math.cos((TAU * elapsedMs) / BREATH_MS);
  return {
    height: 1 - share * (CROUCH - BREATH * breath),
    lean: SWAY * Math.sin((TAU * elapsedMs) / SWAY_MS),
  };
}
