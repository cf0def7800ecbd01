import type { BoneTransforms } from "../../rig/skeleton/skeleton";

/** Tells how fast a skeleton moves, from where its joints were one frame earlier. */
export class JointSpeed {
  #places: number[] = [];
  #measuredAt = Number.NEGATIVE_INFINITY;

  /** Call once for each frame. Returns the fastest joint's units a second; infinite without a frame to compare. */
  measure(joints: BoneTransforms, now: number): number {
    const places = this.#places;
    const isComparable = places.length === 2 * joints.size && now > this.#measuredAt;
    let farthest = 0;
    let at = 0;
    for (const [, , , , x, y] of joints.values()) {
      farthest = Math.max(farthest, Math.hypot(x - places[at]!, y - places[at + 1]!));
      places[at++] = x;
      places[at++] = y;
    }
    places.length = at;
    const speed = isComparable ? (1000 * farthest) / (now - this.#measuredAt) : Number.POSITIVE_INFINITY;
    this.#measuredAt = now;
    return speed;
  }
}
