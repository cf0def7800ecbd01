// What the three tabletop games have in common: the user makes a move, then timed phases play it out.
import type { AiDifficultyProfile } from "../host/session/ai-difficulty";
import type { GameSettlement } from "../kit/game-props";
import { nextXorshift } from "../kit/seeded-random";
import type { TabletopCue } from "../kit/sound/cues";

export type Side = "player" | "pet";

/** How long the timed phases take. It never changes who wins. */
export interface Pace {
  reducedMotion: boolean;
  /** 1, or more to watch the phases in slow motion. */
  timelineScale: number;
}

export const NORMAL_PACE: Pace = { reducedMotion: false, timelineScale: 1 };

export interface TabletopStep<State> {
  state: State;
  cues: readonly TabletopCue[];
}

export interface TabletopRules<State, Move> {
  create(seed: number, profile: AiDifficultyProfile): State;
  /** A move that is not allowed now changes nothing. */
  play(state: State, move: Move, pace: Pace): TabletopStep<State>;
  elapse(state: State, elapsedMs: number, pace: Pace): TabletopStep<State>;
  /** Whether a timed phase is running, so that `elapse` has something to do. */
  isBusy(state: State): boolean;
  /** Null until the match is decided. */
  settlement(state: State): GameSettlement | null;
}

export const silently = <State>(state: State): TabletopStep<State> => ({ state, cues: [] });

export function scalePhaseDuration(normalMs: number, reducedMs: number, pace: Pace): number {
  return pace.reducedMotion ? reducedMs : normalMs * pace.timelineScale;
}

/** Returns the generator's next state and a whole number from 0 up to, but not including, `maximum`. */
export function drawTabletopRandom(state: number, maximum: number): { seed: number; value: number } {
  if (!Number.isInteger(maximum) || maximum <= 0) throw new Error("maximum must be a positive integer");
  const seed = nextXorshift(state);
  return { seed, value: seed % maximum };
}
