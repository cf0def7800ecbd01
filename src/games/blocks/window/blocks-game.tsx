/*
 * Renders the match as React markup around the scene's stage. Data flows in one direction:
 * useBlocksMatch hands over the latest published state, and the scores, signs, tray and data
 * attributes are derived from it on each render. Control flows back through the scene, as tray
 * moves go to act and the frame's pause and restart go to setPaused and restart. Nothing here
 * changes the state directly, so a click shows up only once the scene has published its outcome.
 */
import { GAME_DISPLAY_NAMES } from "../../../companions/games/game-texts";
import { formatMessage } from "../../../shell/texts";
import { useDesktopI18n, useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { GAME_CHARACTER_ART } from "../../kit/art/character-art";
import type { DesktopGameProps } from "../../kit/game-props";
import { FittedStage } from "../../kit/window/fitted-stage";
import { GameFrame, type GameResult, ScoreSlot } from "../../kit/window/game-frame";
import { BLOCKS_LABELS } from "../blocks-phrases";
import { canSendBatch } from "../blocks-rules";
import { blocksSettlement, currentLevel } from "../blocks-state";
import { BLOCKS_TEXTS } from "../blocks-texts";
import { ROOM_SIZE } from "../room-layout";
import { stackHeight } from "../well";
import { BatchTray } from "./batch-tray";
import { useBlocksMatch } from "./use-blocks-match";
import { WellSigns } from "./well-signs";

export function SmashTetrisGame(props: DesktopGameProps) {
  // The scene can be absent, which is why the handlers below call it with optional chaining: a
  // tray move or restart at such a time does nothing.
  const { state, audio, stageRef, scene, paused } = useBlocksMatch(props);
  const { locale } = useDesktopI18n();
  const texts = useLocalizedMessages(BLOCKS_TEXTS);
  const name = useLocalizedMessages(GAME_DISPLAY_NAMES).tetris;
  // Switches two props of the frame together: at game over the key hints become an empty list and
  // the result is passed instead of null.
  const over = state.phase === "game-over";
  const hints = [
    { label: texts.goal },
    { keys: ["A", "D"], label: texts.choose },
    { keys: ["F", "G"], label: texts.reorder },
    { keys: ["H"], label: texts.send },
  ];
  // Built on every render but handed to the frame only when the match is over, so its batch count
  // is the final one by then.
  const result: GameResult = {
    title: BLOCKS_LABELS.buried,
    detail: formatMessage(texts.finalBlow, { batch: state.batchesSent }),
    player: GAME_CHARACTER_ART.combatWarm.src,
    compact: true,
  };

  return (
    <GameFrame
      game="tetris"
      status={
        <>
          <ScoreSlot cloth="honey" label={texts.batches} value={state.batchesSent} />
          <ScoreSlot label={texts.lines} value={state.linesCleared} />
          <ScoreSlot steady label={texts.score} value={state.score.toLocaleString(locale)} />
          <ScoreSlot label={BLOCKS_LABELS.level} value={currentLevel(state)} />
        </>
      }
      hints={over ? [] : hints}
      audio={audio}
      portrait={props.characterImageSrc}
      paused={paused}
      onPausedChange={(pause) => scene?.setPaused(pause)}
      onRestart={() => scene?.restart()}
      settlement={blocksSettlement(state)}
      result={over ? result : null}
      data-testid="tetris-game"
      data-phase={state.phase}
      data-planning-queue={state.p1Batch.join()}
      data-selected-index={state.p1Selection}
      data-send-state={canSendBatch(state) ? "ready" : "waiting"}
      data-batch-index={state.batchesSent}
      data-pieces-placed={state.piecesPlaced}
      data-lines={state.linesCleared}
      data-board-height={stackHeight(state)}
    >
      <FittedStage ref={stageRef} {...ROOM_SIZE} role="group" aria-label={name}>
        <WellSigns state={state} />
        <BatchTray state={state} paused={paused} onMove={(move) => scene?.act(move)} />
      </FittedStage>
    </GameFrame>
  );
}
