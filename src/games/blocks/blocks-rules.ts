// The sender's moves and the step of a match. Each operation returns a new record with the events of that one call.

import type { Direction, PlayerInput } from "../kit/player-input";
import {
  BATCH_SIZE,
  draftOf,
  drawBatch,
  emit,
  isMatchOver,
  SEND_WINDOW_MS,
  type SmashTetrisState,
  swapPieces,
} from "./blocks-state";
import { NEUTRAL_STACKER_INPUT, type StackerInput, spawnNextPiece, stepStacker } from "./stacker";

export interface SenderInput {
  /** Held: the selection moves once for each press. */
  cursorX: Direction;
  shiftLeftPressed: boolean;
  shiftRightPressed: boolean;
  sendPressed: boolean;
}

export interface SmashTetrisInput {
  p1: SenderInput;
  p2: StackerInput;
}

export const NEUTRAL_SMASH_TETRIS_INPUT: SmashTetrisInput = {
  p1: { cursorX: 0, shiftLeftPressed: false, shiftRightPressed: false, sendPressed: false },
  p2: NEUTRAL_STACKER_INPUT,
};

export const senderInputOf = (input: PlayerInput): SenderInput => ({
  cursorX: input.moveX,
  shiftLeftPressed: input.primaryPressed,
  shiftRightPressed: input.secondaryPressed,
  sendPressed: input.abilityPressed,
});

/**
 * The longest time one call may advance a match: after a pause of 1000 ms the match moves on by
 * 250 ms only.
 */
const MAX_STEP_MS = 250;

/**
 * The falling piece is not counted, so the window opens while the sender's last launched piece
 * still waits in the queue.
 */
export const canSendBatch = (state: SmashTetrisState) => !isMatchOver(state) && state.deliveryQueue.length <= 1;

/**
 * Both the send button and the expired countdown end here, and a launch that is not allowed
 * changes nothing.
 */
function launchBatch(draft: SmashTetrisState, automatic: boolean) {
  if (!canSendBatch(draft)) return;
  const pieces = draft.p1Batch;
  draft.deliveryQueue.push(...pieces);
  draft.batchesSent++;
  emit(draft, { type: "batch-sent", count: pieces.length, automatic, pieces });
  // The event keeps the launched array, so the batch is replaced by a new one instead of being
  // refilled in place.
  draft.p1Batch = drawBatch(draft);
  draft.p1Selection = 0;
  draft.sendWindowMs = SEND_WINDOW_MS;
  draft.phase = "playing";
  // Nothing falls before the first launch or after the queue has run dry, so the launch itself
  // must bring in the first piece.
  if (!draft.active) spawnNextPiece(draft);
}

function moveSelectedPiece(draft: SmashTetrisState, offset: number) {
  // The selection follows the piece, but only if the swap took place. At slot 4 an offset of 1
  // points to slot 5, which does not exist, so both stay as they are.
  if (swapPieces(draft.p1Batch, draft.p1Selection, draft.p1Selection + offset)) draft.p1Selection += offset;
}

function applySenderInput(draft: SmashTetrisState, input: SenderInput) {
  if (input.cursorX !== draft.p1LastCursorX) {
    // Adding the batch size keeps the remainder from going negative: from slot 0 a step left gives
    // (0 - 1 + 5) % 5 = 4. Releasing the direction is a change too, but adds 0.
    draft.p1Selection = (draft.p1Selection + input.cursorX + BATCH_SIZE) % BATCH_SIZE;
  }
  draft.p1LastCursorX = input.cursorX;
  if (input.shiftLeftPressed) moveSelectedPiece(draft, -1);
  if (input.shiftRightPressed) moveSelectedPiece(draft, 1);
  if (input.sendPressed) launchBatch(draft, false);
}

export const withBatchSelection = (state: SmashTetrisState, index: number): SmashTetrisState => ({
  ...draftOf(state),
  p1Selection: Math.min(BATCH_SIZE - 1, Math.max(0, Math.trunc(index))),
});

/**
 * Returns a new record with no events even when the piece could not move.
 */
export function withSelectedPieceMoved(state: SmashTetrisState, offset: number): SmashTetrisState {
  const draft = draftOf(state);
  moveSelectedPiece(draft, offset);
  return draft;
}

export function withBatchSent(state: SmashTetrisState): SmashTetrisState {
  const draft = draftOf(state);
  launchBatch(draft, false);
  return draft;
}

function stepFinale(draft: SmashTetrisState, elapsedMs: number) {
  draft.smashMs = Math.max(0, draft.smashMs - elapsedMs);
  if (draft.smashMs > 0) return;
  draft.phase = "game-over";
  emit(draft, { type: "smash-finished" });
}

function stepPlay(draft: SmashTetrisState, elapsedMs: number, input: SmashTetrisInput) {
  applySenderInput(draft, input.p1);
  // The sender's input comes first: a manual launch fills the queue, so the new window keeps its
  // full 8000 ms in this step.
  if (canSendBatch(draft)) {
    draft.sendWindowMs = Math.max(0, draft.sendWindowMs - elapsedMs);
    if (draft.sendWindowMs === 0) launchBatch(draft, true);
  }
  stepStacker(draft, input.p2, elapsedMs);
}

export function stepSmashTetris(
  state: SmashTetrisState,
  elapsedMs: number,
  input = NEUTRAL_SMASH_TETRIS_INPUT,
): SmashTetrisState {
  const draft = draftOf(state);
  // Negative, infinite and NaN times count as 0, so the clocks never run backwards or take on a
  // value that is not a number.
  const stepMs = Number.isFinite(elapsedMs) ? Math.min(MAX_STEP_MS, Math.max(0, elapsedMs)) : 0;
  if (state.phase === "smash") stepFinale(draft, stepMs);
  else if (state.phase !== "game-over") stepPlay(draft, stepMs, input);
  return draft;
}
