import { isSustainedActivityState } from "../../rig/clips/activity-states";
import type { AnimationState } from "../../rig/clips/clip";
import { isSleepState } from "../figure/stance";

/** By then the companion has settled into a new state. */
const SETTLING_MS = 1200;
/** Frame times jitter; a frame that is this early still counts as due. */
const LEEWAY_MS = 4;

function framesPerSecond(state: AnimationState): number {
  if (isSleepState(state)) return 15;
  if (state === "idle") return 20;
  return isSustainedActivityState(state) ? 30 : 60;
}

/** A companion spends most of its day breathing quietly, which needs only a few frames a second. */
export class FramePacing {
  #state: AnimationState | null = null;
  #changedAt = 0;
  #drawnAt = 0;

  /** Call when something other than the state has changed the picture. */
  wake(): void {
    this.#state = null;
  }

  /** Whether to draw this frame of the display. A new state is drawn at once. */
  takeFrame(state: AnimationState, now: number): boolean {
    if (state !== this.#state) {
      this.#state = state;
      this.#changedAt = now;
    }
    const isSettled = now - this.#changedAt > SETTLING_MS;
    if (isSettled && now - this.#drawnAt < 1000 / framesPerSecond(state) - LEEWAY_MS) return false;
    this.#drawnAt = now;
    return true;
  }
}
