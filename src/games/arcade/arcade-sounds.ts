import { type Tone, tone } from "../kit/sound/tones";

/** A pentatonic scale: whatever order its notes come in, they make a tune. */
const SCALE_HZ = [392, 440, 523, 587, 659, 784, 880, 1047];

const noteAt = (share: number) => SCALE_HZ[Math.min(SCALE_HZ.length - 1, Math.floor(share * SCALE_HZ.length))]!;

/** `share`, from 0 to 1, raises the pitch: of the way to the top, for instance. */
export const boing = (share: number): Tone[] => [
  tone(0, 150, noteAt(share) / 2, noteAt(share), 0.04),
  tone(0, 50, 900, 300, 0.02, "noise"),
];
export const chime = (share: number): Tone[] => [
  tone(0, 90, noteAt(share), noteAt(share), 0.034, "triangle"),
  tone(60, 170, noteAt(share) * 1.5, noteAt(share) * 1.5, 0.028),
];

export const PLOP: Tone[] = [tone(0, 170, 420, 130, 0.04), tone(30, 220, 2200, 500, 0.03, "noise")];
export const HOP: Tone[] = [tone(0, 80, 260, 400, 0.028, "triangle")];
export const THUMP: Tone[] = [tone(0, 110, 300, 150, 0.05), tone(0, 45, 1500, 600, 0.03, "noise")];
export const RUSTLE: Tone[] = [tone(0, 130, 1200, 400, 0.13, "noise")];
