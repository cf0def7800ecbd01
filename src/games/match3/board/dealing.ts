import { drawRandom } from "../../kit/seeded-random";
import { hasAnyRun } from "./groups";
import { hasLegalSwap } from "./legal-swaps";
import {
  ALL_INDICES,
  BOARD_SIZE,
  copyBoard,
  createMatch3Piece,
  fillColorQueue,
  MATCH3_COLORS,
  type Match3Board,
  normalizeMatch3Seed,
  randomPieceColor,
} from "./match3-board";

const GENERATION_ATTEMPTS = 128;
const SHUFFLE_ATTEMPTS = 256;

/** Fills the board with new plain pieces, never three of a color in a line. */
function dealPieces(board: Match3Board): void {
  board.cells = [];
  const pairColor = (near: number, far: number) =>
    board.cells[near]!.color === board.cells[far]!.color ? board.cells[near]!.color : null;
  for (const index of ALL_INDICES) {
    const left = index % BOARD_SIZE >= 2 && pairColor(index - 1, index - 2);
    const above = index >= 2 * BOARD_SIZE && pairColor(index - BOARD_SIZE, index - 2 * BOARD_SIZE);
    const allowed = MATCH3_COLORS.filter((color) => color !== left && color !== above);
    board.cells.push(createMatch3Piece(board, randomPieceColor(board, allowed)));
  }
}

/** Returns whether an order without a run and with a legal swap was found. */
function permuteBoardPieces(board: Match3Board): boolean {
  const { cells } = board;
  for (let attempt = 0; attempt < SHUFFLE_ATTEMPTS; attempt++) {
    for (let index = cells.length - 1; index > 0; index--) {
      const other = Math.floor(drawRandom(board) * (index + 1));
      [cells[index], cells[other]] = [cells[other]!, cells[index]!];
    }
    if (!hasAnyRun(board) && hasLegalSwap(board)) return true;
  }
  return false;
}

/** Returns a copy with the same pieces in a playable order, or with new pieces where there is no such order. */
export function shuffleBoard(given: Match3Board): Match3Board {
  const board = copyBoard(given);
  while (!permuteBoardPieces(board)) {
    dealPieces(board);
    if (hasLegalSwap(board)) break;
  }
  board.shuffleCount++;
  fillColorQueue(board);
  return board;
}

export function generateBoard(seed: number): Match3Board {
  const rngState = normalizeMatch3Seed(seed);
  const board: Match3Board = { cells: [], rngState, nextPieceId: 1, nextQueue: [], shuffleCount: 0 };
  for (let attempt = 0; attempt < GENERATION_ATTEMPTS; attempt++) {
    board.nextPieceId = 1;
    dealPieces(board);
    if (hasLegalSwap(board)) {
      fillColorQueue(board);
      return board;
    }
  }
  return shuffleBoard(board);
}
