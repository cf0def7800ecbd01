/*
 * Lays out a match: the frame with scores, clock and hints, the stage with the round banner, and
 * the action buttons. State flows one way, from the hook into everything shown. Control goes back
 * through calls on the scene to pause, restart or press a button, and these do nothing while there
 * is no scene. The result is not stored but derived from the winner on each render.
 */
import { formatMessage } from "../../../shell/texts";
import { useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { Button } from "../../../ui/button";
import { outcomeFor } from "../../kit/dual-roles";
import { formatSecondsLeft } from "../../kit/time-left";
import { FittedStage } from "../../kit/window/fitted-stage";
import { ResultFigures } from "../../kit/window/frame/result-figures";
import { GameFrame, type GameResult, ScoreSlot } from "../../kit/window/game-frame";
import { GARDEN_SIZE } from "../garden-layout";
import { WHACK_LABELS } from "../whack-phrases";
import { whackSettlement } from "../whack-settlement";
import { ROUND_MS } from "../whack-state";
import { WHACK_TEXTS } from "../whack-texts";
import { ActionLanes } from "./action-lanes";
import { RoundBanner } from "./round-banner";
import { useWhackMatch, type WhackMatchProps } from "./use-whack-match";
import styles from "./whack-match.module.css";

const MATCH_TITLES = { win: "matchWin", loss: "matchLoss", draw: "matchDraw" } as const;

/**
 * The way back to the lobby is split off here, and all other props go on to the hook.
 */
export function WhackMatch({ onBackToLobby, ...props }: WhackMatchProps & { onBackToLobby(): void }) {
  const { state, audio, stageRef, scene, paused } = useWhackMatch(props);
  const texts = useLocalizedMessages(WHACK_TEXTS);
  const { scores, roles, mole, winnerId } = state;
  // Stays empty until the match has a winnerId, and is then a win, loss or draw as the player sees
  // it.
  const outcome = winnerId && outcomeFor("p1", winnerId);
  // The player's count stands first, so "5 : 3" means five for the player and three for the pet.
  const figures = (["hits", "stars", "tricks"] as const).map((count) => ({
    label: WHACK_LABELS[count],
    value: `${scores.p1[count]} : ${scores.p2[count]}`,
  }));
  // Without an outcome this is null, and the frame has no result to show.
  const result: GameResult | null = outcome && {
    title: texts[MATCH_TITLES[outcome]],
    detail: `${WHACK_LABELS.you} ${scores.p1.total} : ${texts.pet} ${scores.p2.total}`,
    children: <ResultFigures figures={figures} />,
    actions: <Button onClick={onBackToLobby}>{WHACK_LABELS.backToLobby}</Button>,
  };

  // The data attributes expose the state to the page. They count rounds from 1, though roundIndex
  // starts at 0, and give -1 for no decoy, which no hole index can be confused with. The scene
  // publishes its clocks only at intervals, so the time shown may trail the match slightly.
  return (
    <GameFrame
      game="whack"
      cloth="plum"
      status={
        <>
          <ScoreSlot
            cloth="honey"
            label={WHACK_LABELS.you}
            value={scores.p1.total}
            portrait={props.characterImageSrc}
          />
          <ScoreSlot
            steady
            label={formatMessage(texts.round, { round: state.roundIndex + 1 })}
            value={formatSecondsLeft(state.remainingMs)}
            progress={state.remainingMs / ROUND_MS}
          />
          <ScoreSlot cloth="teal" label={texts.pet} value={scores.p2.total} />
        </>
      }
      hints={[
        { keys: ["W", "A", "S", "D"], label: texts.move },
        { label: roles.p1 === "hammer" ? texts.pointer : texts.molePointer },
      ]}
      audio={audio}
      portrait={props.characterImageSrc}
      paused={paused}
      onPausedChange={(pause) => scene?.setPaused(pause)}
      onRestart={() => scene?.restart()}
      settlement={whackSettlement(state)}
      result={result}
      data-testid="whack-game"
      data-phase={state.phase}
      data-round={state.roundIndex + 1}
      data-p1-role={roles.p1}
      data-p1-score={scores.p1.total}
      data-star-hole={state.star.holeIndex}
      data-mole-hole={mole.holeIndex}
      data-mole-surfaced={mole.surfaced}
      data-mole-decoy-hole={mole.decoyHoleIndex ?? -1}
      data-hammer-aim-hole={state.hammer.aimHoleIndex}
    >
      <div className={styles.match}>
        <FittedStage ref={stageRef} {...GARDEN_SIZE} role="group" aria-label={WHACK_LABELS.stage}>
          <RoundBanner state={state} />
        </FittedStage>
        <ActionLanes state={state} onPress={(button) => scene?.press(button)} />
      </div>
    </GameFrame>
  );
}
