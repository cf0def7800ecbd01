import type { AnimationState } from "../../rig/clips/clip";
import { smoothstep } from "../../shell/numbers";

const DURATION_MS = 360;
/** The share of its height by which a plush figure gives as it meets the floor, and then springs up. */
const GIVE = 0.085;
const SPRING = 0.025;

/** Lets a figure that was carried about land softly where it is put down. */
export class Touchdown {
  #isCarried = false;
  #at = Number.NEGATIVE_INFINITY;

  isRunning(now: number): boolean {
    return now - this.#at < DURATION_MS;
  }

  /** Call for every frame. Returns the figure's height in its usual ones; it is as much wider as it is lower. */
  heightAt(state: AnimationState, now: number): number {
    if (this.#isCarried && state === "idle") this.#at = now;
    this.#isCarried = state === "drag";
    if (state !== "idle") this.#at = Number.NEGATIVE_INFINITY;
    if (!this.isRunning(now)) return 1;
    const time = (now - this.#at) / DURATION_MS;
    const give = smoothstep(0, 0.28, time) * (1 - smoothstep(0.28, 0.62, time));
    const spring = smoothstep(0.5, 0.72, time) * (1 - smoothstep(0.72, 1, time));
    return 1 - GIVE * give + SPRING * spring;
  }
}
