/*
 * Turns timed samples, some of them without a pose, into frames that each have one. A single pass
 * collects the empty samples since the last pose; when the next pose comes, a short enough gap is
 * filled by linear blending between the two. Longer gaps, and those at either end, yield no
 * frames. The samples have to come in order of time, since only the last frame pushed is looked
 * back at.
 */
import { lerp } from "../../shell/numbers";
import type { VideoPoseFrame } from "../vision/pose";

/** A pose that the model is less sure of counts as none. */
export const LEAST_POSE_CONFIDENCE = 0.35;

export interface MocapFrame extends VideoPoseFrame {
  timeMs: number;
}

export interface PoseSample {
  timeMs: number;
  frame: VideoPoseFrame | null;
}

/**
 * Landmarks are paired by index, so `after` needs at least as many as `before`, in the same order.
 */
function blend(before: VideoPoseFrame, after: VideoPoseFrame, share: number): VideoPoseFrame {
  // An undefined score counts as 1: halfway between none and 0.5 lies 0.75.
  const mix = (from = 1, to = 1) => lerp(from, to, share);
  return {
    confidence: mix(before.confidence, after.confidence),
    landmarks: before.landmarks.map(({ x, y, visibility, presence }, index) => {
      const to = after.landmarks[index]!;
      return {
        x: mix(x, to.x),
        y: mix(y, to.y),
        visibility: mix(visibility, to.visibility),
        presence: mix(presence, to.presence),
      };
    }),
  };
}

/** Bridges up to `maxGap` samples without a pose between two that have one; any others are dropped. */
export function fillPoseGaps(samples: readonly PoseSample[], maxGap: number) {
  const frames: MocapFrame[] = [];
  let gap: PoseSample[] = [];
  for (const sample of samples) {
    const { timeMs, frame } = sample;
    if (!frame) {
      gap.push(sample);
      continue;
    }
    const before = frames.at(-1);
    if (before && gap.length <= maxGap) {
      // Shares follow the count of samples, not their times: two missed samples get 1/3 and 2/3.
      frames.push(
        ...gap.map((missed, index) => ({
          ...blend(before, frame, (index + 1) / (gap.length + 1)),
          timeMs: missed.timeMs,
        })),
      );
    }
    frames.push({ ...frame, timeMs });
    // Emptied even when the gap was not bridged, or its samples would count towards the next one.
    gap = [];
  }
  const detectedFrameCount = samples.filter(({ frame }) => frame).length;
  return {
    frames,
    detectedFrameCount,
    interpolatedFrameCount: frames.length - detectedFrameCount,
    droppedFrameCount: samples.length - frames.length,
  };
}
