/*
 * Turns the poses found in a video into a keyframed clip for a rig. Short gaps are filled first,
 * then each remaining frame becomes a keyframe with bone rotations and an offset of the whole
 * figure, faded towards both ends. Smoothing runs over these keyframes with a rest pose at either
 * end, and the rests are set anew afterwards. A video that can't give a clip is refused with a
 * MediaRefusal before any keyframe is made.
 */
import { createBonePose, createSkeletalKeyframe, type SkeletalKeyframe } from "../../rig/clips/clip";
import type { RigClip, VideoMocapCapture } from "../../rig/document/rig-clip";
import { wrapAngle } from "../../rig/skeleton/affine";
import type { Point } from "../../shell/geometry";
import type { DesktopLocale } from "../../shell/locale";
import { mean } from "../../shell/mean";
import { clamp, clamp01, lerp } from "../../shell/numbers";
import { translate } from "../../shell/texts";
import { MediaRefusal } from "../media-refusal";
import type { CaptureSettings } from "./capture-settings";
import { captureTexts } from "./capture-texts";
import { fillPoseGaps, type MocapFrame, type PoseSample } from "./pose-gaps";
import { type CaptureFigure, pelvisOf, type Retargeting, resolveMocapSides, retargetPose } from "./retarget";

/** The share of the clip over which it comes out of the rest pose, and goes back into it. */
const NEUTRAL_BLEND = 0.08;
/** Pixels that the figure travels when the person crosses the whole video, and the most that it ever does. */
const TRAVEL = { gain: 180, most: 48 };
const LEAST_DURATION_MS = 100;

export interface MocapClipOptions
  extends CaptureSettings,
    Pick<VideoMocapCapture, "videoName" | "inferenceMode" | "averageInferenceMs"> {
  id: string;
  /** The language of the clip's name. */
  locale: DesktopLocale;
  /**
   * Sample times are divided by this, so it must span the same stretch of video as they do.
   */
  durationMs: number;
  videoAspect: number;
  /**
   * Counted in samples, not in milliseconds.
   */
  maxGap: number;
}

export type MocapClip = RigClip & { capture: VideoMocapCapture };

function keyframeOf(
  { timeMs, landmarks }: MocapFrame,
  retargeting: Retargeting,
  start: Point,
  durationMs: number,
): SkeletalKeyframe {
  const time = clamp01(timeMs / durationMs);
  // Grows from 0 to 1 over the first 0.08 of the clip and falls likewise at its end: 0.5 at a time
  // of 0.04 or 0.96.
  const fade = clamp01(Math.min(time, 1 - time) / NEUTRAL_BLEND);
  const poses = Array.from(retargetPose(landmarks, retargeting), ([boneId, rotation]) => [
    boneId,
    createBonePose(rotation * fade),
  ]);
  // A frame without a visible pelvis counts as standing at the start, so it has no offset.
  const pelvis = pelvisOf(landmarks) ?? start;
  // At a motion scale of 0.85, a tenth of the video's width gives 15.3 pixels, and the limit of 48
  // is reached at about 0.31.
  const travel = (share: number) =>
    clamp(share * TRAVEL.gain * retargeting.motionScale * fade, -TRAVEL.most, TRAVEL.most);
  return createSkeletalKeyframe(
    time,
    Object.fromEntries(poses),
    travel(pelvis.x - start.x),
    travel(pelvis.y - start.y),
  );
}

