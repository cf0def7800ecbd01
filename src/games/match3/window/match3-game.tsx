/*
 * Lays out the match screen around a match that `useMatch3` runs. The hook supplies the state, the
 * phase and the callbacks; the component derives its texts from them on each render and keeps no
 * state of its own. The frame receives the clocks, the key hints, pausing, restarting and the
 * result. The stage element goes back to the hook through `stageRef` and carries the banner, both
 * player cards and the ribbon with headline and advice.
 */
import type { CSSProperties } from "react";
import { formatMessage } from "../../../shell/texts";
import { useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { Button } from "../../../ui/button";
import { getSessionParticipant, PLAYER_IDS } from "../../host/session/participants";
import type { DesktopGameProps } from "../../kit/game-props";
import { formatMinutesLeft } from "../../kit/time-left";
import { FittedStage } from "../../kit/window/fitted-stage";
import { GameFrame, type GameResult, ScoreSlot } from "../../kit/window/game-frame";
import { type Match3Result, pendingAttackOf } from "../battle/match3-state";
import { isSecondTurnOfPair } from "../battle/turns";
import { MATCH3_SPRITES } from "../match3-art";
import { screenTexts } from "../match3-texts";
import { MATCH3_STAGE } from "../presentation/layout";
import { Banner } from "./banner";
import styles from "./match3-game.module.css";
import { Match3PlayerCard } from "./player-card";
import { useMatch3 } from "./use-match3";

/**
 * Maps each phase to the key of its headline in the texts. `as const` keeps the values literal, so
 * that `texts[HEADLINES[phase]]` passes the type check.
 */
const HEADLINES = {
  "turn-p1": "yourTurn",
  "pet-thinking": "rivalTurn",
  resolving: "resolving",
  "round-over": "over",
} as const;

/** A relative address in a custom property would be read from the style sheet's folder. */
const arenaStyle = { "--arena": `url("${new URL(MATCH3_SPRITES.arena.src, document.baseURI)}")` } as CSSProperties;

export function Match3Game(props: DesktopGameProps) {
  const texts = useLocalizedMessages(screenTexts);
  const match = useMatch3(props);
  const { state, phase } = match;
  const { displayName } = props.participants[0].character;
  // The display name "P1" counts as having no name. The card and the tally then say `texts.you`,
  // and a win reads `texts.youWin` instead of a sentence with the name in it.
  const isNamed = displayName !== "P1";
  const names = { p1: isNamed ? displayName : texts.you, p2: texts.rival };
  // The attacks waiting on both sides are added up, so 3 for one player and 5 for the other are
  // announced as 8. The player cards show each side's own amount.
  const waitingAttack = pendingAttackOf(state.pendingActions.p1) + pendingAttackOf(state.pendingActions.p2);
  // Total time can run out while the second turn of a pair is still due. The clock slot then shows
  // the overtime text in place of a time; at zero in a first turn it still shows the formatted
  // time.
  const overtime = isSecondTurnOfPair(state) && state.totalTimeRemainingMs === 0;
  // The whole table is built on each render and then indexed by phase. With no attack waiting, the
  // rival's entry is `false`, which the ribbon leaves out just as it does `null`.
  const advice = {
    "turn-p1": texts.howToSwap,
    "pet-thinking": waitingAttack > 0 && formatMessage(texts.waitingAttack, { amount: waitingAttack }),
    resolving: null,
    "round-over": null,
  }[phase];

  // Called only once `state.result` is set. A null winner means a draw, here as in `data-winner`.
  // The tally reads scores and damage from the state of the same render, not from the result
  // itself. The button asks for a new board, while the frame's own restart goes through
  // `match.restart`.
  const describeResult = ({ winner, reason }: Match3Result): GameResult => ({
    title: {
      p1: isNamed ? formatMessage(texts.wins, { name: displayName }) : texts.youWin,
      p2: texts.rivalWins,
      draw: texts.draw,
    }[winner ?? "draw"],
    detail: formatMessage(texts.ending, { reason: texts[reason], turns: state.turnsPlayed }),
    children: (
      <dl className={styles.tally}>
        {PLAYER_IDS.map((id) => (
          <div key={id} data-cloth={id === "p1" ? "scarf" : "teal"}>
            <dt>{names[id]}</dt>
            <dd>
              {formatMessage(texts.tally, { score: state.players[id].score, damage: state.players[id].damageDealt })}
            </dd>
          </div>
        ))}
      </dl>
    ),
    actions: (
      <Button data-testid="match3-new-board-button" onClick={match.restartOnNewBoard}>
        {texts.newBoard}
      </Button>
    ),
  });

  // Pausing replaces the phase only in `data-game-phase`. The cards, the banner and the ribbon
  // keep the real phase, so the headline does not change while the match is paused.
  return (
    <GameFrame
      game="match3"
      cloth="plum"
      audio={match.audio}
      portrait={props.characterImageSrc}
      paused={match.paused}
      onPausedChange={match.setPaused}
      onRestart={match.restart}
      settlement={match.settlement}
      result={state.result && describeResult(state.result)}
      status={
        <>
          <ScoreSlot
            steady
            label={texts.totalTime}
            value={overtime ? texts.overtime : formatMinutesLeft(state.totalTimeRemainingMs)}
          />
          <ScoreSlot
            label={texts.turns}
            value={`${state.turnsPlayed} / ${state.maxTurns}`}
            progress={state.turnsPlayed / state.maxTurns}
          />
        </>
      }
      hints={[
        { keys: ["W", "A", "S", "D"], label: texts.move },
        { keys: ["F", "Space"], label: texts.select },
        { keys: ["G"], label: texts.cancel },
        { label: texts.pointer },
      ]}
      data-runtime-i18n-ignore="true"
      data-testid="match3-game"
      data-game-status={state.status}
      data-game-phase={match.paused ? "paused" : phase}
      data-current-player={state.currentPlayer}
      data-turns-played={state.turnsPlayed}
      data-winner={state.result && (state.result.winner ?? "draw")}
      data-last-sound-event={match.audio.lastEvent}
    >
      <FittedStage
        ref={match.stageRef}
        {...MATCH3_STAGE}
        className={styles.stage}
        style={arenaStyle}
        data-testid="match3-canvas-mount"
      >
        <Banner state={state} phase={phase} />
        {PLAYER_IDS.map((id) => (
          <Match3PlayerCard
            key={id}
            id={id}
            name={names[id]}
            imageSrc={getSessionParticipant(props.participants, id).character.imageSrc}
            player={state.players[id]}
            pendingAttack={pendingAttackOf(state.pendingActions[id])}
            active={phase === (id === "p1" ? "turn-p1" : "pet-thinking")}
            gesture={match.gestures[id]}
          />
        ))}
        <p className={styles.ribbon} aria-live="polite" data-phase={phase}>
          <strong>{texts[HEADLINES[phase]]}</strong>
          {advice && <span>{advice}</span>}
        </p>
      </FittedStage>
    </GameFrame>
  );
}
