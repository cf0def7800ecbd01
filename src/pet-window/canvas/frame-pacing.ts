import { isSustainedActivityState } from "../../rig/clips/activity-states";
import type { AnimationState } from "../../rig/clips/clip";
import { clamp } from "../../shell/numbers";
import { isSleepState } from "../figure/stance";

const FULL_RATE = 60;
/** The slowest rate at which a figure is seen to move all the time. */
const LIVELY_RATE = 30;
/** How long the companion takes to settle into a new state. */
const SETTLING_MS = 1200;
/** Frame times jitter; a frame that is this early still counts as due. */
const LEEWAY_MS = 4;

/** The slowest and the fastest frame rate of a state in which the companion has settled. */
export function ratesOf(state: AnimationState): readonly [slowest: number, fastest: number] {
  if (isSleepState(state)) return [1.6, 15];
  if (state === "idle") return [5, 20];
  if (state === "walk") return [10, FULL_RATE];
  const rate = isSustainedActivityState(state) ? LIVELY_RATE : FULL_RATE;
  return [rate, rate];
}

/** Decides when the companion is drawn. While it is left alone, that is only when its picture changes. */
export class FramePacing {
  /** When the picture will differ visibly from the last frame. */
  changesAt = 0;

  #state: AnimationState | null = null;
  #changedAt = 0;
  #drawnAt = 0;

  /** Call when something other than the state has changed the picture. */
  wake(): void {
    this.#state = null;
  }

  /**
   * The time until which no frame of the display is needed, unless the state changes. A lively figure never rests: the
   * timer that ends a rest is out of step with the display, so the figure would judder.
   */
  get restsUntil(): number {
    const pause = this.#pause;
    return pause > 1000 / LIVELY_RATE ? this.#drawnAt + pause : 0;
  }

  /** Whether to draw this frame of the display. A new state is drawn at once. */
  takeFrame(state: AnimationState, now: number): boolean {
    if (state !== this.#state) {
      this.#state = state;
      this.#changedAt = now;
    } else if (now - this.#drawnAt < this.#pause - LEEWAY_MS) return false;
    this.#drawnAt = now;
    return true;
  }

  /** From the last frame to the next. */
  get #pause(): number {
    if (this.#state === null) return 0;
    const [slowest, fastest] = ratesOf(this.#state);
    const isSettled = this.#drawnAt - this.#changedAt > SETTLING_MS;
    return clamp(this.changesAt - this.#drawnAt, isSettled ? 1000 / fastest : 0, 1000 / slowest);
  }
}
