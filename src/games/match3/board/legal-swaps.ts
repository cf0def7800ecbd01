import { SHORTEST_RUN } from "./groups";
import {
  ALL_INDICES,
  BOARD_SIZE,
  type Cell,
  cellDistance,
  cellOfIndex,
  indexOfCell,
  isOnBoard,
  type Match3Board,
  type Swap,
} from "./match3-board";
import { isSpecialSwap } from "./specials";

/** Whether the piece at `from` would be part of a run at `to`. A board at rest has no other runs. */
function completesRun({ cells }: Match3Board, from: Cell, to: Cell): boolean {
  const { color } = cells[indexOfCell(from)]!;
  const reach = (dx: number, dy: number) => {
    let count = 0;
    for (let x = to.x + dx, y = to.y + dy; x >= 0 && y >= 0 && x < BOARD_SIZE && y < BOARD_SIZE; x += dx, y += dy) {
      const index = x === from.x && y === from.y ? indexOfCell(to) : y * BOARD_SIZE + x;
      if (cells[index]!.color !== color) break;
      count++;
    }
    return count;
  };
  return 1 + Math.max(reach(-1, 0) + reach(1, 0), reach(0, -1) + reach(0, 1)) >= SHORTEST_RUN;
}

const swapClears = (board: Match3Board, { from, to }: Swap) =>
  isSpecialSwap(board.cells[indexOfCell(from)]!, board.cells[indexOfCell(to)]!) ||
  completesRun(board, from, to) ||
  completesRun(board, to, from);

export function isLegalSwap(board: Match3Board, from: Cell, to: Cell): boolean {
  return isOnBoard(from) && isOnBoard(to) && cellDistance(from, to) === 1 && swapClears(board, { from, to });
}

/** Cell by cell, the right neighbor before the lower one: the order in which the AI breaks ties. */
const NEIGHBOR_PAIRS: readonly Swap[] = ALL_INDICES.map(cellOfIndex)
  .flatMap((from) => [
    { from, to: { x: from.x + 1, y: from.y } },
    { from, to: { x: from.x, y: from.y + 1 } },
  ])
  .filter(({ to }) => isOnBoard(to));

export const listLegalSwaps = (board: Match3Board) => NEIGHBOR_PAIRS.filter((swap) => swapClears(board, swap));

export const hasLegalSwap = (board: Match3Board) => NEIGHBOR_PAIRS.some((swap) => swapClears(board, swap));
