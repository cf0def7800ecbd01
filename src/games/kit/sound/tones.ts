export type Waveform = "sine" | "triangle" | "square" | "sawtooth" | "noise";

export interface Tone {
  /** From the start of its sound. */
  delayMs: number;
  durationMs: number;
  /** The pitch glides from `fromHz` to `toHz`. Noise is filtered away above this pitch. */
  fromHz: number;
  toHz: number;
  /**
   * At its peak; 0.02 to 0.05 is the games' usual loudness. Noise loses most of its own to the filter, and small
   * speakers swallow what lies below 250 Hz: a thump also needs something higher to be heard on them.
   */
  gain: number;
  wave: Waveform;
}

export function tone(
  delayMs: number,
  durationMs: number,
  fromHz: number,
  toHz: number,
  gain = 0.035,
  wave: Waveform = "sine",
): Tone {
  return { delayMs, durationMs, fromHz, toHz, gain, wave };
}
