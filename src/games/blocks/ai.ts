// The pet as the stacker. It sees only the piece in its paws and turns it once at most, so the order of a batch matters
// and even its best play ends.

import type { Direction } from "../kit/player-input";
import { unitOf } from "../kit/seeded-random";
import { type FallingPiece, placedCells, type TetrominoType } from "./pieces";
import { NEUTRAL_STACKER_INPUT, type StackerInput, spawnedPiece } from "./stacker";
import type { SmashTetrisState } from "./state";
import { type Board, clearFullRows, dropDistance, fitsWell, WELL_COLUMNS, WELL_ROWS, withPiece } from "./well";

// Shares of the pieces, at skill 0, that the pet fumbles to a wall, forgets to turn, and hesitates over.
const MISPLAY_SHARE = 0.62;
const UNTURNED_SHARE = 0.42;
const HESITATION_SHARE = 0.58;
/** A hesitating pet drops the piece once it has sunk to this row. */
const LAST_HESITATION_ROW = 4;

/** The higher a piece lands, the more cells are buried and the more ragged the stack's top is, the worse the fit. */
function misfitOf(board: Board, landed: FallingPiece): number {
  const stack = clearFullRows(withPiece(board, landed)).board;
  let buried = 0;
  let steps = 0;
  let previousTop: number | undefined;
  for (let x = 0; x < WELL_COLUMNS; x++) {
    const found = stack.findIndex((row) => row[x]);
    const top = found < 0 ? WELL_ROWS : found;
    buried += stack.slice(top).filter((row) => !row[x]).length;
    steps += Math.abs(top - (previousTop ?? top));
    previousTop = top;
  }
  const height = placedCells(landed).reduce((sum, { y }) => sum + WELL_ROWS - y, 0) / 4;
  return height + 3 * buried + 0.3 * steps;
}

function bestFit(board: Board, type: TetrominoType, rotations: number[]): FallingPiece {
  let best = spawnedPiece(type);
  let leastMisfit = Infinity;
  for (const rotation of rotations) {
    for (let x = -2; x < WELL_COLUMNS; x++) {
      const active = { ...spawnedPiece(type), rotation, x };
      if (!fitsWell(board, active)) continue;
      const misfit = misfitOf(board, { ...active, y: active.y + dropDistance({ board, active }) });
      if (misfit < leastMisfit) [best, leastMisfit] = [active, misfit];
    }
  }
  return best;
}

/** How well the pet attends to the current piece, from 0 up to 1. Reading it does not advance the generator. */
const attentionOf = (state: SmashTetrisState) =>
  unitOf((state.rngState ^ Math.imul(state.piecesPlaced + 1, 73_244_475)) >>> 0);

/** @param mayPress False on all steps of a frame but the first: the pet then only holds a direction. */
export function planAiStackerInput(state: SmashTetrisState, mayPress: boolean, skill = 1): StackerInput {
  const { board, active } = state;
  if (!active) return NEUTRAL_STACKER_INPUT;
  const attention = attentionOf(state);
  const lapses = (share: number) => attention < (1 - skill) * share;

  const goal = bestFit(board, active.type, lapses(UNTURNED_SHARE) ? [active.rotation] : [active.rotation, 1]);
  const fumble = attention < MISPLAY_SHARE / 2 ? -1 : 1;
  const direction = lapses(MISPLAY_SHARE) ? fumble : (Math.sign(goal.x - active.x) as Direction);
  const moveX = fitsWell(board, { ...active, x: active.x + direction }) ? direction : 0;
  const turns = goal.rotation !== active.rotation;
  const hesitates = direction === 0 && active.y < LAST_HESITATION_ROW && lapses(HESITATION_SHARE);
  return {
    ...NEUTRAL_STACKER_INPUT,
    moveX,
    rotateClockwisePressed: mayPress && turns,
    hardDropPressed: mayPress && moveX === 0 && !turns && !hesitates,
  };
}