/** Lets each keyframe trail the one before it, and then the one after it, so that the movement is not delayed. */
export function smoothKeyframes(
  keyframes: readonly SkeletalKeyframe[],
  smoothing: number,
): readonly SkeletalKeyframe[] {
  if (keyframes.length < 3 || smoothing <= 0) return keyframes;
  // The share of the way to its own pose that a keyframe goes in one pass: 0.44 for a smoothing of
  // 0.68, and 0.18 for 1.
  const follow = clamp(1 - smoothing * 0.82, 0.12, 1);
  // A bone may be missing from some keyframes. It counts as unturned there, so that it eases in
  // and out instead of jumping.
  const boneIds = [...new Set(keyframes.flatMap(({ poses }) => Object.keys(poses)))];
  const trail = (before: SkeletalKeyframe, own: SkeletalKeyframe) => {
    const poses = boneIds.map((boneId) => {
      const from = before.poses[boneId]?.rotation ?? 0;
      // The wrapped difference is scaled, not the angle itself, so the result carries on from the
      // previous angle.
      return [boneId, createBonePose(from + wrapAngle((own.poses[boneId]?.rotation ?? 0) - from) * follow)];
    });
    const offset = (axis: "globalOffsetX" | "globalOffsetY") => lerp(before[axis], own[axis], follow);
    return createSkeletalKeyframe(
      own.time,
      Object.fromEntries(poses),
      offset("globalOffsetX"),
      offset("globalOffsetY"),
    );
  };
  // The first keyframe of a pass has none before it and trails itself, which leaves it unchanged.
  // Each pass returns its list reversed, so the second runs from the end and restores the time
  // order.
  const passAndReverse = (list: readonly SkeletalKeyframe[]) => {
    const passed: SkeletalKeyframe[] = [];
    for (const keyframe of list) passed.push(trail(passed.at(-1) ?? keyframe, keyframe));
    return passed.reverse();
  };
  return passAndReverse(passAndReverse(keyframes));
}

function nameAfter(videoName: string, locale: DesktopLocale): string {
  // Only the last extension goes: "dance.final.mp4" becomes "dance.final", while ".mp4" leaves
  // nothing and gets the unnamed text.
  const video = videoName.replace(/\.[^.]+$/, "").trim() || translate(locale, captureTexts.unnamed);
  return translate(locale, captureTexts.name, { video }).slice(0, 128);
}

/** Makes a clip for the figure out of a video's samples, in time order. It begins and ends in the rest pose. */
export function buildMocapClip(
  samples: readonly PoseSample[],
  figure: CaptureFigure,
  options: MocapClipOptions,
): MocapClip {
  const { id, durationMs, videoAspect, videoName, sampleRate, smoothing, motionScale, modelVariant, inferenceMode } =
    options;
  // This comes first, and also keeps a duration of zero from becoming a divisor in keyframeOf.
  if (durationMs < LEAST_DURATION_MS) throw new MediaRefusal(captureTexts.tooShort);
  const { frames, ...counts } = fillPoseGaps(samples, options.maxGap);
  if (frames.length < 2) throw new MediaRefusal(captureTexts.tooFewPoses);
  // Travel is measured from the first frame that is kept, which need not be the first sample.
  const start = pelvisOf(frames[0]!.landmarks);
  if (!start) throw new MediaRefusal(captureTexts.noPelvis);

  // The sides are settled once from all frames and hold for the whole clip.
  const retargeting = { figure, videoAspect, motionScale, sides: resolveMocapSides(frames) };
  // Frames at the very ends, or beyond the duration, would share their time with a rest keyframe.
  const inner = frames
    .map((frame) => keyframeOf(frame, retargeting, start, durationMs))
    .filter(({ time }) => time > 0 && time < 1 - 1e-9);
  const betweenRests = (keyframes: readonly SkeletalKeyframe[]) => [
    createSkeletalKeyframe(0),
    ...keyframes,
    createSkeletalKeyframe(1),
  ];
  // The rests take part in the smoothing, so the movement eases towards them. The passes may bend
  // the last one, so both are cut off and replaced by fresh ones.
  const keyframes = betweenRests(smoothKeyframes(betweenRests(inner), smoothing).slice(1, -1));
  // The average confidence covers the frames left after filling gaps, while confidenceSamples
  // keeps one entry per sample, with 0 where no pose was found.
  return {
    id,
    name: nameAfter(videoName, options.locale),
    durationMs: Math.round(durationMs),
    loop: false,
    source: "video-mocap",
    capture: {
      videoName: videoName.slice(0, 260),
      sampleRate,
      smoothing,
      motionScale,
      modelVariant,
      inferenceMode,
      sampledFrameCount: samples.length,
      ...counts,
      averageConfidence: clamp01(mean(frames.map(({ confidence }) => confidence))),
      averageInferenceMs: Math.min(60_000, options.averageInferenceMs),
      confidenceSamples: samples.map(({ frame }) => clamp01(frame?.confidence ?? 0)),
    },
    keyframes: keyframes.map((keyframe, index) => ({ id: `${id}-${index}`, ...keyframe })),
  };
}
