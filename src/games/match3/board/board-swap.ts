/*
 * Turns one swap into a settled board and the summary of what the move earned. The two pieces
 * change places on a copy, then cascade steps run on that copy until one yields nothing, and their
 * counts and groups are summed into a single move. A board left without a legal swap is shuffled
 * last. Chains that pass the limit throw, and `unlessEndless` turns that one error into null for
 * callers that can do without the move.
 */
import type { PlayerId } from "../../host/session/participants";
import { type CascadeSummary, resolveCascadeStep } from "./cascade";
import { shuffleBoard } from "./dealing";
import { hasLegalSwap, isLegalSwap } from "./legal-swaps";
import { type Cell, copyBoard, indexOfCell, type Match3Board } from "./match3-board";
import { buildAttackPacket, type MoveYield } from "./move-yield";
import { isSpecialSwap, specialComboClear } from "./specials";

/**
 * The 64th step is still accepted; a 65th throws.
 */
const MAX_CASCADES = 64;

/**
 * A class of its own, so that `unlessEndless` can tell it from other errors, which it passes on.
 */
export class CascadeLimitError extends Error {
  constructor() {
    super("Match-3 cascade exceeded the deterministic safety limit");
  }
}

/** Returns what `play` returns, or null when its chain of cascades would not end. */
export function unlessEndless<T>(play: () => T): T | null {
  try {
    return play();
  } catch (error) {
    if (error instanceof CascadeLimitError) return null;
    throw error;
  }
}

export interface MoveSummary extends MoveYield {
  cascadeSummaries: CascadeSummary[];
  cleared: number;
  score: number;
  specialsCreated: number;
  specialsActivated: number;
  /** The move left no legal swap, so the board was shuffled. */
  shuffled: boolean;
}

export interface BoardSwapResult {
  board: Match3Board;
  summary: MoveSummary;
}

/**
 * Plays a swap with all its cascades on a copy of the board. Returns null for an illegal one.
 * @throws CascadeLimitError
 */
export function resolveBoardSwap(
  given: Match3Board,
  from: Cell,
  to: Cell,
  mover: PlayerId = "p1",
): BoardSwapResult | null {
  if (!isLegalSwap(given, from, to)) return null;
  const board = copyBoard(given);
  const [origin, destination] = [indexOfCell(from), indexOfCell(to)];
  const [moved, displaced] = [board.cells[origin]!, board.cells[destination]!];
  board.cells[origin] = displaced;
  board.cells[destination] = moved;

  const steps: CascadeSummary[] = [];
  // Evaluated after the pieces have changed places, so the combination is worked out on the
  // swapped board.
  const forced = isSpecialSwap(moved, displaced) ? specialComboClear(board, origin, destination) : null;
  // Only the first step is given the swapped cells and the forced clear. Later steps work on
  // whatever the one before left behind.
  let step = resolveCascadeStep(board, 1, [destination, origin], forced);
  while (step) {
    // `push` returns the new length, which is also the number of the step just added; the next
    // step gets one more.
    if (steps.push(step) > MAX_CASCADES) throw new CascadeLimitError();
    step = resolveCascadeStep(board, steps.length + 1);
  }

  const total = (count: (step: CascadeSummary) => number) => steps.reduce((sum, each) => sum + count(each), 0);
  const specialsActivated = total(({ specialActivations }) => specialActivations.length);
  // Groups of all steps go into one call, so a long chain still makes a single attack packet.
  const groups = steps.flatMap(({ naturalGroups }) => naturalGroups);
  // Asked only once the cascades are over, since each step can open or close swaps.
  const shuffled = !hasLegalSwap(board);
  return {
    board: shuffled ? shuffleBoard(board) : board,
    summary: {
      ...buildAttackPacket(groups, specialsActivated, mover),
      cascadeSummaries: steps,
      cleared: total(({ clearedPieces }) => clearedPieces.length),
      score: total(({ score }) => score),
      specialsCreated: total(({ specialCreations }) => specialCreations.length),
      specialsActivated,
      shuffled,
    },
  };
}
