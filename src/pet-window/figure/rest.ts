/** How long the hair and the cloth of a figure on its skeleton swing on after anything else. */
const SWINGING_MS = 1200;

/** The part of a loop that is seen as one picture. */
export interface LoopPart {
  /** What goes round and round: a clip or a sprite action. */
  loop: object;
  isMirrored: boolean;
  /** Whether the picture is the same in each pass only after a while. */
  swings: boolean;
  durationMs: number;
  /** 0..1 of the loop, like the two below. */
  progress: number;
  from: number;
  to: number;
}

/** One picture of a resting figure, which comes back with each pass of its loop. */
export interface RestingPage {
  /** What the picture depends on. */
  shows: readonly unknown[];
  /** Where in the loop the picture begins, and when. */
  progress: number;
  beganAt: number;
  endsAt: number;
}

/** The picture of a clip that is shown in `rate` pictures a second. */
export function clipPart(clip: { duration: number }, progress: number, rate: number): LoopPart {
  const count = Math.ceil((clip.duration * rate) / 1000);
  const index = Math.floor(progress * count);
  const part = { from: index / count, to: (index + 1) / count, progress };
  return { ...part, loop: clip, durationMs: clip.duration, isMirrored: false, swings: true };
}

/** Knows since when a figure has done nothing but play one loop. */
export class Rest {
  #loop: object | null = null;
  #since = 0;

  /** Call for every frame, with null for a figure that does anything else. */
  pageOf(part: LoopPart | null, now: number): RestingPage | null {
    if (part?.loop !== this.#loop) this.#since = now;
    this.#loop = part?.loop ?? null;
    if (!part || (part.swings && now - this.#since < SWINGING_MS)) return null;
    const { loop, isMirrored, durationMs, progress, from, to } = part;
    const beganAt = now - (progress - from) * durationMs;
    return { shows: [loop, isMirrored, from], progress: from, beganAt, endsAt: beganAt + (to - from) * durationMs };
  }
}
