import { useEffect, useEffectEvent, useRef, useState } from "react";
import { type AiDifficultyId, getAiDifficultyProfile } from "../../host/session/ai-difficulty";
import type { GameParticipants } from "../../host/session/participants";
import { matchSeed } from "../../kit/match-seed";
import type { TabletopCue } from "../../kit/sound/cues";
import { useGameScene } from "../../kit/window/engine/use-game-scene";
import { useReducedMotion } from "../../kit/window/use-reduced-motion";
import { useTabletopAudio } from "../../kit/window/use-tabletop-audio";
import { type ClawEvent, type ClawState, clawRoundFor, createClawState } from "../claw-state";
import { ClawPlayScene } from "./claw-scene";
import { loadClawCollection, saveClawCollection } from "./collection-storage";

/** For a timed round that another screen owns and judges. */
export interface ClawChallengeOptions {
  timeLimitMs: number;
  /** While true the round stands still and takes no input. */
  locked: boolean;
  /** Each new `id` asks the round to pause or to go on. */
  pauseRequest?: { id: number; paused: boolean };
  onStateChange(state: ClawState): void;
  onGameEvent(event: ClawEvent): void;
  /** Asks for another round. This one goes on. */
  onRestart(): void;
  /** The name of what `onRestart` does, in the current locale. */
  restartLabel: string;
}

/** Seed, difficulty and time limit are read once: to change them, give the screen a new key. */
export interface ClawGameProps {
  participants: GameParticipants;
  sessionSeed: number;
  aiDifficulty?: AiDifficultyId;
  challenge?: ClawChallengeOptions;
}

const CUES: Partial<Record<ClawEvent["type"], TabletopCue>> = {
  "claw-drop": "claw-drop",
  "claw-close": "claw-close",
  caught: "claw-caught",
  slipped: "claw-slip",
  "assist-ready": "claw-assist",
  "prize-delivered": "claw-prize",
};

/** Runs the scene, and turns its events into sounds and the stored collection. */
export function useClawRound({ sessionSeed, aiDifficulty, challenge }: ClawGameProps) {
  const audio = useTabletopAudio(useReducedMotion());
  const cabinetIndex = useRef(0);
  const [state, setState] = useState(() =>
    createClawState({
      seed: sessionSeed,
      ...(challenge ? { attempts: 12 } : clawRoundFor(getAiDifficultyProfile(aiDifficulty))),
      timeLimitMs: challenge?.timeLimitMs,
      ownedToyIds: loadClawCollection(),
    }),
  );

  const onStateChange = useEffectEvent((next: ClawState) => {
    setState(next);
    challenge?.onStateChange(next);
  });
  const onGameEvent = useEffectEvent((event: ClawEvent, next: ClawState) => {
    challenge?.onGameEvent(event);
    const cue = CUES[event.type];
    if (cue) audio.play(cue);
    if (event.type === "prize-delivered" && event.isNew) saveClawCollection(next.collection.ownedToyIds);
    if (event.type === "match-over" && !challenge) audio.play(event.result.won ? "match-win" : "match-loss");
  });
  const isInputLocked = useEffectEvent(() => challenge?.locked ?? false);
  const { stageRef, scene, paused } = useGameScene(
    () => new ClawPlayScene({ state, onStateChange, onGameEvent, isInputLocked }),
  );

  const request = challenge?.pauseRequest;
  const answeredRequestId = useRef<number>(undefined);
  useEffect(() => {
    if (!scene || !request || request.id === answeredRequestId.current) return;
    answeredRequestId.current = request.id;
    scene.setPaused(request.paused);
  }, [scene, request]);

  function retry() {
    audio.stopAll();
    scene?.restart();
  }
  function dealAnotherCabinet() {
    audio.stopAll();
    scene?.deal(matchSeed(sessionSeed, ++cabinetIndex.current));
  }
  return { stageRef, scene, state, paused, audio, retry, dealAnotherCabinet };
}
