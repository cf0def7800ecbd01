/*
 * Owns the match shown in the window and drives it frame by frame. Hand input and the voice hook
 * both act on the same match object, which is changed in place; each frame then runs it, plays
 * tones for its events and sets the marks. The loop stands still while the match is paused or
 * finished. A restart swaps in a new match without reopening the microphone.
 */
import { useEffect, useState } from "react";
import { getAiDifficultyProfile } from "../../host/session/ai-difficulty";
import type { PlayerId } from "../../host/session/participants";
import type { DesktopGameProps } from "../../kit/game-props";
import { useFrameLoop } from "../../kit/window/use-frame-loop";
import { useGamePause } from "../../kit/window/use-game-pause";
import { useKeyPresses } from "../../kit/window/use-key-presses";
import type { TabletopAudioHandle } from "../../kit/window/use-tabletop-audio";
import { DuelRival } from "../bark-duel-ai";
import { DUEL_LABELS } from "../bark-duel-phrases";
import { COUNTDOWN_TICK, soundOf } from "../bark-duel-sounds";
import { DuelMatch } from "../duel-match";
import { playerName } from "../notices";
import type { BarkDuelCharacterId } from "../rules/characters";
import { type BarkDuelState, createBarkDuelState, DUEL_ACTIONS, type DuelAction } from "../rules/duel-state";
import { type StageMark, updateMarks } from "../stage-marks";
import { isMicrophoneWithheld } from "./microphone";
import { useDuelVoice } from "./use-duel-voice";

export type ChosenBreeds = Readonly<Record<PlayerId, BarkDuelCharacterId>>;

/**
 * Codes of physical keys, not typed letters. The voice map drops the "Key" to show them.
 */
export const DUEL_KEYS: Readonly<Record<DuelAction, string>> = {
  attack: "Space",
  defend: "KeyS",
  "move-left": "KeyA",
  "move-right": "KeyD",
  jump: "KeyW",
  combo: "KeyE",
  skill: "KeyQ",
};

/**
 * Rounds up, so 2001 to 3000 ms all show 3, and 0 comes only when the countdown has run out.
 */
export const countdownNumber = ({ countdownMs }: BarkDuelState) => Math.ceil(countdownMs / 1000);

/** Without a question, a microphone has nearly always opened by then. */
const QUESTION_AFTER_MS = 1000;

const OUTCOME_CUES = { win: "match-win", loss: "match-loss", draw: "round-draw" } as const;

/** Runs matches between two breeds, by keys and by voice. */
export function useDuel(
  { participants, aiDifficulty }: DesktopGameProps,
  breeds: ChosenBreeds,
  audio: TabletopAudioHandle,
) {
  const player = playerName(participants[0].character.displayName);
  // Reads the props of the current render, so a restart takes up breeds or a difficulty changed
  // since the last match.
  const newMatch = (status: string) =>
    new DuelMatch({
      state: createBarkDuelState(breeds.p1, breeds.p2),
      playerName: player,
      rival: new DuelRival(getAiDifficultyProfile(aiDifficulty), Math.random),
      status,
    });
  // The function form builds the first match and its rival once, not on every render.
  const [match, setMatch] = useState(() => newMatch(DUEL_LABELS.calibrating));
  // Set in every frame, which is what shows the match's new state.
  const [marks, setMarks] = useState<StageMark[]>([]);
  const isRunning = match.state.phase !== "finished";
  const [paused, setPaused] = useGamePause(isRunning);
  const voice = useDuelVoice(match, paused);

  // Firefox's question leaves the focus here, and the match would go on behind it.
  const isAwaited = voice.status === "idle";
  useEffect(() => {
    if (!isAwaited) return;
    // Without the focus the match is paused already, and Firefox would tell only when the user is back.
    const pauseIfAsked = async () => document.hasFocus() && (await isMicrophoneWithheld()) && setPaused(true);
    // Once the microphone opens or fails, the status leaves "idle" and the cleanup clears this
    // timer, so a quick answer leads to no check at all.
    const timer = setTimeout(pauseIfAsked, QUESTION_AFTER_MS);
    return () => clearTimeout(timer);
  }, [isAwaited, setPaused]);

  useFrameLoop((frameMs) => {
    // Must be read before the frame runs, to be compared afterwards. Going from 2010 to 1990 ms
    // the number falls from 3 to 2 and ticks; from 1990 to 1970 it stays 2 and is silent.
    const counted = countdownNumber(match.state);
    match.runFrame(frameMs, voice.status === "fallback");
    const { state, settlement } = match;
    if (countdownNumber(state) !== counted) audio.playTones("duel-countdown", COUNTDOWN_TICK);
    for (const event of state.events) {
      const tones = soundOf(state, event);
      if (tones) audio.playTones(`duel-${event.type}`, tones);
    }
    setMarks((shown) => updateMarks(shown, state));
    if (settlement) audio.play(OUTCOME_CUES[settlement.outcomeForLocalPlayer]);
  }, isRunning && !paused);

  const submit = (action: DuelAction) => {
    // Keys and the returned submit both pass through here, so neither reaches a paused match. The
    // voice submits to the match directly and checks the pause itself.
    if (!paused) match.submit(action, "hand");
  };
  const restart = () => {
    setMatch(newMatch(DUEL_LABELS.again));
    // The marks belong to the old match and would otherwise be carried into the new one's first
    // frame.
    setMarks([]);
    setPaused(false);
  };
  // Rebuilt on every render, so that each handler acts on the current match and pause.
  useKeyPresses(Object.fromEntries(DUEL_ACTIONS.map((action) => [DUEL_KEYS[action], () => submit(action)])));

  return { match, marks, player, voice, paused, setPaused, submit, restart };
}
