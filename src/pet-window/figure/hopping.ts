import { createBonePose, type SkeletalKeyframe } from "../../rig/clips/clip";
import { lerp } from "../../shell/numbers";

/** Logical units and radians. */
const LEAP_HEIGHT = 13;
const LEAN = 0.09;
const SETTLING_MS = 60;

export interface Leaps {
  /** How many have been made: whole numbers are the moments on the ground. */
  count: number;
  /** -1 to the left, 1 to the right. */
  direction: number;
}

/**
 * A figure that faces the viewer has no stride to the side. While the window moves, it leaps and leans that way, so
 * that its feet are never dragged over the ground.
 */
export class Hopping {
  #lift = 0;
  #lean = 0;

  /** Without `leaps`, the figure comes back down. */
  apply(keyframe: SkeletalKeyframe, leaps: Leaps | null, elapsedMs: number): SkeletalKeyframe {
    const amount = 1 - Math.exp(-elapsedMs / SETTLING_MS);
    const flight = (leaps?.count ?? 0) % 1;
    this.#lift = leaps ? 4 * LEAP_HEIGHT * flight * (1 - flight) : lerp(this.#lift, 0, amount);
    this.#lean = lerp(this.#lean, LEAN * (leaps?.direction ?? 0), amount);
    if (this.#lift < 0.01 && Math.abs(this.#lean) < 0.0001) return keyframe;

    const root = keyframe.poses.root ?? createBonePose();
    return {
      ...keyframe,
      poses: { ...keyframe.poses, root: { ...root, rotation: root.rotation + this.#lean } },
      globalOffsetY: keyframe.globalOffsetY - this.#lift,
    };
  }
}
