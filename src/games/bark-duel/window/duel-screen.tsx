/*
 * Puts a running duel on the screen: useDuel supplies the state, the voice and the controls, and
 * this component passes them on to the frame, the cards, the stage and the listening strip.
 * Commands go the other way, through duel.submit, duel.restart and duel.setPaused. Leaving for the
 * roster is up to the parent, through onChangeBreeds.
 */
import { useRef } from "react";
import { useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import { Button } from "../../../ui/button";
import { GAME_FRAME_TEXTS } from "../../kit/frame-texts";
import type { DesktopGameProps } from "../../kit/game-props";
import { formatSecondsLeft } from "../../kit/time-left";
import { GameFrame, type GameResult, ScoreSlot } from "../../kit/window/game-frame";
import type { MatchOnBoard } from "../../kit/window/host-controls";
import type { TabletopAudioHandle } from "../../kit/window/use-tabletop-audio";
import { useRuntimeTranslator } from "../../window/runtime-translator";
import { DUEL_LABELS } from "../bark-duel-phrases";
import { shortBreedName } from "../breed-phrases";
import { type Notice, seatNames, sentence } from "../notices";
import styles from "./duel-screen.module.css";
import { DuelStage } from "./duel-stage";
import { DuelistCard } from "./duelist-card";
import { type ChosenBreeds, useDuel } from "./use-duel";
import { ListenCard, VoiceMap } from "./voice-strip";
import { Words } from "./words";

interface DuelScreenProps {
  game: DesktopGameProps;
  breeds: ChosenBreeds;
  audio: TabletopAudioHandle;
  onChangeBreeds(): void;
}

/**
 * Compares with the label object itself, not its text: the player without a name of their own is
 * addressed as "you" and needs a sentence of its own.
 */
const verdict = (winner: Notice) =>
  winner === DUEL_LABELS.you ? DUEL_LABELS.youWin : sentence("winner", { name: winner });

export function DuelScreen({ game, breeds, audio, onChangeBreeds }: DuelScreenProps) {
  // The loudness is read through .current while rendering, so a change to it shows only when
  // something else renders the screen again.
  const duel = useDuel(game, breeds, audio);
  // Handed to the frame as match, and used below to ask a question over the board.
  const match = useRef<MatchOnBoard>(null);
  const translate = useRuntimeTranslator();
  const { restartNote } = useLocalizedMessages(GAME_FRAME_TEXTS);
  const { state, status, callout, learned } = duel.match;
  const {
    players: { p1, p2 },
    winnerId,
  } = state;
  const names = seatNames(state, duel.player);
  // Takes the breeds' short names, not the players', to go with the final hit points.
  const standing = {
    first: shortBreedName(breeds.p1),
    firstHp: p1.hp,
    second: shortBreedName(breeds.p2),
    secondHp: p2.hp,
  };
  // Stays null until there is a winner. A draw is a winnerId too, and has to be sorted out before
  // names is indexed, since names has entries for the seats alone.
  const result: GameResult | null = winnerId && {
    title: <Words of={winnerId === "draw" ? DUEL_LABELS.draw : verdict(names[winnerId])} />,
    detail: <Words of={sentence("standing", standing)} />,
    actions: <Button onClick={onChangeBreeds}>{DUEL_LABELS.changeBreeds}</Button>,
    compact: true,
  };
  // During a duel a change of breeds would lose the match, so it is confirmed first; the button in
  // the result calls onChangeBreeds directly. Without a match handle the call does nothing. The
  // texts are translated here because they are passed as values, not as Words elements.
  const askToChangeBreeds = () =>
    match.current?.ask({
      title: translate(DUEL_LABELS.changeQuestion),
      note: restartNote,
      answer: translate(DUEL_LABELS.changeBreeds),
      onAnswer: onChangeBreeds,
    });

  return (
    <GameFrame
      game="bark-duel"
      cloth="scarf"
      data-testid="bark-duel-game"
      data-phase={state.phase}
      status={<ScoreSlot steady label={DUEL_LABELS.time} value={formatSecondsLeft(state.remainingMs)} />}
      audio={audio}
      portrait={game.characterImageSrc}
      paused={duel.paused}
      onPausedChange={duel.setPaused}
      onRestart={duel.restart}
      match={match}
      settlement={duel.match.settlement}
      result={result}
    >
      <div className={styles.duel}>
        <div className={styles.cards}>
          <DuelistCard
            seat="p1"
            player={p1}
            name={names.p1}
            onSkill={() => duel.submit("skill")}
            isMute={duel.voice.status === "fallback"}
          />
          <DuelistCard seat="p2" player={p2} name={names.p2} />
        </div>
        <DuelStage state={state} marks={duel.marks} names={names} callout={callout} />
        <div className={styles.listening}>
          <ListenCard listener={duel.voice.status} loudness={duel.voice.loudness.current} status={status} />
          <Button size="small" tone="quiet" onClick={askToChangeBreeds}>
            {DUEL_LABELS.changeBreeds}
          </Button>
        </div>
        <VoiceMap learned={learned} />
      </div>
    </GameFrame>
  );
}
