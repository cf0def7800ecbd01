/*
 * Puts the claw machine on the screen: the counters, the stage with its overlay and control panel,
 * and the result of the round. useClawRound supplies the state and the scene, and each render
 * derives the aim, the hint and the settlement from that state. Input takes the opposite way: the
 * buttons call the scene, and the change comes back as a new state. A challenge, if there is one,
 * replaces the result screen and can lock the controls or take over the restart.
 */
import { formatMessage } from "../../../shell/texts";
import { useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { Button } from "../../../ui/button";
import { FittedStage } from "../../kit/window/fitted-stage";
import { GameFrame, type GameResult, ScoreSlot } from "../../kit/window/game-frame";
import { useRuntimeTranslator } from "../../window/runtime-translator";
import { evaluateClawAim, gripHintOf } from "../aim";
import { CABINET_SIZE } from "../cabinet-layout";
import { CLAW_SPRITES } from "../claw-art";
import { CLAW_LABELS } from "../claw-phrases";
import type { ClawState } from "../claw-state";
import { CLAW_TEXTS } from "../claw-texts";
import { buildClawSettlement, requiredClawCatches } from "../result";
import { CLAW_TOY_CATALOGUE } from "../toys";
import { CabinetOverlay } from "./cabinet-overlay";
import { ControlPanel } from "./control-panel";
import { RoundHaul } from "./round-haul";
import { type ClawGameProps, useClawRound } from "./use-claw-round";

/**
 * A timed round counts drops and seconds, since its attempts never run out; any other shows the
 * tickets left and the catches against those needed to win. Seconds are rounded up, so 400 ms left
 * still reads as 1 and 0 appears only when the time is over.
 */
function Counters({ state }: { state: ClawState }) {
  const texts = useLocalizedMessages(CLAW_TEXTS);
  const { attempts, timeLimitMs, elapsedMs } = state;
  return (
    <>
      {timeLimitMs === undefined ? (
        <>
          <ScoreSlot label={CLAW_LABELS.tickets} value={`${attempts.remaining} / ${attempts.total}`} />
          <ScoreSlot
            cloth="honey"
            label={CLAW_LABELS.caught}
            value={`${state.caughtCount} / ${requiredClawCatches(attempts.total)}`}
          />
        </>
      ) : (
        <>
          <ScoreSlot label={CLAW_LABELS.dropsUsed} value={attempts.used} />
          <ScoreSlot
            cloth="honey"
            label={CLAW_LABELS.countdown}
            value={formatMessage(texts.seconds, { seconds: Math.ceil((timeLimitMs - elapsedMs) / 1000) })}
          />
        </>
      )}
      <ScoreSlot label={CLAW_LABELS.score} value={state.score} />
      <ScoreSlot
        cloth="plum"
        label={CLAW_LABELS.collection}
        value={`${state.collection.ownedToyIds.length} / ${CLAW_TOY_CATALOGUE.length}`}
      />
    </>
  );
}

/** The claw machine. The companion is no opponent here: it stands by and helps to aim. */
export function ClawGame(props: ClawGameProps) {
  const { participants, challenge } = props;
  const texts = useLocalizedMessages(CLAW_TEXTS);
  // The scene is absent until it has been created, which is why the handlers below call it with a
  // question mark. A pause or a move asked for before that is dropped.
  const { stageRef, scene, state, paused, audio, retry, dealAnotherCabinet } = useClawRound(props);
  const { phase, claw, roundResult } = state;
  // The first participant is the companion. Its picture serves both the overlay and the frame's
  // portrait.
  const { character } = participants[0];
  const translate = useRuntimeTranslator();
  // During a drop the locked aim counts, so the marks and captions keep to what was decided when
  // the claw was released. Otherwise the aim is evaluated afresh from the claw's present place.
  const aim = claw.lockedAim ?? evaluateClawAim(state);
  // Worked out once and given to both the overlay and the control panel, so the two can't
  // contradict each other.
  const hint = gripHintOf(state, aim);

  // Stays null in a challenge even when the round is over, which also decides the restart below.
  // The number missing has a meaning only on a loss: 2 catches of 3 leave 1, while a win gives 0
  // or less. The button in the actions retries the same cabinet, whereas the frame's own restart
  // deals another.
  const result: GameResult | null =
    roundResult && !challenge
      ? {
          title: formatMessage(roundResult.won ? texts.won : texts.lost, {
            count: roundResult.catches,
            missing: roundResult.requiredCatches - roundResult.catches,
          }),
          detail: roundResult.won ? CLAW_LABELS.won : CLAW_LABELS.lost,
          children: <RoundHaul result={roundResult} />,
          again: translate(CLAW_LABELS.anotherCabinet),
          actions: (
            <Button data-testid="claw-same-cabinet" onClick={retry}>
              {CLAW_LABELS.sameCabinet}
            </Button>
          ),
        }
      : null;

  // Restart depends on the moment: after a result it deals another cabinet, and before that it
  // runs the challenge's own restart, or a retry if there is none. The settlement is built on each
  // render and stays null until the round is decided, so it can arrive during the last
  // celebration, before the result is shown. The panel works only while aiming, unpaused and not
  // locked by a challenge, which keeps a second drop from being asked for while one is running.
  // The data attributes expose the state to the page without a look into the canvas.
  return (
    <GameFrame
      game="claw"
      status={<Counters state={state} />}
      hints={[
        { keys: ["A", "D", "←", "→"], label: texts.move },
        { keys: ["Space", "F"], label: texts.drop },
        { label: texts.pointer },
      ]}
      audio={audio}
      portrait={character.imageSrc}
      paused={paused}
      onPausedChange={(wanted) => scene?.setPaused(wanted)}
      // In the same cabinet, the toys just won would be duplicates, which only earn buttons.
      onRestart={result ? dealAnotherCabinet : (challenge?.onRestart ?? retry)}
      restartLabel={challenge?.restartLabel}
      settlement={buildClawSettlement(state)}
      result={result}
      data-testid="claw-game"
      data-game-phase={phase}
      data-attempts-remaining={state.attempts.remaining}
      data-caught-count={state.caughtCount}
      data-assist-level={state.assistLevel}
      data-owned-toy-count={state.collection.ownedToyIds.length}
      data-claw-x={claw.x}
      data-aim-grade={aim.grade}
      data-predicted-outcome={aim.predictedOutcome}
      data-target-definition-id={aim.targetDefinitionId ?? ""}
    >
      <FittedStage
        ref={stageRef}
        {...CABINET_SIZE}
        style={{ background: `0 0 / 100% 100% url("${CLAW_SPRITES.cabinet.src}")` }}
        role="group"
        aria-label={CLAW_LABELS.picture}
        data-testid="claw-canvas-mount"
      >
        <CabinetOverlay state={state} hint={hint} character={character} />
        <ControlPanel
          aim={aim}
          hint={hint}
          assistLevel={state.assistLevel}
          disabled={phase !== "aiming" || paused || Boolean(challenge?.locked)}
          onMove={(direction) => scene?.setVirtualMove(direction)}
          onDrop={() => scene?.drop()}
        />
      </FittedStage>
    </GameFrame>
  );
}
