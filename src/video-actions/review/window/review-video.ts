import { takeVideoFrames } from "../../../photo/window/video-frames";
import { readPixels } from "../../../rig/window/read-pixels";
import type { UltraVideoActionTrim } from "../../records/video-action";
import {
  type ActionExpectation,
  type ActionVerdict,
  judgeActionSamples,
  SAMPLE_SIDE,
  sampleTimes,
} from "../action-review";
import { analyzeGreenScreenFrame } from "../green-frame-stats";

/** Decodes a few frames of a clip and judges them. It fails with a `MediaRefusal` when the clip can't be decoded. */
export async function reviewUltraVideoAction(
  videoUrl: string,
  trim: UltraVideoActionTrim,
  expected: ActionExpectation,
  signal: AbortSignal,
): Promise<ActionVerdict> {
  const frames = await takeVideoFrames(videoUrl, {
    timesOf: ({ duration }) => sampleTimes(trim, duration),
    maxSide: SAMPLE_SIDE,
    signal,
  });
  const samples = frames.map((frame) => analyzeGreenScreenFrame(readPixels(frame, frame)));
  return judgeActionSamples(samples, expected);
}
