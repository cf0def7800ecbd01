import { isSustainedActivityState } from "../../rig/clips/activity-states";
import type { AnimationState } from "../../rig/clips/clip";
import { isSleepState } from "../figure/stance";

const FULL_RATE = 60;
/** The slowest rate at which a figure is seen to move all the time. */
const LIVELY_RATE = 30;
/** How long the companion takes to settle into a new state. */
const SETTLING_MS = 1200;
/** Frame times jitter; a frame that is this early still counts as due. */
const LEEWAY_MS = 4;
/** Timers end a little late, so each rest is planned this much shorter. */
const HEAD_START_MS = 1;
/** A quiet state is drawn less often only while no joint moves farther than this between two frames, in units. */
const UNSEEN_STEP = 0.8;

/** The frame rates for a state, from the slowest. The full rate is a multiple of each. */
function ratesOf(state: AnimationState): readonly number[] {
  if (isSleepState(state)) return [5, 10, 15];
  if (state === "idle") return [10, 15, 20];
  return [isSustainedActivityState(state) ? LIVELY_RATE : FULL_RATE];
}

function framesPerSecond(state: AnimationState, speed: number): number {
  const rates = ratesOf(state);
  return rates.find((rate) => speed / rate <= UNSEEN_STEP) ?? rates.at(-1)!;
}

/** Decides how often the companion is drawn. While it only breathes, a few frames a second are enough. */
export class FramePacing {
  /** How fast the figure moved in the last frame, in units a second; infinite where that is unknown. */
  speed = Number.POSITIVE_INFINITY;

  #state: AnimationState | null = null;
  #changedAt = 0;
  #drawnAt = 0;

  /** Call when something other than the state has changed the picture. */
  wake(): void {
    this.#state = null;
  }

  /**
   * The time until which no frame of the display is needed, unless the state changes. A lively state never rests: the
   * timer that ends a rest is out of step with the display, so the figure would judder.
   */
  get restsUntil(): number {
    if (this.#state === null || this.#drawnAt - this.#changedAt <= SETTLING_MS) return 0;
    const rate = framesPerSecond(this.#state, this.speed);
    return rate < LIVELY_RATE ? this.#drawnAt + 1000 / rate - HEAD_START_MS : 0;
  }

  /** Whether to draw this frame of the display. A new state is drawn at once. */
  takeFrame(state: AnimationState, now: number): boolean {
    if (state !== this.#state) {
      this.#state = state;
      this.#changedAt = now;
    }
    const isSettled = now - this.#changedAt > SETTLING_MS;
    if (isSettled && now - this.#drawnAt < 1000 / framesPerSecond(state, this.speed) - LEEWAY_MS) return false;
    this.#drawnAt = now;
    return true;
  }
}
