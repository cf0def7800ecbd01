import { type ComponentProps, type ReactNode, use, useEffect } from "react";
import type { DesktopGameId } from "../../../companions/games/desktop-games";
import { GAME_DISPLAY_NAMES } from "../../../companions/games/game-texts";
import { useLocalizedMessages } from "../../../shell/window/desktop-i18n";
import type { Cloth } from "../../../ui/card";
import { classNames } from "../../../ui/class-names";
import { GAME_FRAME_TEXTS } from "../frame-texts";
import { FrameControls } from "./frame/frame-controls";
import { type KeyHint, KeyHints } from "./frame/key-hints";
import { PauseCard } from "./frame/pause-card";
import { type GameResult, ResultCard } from "./frame/result-card";
import styles from "./game-frame.module.css";
import { HostControlsContext } from "./host-controls";
import type { TabletopAudioHandle } from "./use-tabletop-audio";
import { Verbatim } from "./verbatim";

export { ScoreSlot } from "./frame/score-slot";
export type { GameResult, KeyHint };

export interface GameFrameProps extends Omit<ComponentProps<"section">, "title"> {
  game: DesktopGameId;
  /** Of the header and the binding. */
  cloth?: Exclude<Cloth, "cream" | "honey">;
  /** The middle of the header: a few `ScoreSlot`s. */
  status?: ReactNode;
  /** The line under the stage, as far as it has room; the pause card repeats it. The frame adds P and R. */
  hints?: readonly KeyHint[];
  /** The frame shows its switch and silences it during a pause. */
  audio?: TabletopAudioHandle;
  /** The companion's picture, for the pause and result cards. */
  portrait?: string | null;
  paused?: boolean;
  /** A game without it has no pause button. */
  onPausedChange?(paused: boolean): void;
  onRestart?(): void;
  /** In the current locale, where it does something else than play again. */
  restartLabel?: string;
  result?: GameResult | null;
}

/** The sewn board around every game. Its children get all the room between header and hints. It handles no keys. */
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
  result,
  className,
  children,
  ...rest
}: GameFrameProps) {
  const texts = useLocalizedMessages(GAME_FRAME_TEXTS);
  const title = useLocalizedMessages(GAME_DISPLAY_NAMES)[game];
  const host = use(HostControlsContext);
  const pauseSound = audio?.setPaused;
  useEffect(() => pauseSound?.(paused), [pauseSound, paused]);
  const isEnded = Boolean(result);
  const tellHost = host.onEndedChange;
  useEffect(() => tellHost?.(isEnded), [tellHost, isEnded]);
  const phase = result ? "ended" : paused ? "paused" : "playing";
  const ownHints: KeyHint[] = [
    ...(onPausedChange ? [{ keys: ["P"], label: <Verbatim>{texts.pause}</Verbatim> }] : []),
    ...(onRestart ? [{ keys: ["R"], label: <Verbatim>{restartLabel ?? texts.restart}</Verbatim> }] : []),
  ];

  return (
    <section
      data-cloth={cloth}
      data-game-frame={game}
      data-frame-phase={phase}
      data-frame-outcome={result?.outcome}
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
            ended={isEnded}
            onPausedChange={onPausedChange}
            onRestart={onRestart}
            restartLabel={restartLabel}
          />
          {host.exit}
        </div>
      </header>
      {host.strip && <div className={styles.strip}>{host.strip}</div>}
      <div className={styles.room}>{children}</div>
      <footer className={styles.footer}>
        <KeyHints hints={[...hints, ...ownHints]} />
      </footer>
      {result && <ResultCard result={result} portrait={portrait} onRestart={onRestart} />}
      {phase === "paused" && onPausedChange && (
        <PauseCard
          hints={hints}
          portrait={portrait}
          onResume={() => onPausedChange(false)}
          onRestart={onRestart}
          restartLabel={restartLabel}
        />
      )}
      <Verbatim role="status" className={styles.announcement}>
        {texts[phase]}
      </Verbatim>
    </section>
  );
}
