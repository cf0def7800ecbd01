/*
 * Connects the whack scene to React. The scene owns the match and pushes its state out through
 * onStateChange; the state held here is only the last one published. Events come by a second path,
 * onEvent, and are turned into sound without touching that state.
 */
import { useEffectEvent, useState } from "react";
import { getAiDifficultyProfile } from "../../host/session/ai-difficulty";
import { outcomeFor } from "../../kit/dual-roles";
import { resolveGameCharacters } from "../../kit/game-characters";
import type { DesktopGameProps } from "../../kit/game-props";
import { useGameScene } from "../../kit/window/engine/use-game-scene";
import { useTabletopAudio } from "../../kit/window/use-tabletop-audio";
import { createWhackState, roundOutcome } from "../whack-rules";
import { toneOf } from "../whack-sounds";
import type { WhackDuelState, WhackEvent, WhackRole } from "../whack-state";
import { WhackPlayScene } from "./whack-scene";

export interface WhackMatchProps extends DesktopGameProps {
  firstRole: WhackRole;
  nextSeed(): number;
}

/** Runs the scene and sounds its events. */
export function useWhackMatch(props: WhackMatchProps) {
  const { participants, sessionSeed, aiDifficulty, characterImageSrc, firstRole, nextSeed } = props;
  // The player is p1 in every match, so choosing the hammer makes p2 the first mole.
  const startingMoleId = firstRole === "mole" ? "p1" : "p2";
  // Fills the screen until the scene has its pictures.
  const [state, setState] = useState(() => createWhackState({ seed: sessionSeed, startingMoleId }));
  const audio = useTabletopAudio();

  // As an effect event it sees the audio of the latest render, although the scene keeps the
  // function it was built with.
  const onEvent = useEffectEvent((event: WhackEvent, match: WhackDuelState) => {
    const { type } = event;
    const tone = toneOf(event);
    if (tone) audio.playTones(type, [tone]);
    if (type === "round-over") audio.play(`round-${roundOutcome(match)}`);
    // One event may have both a tone and a named sound. A finished match that is drawn borrows the
    // sound of a drawn round.
    if (type !== "match-over" || !match.winnerId) return;
    const outcome = outcomeFor("p1", match.winnerId);
    audio.play(outcome === "draw" ? "round-draw" : `match-${outcome}`);
  });

  const engine = useGameScene(() => {
    const player = resolveGameCharacters(participants, "whack").p1;
    const pet = getAiDifficultyProfile(aiDifficulty);
    return new WhackPlayScene({ startingMoleId, nextSeed, pet, player, onStateChange: setState, onEvent });
  }, characterImageSrc);
  return { state, audio, ...engine };
}
