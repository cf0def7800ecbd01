import { lerp } from "../../shell/numbers";
import {
  type BonePose,
  createBonePose,
  createSkeletalKeyframe,
  NEUTRAL_BONE_POSE,
  type SkeletalKeyframe,
} from "./clip";
import { findSegment, monotoneCubic, segmentFraction } from "./interpolation";

// A keyframe is laid out as one row of channels: the two global offsets, then rotation, x and y of each bone.
const GLOBAL_CHANNELS = 2;
const BONE_CHANNELS = 3;

/** Samples one list of keyframes, in ascending time, without allocating. */
export class SkeletalSampler {
  /** The last sample. It names every bone that any keyframe poses and is overwritten by the next one. */
  readonly frame = createSkeletalKeyframe(0);
  readonly #keyframes: readonly SkeletalKeyframe[];
  readonly #bones: BonePose[] = [];
  readonly #rows: Float64Array[];
  readonly #sampled: Float64Array;

  constructor(keyframes: readonly SkeletalKeyframe[]) {
    this.#keyframes = keyframes.length > 0 ? keyframes : [createSkeletalKeyframe(0)];
    const boneIds = [...new Set(keyframes.flatMap(({ poses }) => Object.keys(poses)))];
    for (const boneId of boneIds) {
      const bone = createBonePose();
      this.frame.poses[boneId] = bone;
      this.#bones.push(bone);
    }
    this.#rows = this.#keyframes.map((keyframe) => channelsOf(keyframe, boneIds));
    this.#sampled = new Float64Array(GLOBAL_CHANNELS + BONE_CHANNELS * boneIds.length);
  }

  /** Writes the pose at `time` (0..1, already eased) into `frame` and returns it. */
  sample(time: number): SkeletalKeyframe {
    const keyframes = this.#keyframes;
    const start = findSegment(keyframes, time);
    const end = Math.min(start + 1, keyframes.length - 1);
    const fraction = segmentFraction(keyframes[start]!, keyframes[end]!, time);
    this.#sampleChannels(start, end, fraction);

    const sampled = this.#sampled;
    const frame = this.frame;
    frame.time = time;
    frame.globalOffsetX = sampled[0]!;
    frame.globalOffsetY = sampled[1]!;
    frame.globalOpacity = lerp(keyframes[start]!.globalOpacity, keyframes[end]!.globalOpacity, fraction);
    for (let index = 0; index < this.#bones.length; index++) {
      const bone = this.#bones[index]!;
      const channel = GLOBAL_CHANNELS + BONE_CHANNELS * index;
      bone.rotation = sampled[channel]!;
      bone.offsetX = sampled[channel + 1]!;
      bone.offsetY = sampled[channel + 2]!;
    }
    return frame;
  }

  #sampleChannels(start: number, end: number, fraction: number): void {
    const keyframes = this.#keyframes;
    const rows = this.#rows;
    const previous = Math.max(0, start - 1);
    const next = Math.min(end + 1, keyframes.length - 1);
    for (let channel = 0; channel < this.#sampled.length; channel++) {
      this.#sampled[channel] = monotoneCubic(
        rows[previous]![channel]!,
        rows[start]![channel]!,
        rows[end]![channel]!,
        rows[next]![channel]!,
        keyframes[previous]!.time,
        keyframes[start]!.time,
        keyframes[end]!.time,
        keyframes[next]!.time,
        fraction,
      );
    }
  }
}

function channelsOf(keyframe: SkeletalKeyframe, boneIds: readonly string[]): Float64Array {
  const boneChannels = boneIds.flatMap((boneId) => {
    const { rotation, offsetX, offsetY } = keyframe.poses[boneId] ?? NEUTRAL_BONE_POSE;
    return [rotation, offsetX, offsetY];
  });
  return Float64Array.of(keyframe.globalOffsetX, keyframe.globalOffsetY, ...boneChannels);
}
