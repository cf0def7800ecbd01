import type { ReactNode } from "react";
import { resultFor, type StarDuel } from "../star-duel";
import { TABLETOP_FX } from "../tabletop-art";
import type { Side } from "../tabletop-rules";
import styles from "./duel-table.module.css";
import { PlayerFigure, type Portraits } from "./players";
import { SheetFrame } from "./sprites";

const SIDES = ["player", "pet"] as const;

function ScoreStars({ won, target }: { won: number; target: number }) {
  return (
    <div className={styles.stars}>
      {Array.from({ length: target }, (_, index) => index).map((star) => (
        <span key={star} data-won={star < won}>
          <SheetFrame sheet={TABLETOP_FX.scoreStars} index={star < won ? 1 : 0} />
        </span>
      ))}
    </div>
  );
}

interface DuelTableProps {
  duel: StarDuel;
  portraits: Portraits;
  labels: Readonly<Record<Side, string>>;
  /** What stands on a side's pouffe. Its box begins at the middle of the pouffe's top and has no size. */
  piece(side: Side): ReactNode;
  /** The patch between the pouffes. */
  seal: ReactNode;
  /** The buttons on the apron. */
  children: ReactNode;
}

/** The two players at their pouffes, with the stars that each has won. */
export function DuelTable({ duel, portraits, labels, piece, seal, children }: DuelTableProps) {
  const { outcome, score, target, remainingMs } = duel;
  return (
    <>
      {SIDES.map((side) => {
        const result = resultFor(side, outcome);
        const mood = !outcome && remainingMs > 0 ? "eager" : result;
        return (
          <section key={side} aria-label={labels[side]} className={styles.seat} data-side={side} data-result={result}>
            <PlayerFigure isCompanion={side === "pet"} src={portraits[side]} mood={mood} className={styles.player} />
            {piece(side)}
            <ScoreStars won={score[side]} target={target} />
          </section>
        );
      })}
      <div key={outcome} className={styles.seal} data-outcome={outcome ?? "waiting"}>
        {seal}
      </div>
      <div className={styles.apron}>{children}</div>
    </>
  );
}
