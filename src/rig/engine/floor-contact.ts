import type { SkeletalPose } from "../clips/clip";
import type { ImageLayout } from "../skeleton/image-layout";
import type { BoneTransforms, Skeleton } from "../skeleton/skeleton";

const FOOT = /^(foot|toe)|Paw|Toe/;
const LIMB = /^(shin|hand|forearm|muzzle)|Knee/;
const TRUNK = /^(root|spine|chest|hip|thigh|arm|clavicle)|Leg/;

/** How much thicker than a foot the trunk is around its joints, as a fraction of the figure's height. */
const TRUNK_PADDING = 0.04;
/** A head's half width against the distance from its center to its top. */
const HEAD_ROUNDNESS = 0.65;
/** Pixels by which stuffing gives way, so that a landing still squashes. */
const GIVE = 3;

/** A joint that can rest on the floor; `padding` is the body around it, as a fraction of the figure's height. */
interface Support {
  boneId: string;
  padding: number;
}

/**
 * Keeps one skeleton from sinking through the floor that it stands on at rest. A clip lowers the figure by a fixed
 * number of pixels when it kneels or lies down, but how far down the floor is depends on the length of the legs.
 */
export class FloorContact {
  readonly #skeleton: Skeleton;
  readonly #supports: Support[] = [];
  /** Fraction of the height; null for a skeleton without feet, which swims or slithers. */
  readonly #floor: number | null;
  readonly #joints: BoneTransforms = new Map();

  constructor(skeleton: Skeleton) {
    this.#skeleton = skeleton;
    const { bones } = skeleton.getDefinition();
    const feet = bones.filter(({ id }) => FOOT.test(id));
    this.#floor = feet.length > 0 ? Math.max(...feet.map(({ bindY }) => bindY)) : null;

    for (const { id, bindY } of bones) {
      const padding = paddingOf(id, skeleton);
      // What is that low at rest already, such as a hedgehog's belly, must not lift the figure.
      const room = (this.#floor ?? 0) - bindY;
      if (padding !== null) this.#supports.push({ boneId: id, padding: Math.min(padding, room) });
    }
  }

  /** The vertical offset to draw the pose with: `offsetY` (a keyframe's), or less where the floor is in the way. */
  limitDrop(pose: SkeletalPose, layout: ImageLayout, offsetY: number): number {
    if (this.#floor === null) return offsetY;
    const joints = this.#skeleton.computeCurrentWorldTransforms(pose, layout, this.#joints);
    let lowest = Number.NEGATIVE_INFINITY;
    for (const { boneId, padding } of this.#supports) {
      const joint = joints.get(boneId);
      if (joint) lowest = Math.max(lowest, joint[5] + padding * layout.height);
    }
    return Math.min(offsetY, layout.y + this.#floor * layout.height + GIVE - lowest);
  }
}

/** Null for tails, hair, props and whatever else may hang lower than the floor. */
function paddingOf(boneId: string, skeleton: Skeleton): number | null {
  if (FOOT.test(boneId) || LIMB.test(boneId)) return 0;
  if (TRUNK.test(boneId)) return TRUNK_PADDING;
  const head = skeleton.getBone("head");
  const headTop = skeleton.getBone("headTop");
  return boneId === "head" && head && headTop ? HEAD_ROUNDNESS * (head.bindY - headTop.bindY) : null;
}
