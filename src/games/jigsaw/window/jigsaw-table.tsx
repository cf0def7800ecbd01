/*
 * Shows one round at the table: the board between the two players' cards, with the tray below
 * until the picture is complete. The relay from `useRelay` is the source of what is shown, and the
 * board, the tray and the pause switch alter it only through `change`. Effects turn its marks and
 * a newly held piece into sounds. Completion comes in two steps: the settlement and the finished
 * view appear at once, the result panel after a short celebration.
 */
import { type ReactNode, useEffect, useEffectEvent, useState } from "react";
import { Button } from "../../../ui/button";
import { Card, type Cloth } from "../../../ui/card";
import { GAME_CHARACTER_ART } from "../../kit/art/character-art";
import { FittedStage } from "../../kit/window/fitted-stage";
import { GameFrame, type GameResult, type KeyHint, ScoreSlot } from "../../kit/window/game-frame";
import { LiveFigure } from "../../kit/window/live-figure";
import { useReducedMotion } from "../../kit/window/use-reduced-motion";
import type { TabletopAudioHandle } from "../../kit/window/use-tabletop-audio";
import { useRuntimeTranslator } from "../../window/runtime-translator";
import { HELPER_SPRITES, helperRole } from "../jigsaw-acting";
import { JIGSAW_ART, JIGSAW_PICTURE_SIZE } from "../jigsaw-art";
import { JIGSAW_LABELS } from "../jigsaw-phrases";
import { jigsawSettlement, pieceOf, placedCount } from "../jigsaw-rules";
import { formatJigsawTime, type Helper, pauseRelay } from "../relay";
import type { SavedJigsaw } from "../saved-jigsaw";
import { JigsawBoard } from "./jigsaw-board";
import styles from "./jigsaw-table.module.css";
import { JigsawTray } from "./jigsaw-tray";
import { keepFocus, PieceFace, pictureVariables } from "./piece-face";
import { Said } from "./said";
import { useRelay } from "./use-relay";

/**
 * The wait between the last piece and the result panel; the calm one is for users who want reduced
 * motion.
 */
const CELEBRATION_MS = { full: 1750, calm: 260 };

/**
 * Made once for all renders. The entry without keys is about the pointer.
 */
const HINTS: readonly KeyHint[] = [
  { keys: ["W", "A", "S", "D"], label: <Said what={["choose"]} /> },
  { keys: ["F"], label: <Said what={["takeOrPlace"]} /> },
  { keys: ["G"], label: <Said what={["putBack"]} /> },
  { keys: ["H"], label: <Said what={["peek"]} /> },
  { label: JIGSAW_LABELS.pointer },
];

interface SeatProps {
  cloth: Cloth;
  /**
   * Also the key of the localized text that becomes the card's heading.
   */
  name: "you" | "helper";
  figure: ReactNode;
  /**
   * The pieces this player has contributed, not those that are left.
   */
  count: number;
  children: ReactNode;
}

function JigsawPlayerCard({ cloth, name, figure, count, children }: SeatProps) {
  return (
    <Card cloth={cloth} className={styles.seat}>
      <div className={styles.figure}>{figure}</div>
      <h2>
        <Said what={[name]} /> <strong>{count}</strong>
      </h2>
      {children}
    </Card>
  );
}

interface TableProps {
  game: SavedJigsaw;
  helper: Helper;
  /**
   * null if the companion has no picture; its card then falls back to the warm doll.
   */
  portrait: string | null;
  audio: TabletopAudioHandle;
  /**
   * Serves the frame's restart. The owner must change the key along with the game, since the state
   * below starts afresh only on mount.
   */
  onPlayAgain(): void;
  onChangePicture(): void;
}

