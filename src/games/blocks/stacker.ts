// All that happens to the falling piece, from its spawn to its lock. Every function changes the draft it is given.

import type { Direction } from "../kit/player-input";
import { nextCongruential, normalizeGameSeed } from "../kit/seeded-random";
import { currentLevel, emit, FRESH_PIECE_TIMERS, SMASH_MS, type SmashTetrisState } from "./blocks-state";
import { type FallingPiece, placedCells, type TetrominoType, turnCandidates } from "./pieces";
import { clearFullRows, dropDistance, fitsWell, withPiece } from "./well";

export interface StackerInput {
  moveX: Direction;
  softDropHeld: boolean;
  rotateClockwisePressed: boolean;
  rotateCounterClockwisePressed: boolean;
  hardDropPressed: boolean;
  holdPressed: boolean;
}

export const NEUTRAL_STACKER_INPUT: StackerInput = {
  moveX: 0,
  softDropHeld: false,
  rotateClockwisePressed: false,
  rotateCounterClockwisePressed: false,
  hardDropPressed: false,
  holdPressed: false,
};

const FIRST_REPEAT_MS = 155;
const REPEAT_MS = 45;
const SOFT_DROP_MS = 42;
const LOCK_DELAY_MS = 500;
const MAX_LOCK_RESETS = 15;
/** By the number of rows cleared at once. */
const LINE_POINTS = [0, 100, 300, 500, 800];
const COMBO_POINTS = 50;

/**
 * Level 1 waits 760 ms a row and each further level 58 ms less. Level 12 still gets 122 ms; from
 * level 13 the floor of 95 ms holds.
 */
export const gravityIntervalMs = (state: SmashTetrisState) => Math.max(95, 760 - 58 * (currentLevel(state) - 1));

/**
 * The box starts one row above the well, so its top row of cells lies in the hidden rows.
 */
export const spawnedPiece = (type: TetrominoType): FallingPiece => ({ type, rotation: 0, x: 3, y: -1 });

/**
 * The reset also forgets the held direction, so a key still down counts as a new press and shifts
 * the next piece at once.
 */
function activate(draft: SmashTetrisState, active: FallingPiece | null) {
  Object.assign(draft, FRESH_PIECE_TIMERS, { active });
}

function triggerTopOut(draft: SmashTetrisState) {
  draft.phase = "smash";
  draft.smashMs = SMASH_MS;
  draft.smashSeed = normalizeGameSeed(nextCongruential(draft.rngState ^ 0x5a175eed));
  activate(draft, null);
  emit(draft, { type: "top-out" });
}

function spawn(draft: SmashTetrisState, type: TetrominoType) {
  const piece = spawnedPiece(type);
  if (fitsWell(draft.board, piece)) activate(draft, piece);
  else triggerTopOut(draft);
}

/**
 * An empty queue leaves no active piece, and the next launch calls this again. The hold opens
 * again only when a piece really comes from the queue.
 */
export function spawnNextPiece(draft: SmashTetrisState) {
  const type = draft.deliveryQueue.shift();
  if (!type) return activate(draft, null);
  spawn(draft, type);
  draft.holdUsed = false;
}

const isGrounded = ({ board, active }: SmashTetrisState) =>
  active !== null && !fitsWell(board, { ...active, y: active.y + 1 });

/** Takes the first place that fits. On the ground that earns the piece more time, but only so often. */
function maneuver(draft: SmashTetrisState, places: FallingPiece[]) {
  const place = places.find((piece) => fitsWell(draft.board, piece));
  if (!place) return;
  // The ground is checked at the old place, before the move. After fifteen resets the piece can
  // still move, but its lock delay runs on.
  if ((isGrounded(draft) || draft.lockDelayMs > 0) && draft.lockResetCount < MAX_LOCK_RESETS) {
    draft.lockDelayMs = 0;
    draft.lockResetCount++;
  }
  draft.active = place;
}

function applyHorizontalInput(draft: SmashTetrisState, moveX: Direction, elapsedMs: number) {
  const shift = () => maneuver(draft, draft.active ? [{ ...draft.active, x: draft.active.x + moveX }] : []);
  if (moveX === 0) {
    draft.horizontalRepeatMs = 0;
  } else if (moveX !== draft.horizontalDirection) {
    shift();
    draft.horizontalRepeatMs = FIRST_REPEAT_MS;
  } else {
    draft.horizontalRepeatMs -= elapsedMs;
    // A long step can owe several shifts: with 10 ms left, a step of 100 ms gives -90, then -45,
    // then 0, so the piece shifts three times and 45 ms remain.
    for (; draft.horizontalRepeatMs <= 0; draft.horizontalRepeatMs += REPEAT_MS) shift();
  }
  draft.horizontalDirection = moveX;
}

