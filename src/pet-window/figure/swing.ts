import type { SkeletalPose } from "../../rig/clips/clip";
import { SpringBones } from "../../rig/springs/spring-bones";
import type { Puppet } from "./puppet";

const FIRST_STEP_SECONDS = 1 / 60;
const SHORTEST_STEP_SECONDS = 1 / 240;
/** After a longer pause the figure was drawn some other way, and the old swing means nothing. */
const LONGEST_PAUSE_MS = 250;

/** The lag of hair, ears and cloth on one figure. Two that are drawn from the same puppet swing each in its own way. */
export class Swing {
  #puppet: Puppet | null = null;
  #springs = new SpringBones();
  #swungAt = Number.NEGATIVE_INFINITY;

  /** The pose with the lag. Call it once for each frame. */
  apply(puppet: Puppet, pose: SkeletalPose, now: number): SkeletalPose {
    const pause = now - this.#swungAt;
    const startsAnew = puppet !== this.#puppet || pause > LONGEST_PAUSE_MS;
    if (startsAnew) this.#springs = puppet.createSprings();
    this.#puppet = puppet;
    this.#swungAt = now;
    this.#springs.update(startsAnew ? FIRST_STEP_SECONDS : Math.max(SHORTEST_STEP_SECONDS, pause / 1000), pose);
    return this.#springs.apply(pose);
  }
}
