/*
 * Connects the scene to React. The scene reports states and events; the hook stores the newest
 * state, turns both into sound, and derives the coach's words again on each render. The returned
 * object also carries what mounting the scene yields, so the screen around it needs one value.
 */
import { useEffectEvent, useState } from "react";
import { useDesktopI18n } from "../../../shell/window/desktop-i18n";
import { getSessionParticipant } from "../../host/session/participants";
import { outcomeFor } from "../../kit/dual-roles";
import { useGameScene } from "../../kit/window/engine/use-game-scene";
import { useReducedMotion } from "../../kit/window/use-reduced-motion";
import { useTabletopAudio } from "../../kit/window/use-tabletop-audio";
import { describeFishingCoach } from "../coach";
import { createFishingDuelState } from "../fishing-rules";
import { FISHING_SOUNDS, reelClick } from "../fishing-sounds";
import type { FishingDuelEvent, FishingDuelState } from "../fishing-state";
import { FishingPlayScene, type FishingSceneOptions } from "./fishing-scene";

/** All but the companion's portrait is read once: for another match, give the screen a new key. */
export type FishingDuelSetup = Omit<FishingSceneOptions, "onStateChange" | "onGameEvent">;

/**
 * Taken from the hook's return value, so a change there reaches the components that accept a duel.
 */
export type FishingDuel = ReturnType<typeof useFishingDuel>;

const MATCH_CUES = { win: "match-win", loss: "match-loss", draw: "round-draw" } as const;

/** Runs the scene with its sounds, and keeps the duel and the coach's words for the screen around it. */
export function useFishingDuel(setup: FishingDuelSetup) {
  const { locale } = useDesktopI18n();
  const audio = useTabletopAudio(useReducedMotion());
  // Fills the first render, before the scene has reported. The scene creates its own state from
  // the same options, and its reports then replace this one.
  const [state, setState] = useState(() => createFishingDuelState(setup.game));
  const localPlayerId = setup.external?.localPlayerId ?? "p1";

  // An effect event reads the values of the latest render, although the scene keeps the callback
  // it was built with. Reel clicks follow the scene's reports, not its frames, so the reporting
  // interval also sets their rhythm.
  const onStateChange = useEffectEvent((next: FishingDuelState) => {
    setState(next);
    if (next.phase === "playing" && next.rod.reeling) audio.playTones("reel", reelClick(next.rod.tension));
  });
  // An event type without tones is skipped. For the end of a round the actor is the winner, so any
  // other actor, or none, plays the loss cue; at the end of the match a missing actor counts as a
  // draw.
  const onGameEvent = useEffectEvent((event: FishingDuelEvent) => {
    const tones = FISHING_SOUNDS[event.type];
    if (tones) audio.playTones(event.type, tones);
    if (event.type === "fish-captured" || event.type === "round-over")
      audio.play(event.actorId === localPlayerId ? "round-win" : "round-loss");
    if (event.type === "match-over") audio.play(MATCH_CUES[outcomeFor(localPlayerId, event.actorId ?? "draw")]);
  });
  const portrait = getSessionParticipant(setup.participants, localPlayerId).character.imageSrc;
  const mounted = useGameScene(() => new FishingPlayScene({ ...setup, onStateChange, onGameEvent }), portrait);
  return { ...mounted, state, audio, localPlayerId, coach: describeFishingCoach(state, localPlayerId, locale) };
}
