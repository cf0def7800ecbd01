import {
  type ComponentProps,
  type ReactNode,
  type Ref,
  use,
  useEffect,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
} from "react";
import type { DesktopGameId } from "../../../companions/games/desktop-games";
import { GAME_DISPLAY_NAMES } from "../../../companions/games/game-texts";
import { useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import type { Cloth } from "../../../ui/card";
import { classNames } from "../../../ui/class-names";
import { dropLeftOverClicks } from "../../../ui/left-over-clicks";
import { GAME_FRAME_TEXTS } from "../frame-texts";
import type { GameSettlement } from "../game-props";
import { FrameControls } from "./frame/frame-controls";
import { type KeyHint, KeyHints } from "./frame/key-hints";
import { PauseCard } from "./frame/pause-card";
import { type GameResult, ResultCard } from "./frame/result-card";
import { useControlKeys } from "./frame/use-control-keys";
import { type MatchQuestion, useMatchQuestion } from "./frame/use-match-question";
import { useSettlementReport } from "./frame/use-settlement-report";
import styles from "./game-frame.module.css";
import { HostControlsContext, type MatchOnBoard, ResultNoticeContext } from "./host-controls";
import type { TabletopAudioHandle } from "./use-tabletop-audio";
import { Verbatim } from "./verbatim";

export { ScoreSlot } from "./frame/score-slot";
export type { GameResult, KeyHint };

export interface GameFrameProps extends Omit<ComponentProps<"section">, "title"> {
  game: DesktopGameId;
  /** What header and binding are sewn from. */
  cloth?: Exclude<Cloth, "cream" | "honey">;
  /** The middle of the header: a few `ScoreSlot`s. */
  status?: ReactNode;
  /** The hints under the stage, as many as have room, and on the pause card. The frame adds P and R. */
  hints?: readonly KeyHint[];
  /** The frame shows its switch and silences it during a pause. */
  audio?: TabletopAudioHandle;
  /** The companion's picture, for the pause and result cards. */
  portrait?: string | null;
  paused?: boolean;
  /** A game without it has no pause button. */
  onPausedChange?(paused: boolean): void;
  /** Begins another match at once: the frame asks before one that is still running is given up. */
  onRestart?(): void;
  /** In the current locale, where `onRestart` gives no match up and so needs no question. */
  restartLabel?: string;
  /** Texts that the restart question has in place of the usual ones. */
  restartQuestion?: Partial<MatchQuestion>;
  /** For the screen's own ways to give the match up. */
  match?: Ref<MatchOnBoard>;
  /** Set as soon as the rules know the winner, even if the end is still to be shown. The frame reports it at once. */
  settlement: GameSettlement | null;
  /** What the result card says, once everything has been shown. */
  result?: GameResult | null;
}

/** The sewn board around every game, with the keys P and R. Its children get all the room between header and hints. */
export function GameFrame({
  game,
  cloth = "teal",
  status,
  hints = [],
  audio,
  portrait,
  paused = false,
  onPausedChange,
  onRestart,
  restartLabel,
  restartQuestion,
  match,
  settlement,
  result,
  className,
  children,
  ...rest
}: GameFrameProps) {
  const texts = useLocalizedMessages(GAME_FRAME_TEXTS);
  const title = useLocalizedMessages(GAME_DISPLAY_NAMES)[game];
  const host = use(HostControlsContext);
  const resultNotice = use(ResultNoticeContext);
  const pauseSound = audio?.setPaused;
  useEffect(() => pauseSound?.(paused), [pauseSound, paused]);
  useSettlementReport(settlement, host.onSettlement);
  const outcome = result && settlement?.outcomeForLocalPlayer;
  const phase = outcome ? "ended" : paused ? "paused" : "playing";
  const board = useRef<HTMLElement>(null);
  // Every phase brings something else under the pointer, which may still rest on the button that began it.
  useLayoutEffect(() => phase && dropLeftOverClicks(board.current, 2), [phase]);
  const { onOver } = host;
  const isOver = phase === "ended";
  useEffect(() => onOver?.(isOver), [onOver, isOver]);

  const isDecided = settlement !== null;
  const { ask, dismiss, question } = useMatchQuestion({ isDecided, paused, onPausedChange });
  useImperativeHandle(host.match, () => ({ ask, isDecided }));
  useImperativeHandle(match, () => ({ ask, isDecided }));
  const askToRestart = () =>
    ask({
      title: texts.restartQuestion,
      note: texts.restartNote,
      answer: texts.restartMatch,
      onAnswer() {
        dismiss();
        onRestart?.();
      },
      ...restartQuestion,
    });
  const restart = onRestart && {
    label: restartLabel ?? (settlement ? texts.restart : texts.restartMatch),
    run: restartLabel ? onRestart : askToRestart,
  };
  useControlKeys({ onPause: () => !outcome && onPausedChange?.(!paused), onRestart: restart?.run });
  const ownHints: KeyHint[] = [
    ...(onPausedChange ? [{ keys: ["P"], label: <Verbatim>{texts.pause}</Verbatim> }] : []),
    ...(restart ? [{ keys: ["R"], label: <Verbatim>{restart.label}</Verbatim> }] : []),
  ];

  return (
    <section
      ref={board}
      data-cloth={cloth}
      data-game-frame={game}
      data-frame-phase={phase}
      data-frame-outcome={outcome ?? undefined}
      data-frame-sounds={audio?.eventCount}
      className={classNames(styles.board, className)}
      {...rest}
    >
      <header className={styles.header}>
        <div className={styles.name}>
          <h1>
            <Verbatim>{title}</Verbatim>
          </h1>
          {host.badge}
        </div>
        <div className={styles.status}>{status}</div>
        <div className={styles.controls}>
          <FrameControls
            audio={audio}
            paused={paused}
            ended={phase === "ended"}
            onPausedChange={onPausedChange}
            restart={restart}
          />
          {host.exit}
        </div>
      </header>
      {host.strip && <div className={styles.strip}>{host.strip}</div>}
      <div className={styles.room}>{children}</div>
      <footer className={styles.footer}>
        <KeyHints hints={[...hints, ...ownHints]} />
      </footer>
      {outcome && <ResultCard {...result} outcome={outcome} portrait={portrait} restart={restart} />}
      {phase === "paused" && onPausedChange && !question && (
        <PauseCard hints={hints} portrait={portrait} onResume={() => onPausedChange(false)} restart={restart} />
      )}
      {question}
      <div aria-live="polite">{outcome && resultNotice}</div>
      <Verbatim role="status" className={styles.announcement}>
        {texts[phase]}
      </Verbatim>
    </section>
  );
}
