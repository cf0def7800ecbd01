/*
 * Holds the state of one match and connects the rules to frames, moves and sounds. Moves and
 * elapsed time both go through the rules and come back as a step, whose state is stored before its
 * cues are played. The state lives twice: in a ref, from which the next step is computed, and in
 * React state, from which the screen is drawn.
 */
import { useRef, useState } from "react";
import { getAiDifficultyProfile } from "../../host/session/ai-difficulty";
import type { DesktopGameProps, GameSettlement } from "../../kit/game-props";
import { matchSeed } from "../../kit/match-seed";
import { useFrameLoop } from "../../kit/window/use-frame-loop";
import { useGamePause } from "../../kit/window/use-game-pause";
import { type TabletopAudioHandle, useTabletopAudio } from "../../kit/window/use-tabletop-audio";
import type { Pace, TabletopRules, TabletopStep } from "../tabletop-rules";
import { usePace } from "./use-pace";

export interface TabletopControls {
  pace: Pace;
  audio: TabletopAudioHandle;
  paused: boolean;
  setPaused(paused: boolean): void;
  /** Begins another match, with other dice and other whims of the pet's. */
  restart(): void;
  settlement: GameSettlement | null;
}

export interface TabletopMatch<State, Move> extends TabletopControls {
  state: State;
  play(move: Move): void;
}

/** Runs a game's rules with their sounds. */
export function useTabletopMatch<State, Move>(
  rules: TabletopRules<State, Move>,
  { sessionSeed, aiDifficulty }: DesktopGameProps,
): TabletopMatch<State, Move> {
  // Numbers the matches of this session, so each restart asks for a seed with a new index.
  const restarts = useRef(0);
  const create = (index: number) => rules.create(matchSeed(sessionSeed, index), getAiDifficultyProfile(aiDifficulty));
  // Passed as a function, so that the first match is created once and not at every render.
  const [state, showState] = useState(() => create(0));
  // A frame and a key press may both come before the next render.
  const latest = useRef(state);
  const pace = usePace();
  const audio = useTabletopAudio(pace.reducedMotion);
  const settlement = rules.settlement(state);
  const [paused, setPaused] = useGamePause(settlement === null);

  // Both copies must change together, or the next step would start from an outdated state.
  const adopt = (next: State) => {
    latest.current = next;
    showState(next);
  };
  const advance = ({ state: next, cues }: TabletopStep<State>) => {
    adopt(next);
    for (const cue of cues) audio.play(cue);
  };
  const restart = () => {
    audio.stopAll();
    // Counts up before use, because index 0 went to the first match.
    adopt(create(++restarts.current));
    setPaused(false);
  };

  // Frames are needed only while a timed phase runs. While the game waits for a move or is paused,
  // the loop is off.
  useFrameLoop((elapsedMs) => advance(rules.elapse(latest.current, elapsedMs, pace)), rules.isBusy(state) && !paused);

  const play = (move: Move) => {
    // A move made during a pause is dropped, not kept for later.
    if (!paused) advance(rules.play(latest.current, move, pace));
  };
  return { state, pace, audio, paused, setPaused, restart, settlement, play };
}
