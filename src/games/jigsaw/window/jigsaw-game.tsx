/*
 * Holds a jigsaw session and shows either its setup or its table. The chosen picture and size live
 * here, above both screens, so they outlast a round and are still set when the user comes back for
 * another picture. Starting or resuming fills `game`, which brings up the table; clearing it leads
 * back to the setup.
 */
import { useEffect, useState } from "react";
import { getAiDifficultyProfile } from "../../host/session/ai-difficulty";
import type { DesktopGameProps } from "../../kit/game-props";
import { matchSeed } from "../../kit/match-seed";
import { GameFrame } from "../../kit/window/game-frame";
import { useReducedMotion } from "../../kit/window/use-reduced-motion";
import { useTabletopAudio } from "../../kit/window/use-tabletop-audio";
import { JIGSAW_LABELS } from "../jigsaw-phrases";
import { newJigsawRound, USUAL_JIGSAW_SIZES } from "../jigsaw-rules";
import { JIGSAW_PICTURES } from "../pictures";
import type { SavedJigsaw } from "../saved-jigsaw";
import { JigsawSetup } from "./jigsaw-setup";
import { JigsawTable } from "./jigsaw-table";

export function JigsawGame({ sessionSeed, aiDifficulty, characterImageSrc }: DesktopGameProps) {
  const audio = useTabletopAudio(useReducedMotion());
  const [picture, setPicture] = useState(JIGSAW_PICTURES[0]);
  const [size, setSize] = useState(USUAL_JIGSAW_SIZES[aiDifficulty]);
  const [round, setRound] = useState(0);
  const [game, setGame] = useState<SavedJigsaw | null>(null);
  // An uploaded picture's address must last through replays, so it is revoked only when another
  // picture takes its place or the component unmounts.
  useEffect(() => (picture.uploaded ? () => URL.revokeObjectURL(picture.src) : undefined), [picture]);

  function startJigsawRound() {
    // `round` still has its old value in this call, so both lines add 1: the table's key and the
    // seed get the same number.
    setRound(round + 1);
    setGame({ picture, state: newJigsawRound(size, matchSeed(sessionSeed, round + 1)) });
  }

  function resumeSavedJigsaw(saved: SavedJigsaw) {
    // Playing again reads these two, so a resumed game is repeated with its own picture and size.
    setPicture(saved.picture);
    setSize(saved.state.difficulty);
    setGame(saved);
  }

  if (!game) {
    return (
      <GameFrame game="jigsaw" audio={audio} hints={[{ label: JIGSAW_LABELS.choosePicture }]} settlement={null}>
        <JigsawSetup
          picture={picture}
          size={size}
          onPicture={setPicture}
          onSize={setSize}
          onStart={startJigsawRound}
          onResume={resumeSavedJigsaw}
        />
      </GameFrame>
    );
  }
  return (
    <JigsawTable
      key={round}
      game={game}
      helper={{ sessionSeed, periodMs: 2000 - 400 * getAiDifficultyProfile(aiDifficulty).assistLevel }}
      portrait={characterImageSrc}
      audio={audio}
      onPlayAgain={startJigsawRound}
      onChangePicture={() => setGame(null)}
    />
  );
}
