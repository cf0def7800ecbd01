import { type FallingPiece, placedCells, type TetrominoType } from "./pieces";

export const WELL_COLUMNS = 10;
export const WELL_ROWS = 20;
/** A falling piece may stand this far above the well, but nothing is ever written there. */
const HIDDEN_ROWS = 2;

/** Rows from the top down. */
export type Board = (TetrominoType | null)[][];

const emptyRows = (count: number): Board => Array.from({ length: count }, () => Array(WELL_COLUMNS).fill(null));

export const createBoard = () => emptyRows(WELL_ROWS);

export const fitsWell = (board: Board, piece: FallingPiece) =>
  placedCells(piece).every(
    ({ x, y }) => x >= 0 && x < WELL_COLUMNS && y >= -HIDDEN_ROWS && y < WELL_ROWS && !board[y]?.[x],
  );

/** How many rows the active piece can still fall. */
export function dropDistance({ board, active }: { board: Board; active: FallingPiece | null }): number {
  if (!active) return 0;
  let rows = 0;
  while (fitsWell(board, { ...active, y: active.y + rows + 1 })) rows++;
  return rows;
}

export function withPiece(board: Board, piece: FallingPiece): Board {
  const filled = board.map((row) => [...row]);
  for (const { x, y } of placedCells(piece)) filled[y]?.splice(x, 1, piece.type);
  return filled;
}

/** Returns the board without its full rows, and where those rows stood, top first. */
export function clearFullRows(board: Board): { board: Board; rows: number[] } {
  const rows = board.flatMap((row, y) => (row.every(Boolean) ? [y] : []));
  return { board: [...emptyRows(rows.length), ...board.filter((_, y) => !rows.includes(y))], rows };
}

export function stackHeight({ board }: { board: Board }): number {
  const top = board.findIndex((row) => row.some(Boolean));
  return top < 0 ? 0 : WELL_ROWS - top;
}

export const dangerPercent = (state: { board: Board }) => Math.round((stackHeight(state) / WELL_ROWS) * 100);

export type DangerTier = "safe" | "warning" | "danger" | "critical";

export function dangerTier(percent: number): DangerTier {
  if (percent >= 85) return "critical";
  if (percent >= 65) return "danger";
  return percent >= 35 ? "warning" : "safe";
}
