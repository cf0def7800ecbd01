/*
 * Checks the way from pose samples to a finished clip without a video or a model. The rig's own
 * skeleton is posed by known angles and its joints are turned into landmarks, so a clip built from
 * them must give the same angles back. Further cases cover gaps, refusals, smoothing and the plan
 * of sample times.
 */
import { describe, expect, it } from "vitest";
import { createBonePose, createSkeletalKeyframe } from "../../rig/clips/clip";
import { sampleClip } from "../../rig/clips/stored-clips";
import { isValidRigClip } from "../../rig/document/rig-clip";
import { boneIdsOf } from "../../rig/skeleton/definition";
import { DEFAULT_HUMAN_RIG_SKELETON as SKELETON } from "../../rig/skeleton/presets";
import { Skeleton } from "../../rig/skeleton/skeleton";
import { radians } from "../../shell/numbers";
import type { VideoPoseFrame } from "../vision/pose";
import { planSamples } from "./capture-settings";
import { captureTexts } from "./capture-texts";
import { buildMocapClip, type MocapClipOptions, smoothKeyframes } from "./mocap-clip";
import { fillPoseGaps, type PoseSample } from "./pose-gaps";

const FIGURE = { skeleton: SKELETON, aspect: 2 / 3 };
/**
 * No smoothing and a motion scale of 1 leave the angles as they were filmed, so they can be
 * compared directly.
 */
const OPTIONS: MocapClipOptions = {
  id: "mocap-1",
  locale: "en",
  videoName: "dance.final.mp4",
  durationMs: 1000,
  videoAspect: 16 / 9,
  sampleRate: 10,
  smoothing: 0,
  motionScale: 1,
  modelVariant: "full",
  inferenceMode: "worker-cpu",
  averageInferenceMs: 20,
  maxGap: 4,
};

/** The landmarks of the subject's own left, by the bone at whose joint they lie. */
const JOINTS = { arm: 11, forearm: 13, hand: 15, hip: 23, shin: 25, foot: 27 };

/** The rig's own figure in a wide video, with some bones turned by so many degrees. */
function filmed(turns: Record<string, number> = {}, facesAway = false): VideoPoseFrame {
  const pose = Object.fromEntries(Object.entries(turns).map(([id, angle]) => [id, createBonePose(radians(angle))]));
  // The figure stands in a box of 600 by 900, which is FIGURE's aspect of 2 / 3, in the middle of
  // a picture of 1600 by 900.
  const frames = new Skeleton(SKELETON).computeCurrentWorldTransforms(pose, { x: 500, y: 0, width: 600, height: 900 });
  const landmarks = Array.from({ length: 33 }, () => ({ x: 0, y: 0, visibility: 0 }));
  for (const [name, index] of Object.entries(JOINTS)) {
    // Someone who faces the camera has their own left on the picture's right, so the left
    // landmarks come from the R bones. From behind, the sides agree.
    for (const [shift, side] of (facesAway ? ["L", "R"] : ["R", "L"]).entries()) {
      // The last two entries of the transform are the joint's position. Dividing it by width and
      // height separately squeezes the figure, which the clip must undo by the video's aspect.
      const [, , , , x, y] = frames.get(name + side)!;
      landmarks[index + shift] = { x: x / 1600, y: y / 900, visibility: 1 };
    }
  }
  return { landmarks, confidence: 0.9 };
}

/** One sample for each letter: "x" has the pose and "." has none. */
const samplesOf = (pattern: string, frame = filmed()): PoseSample[] =>
  [...pattern].map((letter, index) => ({
    timeMs: (1000 * index) / (pattern.length - 1),
    frame: letter === "x" ? frame : null,
  }));

