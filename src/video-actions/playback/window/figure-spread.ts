import { takeVideoFrames } from "../../../photo/window/video-frames";
import { readPixels } from "../../../rig/window/read-pixels";
import { logFor } from "../../../shell/log";
import type { UltraVideoActionTrim } from "../../records/video-action";
import { sampleTimes } from "../../review/action-review";
import { analyzeGreenScreenFrame } from "../../review/green-frame-stats";

const log = logFor("video");

const SAMPLE_SIDE = 160;
/** For what the figure does between two samples. */
const MARGIN = 0.06;

const known = new Map<string, number>();

/** The share of a clip's width, around its middle, that its figure never leaves. A clip is looked through only once. */
export async function figureSpreadOf(src: string, trim: UltraVideoActionTrim, signal: AbortSignal): Promise<number> {
  const clip = [src, trim.startSeconds, trim.endSeconds].join(" ");
  const measured = known.get(clip);
  if (measured !== undefined) return measured;
  try {
    const frames = await takeVideoFrames(src, {
      timesOf: ({ duration }) => sampleTimes(trim, duration),
      maxSide: SAMPLE_SIDE,
      signal,
    });
    const reaches = frames.map((frame) => {
      const { bounds } = analyzeGreenScreenFrame(readPixels(frame, frame));
      return bounds ? Math.max(0.5 - bounds.x, bounds.x + bounds.width - 0.5) : 0;
    });
    const spread = Math.min(1, 2 * Math.max(...reaches) + MARGIN);
    known.set(clip, spread);
    return spread;
  } catch (error) {
    if (!signal.aborted) log.warn("A video is shown whole, since its figure was not found:", error);
    return 1;
  }
}
