/*
 * Switches between the roster and the duel, and keeps the chosen breeds above both. Going back to
 * the roster unmounts the duel and drops its state, while the breeds remain for the next one. Both
 * screens share one audio handle.
 */
import { useState } from "react";
import type { DesktopGameProps } from "../../kit/game-props";
import { GameFrame } from "../../kit/window/game-frame";
import { useTabletopAudio } from "../../kit/window/use-tabletop-audio";
import { playerName } from "../notices";
import { DuelRoster } from "./duel-roster";
import { DuelScreen } from "./duel-screen";
import type { ChosenBreeds } from "./use-duel";

/** The choice of breeds, then the duel. The microphone is open only while the duel is shown. */
export function BarkDuelGame(game: DesktopGameProps) {
  const [breeds, setBreeds] = useState<ChosenBreeds>({ p1: "corgi", p2: "orange-cat" });
  const [isChoosing, setIsChoosing] = useState(true);
  const audio = useTabletopAudio();
  // This return has to stay below the hooks: React needs them to run in the same order on every
  // render.
  if (!isChoosing)
    return <DuelScreen game={game} breeds={breeds} audio={audio} onChangeBreeds={() => setIsChoosing(true)} />;

  const choose = (chosen: ChosenBreeds) => {
    setBreeds(chosen);
    audio.play("ui-confirm");
  };
  return (
    <GameFrame
      game="bark-duel"
      cloth="scarf"
      data-testid="bark-duel-game"
      data-phase="choosing"
      audio={audio}
      settlement={null}
    >
      <DuelRoster
        player={playerName(game.participants[0].character.displayName)}
        breeds={breeds}
        onChange={choose}
        onStart={() => setIsChoosing(false)}
      />
    </GameFrame>
  );
}