describe("a captured clip", () => {
  it.each([
    ["at rest", {}, false],
    ["with one arm raised and bent", { armL: 80, forearmL: 40 }, false],
    ["from behind", { armR: -60 }, true],
    ["with a hand beyond the top of its circle", { armL: 150, forearmL: 60 }, false],
  ])("turns the same arms by the same angles, whatever the video's shape: %s", (_, turns, facesAway) => {
    // The five samples lie 250 ms apart, so the one at 0.5 is far from both fades and shows the
    // full angles.
    const clip = buildMocapClip(samplesOf("xxxxx", filmed(turns, facesAway)), FIGURE, OPTIONS);
    const { poses } = sampleClip(clip, 0.5);
    for (const id of ["armL", "forearmL", "armR", "forearmR", "spineLow"]) {
      expect(poses[id]?.rotation, id).toBeCloseTo(radians(Reflect.get(turns, id) ?? 0));
    }
    expect(poses.handL).toBeUndefined();
  });

  it("is a valid clip that fades out of the rest pose and back, and counts its frames", () => {
    // These are 26 samples, 40 ms apart. The gap of two is bridged, while the gap of five exceeds
    // the maxGap of 4 and is dropped with the leading empty one: 18 + 2 + 6.
    const samples = samplesOf(`.${"x".repeat(10)}..xxx.....xxxxx`, filmed({ armL: 80 }));
    const clip = buildMocapClip(samples, FIGURE, OPTIONS);
    expect(isValidRigClip(clip, boneIdsOf(SKELETON))).toBe(true);
    expect(clip.name).toBe("Capture · dance.final");
    expect(clip.capture).toMatchObject({ detectedFrameCount: 18, interpolatedFrameCount: 2, droppedFrameCount: 6 });
    // The first pose lies at 0.04, halfway through the fade of 0.08, so 80 degrees become 40.
    const angles = [0, 0.04, 0.2, 1].map((time) => sampleClip(clip, time).poses.armL?.rotation ?? 0);
    expect(angles).toEqual([0, 40, 80, 0].map((angle) => expect.closeTo(radians(angle))));
  });

  // Each case passes the checks that come before its own. Cutting the landmarks at 23 takes the
  // hips away, but leaves two frames.
  it.each([
    ["tooFewPoses", samplesOf("..x.."), 1000],
    ["tooShort", samplesOf("xx"), 90],
    ["noPelvis", samplesOf("xx", { confidence: 1, landmarks: filmed().landmarks.slice(0, 23) }), 1000],
  ] as const)("is refused as %s", (reason, samples, durationMs) => {
    expect(() => buildMocapClip(samples, FIGURE, { ...OPTIONS, durationMs })).toThrow(captureTexts[reason].en);
  });
});

// Three empty samples are just as many as the limit of 3 allows.
it("bridges a gap by blending the poses around it", () => {
  const at = (x: number) => ({ confidence: x, landmarks: [{ x, y: 0 }] });
  const { frames } = fillPoseGaps(
    [at(0), null, null, null, at(1)].map((frame, timeMs) => ({ timeMs, frame })),
    3,
  );
  expect(frames.map(({ landmarks }) => landmarks[0]!.x)).toEqual([0, 0.25, 0.5, 0.75, 1]);
});

it("smooths a jerk away without moving it in time", () => {
  const jerk = [0, 0, 0, 1, 0, 0, 0].map((rotation, index) =>
    createSkeletalKeyframe(index / 6, { armL: createBonePose(rotation) }),
  );
  // At 0.68 each pass goes about 0.44 of the way. The first lowers the peak to 0.44, and the
  // second, run backwards, to about 0.29 at the same index.
  const angles = smoothKeyframes(jerk, 0.68).map(({ poses }) => poses.armL!.rotation);
  expect(Math.max(...angles)).toBe(angles[3]);
  expect(angles[3]).toBeLessThan(0.35);
});

// The second case is cut to 30 seconds and 15 a second: 450 steps and one more sample. The third
// is raised to 4 a second, and its gap to the least of 2.
it.each([
  [12_300, 10, 124, 4],
  [45_000, 20, 451, 5],
  [1000, 3.7, 5, 2],
])("samples %i ms at %f a second %i times", (videoMs, rate, count, maxGap) => {
  const plan = planSamples(videoMs, rate);
  expect([plan.times.length, plan.maxGap, plan.times.at(-1)]).toEqual([count, maxGap, Math.min(videoMs, 30_000)]);
});
