import { key, looping } from "../authoring";
import type { AnimationState, SkeletalClip, SkeletalPose } from "../clip";
import { seatedPose } from "./activity-poses";

/** A keyframe that has no time yet. */
export interface PosedFrame {
  pose: SkeletalPose;
  offsetX: number;
  offsetY: number;
}

export function posedFrame(pose: SkeletalPose, offsetX = 0, offsetY = 0): PosedFrame {
  return { pose, offsetX, offsetY };
}

const FOUR_BEATS = [0, 0.24, 0.5, 0.76, 1];
const TENTHS = Array.from({ length: 11 }, (_, index) => index / 10);

/** One frame for each time but the last, which repeats the first frame. */
function closedLoop(name: AnimationState, duration: number, times: number[], frames: PosedFrame[]): SkeletalClip {
  const keyframes = times.map((time, index) => {
    const { pose, offsetX, offsetY } = frames[index % frames.length]!;
    return key(time, pose, offsetX, offsetY);
  });
  return looping(name, duration, keyframes);
}

export function buildFourBeatLoop(
  name: AnimationState,
  duration: number,
  frames: [PosedFrame, PosedFrame, PosedFrame, PosedFrame],
): SkeletalClip {
  return closedLoop(name, duration, FOUR_BEATS, frames);
}

export function buildTenFrameLoop(name: AnimationState, duration: number, frames: PosedFrame[]): SkeletalClip {
  if (frames.length !== 10) throw new Error(`${name} must contain exactly ten authored frames`);
  return closedLoop(name, duration, TENTHS, frames);
}

interface SeatedTravel {
  leftArm: number;
  rightArm: number;
  lean?: number;
  sway?: number;
  /** How far the hands shift against each other with the sway. */
  armShift?: number;
}

/** Uneven on purpose: a vehicle does not rock like a pendulum. */
const TRAVEL_ROCKING = [0, 0.35, 0.7, 1, 0.62, 0.18, -0.28, -0.72, -1, -0.46];

export function buildSeatedTravelLoop(name: AnimationState, duration: number, travel: SeatedTravel): SkeletalClip {
  const { leftArm, rightArm, lean = 0.08, sway = 0.18, armShift = 0.06 } = travel;
  const frames = TRAVEL_ROCKING.map((rock) => {
    const jolt = Math.abs(rock);
    const seated = seatedPose(rock * sway, leftArm + rock * armShift, rightArm - rock * armShift, lean + 0.012 * jolt);
    return posedFrame(seated, 1.6 * rock, -1.6 * jolt);
  });
  return buildTenFrameLoop(name, duration, frames);
}
