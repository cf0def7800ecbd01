import type { Side } from "../tabletop-rules";

export const GOMOKU_SIZE = 15;
export const GOMOKU_WIN_LENGTH = 5;
export const GOMOKU_CENTER = (GOMOKU_SIZE - 1) / 2;

/** Both count from 0; row 0 is at the top. */
export interface Cell {
  row: number;
  column: number;
}

/** Rows of cells; null is an empty one. */
export type Board = readonly (readonly (Side | null)[])[];

export type Direction = readonly [rows: number, columns: number];

export const GOMOKU_DIRECTIONS: readonly Direction[] = [
  [0, 1],
  [1, 0],
  [1, 1],
  [1, -1],
];

/** Row by row. */
export const ALL_CELLS: readonly Cell[] = Array.from({ length: GOMOKU_SIZE ** 2 }, (_, index) => ({
  row: Math.floor(index / GOMOKU_SIZE),
  column: index % GOMOKU_SIZE,
}));

export const createGomokuBoard = (): Board => Array.from({ length: GOMOKU_SIZE }, () => Array(GOMOKU_SIZE).fill(null));

export const isSameCell = (a: Cell, b: Cell) => a.row === b.row && a.column === b.column;

/** Undefined beyond the edge. */
export const stoneAt = (board: Board, { row, column }: Cell) => board[row]?.[column];

export const stepFrom = ({ row, column }: Cell, [rows, columns]: Direction, steps: number): Cell => ({
  row: row + rows * steps,
  column: column + columns * steps,
});

/** Returns a new board, or null unless the cell is empty. */
export function placeGomokuStone(board: Board, cell: Cell, side: Side): Board | null {
  return stoneAt(board, cell) === null ? board.with(cell.row, board[cell.row]!.with(cell.column, side)) : null;
}

/** The unbroken run through a cell, as if it held a stone of the side, from its far end behind to its far end ahead. */
export function runThrough(board: Board, cell: Cell, side: Side, direction: Direction): Cell[] {
  const reach = (sign: number) => {
    let steps = 0;
    while (stoneAt(board, stepFrom(cell, direction, sign * (steps + 1))) === side) steps++;
    return steps;
  };
  const behind = reach(-1);
  return Array.from({ length: behind + 1 + reach(1) }, (_, index) => stepFrom(cell, direction, index - behind));
}

/** The line of five or more that a stone of the side makes, or would make, on a cell. */
export function winningLineThrough(board: Board, cell: Cell, side: Side): Cell[] | undefined {
  const runs = GOMOKU_DIRECTIONS.map((direction) => runThrough(board, cell, side, direction));
  return runs.find((run) => run.length >= GOMOKU_WIN_LENGTH);
}

export function findGomokuWin(board: Board, cell: Cell): { winner: Side; line: Cell[] } | null {
  const winner = stoneAt(board, cell);
  const line = winner && winningLineThrough(board, cell, winner);
  return line ? { winner, line } : null;
}

export const isGomokuBoardFull = (board: Board) => board.every((row) => !row.includes(null));

export const countGomokuStones = (board: Board, side: Side) => board.flat().filter((stone) => stone === side).length;
