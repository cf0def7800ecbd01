import { smoothstep, TAU } from "../../shell/numbers";
import { type Bearing, type Moment, type Transition, UPRIGHT } from "./transition";

const GATHERING_MS = 150;
const RELEASE_MS = 130;
/** The shares of its height by which a waiting figure crouches, and by which it breathes meanwhile. */
const CROUCH = 0.06;
const BREATH = 0.014;
const BREATH_MS = 1100;
/** How far its weight shifts to one side and the other, in heights of the figure. */
const SWAY = 0.04;
const SWAY_MS = 1700;

/** Lets a figure crouch before an action whose pictures are still loading, so that it never stands there frozen. */
export class WindUp implements Transition {
  /** Null while the figure doesn't wait. */
  #waitedMs: number | null = null;
  #releasedForMs = Number.POSITIVE_INFINITY;
  #held = UPRIGHT;

  get isRunning(): boolean {
    return this.#releasedForMs < RELEASE_MS;
  }

  advance({ isWaiting, elapsedMs }: Moment): Bearing {
    if (isWaiting) {
      this.#waitedMs = this.#waitedMs === null ? 0 : this.#waitedMs + elapsedMs;
      this.#held = gathered(this.#waitedMs);
      this.#releasedForMs = 0;
      return this.#held;
    }
    this.#waitedMs = null;
    this.#releasedForMs += elapsedMs;
    const rest = 1 - smoothstep(0, RELEASE_MS, this.#releasedForMs);
    return { ...UPRIGHT, height: 1 - rest * (1 - this.#held.height), lean: rest * this.#held.lean };
  }
}

function gathered(elapsedMs: number): Bearing {
  const share = smoothstep(0, GATHERING_MS, elapsedMs);
  const breath = 0.5 - 0.5 * Math.cos((TAU * elapsedMs) / BREATH_MS);
  return {
    ...UPRIGHT,
    height: 1 - share * (CROUCH - BREATH * breath),
    lean: SWAY * Math.sin((TAU * elapsedMs) / SWAY_MS),
  };
}
