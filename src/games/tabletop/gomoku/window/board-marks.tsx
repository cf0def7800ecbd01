// What is sewn on the board under the stones. One unit is a cell, and whole numbers are the cells' middles.
import { type Cell, GOMOKU_CENTER, GOMOKU_SIZE } from "../gomoku-board";
import styles from "./board-marks.module.css";

/**
 * Starting half a unit early puts 0 to 14 in the middles of 15 equal cells.
 */
const VIEW_BOX = `-0.5 -0.5 ${GOMOKU_SIZE} ${GOMOKU_SIZE}`;
const LAST = GOMOKU_SIZE - 1;
/**
 * Index 3, for instance, adds `M0 3H14M3 0V14`: one row and one column.
 */
const GRID = Array.from({ length: GOMOKU_SIZE }, (_, index) => `M0 ${index}H${LAST}M${index} 0V${LAST}`).join("");
/**
 * A line of no length shows as a dot only if its stroke has round or square caps.
 */
const KNOTS = `M3 3h0M11 3h0M3 11h0M11 11h0M${GOMOKU_CENTER} ${GOMOKU_CENTER}h0`;

export function BoardLines() {
  return (
    <svg viewBox={VIEW_BOX} className={styles.marks} aria-hidden="true">
      <path className={styles.grid} d={GRID} />
      <path className={styles.knots} d={KNOTS} />
    </svg>
  );
}

export function WinningRibbon({ line }: { line: readonly Cell[] }) {
  const [first, last] = [line[0], line.at(-1)];
  if (!first || !last) return null;
  // SVG takes x first, hence the column before the row.
  const course = `M${first.column} ${first.row}L${last.column} ${last.row}`;
  return (
    <svg viewBox={VIEW_BOX} className={styles.marks} aria-hidden="true">
      <path className={styles.edge} d={course} pathLength={1} />
      <path className={styles.ribbon} d={course} pathLength={1} />
    </svg>
  );
}
