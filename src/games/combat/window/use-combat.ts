/*
 * Joins the fight to React. On each frame the loop samples the controls, advances the bout, plays
 * its cues and draws the arena straight from `bout.state`. The bout changes outside React, and
 * `show` copies its state for the page around the canvas, so whatever changes the bout must call
 * `show` afterwards. Pictures, live figures and gear load meanwhile, and the arena is drawn with
 * what has arrived.
 */
import { useCallback, useEffect, useRef, useState } from "react";
import {
  FASHION_GIRL_TEMPLATE_ID,
  RED_SCARF_TEMPLATE_ID,
  type WardrobeTemplateId,
} from "../../../character/templates/template-ids";
import { characterFileChannels } from "../../../companions/channels";
import { bridgeFor } from "../../../shell/window/bridge-access";
import { getAiDifficultyProfile } from "../../host/session/ai-difficulty";
import type { DesktopGameProps } from "../../kit/game-props";
import { useGamePictures } from "../../kit/window/canvas/game-pictures";
import { useFrameLoop } from "../../kit/window/use-frame-loop";
import { useGamePause } from "../../kit/window/use-game-pause";
import { useKeyPresses } from "../../kit/window/use-key-presses";
import { useReducedMotion } from "../../kit/window/use-reduced-motion";
import { useTabletopAudio } from "../../kit/window/use-tabletop-audio";
import { Bout, type CompanionGear } from "../bout";
import { COMBAT_SOUNDS } from "../combat-sounds";
import type { FighterId } from "../rules/fighter";
import { ARENA_PICTURES, ArenaRenderer } from "./arena-renderer";
import { useFighterBody, useLiveFighter } from "./fighter-bodies";
import { useCombatControls } from "./use-combat-controls";

/** The page around the canvas follows the fight at this pace, and at once when something happens. */
const PAGE_REFRESH_MS = 33;

const askCompanion = async () => (await bridgeFor(characterFileChannels).getCharacterProject())?.templateFace;
const askCompanionGear = async () => (await askCompanion())?.appearance;

/** The rival is the fashion girl, unless the user's companion is her too. Null until the companion is known. */
function useRivalDoll(): WardrobeTemplateId | null {
  const [doll, setDoll] = useState<WardrobeTemplateId | null>(null);
  // A failed request also names a doll, so the rival doesn't wait for one forever.
  useEffect(() => {
    askCompanion().then(
      (companion) =>
        setDoll(companion?.templateId === FASHION_GIRL_TEMPLATE_ID ? RED_SCARF_TEMPLATE_ID : FASHION_GIRL_TEMPLATE_ID),
      () => setDoll(FASHION_GIRL_TEMPLATE_ID),
    );
  }, []);
  return doll;
}

/** Runs the fight and draws it on `canvas`. */
export function useCombat({ participants: [first, second], sessionSeed, aiDifficulty }: DesktopGameProps) {
  // Made once, on the first render. A later change of seed or difficulty doesn't reach a bout that
  // exists.
  const [bout] = useState(() => new Bout(getAiDifficultyProfile(aiDifficulty), sessionSeed));
  const [renderer] = useState(() => new ArenaRenderer());
  const [{ state, gearSource }, setShown] = useState({ state: bout.state, gearSource: bout.gearSource });
  const show = useCallback(() => setShown({ state: bout.state, gearSource: bout.gearSource }), [bout]);
  const shownAtMs = useRef(0);
  const canvas = useRef<HTMLCanvasElement>(null);
  const [showsColliders, setShowsColliders] = useState(false);
  const [paused, setPaused] = useGamePause(!state.winner);
  const reducedMotion = useReducedMotion();
  const audio = useTabletopAudio(reducedMotion);
  const controls = useCombatControls();
  const pictures = useGamePictures(ARENA_PICTURES);
  const rivalDoll = useRivalDoll();
  const player = useFighterBody(first.character.imageSrc, RED_SCARF_TEMPLATE_ID);
  // While the rival has neither a picture nor a known doll, its body keeps counting as loading, so
  // no mascot token flashes up in its place.
  const rival = useFighterBody(second.character.imageSrc, rivalDoll);
  useLiveFighter(player.body, "companion");
  useLiveFighter(rival.body, rivalDoll);

  useEffect(() => {
    // `show` runs on failure too, so the page always catches up with the bout's gear.
    bout.fetchCompanionGear(askCompanionGear).then(show, show);
  }, [bout, show]);

  useFrameLoop((frameMs, nowMs) => {
    // Also called during a pause, to drop what is pressed then.
    const input = controls.sample();
    if (!paused) {
      // Must be read before `advance`, which may decide the fight. Comparing the two plays the
      // closing sound only in the frame where the winner appears.
      const wasDecided = bout.state.winner !== null;
      const cues = bout.advance(frameMs, input);
      for (const cue of cues) audio.playTones(`combat-${cue}`, COMBAT_SOUNDS[cue]);
      const { winner } = bout.state;
      if (winner && !wasDecided) audio.play(winner === "player" ? "match-win" : "match-loss");
      // `state` is what the page last showed, not the bout's newest. Once the page has shown a
      // winner, the timed refresh stops and only cues still cause one. At 60 frames a second it
      // comes about every second frame.
      const isLive = bout.state.phase === "active" && !state.winner;
      if (cues.length > 0 || (isLive && nowMs - shownAtMs.current >= PAGE_REFRESH_MS)) {
        shownAtMs.current = nowMs;
        show();
      }
    }
    // The bodies are filled in place as they load, so reading them here shows a live figure
    // without a new render.
    const look = { pictures, bodies: { player: player.body, rival: rival.body }, reducedMotion, showsColliders };
    // Drawing goes on during a pause, with no time passing, so that late pictures and the collider
    // switch still show.
    if (canvas.current) renderer.draw(canvas.current, bout.state, paused ? 0 : frameMs, look);
  });

  const nextRound = () => {
    bout.nextRound();
    setPaused(false);
    show();
  };
  // Keeps its identity between renders, which the memoized GearRack relies on.
  const equip = useCallback(
    (seat: FighterId, gear: CompanionGear) => {
      bout.equip(seat, gear);
      show();
    },
    [bout, show],
  );
  useKeyPresses({ KeyH: () => setShowsColliders(!showsColliders) });

  // Stays false while pictures load and turns true only when one has failed. A live figure that
  // fails doesn't count.
  const lacksPictures = player.isIncomplete || rival.isIncomplete;
  return {
    canvas,
    state,
    gearSource,
    controls,
    audio,
    paused,
    setPaused,
    showsColliders,
    lacksPictures,
    nextRound,
    equip,
  };
}
