import type { CSSProperties } from "react";
import { BLOCKS_ART } from "../blocks-art";
import { centeredCells, TETROMINO_TYPES, type TetrominoType } from "../pieces";
import styles from "./batch-tray.module.css";

/** Lies under the picture, for when that is missing. */
const PLAIN_CUSHION = "radial-gradient(closest-side, var(--honey) 80%, transparent 85%)";

/** A piece of four cushions, around the middle of its box. */
export function MiniPiece({ type }: { type: TetrominoType }) {
  const cloth: CSSProperties = {
    backgroundImage: `url(${BLOCKS_ART.cushions.src}), ${PLAIN_CUSHION}`,
    backgroundSize: `${TETROMINO_TYPES.length * 100}% 100%, 100% 100%`,
    backgroundPositionX: `${(TETROMINO_TYPES.indexOf(type) / (TETROMINO_TYPES.length - 1)) * 100}%`,
  };
  return (
    <span className={styles.piece} aria-hidden>
      {centeredCells(type).map(({ x, y }) => (
        <i key={`${x},${y}`} style={{ ...cloth, translate: `${x * 94}% ${y * 94}%` }} />
      ))}
    </span>
  );
}
