/*
 * Runs one table of keyframe lists through both skeletal samplers, so that they cannot drift
 * apart. They share the interpolation helpers but arrange the work differently: one lays the
 * channels out in rows beforehand and reuses its frame, the other sorts, clamps and builds new
 * records on each call.
 */
import { describe, expect, it } from "vitest";
import { key, pose } from "./authoring";
import type { SkeletalKeyframe } from "./clip";
import { ANIMATION_EASINGS } from "./easings";
import { SkeletalSampler } from "./skeletal-sampler";
import { storedClip } from "./stored-clip.fixture";
import { sampleClip } from "./stored-clips";

type Sample = (keyframes: SkeletalKeyframe[], time: number) => SkeletalKeyframe;

const SAMPLERS: [string, Sample][] = [
  ["the engine's sampler", (keyframes, time) => new SkeletalSampler(keyframes).sample(time)],
  ["sampleClip", (keyframes, time) => sampleClip(storedClip(keyframes), time)],
];

/** Keyframes from pairs of time and head rotation. */
const nodding = (...pairs: [number, number][]) => pairs.map(([time, head]) => key(time, pose({ head })));

describe.each(SAMPLERS)("%s", (_, sample) => {
  // In the first three rows a straight line would give 0.5 at time 0.25. The slopes 2 and 6 pull
  // the curve below it, to 0.375, and a level arrival lifts it to 0.625. In the third row the
  // slopes are 2 and 198, and the result 0.25 fits a tangent held to 6, three times the smaller
  // slope.
  it.each<[string, SkeletalKeyframe[], number, number]>([
    ["flows through a keyframe", nodding([0, 0], [0.5, 1], [1, 4]), 0.25, 0.375],
    ["arrives level at a turning point", nodding([0, 0], [0.5, 1], [1, 0]), 0.25, 0.625],
    ["caps a tangent that would overshoot", nodding([0, 0], [0.5, 1], [1, 100]), 0.25, 0.25],
    ["keeps a flat stretch flat", nodding([0, -5], [0.25, 1], [0.75, 1], [1, 9]), 0.6, 1],
    ["takes the first of two keyframes at one time", nodding([0, 0], [0.5, 1], [0.5, 7], [1, 7]), 0.5, 1],
    ["goes on from the second of them", nodding([0, 0], [0.5, 1], [0.5, 7], [1, 7]), 0.6, 7],
    ["survives a segment of no length", nodding([0, 2], [0, 3], [1, 3]), 0, 2],
    ["holds the start", nodding([0, 2], [1, 3]), -0.2, 2],
    ["holds the end", nodding([0, 2], [1, 3]), 1.7, 3],
    ["holds a single keyframe", nodding([0.3, 2]), 0.9, 2],
    ["counts a missing bone as neutral", [key(0), ...nodding([1, 2])], 0.5, 1],
  ])("%s", (_name, keyframes, time, rotation) => {
    expect(sample(keyframes, time).poses.head?.rotation).toBeCloseTo(rotation, 9);
  });

  it("keeps every channel apart", () => {
    const end = key(1, pose({ root: [2, 4, 6], head: [8, 10, 12] }), 14, 16, 0);
    // Halfway between two keyframes each channel is the plain mean, and opacity goes from 1 to 0.
    // The distinct numbers would expose swapped channels.
    expect(sample([key(0), end], 0.5)).toEqual(key(0.5, pose({ root: [1, 2, 3], head: [4, 5, 6] }), 7, 8, 0.5));
  });

  it("gives the rest pose for no keyframes", () => {
    expect(sample([], 0)).toEqual(key(0));
  });
});

it("sampleClip reads keyframes in the order of their times and leaves the clip as it is", () => {
  // Only `sampleClip` sorts; `SkeletalSampler` relies on ascending input. Sorting in place would
  // fail the last expectation.
  const clip = storedClip(nodding([1, 4], [0, 0], [0.5, 1]));
  expect(sampleClip(clip, 0.25).poses.head?.rotation).toBeCloseTo(0.375);
  expect(clip.keyframes.map(({ time }) => time)).toEqual([1, 0, 0.5]);
});

it.each([
  ["easeInOut", [0, 0.125, 0.5, 0.875, 1]],
  ["easeOut", [0, 0.4375, 0.75, 0.9375, 1]],
] as const)("%s at the quarters", (name, values) => {
  // Quarters are exact in binary, so these can be compared without a tolerance.
  expect([0, 0.25, 0.5, 0.75, 1].map(ANIMATION_EASINGS[name])).toEqual(values);
});
