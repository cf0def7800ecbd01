// Finds barks in the microphone's signal. A frame holds unsigned 8-bit samples, of which 128 is silence.
import { mean } from "../../../shell/mean";
import type { DuelAction } from "../rules/duel-state";

export const FRAME_SAMPLES = 2048;

const SILENCE = 128;
/** Smaller swings are hiss, and don't count as crossings of zero. */
const HISS = 2;
const CALIBRATION_MS = 3000;
/** A shorter gap is part of the sound. */
const GAP_MS = 95;

export function frameRms(frame: Uint8Array): number {
  return Math.sqrt(frame.reduce((sum, sample) => sum + ((sample - SILENCE) / SILENCE) ** 2, 0) / frame.length);
}

/**
 * In Hz, from the crossings of zero; 0 for what is no voice. It measures from the first crossing to the last: over the
 * whole frame, the silence around a bark would pass for a pitch that rises and falls.
 */
export function estimatePitch(frame: Uint8Array, sampleRate: number): number {
  let [side, crossings, first, last] = [0, 0, 0, 0];
  frame.forEach((sample, index) => {
    const now = Math.abs(sample - SILENCE) > HISS ? Math.sign(sample - SILENCE) : side;
    if (now * side < 0) {
      if (crossings++ === 0) first = index;
      last = index;
    }
    side = now;
  });
  const pitch = ((crossings - 1) * sampleRate) / (2 * (last - first));
  return pitch >= 70 && pitch <= 1000 ? pitch : 0;
}

export interface Bark {
  durationMs: number;
  /** One for each loud frame that had one. */
  pitches: number[];
}

export function classifyBark({ durationMs, pitches }: Bark): DuelAction {
  const start = mean(pitches.slice(0, Math.ceil(pitches.length / 3)));
  const end = mean(pitches.slice(Math.floor((2 * pitches.length) / 3)));
  if (durationMs >= 430) return "jump";
  if (end > start * 1.09) return "move-left";
  if (end < start * 0.91) return "move-right";
  return durationMs >= 240 && start > 0 && mean(pitches) < 145 ? "defend" : "attack";
}

export interface Hearing {
  /** 1 is the loudness from which a sound counts. */
  loudness: number;
  /** The sound that has just ended. */
  bark: Bark | null;
}

/** Learns the room's noise for the length of the countdown, and cuts what is louder into barks. */
export class BarkDetector {
  readonly #sampleRate: number;
  #calibratedAtMs: number | undefined;
  readonly #roomLevels: number[] = [];
  #sound: { startMs: number; lastLoudMs: number; pitches: number[] } | null = null;

  constructor(sampleRate: number) {
    this.#sampleRate = sampleRate;
  }

  hear(frame: Uint8Array, nowMs: number): Hearing {
    const level = frameRms(frame);
    this.#calibratedAtMs ??= nowMs + CALIBRATION_MS;
    if (nowMs < this.#calibratedAtMs) {
      this.#roomLevels.push(level);
      this.#roomLevels.sort((a, b) => a - b);
    }
    // The median: an eager bark during the countdown must not pass for the room and leave the game deaf.
    const noiseFloor = this.#roomLevels[this.#roomLevels.length >> 1]!;
    const loudness = level / Math.max(0.018, noiseFloor * 2.15);

    if (loudness >= 1) {
      this.#sound ??= { startMs: nowMs, lastLoudMs: nowMs, pitches: [] };
      this.#sound.lastLoudMs = nowMs;
      const pitch = estimatePitch(frame, this.#sampleRate);
      if (pitch > 0) this.#sound.pitches.push(pitch);
    } else if (this.#sound && nowMs - this.#sound.lastLoudMs >= GAP_MS) {
      const { startMs, lastLoudMs, pitches } = this.#sound;
      this.#sound = null;
      return { loudness, bark: { durationMs: lastLoudMs - startMs, pitches } };
    }
    return { loudness, bark: null };
  }
}
