/*
 * Runs a game of gomoku in steps that return a new state and the cues to sound. `play` places the
 * user's stone; `elapse` runs the clocks down and places the pet's once its thinking time is over.
 * Both go through `place`, which passes the turn or ends the game. The random seed travels in the
 * state and is replaced after each choice of the pet's.
 */
import type { AiDifficultyProfile } from "../../host/session/ai-difficulty";
import type { GameOutcome } from "../../kit/game-props";
import type { TabletopCue } from "../../kit/sound/cues";
import { type Pace, type Side, silently, type TabletopRules, type TabletopStep } from "../tabletop-rules";
import { choosePetGomokuMove } from "./gomoku-ai";
import {
  type Board,
  type Cell,
  countGomokuStones,
  createGomokuBoard,
  findGomokuWin,
  isGomokuBoardFull,
  placeGomokuStone,
} from "./gomoku-board";

export interface GomokuState {
  rngState: number;
  profile: AiDifficultyProfile;
  board: Board;
  turn: Side;
  /** For the user. */
  outcome: GameOutcome | null;
  lastMove: Cell | null;
  winningLine: readonly Cell[];
  /** Until the last stone has settled. The user waits for that; the pet does not. */
  dropMs: number;
  /** The time until the pet makes its move. */
  thinkMs: number;
}

const END_CUES: Readonly<Record<GameOutcome, TabletopCue>> = {
  win: "match-win",
  loss: "match-loss",
  draw: "round-draw",
};

/**
 * The order matters: a won game is over even while its last stone drops, and a dropping stone
 * hides that the pet is already thinking.
 */
export function gomokuPhase({ outcome, dropMs, turn }: GomokuState) {
  if (outcome) return "match-over";
  if (dropMs > 0) return "placing";
  return turn === "pet" ? "thinking" : "player-turn";
}

const isPetThinking = ({ turn, outcome }: GomokuState) => turn === "pet" && !outcome;

function place(state: GomokuState, cell: Cell, pace: Pace): TabletopStep<GomokuState> {
  const side = state.turn;
  const board = placeGomokuStone(state.board, cell, side);
  // A taken cell, or one off the board, changes nothing and makes no sound.
  if (!board) return silently(state);
  const placed = { ...state, board, lastMove: cell, dropMs: pace.reducedMotion ? 60 : 310 };
  const win = findGomokuWin(board, cell);
  // The win is looked for first, so a five made on the last empty cell is no draw.
  if (!win && !isGomokuBoardFull(board)) {
    const turn = side === "player" ? "pet" : "player";
    // This runs alongside the drop rather than after it, so a quick pet can answer before the
    // user's stone has settled.
    const thinkMs = pace.reducedMotion ? 70 : state.profile.reactionMs;
    return { state: { ...placed, turn, thinkMs }, cues: [`stone-${side}`] };
  }
  const outcome = win ? (side === "player" ? "win" : "loss") : "draw";
  return { state: { ...placed, outcome, winningLine: win?.line ?? [] }, cues: [`stone-${side}`, END_CUES[outcome]] };
}

export const GOMOKU_RULES: TabletopRules<GomokuState, Cell> = {
  create: (rngState, profile) => ({
    rngState,
    profile,
    board: createGomokuBoard(),
    turn: "player",
    outcome: null,
    lastMove: null,
    winningLine: [],
    dropMs: 0,
    thinkMs: 0,
  }),

  play: (state, cell, pace) => (gomokuPhase(state) === "player-turn" ? place(state, cell, pace) : silently(state)),

  elapse(state, elapsedMs, pace) {
    // Time left over is not carried on: with 150 ms to think, a step of 500 places the pet's stone
    // with its whole drop still ahead.
    const [dropMs, thinkMs] = [Math.max(0, state.dropMs - elapsedMs), Math.max(0, state.thinkMs - elapsedMs)];
    const later = { ...state, dropMs, thinkMs };
    // thinkMs is also 0 on the user's turn, so the turn has to be tested as well.
    if (!isPetThinking(state) || thinkMs > 0) return silently(later);
    const { seed, value } = choosePetGomokuMove(state.board, state.rngState, state.profile.skill);
    return place({ ...later, rngState: seed }, value, pace);
  },

  // Stays true after the end of a game until the last stone has settled.
  isBusy: (state) => state.dropMs > 0 || isPetThinking(state),

  settlement: ({ outcome, board }) =>
    outcome && {
      mode: "solo",
      outcomeForLocalPlayer: outcome,
      score: { player: countGomokuStones(board, "player"), pet: countGomokuStones(board, "pet") },
    },
};
