/*
 * Puts the match on screen. The rules and the view go into useArcadeGame, and the state that comes
 * back fills the two score slots and the result, while the canvas shows the play itself. The texts
 * come in the user's language.
 */
import { useLocalizedMessages } from "../../../../shell/window/desktop-i18n";
import type { DesktopGameProps } from "../../../kit/game-props";
import { GameCanvas } from "../../../kit/window/game-canvas";
import { GameFrame, ScoreSlot } from "../../../kit/window/game-frame";
import { useArcadeGame } from "../../window/use-arcade-game";
import { POINTS_TO_WIN, VOLLEYBALL_RULES } from "../volleyball-rules";
import { VOLLEYBALL_MESSAGES } from "../volleyball-texts";
import { volleyballView } from "./volleyball-view";

export function VolleyballGame(props: DesktopGameProps) {
  const texts = useLocalizedMessages(VOLLEYBALL_MESSAGES);
  const { shown, frame, canvas } = useArcadeGame(VOLLEYBALL_RULES, volleyballView(texts), props);
  const { outcome, playerScore, aiScore } = shown;
  const isClose = playerScore >= POINTS_TO_WIN - 2;
  // The title is used only once outcome is set, so the last two belong to a loss. Losing 3 : 5
  // gives the "almost" title, as 3 >= 5 - 2, and 2 : 5 gives the plain one.
  const title = outcome === "win" ? texts.champion : isClose ? texts.almost : texts.aiWins;
  return (
    <GameFrame
      game="volleyball"
      cloth="scarf"
      {...frame}
      status={
        <>
          <ScoreSlot cloth="honey" label={texts.you} value={playerScore} progress={playerScore / POINTS_TO_WIN} />
          <ScoreSlot cloth="teal" label={texts.ai} value={aiScore} progress={aiScore / POINTS_TO_WIN} />
        </>
      }
      hints={[{ keys: ["←", "→"], label: texts.move }, { keys: ["↑"], label: texts.jump }, { label: texts.scoreboard }]}
      result={outcome && { title, detail: `${texts.you} ${playerScore} : ${aiScore} ${texts.ai}` }}
    >
      <GameCanvas {...canvas} aria-label={texts.canvas} />
    </GameFrame>
  );
}
