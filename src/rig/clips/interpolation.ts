import { clamp01, smoothstep } from "../../shell/numbers";

const SHORTEST_SPAN = 1e-6;
const FLAT_SLOPE = 1e-8;

/**
 * One channel's value at `fraction` (0..1) of the way from the start to the end keyframe. The curve leans on the two
 * neighboring keyframes, so that motion flows through a keyframe, yet never leaves the range from `start` to `end`.
 */
export function monotoneCubic(
  previous: number,
  start: number,
  end: number,
  next: number,
  previousTime: number,
  startTime: number,
  endTime: number,
  nextTime: number,
  fraction: number,
): number {
  const span = Math.max(SHORTEST_SPAN, endTime - startTime);
  const secant = (end - start) / span;
  const startTangent = monotoneTangent(end - previous, endTime - previousTime, secant);
  const endTangent = monotoneTangent(next - start, nextTime - startTime, secant);
  const rest = 1 - fraction;
  const eased = smoothstep(0, 1, fraction);
  return start + (end - start) * eased + span * fraction * rest * (startTangent * rest - endTangent * fraction);
}

/** The slope across a keyframe, level where it opposes the segment's and never steep enough to overshoot. */
function monotoneTangent(rise: number, run: number, secant: number): number {
  const tangent = run > SHORTEST_SPAN ? rise / run : secant;
  if (Math.abs(secant) < FLAT_SLOPE || tangent * secant <= 0) return 0;
  return Math.abs(tangent) > 3 * Math.abs(secant) ? 3 * secant : tangent;
}

interface Timed {
  readonly time: number;
}

/** The index of the keyframe that starts the first segment holding `time`; outside the keyframes, the nearest one. */
export function findSegment(keyframes: readonly Timed[], time: number): number {
  let index = 0;
  while (index < keyframes.length - 2 && keyframes[index + 1]!.time < time) index++;
  return index;
}

/** How far, 0..1, `time` lies from one keyframe to the next; 0 when they share their time. */
export function segmentFraction(start: Timed, end: Timed, time: number): number {
  const span = end.time - start.time;
  return span > 0 ? clamp01((time - start.time) / span) : 0;
}
