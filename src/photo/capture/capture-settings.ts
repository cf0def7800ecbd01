import { clamp } from "../../shell/numbers";
import type { PoseModelVariant } from "../vision/pose";

export interface CaptureSettings {
  /** Samples a second. */
  sampleRate: number;
  /** 0..1. */
  smoothing: number;
  /** The gain of every angle. */
  motionScale: number;
  modelVariant: PoseModelVariant;
}

export const DEFAULT_CAPTURE_SETTINGS: CaptureSettings = {
  sampleRate: 10,
  smoothing: 0.68,
  motionScale: 0.85,
  modelVariant: "full",
};

/** At the highest rate this gives 451 samples, within what a clip may have of keyframes. */
export const MAX_CAPTURE_MS = 30_000;

/** When a video of that length is sampled, and over how many samples without a pose a movement is carried on. */
export function planSamples(videoMs: number, wantedRate: number) {
  const durationMs = Math.min(videoMs, MAX_CAPTURE_MS);
  const sampleRate = Math.round(clamp(wantedRate, 4, 15));
  const count = Math.floor((durationMs * sampleRate) / 1000) + 1;
  const times = Array.from({ length: count }, (_, index) => (durationMs * index) / Math.max(1, count - 1));
  return { durationMs, sampleRate, times, maxGap: Math.max(2, Math.round(sampleRate * 0.35)) };
}
