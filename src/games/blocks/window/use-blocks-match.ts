/*
 * Connects the scene to React. The scene gets setState as its onStateChange, so each published
 * state renders the screen again, while its events go straight to the audio without passing
 * through React state.
 */
import { useEffectEvent, useState } from "react";
import { getAiDifficultyProfile } from "../../host/session/ai-difficulty";
import { resolveGameCharacters } from "../../kit/game-characters";
import type { DesktopGameProps } from "../../kit/game-props";
import { useGameScene } from "../../kit/window/engine/use-game-scene";
import { useTabletopAudio } from "../../kit/window/use-tabletop-audio";
import { tonesFor } from "../blocks-sounds";
import { createSmashTetrisState, type SmashTetrisEvent } from "../blocks-state";
import { SmashTetrisScene } from "./blocks-scene";

/** Runs the scene and sounds its events. */
export function useBlocksMatch({ participants, sessionSeed, aiDifficulty }: DesktopGameProps) {
  // Gives the first render something to show before the scene publishes. It uses the same seed as
  // the scene's own first state, so both begin from the same setup.
  const [state, setState] = useState(() => createSmashTetrisState(sessionSeed));
  const audio = useTabletopAudio();

  // An effect event lets the long-lived scene hold this callback while it still reads the audio of
  // the latest render.
  const onEvent = useEffectEvent((event: SmashTetrisEvent) => {
    if (event.type === "smash-finished") audio.play("match-win");
    else audio.playTones(event.type, tonesFor(event));
  });

  // The sender is a pair of hands, so the session's one picture, the companion's, shows the stacker.
  const { p1, p2 } = resolveGameCharacters(participants, "tetris");
  const stacker = p2.hasCustomImage ? p2 : p1;
  const engine = useGameScene(() => {
    const aiSkill = getAiDifficultyProfile(aiDifficulty).skill;
    return new SmashTetrisScene({ seed: sessionSeed, aiSkill, stacker, onStateChange: setState, onEvent });
  }, stacker.imageSrc);
  return { state, audio, ...engine };
}
