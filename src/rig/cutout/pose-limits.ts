import { clamp } from "../../shell/numbers";
import { type BonePose, createBonePose, type SkeletalPose } from "../clips/clip";

/** Scales the bones' rotations and then holds them within ±limit radians. */
export type RotationLimit = readonly [boneIds: readonly string[], scale: number, limit: number];

export const within = (value: number, limit: number) => clamp(value, -limit, limit);

/** Limits a pose step by step without touching it; `result` is the pose itself when no step changed anything. */
export class PoseLimiter {
  readonly #original: SkeletalPose;
  result: SkeletalPose;

  constructor(pose: SkeletalPose) {
    this.#original = pose;
    this.result = pose;
  }

  /** Offsets are scaled and limited too, in pixels. Bones without a pose are skipped. */
  limit([boneIds, scale, limit]: RotationLimit, offsetScale = 1, offsetLimit = Number.POSITIVE_INFINITY): void {
    for (const boneId of boneIds) {
      const own = this.result[boneId];
      if (!own) continue;
      const offsetX = within(own.offsetX * offsetScale, offsetLimit);
      const offsetY = within(own.offsetY * offsetScale, offsetLimit);
      this.#set(boneId, own, createBonePose(within(own.rotation * scale, limit), offsetX, offsetY));
    }
  }

  /** Holds the sum of a chain's rotations within ±limit by turning its last bone back. */
  limitChain(chain: readonly string[], limit: number): void {
    const lastId = chain.at(-1)!;
    const last = this.result[lastId];
    const total = chain.reduce((sum, boneId) => sum + (this.result[boneId]?.rotation ?? 0), 0);
    const excess = total - within(total, limit);
    if (last && Math.abs(excess) >= 1e-9) this.#set(lastId, last, { ...last, rotation: last.rotation - excess });
  }

  #set(boneId: string, before: BonePose, after: BonePose): void {
    if (before.rotation === after.rotation && before.offsetX === after.offsetX && before.offsetY === after.offsetY)
      return;
    if (this.result === this.#original) this.result = { ...this.#original };
    this.result[boneId] = after;
  }
}