/** One round, from the first piece to the result. Give each its own key. */
export function JigsawTable({ game, helper, portrait, audio, onPlayAgain, onChangePicture }: TableProps) {
  const isCalm = useReducedMotion();
  const translate = useRuntimeTranslator();
  const [showsHint, setShowsHint] = useState(false);
  const [showsShares, setShowsShares] = useState(false);
  // Holds back the result panel and, once true, hides the message line.
  const [hasCelebrated, setCelebrated] = useState(false);
  // `game` is read for the first relay only; after that the relay moves on by itself, and another
  // `game` under the same key wouldn't restart it.
  const { relay, change, isPeeking } = useRelay(game, helper);
  const { state, mark, toast } = relay;
  const isComplete = state.phase === "complete";

  // An effect event sees the current `audio` and `isCalm` without being a dependency of the
  // effect. A change of the motion setting during the celebration therefore doesn't play the win
  // sound a second time.
  const celebrate = useEffectEvent(() => {
    audio.play("match-win");
    const timer = setTimeout(() => setCelebrated(true), CELEBRATION_MS[isCalm ? "calm" : "full"]);
    // The effect below passes this on as its cleanup, so that leaving the table early cancels the
    // timer.
    return () => clearTimeout(timer);
  });
  useEffect(() => (isComplete ? celebrate() : undefined), [isComplete]);

  // Taken out of `audio` so that the effects depend on the function alone; a new handle with the
  // same `play` doesn't repeat a sound.
  const { play } = audio;
  const { heldPieceId, selectedPieceId, boardCursor } = state.players.p1;
  useEffect(() => {
    // A wrong placement sounds the same for both seats, so it is tested first. Of the other marks,
    // those of p1 get the player's stone and the rest the pet's. The effect goes by the mark's
    // identity: a new object sounds even if its content equals the last one.
    if (mark) play(mark.kind === "wrong" ? "claw-slip" : mark.seat === "p1" ? "stone-player" : "stone-pet");
  }, [play, mark]);
  useEffect(() => {
    // Compared with null because ids start at 0, which is a piece like the others. Putting a piece
    // back makes the id null and stays silent here.
    if (heldPieceId !== null) play("ui-confirm");
  }, [play, heldPieceId]);

  const result: GameResult = {
    compact: true,
    title: JIGSAW_LABELS.finished,
    detail: <Said what={["summary", { time: formatJigsawTime(state.elapsedMs), chain: relay.bestChain }]} />,
    actions: <Button onClick={onChangePicture}>{JIGSAW_LABELS.anotherPicture}</Button>,
  };
  // The added button leaves for the setup without clearing the store, so an unfinished game on a
  // built-in picture can be resumed from there.
  const restartQuestion = {
    title: translate(JIGSAW_LABELS.restartQuestion),
    note: translate(JIGSAW_LABELS.restartNote),
    choices: <Button onClick={onChangePicture}>{translate(JIGSAW_LABELS.anotherPicture)}</Button>,
  };
  // Follows the selection, so the card shows the piece even before it is taken; the prompt beneath
  // it goes by `heldPieceId`.
  const inHand = pieceOf(state, selectedPieceId);
  // Matters only after completion. Until then the board shows the hint if either the button is
  // switched on or the peek key is held, and gaps otherwise.
  const finishedView = showsShares ? "contributions" : "picture";

  // With 12 of 48 pieces placed, the status reads "12 / 48" and the progress is 0.25. Completion
  // removes the tray, the prompts and the mark, and the helper's button changes from the hint to
  // the shares. A toast takes the place of the relay's message only while the round is unfinished.
  return (
    <GameFrame
      game="jigsaw"
      audio={audio}
      portrait={portrait}
      hints={HINTS}
      paused={state.phase === "paused"}
      onPausedChange={(paused) => change((now) => pauseRelay(now, paused))}
      onRestart={onPlayAgain}
      restartQuestion={restartQuestion}
      settlement={isComplete ? jigsawSettlement(state) : null}
      result={hasCelebrated ? result : null}
      status={
        <>
          <ScoreSlot
            label={<Said what={["placed"]} />}
            value={`${placedCount(state)} / ${state.totalPieces}`}
            progress={placedCount(state) / state.totalPieces}
          />
          <ScoreSlot label={JIGSAW_LABELS.time} value={formatJigsawTime(state.elapsedMs)} steady />
        </>
      }
    >
      <div
        className={styles.table}
        style={{ ...pictureVariables(game.picture.src, state), backgroundImage: `url(${JIGSAW_ART.workshop.src})` }}
      >
        <JigsawPlayerCard
          cloth="teal"
          name="you"
          figure={
            <img
              src={GAME_CHARACTER_ART.combatCool.src}
              alt=""
              data-hops={(mark?.kind === "placed" && mark.seat === "p1") || undefined}
            />
          }
          count={state.contributions.p1}
        >
          {inHand && !isComplete && <PieceFace cell={inHand} className={styles.inHand} />}
          {!isComplete && <p>{heldPieceId === null ? JIGSAW_LABELS.movePrompt : JIGSAW_LABELS.inHand}</p>}
        </JigsawPlayerCard>

        <div className={styles.middle}>
          <FittedStage {...JIGSAW_PICTURE_SIZE}>
            <JigsawBoard
              pieces={state.pieces}
              cursor={boardCursor}
              mark={isComplete ? null : mark}
              view={isComplete ? finishedView : showsHint || isPeeking ? "hint" : "gaps"}
              change={change}
            />
            {isComplete && <img src={JIGSAW_ART.medal.src} alt={JIGSAW_LABELS.medal} className={styles.medal} />}
          </FittedStage>
        </div>

        <JigsawPlayerCard
          cloth="scarf"
          name="helper"
          figure={
            <LiveFigure
              src={portrait ?? GAME_CHARACTER_ART.combatWarm.src}
              alt=""
              sprites={HELPER_SPRITES}
              plays={helperRole(relay)}
            />
          }
          count={state.contributions.p2}
        >
          {isComplete ? (
            <Button size="small" aria-pressed={showsShares} onClick={() => setShowsShares(!showsShares)}>
              {JIGSAW_LABELS.shares}
            </Button>
          ) : (
            <Button
              size="small"
              aria-pressed={showsHint}
              onMouseDown={keepFocus}
              onClick={() => setShowsHint(!showsHint)}
            >
              {showsHint ? JIGSAW_LABELS.hidePicture : JIGSAW_LABELS.showPicture}
            </Button>
          )}
        </JigsawPlayerCard>

        <p
          role="status"
          className={styles.message}
          data-cheer={(toast && !isComplete) || undefined}
          hidden={hasCelebrated}
        >
          <Said what={toast && !isComplete ? toast.saying : relay.message} />
        </p>
        {!isComplete && <JigsawTray state={state} change={change} />}
      </div>
    </GameFrame>
  );
}
