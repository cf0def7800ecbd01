import { drawRandom, normalizeGameSeed } from "../../kit/seeded-random";

export const BOARD_SIZE = 8;
export const CELL_COUNT = BOARD_SIZE * BOARD_SIZE;
const QUEUE_LENGTH = 24;
const SEED_FOR_ZERO = 1_831_565_813;

/** Every tie-break and every random pick follows this order. */
export const MATCH3_COLORS = ["coral", "aqua", "sun", "leaf", "berry", "pearl"] as const;
export type Match3Color = (typeof MATCH3_COLORS)[number];
export type ColorCounts = Record<Match3Color, number>;

export type Match3Special = "none" | "row" | "column" | "bomb" | "nova";

/** Column and row, from the top left. */
export interface Cell {
  x: number;
  y: number;
}

export interface Swap {
  from: Cell;
  to: Cell;
}

/** Never changed once made, so copies of a board share their pieces. */
export interface Match3Piece {
  readonly id: number;
  /** A nova has none, and so is never part of a run. */
  readonly color: Match3Color | null;
  readonly special: Match3Special;
}

export interface Match3Board {
  /** Row by row. */
  cells: Match3Piece[];
  rngState: number;
  nextPieceId: number;
  /** The colors of the next refills, the first to be used first. */
  nextQueue: Match3Color[];
  shuffleCount: number;
}

export const indexOfCell = ({ x, y }: Cell) => y * BOARD_SIZE + x;
export const cellOfIndex = (index: number): Cell => ({ x: index % BOARD_SIZE, y: Math.floor(index / BOARD_SIZE) });
export const cellDistance = (a: Cell, b: Cell) => Math.abs(a.x - b.x) + Math.abs(a.y - b.y);
export const isOnBoard = ({ x, y }: Cell) => [x, y].every((n) => Number.isInteger(n) && n >= 0 && n < BOARD_SIZE);

export const ALL_INDICES: readonly number[] = Array.from({ length: CELL_COUNT }, (_, index) => index);

export const copyBoard = (board: Match3Board): Match3Board => ({
  ...board,
  cells: [...board.cells],
  nextQueue: [...board.nextQueue],
});

export const emptyColorCounts = (): ColorCounts => ({ coral: 0, aqua: 0, sun: 0, leaf: 0, berry: 0, pearl: 0 });

export function countColors(pieces: readonly { color: Match3Color | null }[]): ColorCounts {
  const counts = emptyColorCounts();
  for (const { color } of pieces) if (color) counts[color]++;
  return counts;
}

export const normalizeMatch3Seed = (seed: number) =>
  Number.isFinite(seed) && seed >>> 0 === 0 ? SEED_FOR_ZERO : normalizeGameSeed(seed);

export function randomPieceColor(board: Match3Board, colors: readonly Match3Color[] = MATCH3_COLORS): Match3Color {
  return colors[Math.floor(drawRandom(board) * colors.length)]!;
}

export function createMatch3Piece(board: Match3Board, color: Match3Color): Match3Piece {
  return { id: board.nextPieceId++, color, special: "none" };
}

export function fillColorQueue(board: Match3Board): void {
  while (board.nextQueue.length < QUEUE_LENGTH) board.nextQueue.push(randomPieceColor(board));
}

export function takeQueuedColor(board: Match3Board): Match3Color {
  fillColorQueue(board);
  board.nextQueue.push(randomPieceColor(board));
  return board.nextQueue.shift()!;
}
