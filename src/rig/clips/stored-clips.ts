// The clips that a rig document stores: the user's own actions.
import { clamp01 } from "../../shell/numbers";
import type { RigClip, RigKeyframe } from "../document/rig-clip";
import { looping, oneShot } from "./authoring";
import {
  type BonePose,
  clonePose,
  cloneSkeletalFrame,
  createBonePose,
  createSkeletalKeyframe,
  NEUTRAL_BONE_POSE,
  type SkeletalClip,
  type SkeletalKeyframe,
} from "./clip";
import { findSegment, monotoneCubic, segmentFraction } from "./interpolation";

type RigClipState = `rig:${string}`;

/** The state that plays a stored clip. */
export function rigClipState(clipId: string): RigClipState {
  return `rig:${clipId}`;
}

export function isRigClipState(state: string): state is RigClipState {
  return state.startsWith("rig:");
}

function keyframesByTime(clip: RigClip): RigKeyframe[] {
  return clip.keyframes.toSorted((a, b) => a.time - b.time);
}

/** The pose of a stored clip at a time 0..1, as fresh records that an editor may keep as a new keyframe. */
export function sampleClip(clip: RigClip, time: number): SkeletalKeyframe {
  const keyframes = keyframesByTime(clip);
  const clampedTime = clamp01(time);
  const segment = findSegment(keyframes, clampedTime);
  const start = keyframes[segment];
  if (!start) return createSkeletalKeyframe(0);
  const previous = keyframes[segment - 1] ?? start;
  const end = keyframes[segment + 1] ?? start;
  const next = keyframes[segment + 2] ?? end;
  const fraction = segmentFraction(start, end, clampedTime);

  const sample = (read: (keyframe: RigKeyframe) => number) =>
    monotoneCubic(
      read(previous),
      read(start),
      read(end),
      read(next),
      previous.time,
      start.time,
      end.time,
      next.time,
      fraction,
    );
  const sampleBone = (boneId: string) => {
    const channel = (name: keyof BonePose) => sample(({ poses }) => (poses[boneId] ?? NEUTRAL_BONE_POSE)[name]);
    return createBonePose(channel("rotation"), channel("offsetX"), channel("offsetY"));
  };
  const boneIds = Object.keys({ ...previous.poses, ...start.poses, ...end.poses, ...next.poses });
  return createSkeletalKeyframe(
    clampedTime,
    Object.fromEntries(boneIds.map((boneId) => [boneId, sampleBone(boneId)])),
    sample(({ globalOffsetX }) => globalOffsetX),
    sample(({ globalOffsetY }) => globalOffsetY),
    // Rounding must not produce an opacity that a document would be refused for.
    clamp01(sample(({ globalOpacity }) => globalOpacity)),
  );
}

export function rigClipToAnimation(clip: RigClip): SkeletalClip {
  const createClip = clip.loop ? looping : oneShot;
  return createClip(rigClipState(clip.id), clip.durationMs, keyframesByTime(clip).map(cloneSkeletalFrame));
}

export function cloneRigClips(clips: readonly RigClip[]): RigClip[] {
  return clips.map((clip) => ({
    ...clip,
    capture: clip.capture && { ...clip.capture, confidenceSamples: [...clip.capture.confidenceSamples] },
    keyframes: clip.keyframes.map((keyframe) => ({ ...keyframe, poses: clonePose(keyframe.poses) })),
  }));
}

/** An empty clip for the rig editor. `nowMs` and `random` (0..1) go into its ids. */
export function createCustomClip(name: string, nowMs: number, random: () => number): RigClip {
  const stamp = nowMs.toString(36);
  return {
    id: `clip-${stamp}-${random().toString(36).slice(2, 7)}`,
    name,
    durationMs: 1200,
    loop: false,
    source: "manual",
    capture: null,
    keyframes: [0, 1].map((time) => ({ id: `key-${stamp}-${time}`, ...createSkeletalKeyframe(time) })),
  };
}
