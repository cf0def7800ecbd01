import type { BoneTransforms } from "../../rig/skeleton/skeleton";

/** Tells how fast a skeleton moves, from where its joints were one frame earlier. */
export class JointSpeed {
  #places: ArrayLike<number> = [];

  /** Call once for each frame. Returns the fastest joint's units a second; infinite without a frame to compare. */
  measure(joints: BoneTransforms, elapsedMs: number): number {
    const places: number[] = [];
    for (const [, , , , x, y] of joints.values()) places.push(x, y);
    return this.measurePlaces(places, elapsedMs);
  }

  /**
   * Like `measure`, for points given as x, y, x, y, … The array is kept until the next call, and must not change
   * before.
   */
  measurePlaces(places: ArrayLike<number>, elapsedMs: number): number {
    const before = this.#places;
    this.#places = places;
    if (before.length !== places.length || elapsedMs <= 0 || elapsedMs === Number.POSITIVE_INFINITY)
      return Number.POSITIVE_INFINITY;
    let farthest = 0;
    for (let at = 0; at < places.length; at += 2) {
      farthest = Math.max(farthest, Math.hypot(places[at]! - before[at]!, places[at + 1]! - before[at + 1]!));
    }
    return (1000 * farthest) / elapsedMs;
  }
}
