/*
 * Connects the match 3 scene with React. The scene runs the match and reports back through
 * callbacks: a changed view goes into state, and a game event becomes sounds and perhaps a
 * gesture. The hook returns the latest view along with the controls for pausing and restarting,
 * which pass on to the scene once it exists.
 */
import { useEffect, useRef, useState } from "react";
import { flushSync } from "react-dom";
import { getAiDifficultyProfile } from "../../host/session/ai-difficulty";
import type { PlayerId } from "../../host/session/participants";
import type { DesktopGameProps } from "../../kit/game-props";
import { matchSeed } from "../../kit/match-seed";
import { useGameScene } from "../../kit/window/engine/use-game-scene";
import { useReducedMotion } from "../../kit/window/use-reduced-motion";
import { useTabletopAudio } from "../../kit/window/use-tabletop-audio";
import type { Match3Event } from "../battle/match3-state";
import { createMatch3State } from "../match3-rules";
import type { Gesture } from "../presentation/companion-acting";
import { match3EventCues } from "../presentation/match3-sounds";
import { Match3PlayScene, type Match3View } from "./match3-play-scene";
import { installPlaytestHooks, isMatch3Playtest } from "./playtest-hooks";

/**
 * Names who moves and how. A cascade lets its player hop, and an attack makes its target flinch
 * only if damage got through the shield. A match without a winner gives null, as do all other
 * events.
 */
function gestureFor(event: Match3Event): [PlayerId, Gesture["name"]] | null {
  if (event.type === "cascade") return [event.player, "hop"];
  if (event.type === "attack" && event.damage > 0) return [event.target, "flinch"];
  return event.type === "match-over" && event.result.winner ? [event.result.winner, "cheer"] : null;
}

/** Runs the scene for a screen, and turns its events into sounds and gestures. */
export function useMatch3({ participants, sessionSeed, aiDifficulty }: DesktopGameProps) {
  const audio = useTabletopAudio(useReducedMotion());
  // Gives the screen a board to draw before the scene first reports. It comes from the same seed
  // that the scene is given.
  const [view, setView] = useState<Match3View>(() => ({
    state: createMatch3State({ seed: sessionSeed }),
    phase: "turn-p1",
    settlement: null,
  }));
  const [gestures, setGestures] = useState<Partial<Record<PlayerId, Gesture>>>({});
  // Lives in a ref, as a change to it needs no new render.
  const newBoards = useRef(0);

  const { stageRef, scene, paused } = useGameScene(() => {
    const { skill, reactionMs } = getAiDifficultyProfile(aiDifficulty);
    return new Match3PlayScene({
      seed: sessionSeed,
      participants,
      aiSkill: skill,
      aiReactionMs: reactionMs,
      playtestControlledAi: isMatch3Playtest(),
      onViewChange: setView,
      onGameEvent(event) {
        for (const cue of match3EventCues(event)) audio.play(cue);
        const [player, name] = gestureFor(event) ?? [];
        // The other player's gesture is kept. The sequence sets two equal gestures in a row apart.
        if (player && name) setGestures((others) => ({ ...others, [player]: { name, sequence: event.sequence } }));
      },
      // Sounds and gestures of the old match must not run on into the new one.
      onRestart() {
        audio.stopAll();
        setGestures({});
      },
    });
  });
  // The function that installPlaytestHooks returns serves as the cleanup, so the hooks leave the
  // page with their scene.
  useEffect(() => (scene && isMatch3Playtest() ? installPlaytestHooks(scene) : undefined), [scene]);

  return {
    ...view,
    stageRef,
    audio,
    gestures,
    paused,
    setPaused(wanted: boolean) {
      // The frame silences everything as the pause begins, which must have happened before the button sounds.
      flushSync(() => scene?.setPaused(wanted));
      audio.play("ui-confirm");
    },
    restart: () => scene?.restart(),
    // The counter goes up before it is used: the first new board takes number 1, the next 2, and a
    // plain restart leaves it alone.
    restartOnNewBoard: () => scene?.restartWithSeed(matchSeed(sessionSeed, ++newBoards.current)),
  };
}
