/*
 * Samples whole-picture clips along straight lines between keyframes, unlike the cubic curves of
 * the skeletal samplers. A caller that passes its own `frame` reuses one record, since every
 * channel is overwritten; otherwise each call creates a new one.
 */
import { lerp } from "../../shell/numbers";
import { findSegment, segmentFraction } from "./interpolation";
import { createKeyframeTransform, type TransformKeyframe } from "./transform-clip";

/**
 * Shared by all calls and only ever read.
 */
const NEUTRAL = createKeyframeTransform();

/** Writes the pose at `time` (0..1, already eased) into `frame` and returns it. No keyframes give the neutral pose. */
export function sampleTransform(
  keyframes: readonly TransformKeyframe[],
  time: number,
  frame = createKeyframeTransform(),
): TransformKeyframe {
  const segment = findSegment(keyframes, time);
  // An empty list falls back to `NEUTRAL` here, and past the last keyframe `end` equals `start`,
  // which holds that pose.
  const start = keyframes[segment] ?? NEUTRAL;
  const end = keyframes[segment + 1] ?? start;
  const fraction = segmentFraction(start, end, time);
  frame.time = time;
  frame.offsetX = lerp(start.offsetX, end.offsetX, fraction);
  frame.offsetY = lerp(start.offsetY, end.offsetY, fraction);
  frame.rotation = lerp(start.rotation, end.rotation, fraction);
  frame.scaleX = lerp(start.scaleX, end.scaleX, fraction);
  frame.scaleY = lerp(start.scaleY, end.scaleY, fraction);
  frame.skewX = lerp(start.skewX, end.skewX, fraction);
  frame.skewY = lerp(start.skewY, end.skewY, fraction);
  frame.opacity = lerp(start.opacity, end.opacity, fraction);
  return frame;
}
