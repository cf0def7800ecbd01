// The record of a block-sender match. The player is the sender, who orders and launches batches of pieces; the pet is
// the stacker, who places them. The match ends when the stack reaches the top.

import type { GameSettlement } from "../kit/game-props";
import type { Direction } from "../kit/player-input";
import { drawRandom, nextCongruential, normalizeGameSeed } from "../kit/seeded-random";
import { type Cell, type FallingPiece, TETROMINO_TYPES, type TetrominoType } from "./pieces";
import { type Board, createBoard } from "./well";

export const BATCH_SIZE = 5;
export const FIRST_SEND_WINDOW_MS = 10_000;
export const SEND_WINDOW_MS = 8000;
export const SMASH_MS = 1900;

/** "smash" is the finale between the top-out and the result. */
export type SmashTetrisPhase = "planning" | "playing" | "smash" | "game-over";

type EventPayload =
  | { type: "batch-sent"; count: number; automatic: boolean; pieces: TetrominoType[] }
  | { type: "piece-locked"; piece: TetrominoType; cells: Cell[]; hardDropDistance: number }
  | { type: "lines-cleared"; count: number; combo: number; rows: number[] }
  | { type: "hold"; piece: TetrominoType }
  | { type: "top-out" | "smash-finished" };

export type SmashTetrisEvent = EventPayload & { id: number };

/** Every new piece starts with these. */
export const FRESH_PIECE_TIMERS = {
  /** Gravity's accumulator. */
  fallMs: 0,
  /** Time on the ground since the last reset. */
  lockDelayMs: 0,
  lockResetCount: 0,
  /** Time until a held direction moves the piece again. */
  horizontalRepeatMs: 0,
  horizontalDirection: 0 as Direction,
};

type PieceTimers = typeof FRESH_PIECE_TIMERS;

export interface SmashTetrisState extends PieceTimers {
  seed: number;
  rngState: number;
  /** The rest of the shuffled bag, front first. */
  bag: TetrominoType[];
  board: Board;
  active: FallingPiece | null;
  held: TetrominoType | null;
  /** The hold was used since a piece last came from the queue. */
  holdUsed: boolean;
  /** The sender's next batch in its current order. */
  p1Batch: TetrominoType[];
  p1Selection: number;
  p1LastCursorX: Direction;
  /** Launched pieces that have not yet spawned, front first. */
  deliveryQueue: TetrominoType[];
  phase: SmashTetrisPhase;
  /** Counts down only while a batch can be sent. */
  sendWindowMs: number;
  smashMs: number;
  /** Lays out the finale's avalanche. */
  smashSeed: number;
  /** The stacker's. */
  score: number;
  linesCleared: number;
  piecesPlaced: number;
  batchesSent: number;
  /** Clearing locks in a row, minus one. */
  combo: number;
  /** The id of the match's last event. */
  eventSequence: number;
  /** Those of the last operation only. */
  events: SmashTetrisEvent[];
}

function refillBag(draft: SmashTetrisState) {
  const bag = [...TETROMINO_TYPES];
  for (let i = bag.length - 1; i > 0; i--) {
    swapPieces(bag, i, Math.floor(drawRandom(draft, nextCongruential) * (i + 1)));
  }
  draft.bag.push(...bag);
}

/** Returns false, and changes nothing, when one of the slots does not exist. */
export function swapPieces(pieces: TetrominoType[], a: number, b: number): boolean {
  const [first, second] = [pieces[a], pieces[b]];
  if (!first || !second) return false;
  pieces[a] = second;
  pieces[b] = first;
  return true;
}

export function drawBatch(draft: SmashTetrisState): TetrominoType[] {
  if (draft.bag.length < BATCH_SIZE) refillBag(draft);
  return draft.bag.splice(0, BATCH_SIZE);
}

export function createSmashTetrisState(seed: number): SmashTetrisState {
  const state: SmashTetrisState = {
    seed: normalizeGameSeed(seed),
    rngState: normalizeGameSeed(seed),
    bag: [],
    board: createBoard(),
    active: null,
    held: null,
    holdUsed: false,
    p1Batch: [],
    p1Selection: 0,
    p1LastCursorX: 0,
    deliveryQueue: [],
    phase: "planning",
    sendWindowMs: FIRST_SEND_WINDOW_MS,
    smashMs: 0,
    ...FRESH_PIECE_TIMERS,
    smashSeed: 0,
    score: 0,
    linesCleared: 0,
    piecesPlaced: 0,
    batchesSent: 0,
    combo: -1,
    eventSequence: 0,
    events: [],
  };
  state.p1Batch = drawBatch(state);
  return state;
}

/** Returns a copy for one operation to change. Its board and active piece are shared: replace, never edit them. */
export const draftOf = (state: SmashTetrisState): SmashTetrisState => ({
  ...state,
  bag: [...state.bag],
  p1Batch: [...state.p1Batch],
  deliveryQueue: [...state.deliveryQueue],
  events: [],
});

export function emit(draft: SmashTetrisState, event: EventPayload) {
  draft.events.push({ ...event, id: ++draft.eventSequence });
}

export const isMatchOver = ({ phase }: SmashTetrisState) => phase === "smash" || phase === "game-over";

/** The sender wins every match, as soon as the stack has reached the top. */
export const blocksSettlement = (state: SmashTetrisState): GameSettlement | null =>
  isMatchOver(state)
    ? {
        mode: "solo",
        outcomeForLocalPlayer: "win",
        score: { p1: state.batchesSent, p2: state.score, lines: state.linesCleared, pieces: state.piecesPlaced },
      }
    : null;

export const currentLevel = (state: SmashTetrisState) => Math.floor(state.linesCleared / 10) + 1;
