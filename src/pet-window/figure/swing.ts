import type { SkeletalPose } from "../../rig/clips/clip";
import { SpringBones } from "../../rig/springs/spring-bones";
import type { Puppet } from "./puppet";

const FIRST_STEP_SECONDS = 1 / 60;
const SHORTEST_STEP_SECONDS = 1 / 240;
/** After a longer pause, the springs start again from rest. */
const LONGEST_PAUSE_MS = 1000;

/** The lag of hair, ears and cloth on one figure. Two figures drawn from the same puppet swing independently. */
export class Swing {
  #puppet: Puppet | null = null;
  #springs = new SpringBones();

  /** Returns the pose with the lag. Call once for each frame. */
  apply(puppet: Puppet, pose: SkeletalPose, elapsedMs: number): SkeletalPose {
    const startsAnew = puppet !== this.#puppet || elapsedMs > LONGEST_PAUSE_MS;
    if (startsAnew) this.#springs = puppet.createSprings();
    this.#puppet = puppet;
    this.#springs.update(startsAnew ? FIRST_STEP_SECONDS : Math.max(SHORTEST_STEP_SECONDS, elapsedMs / 1000), pose);
    return this.#springs.apply(pose);
  }
}
