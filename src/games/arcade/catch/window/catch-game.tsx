/*
 * Puts the catch game on screen by joining its rules, painter and texts through useArcadeGame. The
 * state that comes back feeds the score, level and lives slots, the goal hint and the result.
 * Unlike the bounce screen, the canvas also takes drag handlers.
 */
import { formatMessage } from "../../../../shell/texts";
import { useLocalizedMessages } from "../../../../shell/window/desktop-i18n";
import type { DesktopGameProps } from "../../../kit/game-props";
import { GameCanvas } from "../../../kit/window/game-canvas";
import { GameFrame, ScoreSlot } from "../../../kit/window/game-frame";
import { useArcadeGame } from "../../window/use-arcade-game";
import { CATCH_RULES } from "../catch-rules";
import { CATCH_MESSAGES } from "../catch-texts";
import styles from "./catch-game.module.css";
import { catchView } from "./catch-view";

/** The variation selector asks for the heart's text form, which can be colored. */
const HEART = "♥\uFE0E";

/**
 * Shows the remaining lives and then the spent ones. left must lie between 0 and of, because
 * repeat throws on a negative count; the rules keep to this by ending the game at 0 lives. The
 * label reads as numbers, such as 2 / 3, instead of a row of symbols.
 */
function Hearts({ left, of }: { left: number; of: number }) {
  return (
    <span role="img" aria-label={`${left} / ${of}`} className={styles.hearts}>
      {HEART.repeat(left)}
      <span className={styles.spent}>{HEART.repeat(of - left)}</span>
    </span>
  );
}

export function CatchGame(props: DesktopGameProps) {
  const texts = useLocalizedMessages(CATCH_MESSAGES);
  // The view is built from the texts because its callouts are painted on the canvas, so they have
  // to be in the current language.
  const { shown, frame, canvas, dragHandlers } = useArcadeGame(CATCH_RULES, catchView(texts), props);
  const { outcome, score, difficulty } = shown;
  const { target, lives } = shown.settings;
  return (
    <GameFrame
      game="catch"
      cloth="plum"
      {...frame}
      status={
        <>
          <ScoreSlot label={texts.collected} value={`${score} / ${target}`} progress={score / target} />
          <ScoreSlot label={texts.level} value={difficulty} />
          <ScoreSlot cloth="scarf" label={texts.lives} value={<Hearts left={shown.lives} of={lives} />} />
        </>
      }
      hints={[{ keys: ["←", "→"], label: texts.move }, { label: formatMessage(texts.goal, { target, lives }) }]}
      result={
        outcome && {
          title: outcome === "win" ? texts.won : texts.lost,
          detail: formatMessage(texts.score, { score, target, difficulty }),
        }
      }
    >
      <GameCanvas {...canvas} {...dragHandlers} className={styles.field} aria-label={texts.canvas} />
    </GameFrame>
  );
}
