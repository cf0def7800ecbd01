import { clamp, smoothstep, TAU } from "../../../src/shell/numbers";
import { apply } from "../../felt/matrix";
import type { Vec } from "../../felt/points";
import type { Build } from "../figure/build";
import { arm, blendPoses, both, type Dangle, type Pose } from "../figure/pose";
import { placeSkeleton } from "../figure/skeleton";

export const FRAME_COUNT = 12;
const LAST_FRAME = FRAME_COUNT - 1;

/** How one doll carries itself. */
export interface Bearing {
  /** What a key pose changes. */
  rest: Pose;
  /** Where a move starts and ends. */
  standing: Pose;
  /** A factor on steps and bounces. Poses grow with the legs, but long legs step more daintily. */
  stride: number;
}

/** The pose at a time from 0 to 1. */
export type Move = (time: number, bearing: Bearing) => Pose;

/** One swing in a cycle, from 1 to -1 and back. What hangs gets a larger delay towards its tip. */
export const swing = (time: number, delay = 0) => Math.cos((time - delay) * TAU);

/** A move through key poses, given by frame number. Without a first or last key it starts or ends standing. */
export function keyed(keys: Readonly<Record<number, Partial<Pose>>>): Move {
  return (time, { rest, standing }) => {
    const all: Record<number, Partial<Pose>> = { 0: standing, [LAST_FRAME]: standing, ...keys };
    const frames = Object.keys(all).map(Number);
    const now = clamp(time, 0, 1) * LAST_FRAME;
    const to = frames.find((frame) => frame > 0 && frame >= now)!;
    const from = frames[frames.indexOf(to) - 1]!;
    return blendPoses({ ...rest, ...all[from] }, { ...rest, ...all[to] }, smoothstep(from, to, now));
  };
}

/** How a doll comes to rest, by frame number: it sinks into its knees, and rises a little too far. */
export const SETTLING = {
  9: { hips: [0, 7], squash: 0.965, arms: both(arm(46, 34)) },
  10: { hips: [0, 1], squash: 1.005, arms: both(arm(32, 20)) },
} satisfies Record<number, Partial<Pose>>;

/** Goes from standing into a cycle, through `turns` rounds of it, and back. */
export const forAWhile =
  (cycle: Move, turns: number): Move =>
  (time, bearing) => {
    const involvement = smoothstep(0, 0.16, time) * (1 - smoothstep(0.84, 1, time));
    return blendPoses(bearing.standing, cycle((time * turns) % 1, bearing), involvement);
  };

/** The move's frames, with hair, scarf, hem and hat trailing behind what the body has just done. */
export function framesOf(move: Move, loop: boolean, build: Build, bearing: Bearing): Pose[] {
  const frameTime = 1 / (loop ? FRAME_COUNT : LAST_FRAME);
  const poseAt = (frame: number) => move(loop ? (frame * frameTime + 1) % 1 : Math.max(0, frame * frameTime), bearing);
  const travel = (space: "head" | "trunk", place: Vec, frame: number): Vec => {
    const [now, before] = [frame, frame - 1].map((at) => apply(placeSkeleton(build, poseAt(at))[space], place));
    return [clamp(now![0] - before![0], -14, 14), clamp(now![1] - before![1], -14, 14)];
  };

  return Array.from({ length: FRAME_COUNT }, (_, frame) => {
    const pose = poseAt(frame);
    const [headX, headY] = travel("head", [0, 0], frame - 0.4);
    const [hipsX, hipsY] = travel("trunk", [0, 0], frame - 0.3);
    const trailing = (swings: Dangle): Dangle => {
      const link = (index: 0 | 1 | 2) =>
        swings[index] + travel("trunk", [0, build.neck], frame - 0.3 - index * 0.5)[0] * (0.9 + index * 0.5);
      return [link(0), link(1), link(2)];
    };
    return {
      ...pose,
      hairSway: [pose.hairSway[0] - headX * 0.7, pose.hairSway[1] - headY * 0.6],
      hatLift: pose.hatLift + Math.max(0, headY) * 0.35,
      hemSwing: pose.hemSwing - hipsX * 0.5,
      hemFlare: pose.hemFlare + Math.max(0, hipsY) * 0.008,
      scarf: trailing(pose.scarf),
      scarfBack: trailing(pose.scarfBack),
    };
  });
}
