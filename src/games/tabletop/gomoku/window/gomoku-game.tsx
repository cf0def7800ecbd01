import { useLocalizedMessages } from "../../../../shell/window/desktop-i18n";
import type { DesktopGameProps } from "../../../kit/game-props";
import { useCompanionHead } from "../../../kit/window/use-companion-head";
import { resultFor } from "../../star-duel";
import { TABLETOP_FX } from "../../tabletop-art";
import { TabletopCelebration } from "../../window/celebration";
import { PlayerFigure, portraitsOf } from "../../window/players";
import { TabletopFrame } from "../../window/tabletop-frame";
import { useTabletopMatch } from "../../window/use-tabletop-match";
import { GOMOKU_LABELS, gomokuStatus } from "../gomoku-phrases";
import { GOMOKU_RULES, gomokuPhase } from "../gomoku-rules";
import { GOMOKU_TEXTS } from "../gomoku-texts";
import { GomokuBoard } from "./gomoku-board";
import styles from "./gomoku-game.module.css";
import { StoneCount } from "./stone-count";

const SHEETS = [TABLETOP_FX.gomokuStones, TABLETOP_FX.gomokuButtonDrop, TABLETOP_FX.celebrationBurst];

export function GomokuGame(props: DesktopGameProps) {
  const match = useTabletopMatch(GOMOKU_RULES, props);
  const { state, paused } = match;
  const { board, turn, outcome } = state;
  const texts = useLocalizedMessages(GOMOKU_TEXTS);
  const portraits = portraitsOf(props.characterImageSrc);
  const head = useCompanionHead(portraits.pet);
  const phase = gomokuPhase(state);

  return (
    <TabletopFrame
      game="gomoku"
      controls={match}
      portraits={portraits}
      sheets={SHEETS}
      score={{ player: <StoneCount board={board} side="player" />, pet: <StoneCount board={board} side="pet" /> }}
      turn={outcome ? undefined : turn}
      roundLabel={outcome ? GOMOKU_LABELS.over : GOMOKU_LABELS.turns[turn]}
      status={gomokuStatus(state)}
      hints={[
        { label: GOMOKU_LABELS.goal },
        { keys: ["←↑↓→"], label: texts.move },
        { keys: ["Enter"], label: texts.place },
      ]}
      phase={phase}
      roundOutcome={outcome}
      matchOutcome={outcome}
    >
      <div className={styles.table} data-turn={turn} data-outcome={outcome ?? "playing"}>
        <GomokuBoard
          board={board}
          heads={{ ...portraits, pet: head }}
          lastMove={state.lastMove}
          winningLine={state.winningLine}
          canPlace={phase === "player-turn" && !paused}
          phase={outcome ? "over" : paused ? "paused" : "playing"}
          onPlace={match.play}
        />
        {outcome === "win" && <TabletopCelebration kind="match" paused={paused} className={styles.celebration} />}
      </div>
      <PlayerFigure
        isCompanion
        src={portraits.pet}
        mood={turn === "pet" && !outcome ? "thinking" : resultFor("pet", outcome)}
        className={styles.companion}
      />
    </TabletopFrame>
  );
}
