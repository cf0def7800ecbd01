import { smoothstep } from "../../shell/numbers";
import { type Bearing, type Moment, type Transition, UPRIGHT } from "./transition";

const DURATION_MS = 360;
/** The shares of its height by which a plush figure is squashed when it lands, and then stretched. */
const SQUASH = 0.085;
const STRETCH = 0.025;

/** Lets a figure that was carried about land softly where it is put down. */
export class Touchdown implements Transition {
  #isCarried = false;
  /** How long ago the figure was put down. */
  #standsForMs = Number.POSITIVE_INFINITY;

  get isRunning(): boolean {
    return this.#standsForMs < DURATION_MS;
  }

  advance({ state, elapsedMs }: Moment): Bearing {
    this.#standsForMs += elapsedMs;
    if (state !== "idle") this.#standsForMs = Number.POSITIVE_INFINITY;
    else if (this.#isCarried) this.#standsForMs = 0;
    this.#isCarried = state === "drag";
    if (!this.isRunning) return UPRIGHT;
    const time = this.#standsForMs / DURATION_MS;
    const squash = smoothstep(0, 0.28, time) * (1 - smoothstep(0.28, 0.62, time));
    const stretch = smoothstep(0.5, 0.72, time) * (1 - smoothstep(0.72, 1, time));
    return { ...UPRIGHT, height: 1 - SQUASH * squash + STRETCH * stretch };
  }
}
