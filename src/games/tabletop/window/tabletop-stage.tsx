import type { ReactNode } from "react";
import type { GameSheet } from "../../kit/art/game-art";
import { FittedStage } from "../../kit/window/fitted-stage";
import { TABLETOP_STAGES } from "../tabletop-art";
import styles from "./tabletop-stage.module.css";

/** The backdrops have two pixels for each of the stage's units. */
const PIXELS_PER_UNIT = 2;

interface TabletopStageProps {
  game: "rps" | "gomoku" | "dice";
  /** Loaded ahead, because each is on the screen for less than a second. */
  sheets: readonly GameSheet[];
  paused?: boolean;
  roundLabel: ReactNode;
  status: ReactNode;
  isOver: boolean;
  children: ReactNode;
}

/** The tea table with its banner. On it 1em is 16 units, so everything there scales with the window. */
export function TabletopStage({
  game,
  sheets,
  paused = false,
  roundLabel,
  status,
  isOver,
  children,
}: TabletopStageProps) {
  const backdrop = TABLETOP_STAGES[game];
  return (
    <FittedStage
      width={backdrop.width / PIXELS_PER_UNIT}
      height={backdrop.height / PIXELS_PER_UNIT}
      className={styles.stage}
      data-game={game}
      data-paused={paused}
      inert={paused}
    >
      <img className={styles.backdrop} src={backdrop.src} alt="" draggable={false} />
      {sheets.map(({ id, src }) => (
        <img key={id} src={src} alt="" hidden />
      ))}
      {children}
      <p className={styles.banner} role="status" data-over={isOver}>
        <b>{roundLabel}</b>
        <span>{status}</span>
      </p>
    </FittedStage>
  );
}
