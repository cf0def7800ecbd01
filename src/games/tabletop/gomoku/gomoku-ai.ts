import { clamp01, lerp } from "../../../shell/numbers";
import { unitOf } from "../../kit/seeded-random";
import { drawTabletopRandom, type Side } from "../tabletop-rules";
import {
  ALL_CELLS,
  type Board,
  type Cell,
  type Direction,
  GOMOKU_CENTER,
  GOMOKU_DIRECTIONS,
  GOMOKU_WIN_LENGTH,
  runThrough,
  stepFrom,
  stoneAt,
  winningLineThrough,
} from "./gomoku-board";

interface LinePattern {
  length: number;
  /** 0..2 */
  openEnds: number;
}

/** By the length of a run: its worth with one open end, and with two. */
const PATTERN_SCORES: Readonly<Record<number, readonly [number, number]>> = {
  2: [110, 520],
  3: [1600, 8000],
  4: [24_000, 90_000],
};

const DEFENSE_WEIGHT = 0.92;
const NEARBY_REACH = 2;
/** The share of its moves among which the pet chooses at skill 0 and at skill 1. */
const CHOICE = [0.6, 0.05] as const;
/** From this skill on the pet is always watchful. Below it, only in some of its moves. */
const WATCHFUL_SKILL = 0.25;

export function measureGomokuLine(board: Board, cell: Cell, side: Side, direction: Direction): LinePattern {
  const run = runThrough(board, cell, side, direction);
  const ends = [stepFrom(run[0]!, direction, -1), stepFrom(run.at(-1)!, direction, 1)];
  return { length: run.length, openEnds: ends.filter((end) => stoneAt(board, end) === null).length };
}

export function scoreGomokuPattern({ length, openEnds }: LinePattern): number {
  if (length >= GOMOKU_WIN_LENGTH) return 1_000_000;
  return PATTERN_SCORES[length]?.[openEnds - 1] ?? 8 + 4 * openEnds;
}

export function scoreGomokuCell(board: Board, cell: Cell, side: Side): number {
  const patterns = GOMOKU_DIRECTIONS.map((direction) => measureGomokuLine(board, cell, side, direction));
  return patterns.reduce((sum, pattern) => sum + scoreGomokuPattern(pattern), 0);
}

export function hasNearbyStone(board: Board, { row, column }: Cell): boolean {
  const around = <Item>(items: readonly Item[], index: number) =>
    items.slice(Math.max(0, index - NEARBY_REACH), index + NEARBY_REACH + 1);
  return around(board, row).some((cells) => around(cells, column).some(Boolean));
}

function makesOpenFour(board: Board, cell: Cell, side: Side): boolean {
  const patterns = GOMOKU_DIRECTIONS.map((direction) => measureGomokuLine(board, cell, side, direction));
  return patterns.some(({ length, openEnds }) => length === GOMOKU_WIN_LENGTH - 1 && openEnds === 2);
}

/** The empty cells near stones, the best for the pet first. */
function rankedMoves(board: Board): Cell[] {
  const scored = ALL_CELLS.filter((cell) => stoneAt(board, cell) === null && hasNearbyStone(board, cell)).map(
    (cell) => {
      const offCenter = Math.abs(cell.row - GOMOKU_CENTER) + Math.abs(cell.column - GOMOKU_CENTER);
      const defense = DEFENSE_WEIGHT * scoreGomokuCell(board, cell, "player");
      return { cell, score: scoreGomokuCell(board, cell, "pet") + defense - 2 * offCenter };
    },
  );
  return scored.sort((a, b) => b.score - a.score).map(({ cell }) => cell);
}

/**
 * Picks at random among the best share of the moves. A watchful player never overlooks a five, nor an open four of the
 * other's. The board must be neither empty nor full.
 */
export function pickGomokuMove(board: Board, state: number, share: number, watchfulness: number) {
  const moves = rankedMoves(board);
  const { seed, value: rank } = drawTabletopRandom(state, Math.max(1, Math.round(share * moves.length)));
  const fiveOf = (side: Side) => moves.find((cell) => winningLineThrough(board, cell, side));
  // The best move then stops that four, or makes an open four of the pet's own first.
  const parry = () => (moves.some((cell) => makesOpenFour(board, cell, "player")) ? moves[0] : undefined);
  const forced = unitOf(seed) < watchfulness ? (fiveOf("pet") ?? fiveOf("player") ?? parry()) : undefined;
  return { seed, value: forced ?? moves[rank]! };
}

export const choosePetGomokuMove = (board: Board, state: number, skill: number): { seed: number; value: Cell } =>
  pickGomokuMove(board, state, lerp(...CHOICE, clamp01(skill)), skill / WATCHFUL_SKILL);
