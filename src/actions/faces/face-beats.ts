import { smoothstep } from "../../shell/numbers";
import type { ActionCue } from "./cues";
import type { FaceMood } from "./face-mood";

/** From that progress of an action on: the look on the face (null for its own), and what is drawn beside it. */
export type FaceBeat = readonly [from: number, mood: FaceMood | null, cue?: ActionCue];

/** The beats of one action in their order. The first begins at 0. */
export type FacePlay = readonly FaceBeat[];

export const beats = (...play: FaceBeat[]): FacePlay => play;

export interface ShownCue {
  type: ActionCue;
  /** Milliseconds on the cue's own clock. */
  time: number;
  /** 0..1, as it comes and goes. */
  strength: number;
}

const CUE_FADE_MS = 90;
const SYLLABLE_MS = 115;

/** Uneven, with a rest for breath: a mouth that only opens and shuts is chewing. */
const SYLLABLES = [0, 2, 1, 0, 3, 2, 0, 1, 2, 2, 3, 1, 0, 2];
const SPEECH: readonly FaceMood[] = [
  { mouth: "mouth-open" },
  { mouth: "mouth-o" },
  { mouth: "mouth-soft-smile" },
  { brows: "raised", mouth: "mouth-laugh" },
];

/** The beats of a mouth that talks between two progresses of an action that takes about `durationMs`. */
export function speaking(from: number, to: number, durationMs: number, cue?: ActionCue): FaceBeat[] {
  const count = Math.round(((to - from) * durationMs) / SYLLABLE_MS);
  return Array.from({ length: count }, (_, index) => [
    from + ((to - from) * index) / count,
    SPEECH[SYLLABLES[index % SYLLABLES.length]!]!,
    cue,
  ]);
}

const beatIndexAt = (play: FacePlay, progress: number) =>
  Math.max(
    0,
    play.findLastIndex(([from]) => from <= progress),
  );

export const moodInPlay = (play: FacePlay, progress: number) => play[beatIndexAt(play, progress)]![1];

/** Beats that follow each other with the same cue show it without a break. */
export function cueInPlay(play: FacePlay, progress: number, durationMs: number): ShownCue | null {
  const index = beatIndexAt(play, progress);
  const type = play[index]![2];
  if (!type) return null;
  const [from] = play[play.findLastIndex((beat, at) => at < index && beat[2] !== type) + 1]!;
  const [to] = play.find((beat, at) => at > index && beat[2] !== type) ?? [1];
  const time = (progress - from) * durationMs;
  return { type, time, strength: smoothstep(0, CUE_FADE_MS, Math.min(time, (to - progress) * durationMs)) };
}
