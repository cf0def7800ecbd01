import { smoothstep } from "../../shell/numbers";
import { SUSTAINED_SCENE_MOTION_PROFILES } from "./motion-profiles";
import {
  getSustainedActivityPresentation,
  type SustainedActivity,
  type SustainedActivityRenderMode,
} from "./sustained-activity";

/** Milliseconds of the animation-frame clock. */
export interface SustainedActivityTiming {
  startedAt: number;
  timestamp: number;
  reducedMotion?: boolean;
}

/** What the canvas applies to the character for one frame. */
export interface SustainedActivityCharacterFrame {
  characterScale: number;
  offsetX: number;
  offsetY: number;
  alpha: number;
}

export const activityElapsedMs = ({ startedAt, timestamp }: SustainedActivityTiming) =>
  Math.max(0, timestamp - startedAt);

/** How far, 0..1, the hold picture has faded in over the entry picture. */
export function holdRevealProgress(activity: SustainedActivity, timing: SustainedActivityTiming): number {
  return smoothstep(0.48, 0.9, activityElapsedMs(timing) / activity.entryDurationMs);
}

/** The step that the scene's cue shows. Under reduced motion it stays on the middle one. */
export function getSustainedActivitySceneFrameIndex(
  activity: SustainedActivity,
  timing: SustainedActivityTiming,
): number {
  const { frameCount, durationMs } = SUSTAINED_SCENE_MOTION_PROFILES[activity.state];
  if (timing.reducedMotion) return Math.floor(frameCount / 2);
  return Math.floor(((activityElapsedMs(timing) % durationMs) * frameCount) / durationMs);
}

/** The character arrives a little small and low, and settles into its place while it fades in. */
export function getSustainedActivityCharacterFrame(
  activity: SustainedActivity,
  timing: SustainedActivityTiming,
  mode: SustainedActivityRenderMode = "default",
): SustainedActivityCharacterFrame {
  const placement = getSustainedActivityPresentation(activity, mode);
  const appear = smoothstep(0, Math.min(720, 0.34 * activity.entryDurationMs), activityElapsedMs(timing));
  const reveal = holdRevealProgress(activity, timing);
  const settle = timing.reducedMotion ? 0 : 1 - appear;
  const visible = placement.revealWithHold ? smoothstep(0.02, 0.74, reveal) : appear;
  const hidden = placement.fadeBehindScene ? smoothstep(0.08, 0.86, reveal) : 0;
  return {
    characterScale: placement.characterScale * (1 - 0.035 * settle),
    offsetX: placement.offsetX,
    offsetY: placement.offsetY + 8 * settle,
    alpha: visible * (1 - hidden),
  };
}
