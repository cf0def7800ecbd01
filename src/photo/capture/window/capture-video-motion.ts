/*
 * Seeks a video to one planned time after another, has a pose detected in each picture and hands
 * the collected samples to the clip builder. The steps run strictly in turn, because the one video
 * element can show only one time at once. An abort closes the session at once, and any error on
 * the way means that no clip is made.
 */
import type { VideoMocapCapture } from "../../../rig/document/rig-clip";
import { mean } from "../../../shell/mean";
import { MediaRefusal } from "../../media-refusal";
import { videoRefusalTexts } from "../../video-file-texts";
import { PoseInferenceSession } from "../../vision/window/pose-session";
import { seekVideoTo } from "../../window/video-frames";
import { type CaptureSettings, planSamples } from "../capture-settings";
import { buildMocapClip, type MocapClip, type MocapClipOptions } from "../mocap-clip";
import { LEAST_POSE_CONFIDENCE, type PoseSample } from "../pose-gaps";
import type { CaptureFigure } from "../retarget";

export interface MocapProgress extends Pick<VideoMocapCapture, "inferenceMode"> {
  completedFrames: number;
  totalFrames: number;
  detectedFrames: number;
}

interface CaptureOptions extends CaptureSettings, Pick<MocapClipOptions, "id" | "videoName" | "locale"> {
  signal: AbortSignal;
  onProgress(progress: MocapProgress): void;
}

/** Steps through a loaded video, which it leaves paused, and makes a clip of what the person in it does. */
export async function captureVideoMotion(
  video: HTMLVideoElement,
  figure: CaptureFigure,
  { signal, onProgress, ...options }: CaptureOptions,
): Promise<MocapClip> {
  // The duration is NaN until the metadata has loaded and infinite for a live stream; both are
  // refused before a session is opened.
  if (!Number.isFinite(video.duration) || video.duration <= 0) throw new MediaRefusal(videoRefusalTexts.noDuration);
  const { times, ...plan } = planSamples(video.duration * 1000, options.sampleRate);
  const samples: PoseSample[] = [];
  const inferenceTimes: number[] = [];
  const session = new PoseInferenceSession(options.modelVariant);
  const close = () => session.close();
  // After an abort `close` runs twice, here and in `finally`, so closing a closed session must do
  // no harm.
  signal.addEventListener("abort", close);
  try {
    video.pause();
    await session.initialize();
    for (const timeMs of times) {
      // At its very end a video has no frame.
      await seekVideoTo(video, Math.max(0, Math.min(timeMs, plan.durationMs - 1)) / 1000, signal);
      // Detection and sample get the planned time, not the clamped one: with a `durationMs` of
      // 2000, a time of 2000 is sought at 1.999 s but stays 2000.
      const { frame, inferenceMs } = await session.detect(video, timeMs);
      inferenceTimes.push(inferenceMs);
      // A weak pose is kept as null rather than left out, so that there is one sample for each
      // planned time.
      samples.push({ timeMs, frame: frame && frame.confidence >= LEAST_POSE_CONFIDENCE ? frame : null });
      const detectedFrames = samples.filter((sample) => sample.frame).length;
      onProgress({
        completedFrames: samples.length,
        totalFrames: times.length,
        detectedFrames,
        inferenceMode: session.mode,
      });
    }
  } finally {
    signal.removeEventListener("abort", close);
    close();
  }
  // The session is closed by now, so its `mode` has to stay readable after that.
  return buildMocapClip(samples, figure, {
    ...options,
    ...plan,
    videoAspect: video.videoWidth / video.videoHeight,
    inferenceMode: session.mode,
    averageInferenceMs: mean(inferenceTimes),
  });
}
