// The pet as the stacker. It sees only the present piece and turns it once at most, so that the order of a batch
// matters and even its best game ends.

import type { Direction } from "../kit/player-input";
import { nextCongruential, nextXorshift, unitOf } from "../kit/seeded-random";
import type { SmashTetrisState } from "./blocks-state";
import { type FallingPiece, placedCells, type TetrominoType } from "./pieces";
import { NEUTRAL_STACKER_INPUT, type StackerInput, spawnedPiece } from "./stacker";
import { type Board, clearFullRows, dropDistance, fitsWell, WELL_COLUMNS, WELL_ROWS, withPiece } from "./well";

// Shares of the pieces, at skill 0, that the pet puts in the second-best place, forgets to turn, and hesitates over.
const MISPLAY_SHARE = 0.62;
const UNTURNED_SHARE = 0.42;
const HESITATION_SHARE = 0.58;
/**
 * The row down to which the pet waits before it drops a piece. A pet that dropped at once would be buried too soon, and
 * one that hesitated for long would last longest.
 */
const RELEASE_ROW = { sure: 0, hesitant: 1 };
/** Above this many rows the pet would rather bury a cell than build higher. */
const WORRYING_HEIGHT = 13;
/** A piece's box may stand out beyond the left wall. */
const BOX_COLUMNS = Array.from({ length: WELL_COLUMNS + 1 }, (_, index) => index - 2);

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
  return height + 2 * Math.max(0, height - WORRYING_HEIGHT) + 4 * buried + 0.6 * steps;
}

/** Returns the places from which the piece could be dropped, best fit first. */
function placesByFit(board: Board, type: TetrominoType, rotations: number[]): FallingPiece[] {
  return rotations
    .flatMap((rotation) => BOX_COLUMNS.map((x) => ({ ...spawnedPiece(type), rotation, x })))
    .filter((place) => fitsWell(board, place))
    .map((active) => ({
      active,
      misfit: misfitOf(board, { ...active, y: active.y + dropDistance({ board, active }) }),
    }))
    .sort((a, b) => a.misfit - b.misfit)
    .map(({ active }) => active);
}

/**
 * How well the pet attends to the current piece, from 0 up to 1. The bits are mixed well, because lapses in long runs
 * would build a tower. Reading it does not advance the generator.
 */
const attentionOf = ({ seed, piecesPlaced }: SmashTetrisState) =>
  unitOf(nextCongruential(nextXorshift(seed ^ Math.imul(piecesPlaced + 1, 73_244_475))));

/** @param mayPress False on all steps of a frame but the first: the pet then only holds a direction. */
export function planAiStackerInput(state: SmashTetrisState, mayPress: boolean, skill = 1): StackerInput {
  const { board, active } = state;
  if (!active) return NEUTRAL_STACKER_INPUT;
  const attention = attentionOf(state);
  const lapses = (share: number) => attention < (1 - skill) * share;

  const mayTurn = active.type !== "O" && !lapses(UNTURNED_SHARE);
  const places = placesByFit(board, active.type, mayTurn ? [0, 1] : [0]);
  const goal = places[lapses(MISPLAY_SHARE) ? 1 : 0] ?? active;
  const direction = Math.sign(goal.x - active.x) as Direction;
  const moveX = fitsWell(board, { ...active, x: active.x + direction }) ? direction : 0;
  const turns = goal.rotation !== active.rotation;
  const isHeld = active.y < RELEASE_ROW[lapses(HESITATION_SHARE) ? "hesitant" : "sure"];
  return {
    ...NEUTRAL_STACKER_INPUT,
    moveX,
    rotateClockwisePressed: mayPress && turns,
    hardDropPressed: mayPress && moveX === 0 && !turns && !isHeld,
  };
}
