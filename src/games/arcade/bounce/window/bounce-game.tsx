/*
 * Puts the bounce game on screen by joining its rules, its painter and its texts. useArcadeGame
 * takes the rules and the view and hands back the state to show, the frame's props and the canvas
 * props. The component only derives text and a progress fraction from that state.
 */
import { formatMessage } from "../../../../shell/texts";
import { useLocalizedMessages } from "../../../../shell/window/desktop-i18n";
import type { DesktopGameProps } from "../../../kit/game-props";
import { GameCanvas } from "../../../kit/window/game-canvas";
import { GameFrame, ScoreSlot } from "../../../kit/window/game-frame";
import { useArcadeGame } from "../../window/use-arcade-game";
import { BOUNCE_RULES } from "../bounce-rules";
import { BOUNCE_MESSAGES } from "../bounce-texts";
import { BOUNCE_VIEW } from "./bounce-view";

export function BounceGame(props: DesktopGameProps) {
  const texts = useLocalizedMessages(BOUNCE_MESSAGES);
  const { shown, frame, canvas } = useArcadeGame(BOUNCE_RULES, BOUNCE_VIEW, props);
  const { outcome, score } = shown;
  // The target comes from the running game's own settings, not from the settings table, so the
  // slot, the hint and the result name the height this game is really played for.
  const { target } = shown.settings;
  return (
    <GameFrame
      game="bounce"
      {...frame}
      status={<ScoreSlot label={texts.title} value={`${score} / ${target}m`} progress={score / target} steady />}
      hints={[{ keys: ["←", "→"], label: texts.move }, { label: formatMessage(texts.goal, { target }) }]}
      result={
        outcome && {
          title: outcome === "win" ? texts.won : texts.lost,
          detail: formatMessage(texts.score, { score, target }),
        }
      }
    >
      <GameCanvas {...canvas} aria-label={texts.canvas} />
    </GameFrame>
  );
}
