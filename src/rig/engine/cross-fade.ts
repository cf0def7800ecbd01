import { lerp } from "../../shell/numbers";
import {
  type BonePose,
  cloneSkeletalFrame,
  createBonePose,
  createSkeletalKeyframe,
  type SkeletalKeyframe,
} from "../clips/clip";

/** "root-only" takes every other bone's new pose at once, as a body does that keels over in one piece. */
export type FadeScope = "all-bones" | "root-only";

interface FadingBone {
  from: BonePose;
  to: BonePose;
  blended: BonePose;
}

/** Blends from a pose that stands still into the running samples of a clip, without allocating. */
export class CrossFade {
  readonly #from: SkeletalKeyframe;
  readonly #to: SkeletalKeyframe;
  readonly #blended = createSkeletalKeyframe(0);
  readonly #bones: FadingBone[] = [];

  /** `from` is copied. `to` is a sampler's own frame, which is read anew for every blend. */
  constructor(from: SkeletalKeyframe, to: SkeletalKeyframe, scope: FadeScope) {
    this.#from = cloneSkeletalFrame(from);
    this.#to = to;
    for (const boneId of Object.keys({ ...from.poses, ...to.poses })) {
      const target = to.poses[boneId] ?? createBonePose();
      const fades = scope === "all-bones" || boneId === "root";
      const source = fades ? (this.#from.poses[boneId] ?? createBonePose()) : target;
      const blended = createBonePose();
      this.#blended.poses[boneId] = blended;
      this.#bones.push({ from: source, to: target, blended });
    }
  }

  /** A `weight` of 0 gives the old pose and 1 the new. The next blend overwrites the result. */
  blend(weight: number): SkeletalKeyframe {
    for (const { from, to, blended } of this.#bones) {
      blended.rotation = lerp(from.rotation, to.rotation, weight);
      blended.offsetX = lerp(from.offsetX, to.offsetX, weight);
      blended.offsetY = lerp(from.offsetY, to.offsetY, weight);
    }
    const frame = this.#blended;
    frame.time = this.#to.time;
    frame.globalOffsetX = lerp(this.#from.globalOffsetX, this.#to.globalOffsetX, weight);
    frame.globalOffsetY = lerp(this.#from.globalOffsetY, this.#to.globalOffsetY, weight);
    frame.globalOpacity = lerp(this.#from.globalOpacity, this.#to.globalOpacity, weight);
    return frame;
  }
}