function rotateActivePiece(draft: SmashTetrisState, direction: 1 | -1) {
  if (draft.active) maneuver(draft, turnCandidates(draft.active, direction));
}

function holdActivePiece(draft: SmashTetrisState) {
  if (!draft.active || draft.holdUsed) return;
  const returning = draft.held;
  draft.held = draft.active.type;
  emit(draft, { type: "hold", piece: draft.held });
  if (returning) spawn(draft, returning);
  else spawnNextPiece(draft);
  // This must come after the spawn, since spawnNextPiece clears the flag and would otherwise allow
  // a second hold at once.
  draft.holdUsed = true;
}

function lockActivePiece(draft: SmashTetrisState, piece: FallingPiece, hardDropDistance = 0) {
  const cells = placedCells(piece);
  // Checked before anything is counted or written, because the board has no rows for cells above
  // the well.
  if (cells.some(({ y }) => y < 0)) return triggerTopOut(draft);
  draft.piecesPlaced++;
  emit(draft, { type: "piece-locked", piece: piece.type, cells, hardDropDistance });

  const { board, rows } = clearFullRows(withPiece(draft.board, piece));
  draft.board = board;
  // The first clearing lock raises the combo from -1 to 0 and so earns no bonus; a lock without a
  // clear sets it back to -1.
  draft.combo = rows.length > 0 ? draft.combo + 1 : -1;
  if (rows.length > 0) {
    // The rows are added before the level is read, so a clear that reaches a new level is already
    // paid at that level. Two rows at combo 1 on level 1 give 300 + 50 = 350.
    draft.linesCleared += rows.length;
    draft.score += ((LINE_POINTS[rows.length] ?? 0) + draft.combo * COMBO_POINTS) * currentLevel(draft);
    emit(draft, { type: "lines-cleared", count: rows.length, combo: draft.combo, rows });
  }
  spawnNextPiece(draft);
}

function applyGravity(draft: SmashTetrisState, softDrop: boolean, elapsedMs: number) {
  const intervalMs = softDrop ? SOFT_DROP_MS : gravityIntervalMs(draft);
  draft.fallMs += elapsedMs;
  while (draft.active && draft.fallMs >= intervalMs) {
    if (isGrounded(draft)) {
      // A grounded piece saves up no falling time, so it does not drop several rows at once when
      // it slides off an edge.
      draft.fallMs = 0;
      return;
    }
    draft.fallMs -= intervalMs;
    draft.active = { ...draft.active, y: draft.active.y + 1 };
    // Each row fallen restarts the lock delay, even after the fifteen resets are spent, but does
    // not give any of them back.
    draft.lockDelayMs = 0;
    if (softDrop) draft.score++;
  }
}

export function stepStacker(draft: SmashTetrisState, input: StackerInput, elapsedMs: number) {
  if (!draft.active) return;
  applyHorizontalInput(draft, input.moveX, elapsedMs);
  if (input.rotateClockwisePressed) rotateActivePiece(draft, 1);
  if (input.rotateCounterClockwisePressed) rotateActivePiece(draft, -1);
  if (input.holdPressed) holdActivePiece(draft);
  // A hold can leave no piece, either because the queue was empty or because the spawn ended the
  // match.
  if (!draft.active) return;

  if (input.hardDropPressed) {
    // A hard drop locks in the same step, without gravity or lock delay, and pays two points a
    // row.
    const rows = dropDistance(draft);
    draft.score += 2 * rows;
    return lockActivePiece(draft, { ...draft.active, y: draft.active.y + rows }, rows);
  }
  applyGravity(draft, input.softDropHeld, elapsedMs);
  if (isGrounded(draft)) {
    draft.lockDelayMs += elapsedMs;
    if (draft.lockDelayMs + Number.EPSILON >= LOCK_DELAY_MS) lockActivePiece(draft, draft.active);
  } else if (draft.lockResetCount < MAX_LOCK_RESETS) {
    draft.lockDelayMs = 0;
  }
}
