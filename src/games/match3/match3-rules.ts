// The operations of a match. Each returns a new state that carries the events of that one call.
import type { PlayerId } from "../host/session/participants";
import { outcomeFor } from "../kit/dual-roles";
import type { GameSettlement } from "../kit/game-props";
import { finalizeMatch3Action } from "./battle/actions";
import { createMatch3Player, draftOf, eventEmitter, type Match3State } from "./battle/match3-state";
import { endMatch3Turn, timeOutTurn } from "./battle/turns";
import { resolveBoardSwap } from "./board/board-swap";
import { generateBoard } from "./board/dealing";
import { type Cell, normalizeMatch3Seed } from "./board/match3-board";

const DEFAULT_SEED = 1_908_644_445;

export interface Match3Options {
  seed?: number;
  turnTimeMs?: number;
  totalTimeMs?: number;
  maxTurns?: number;
  startingPlayer?: PlayerId;
}

const wholeWithin = (value: number | undefined, min: number, max: number, fallback: number) =>
  value !== undefined && Number.isFinite(value) ? Math.min(max, Math.max(min, Math.round(value))) : fallback;

export function createMatch3State(options: Match3Options = {}): Match3State {
  const { startingPlayer = "p1" } = options;
  const seed = normalizeMatch3Seed(options.seed ?? DEFAULT_SEED);
  const turnTimeMs = wholeWithin(options.turnTimeMs, 1000, 120_000, 15_000);
  const totalTimeMs = wholeWithin(options.totalTimeMs, turnTimeMs, 900_000, 180_000);
  const turns = wholeWithin(options.maxTurns, 2, 100, 20);
  const board = generateBoard(seed);
  const state: Match3State = {
    seed,
    status: "playing",
    currentPlayer: startingPlayer,
    turnsPlayed: 0,
    maxTurns: turns + (turns % 2),
    turnTimeMs,
    turnTimeRemainingMs: turnTimeMs,
    totalTimeMs,
    totalTimeRemainingMs: totalTimeMs,
    elapsedMs: 0,
    players: { p1: createMatch3Player(), p2: createMatch3Player() },
    boards: { p1: board, p2: board },
    pendingActions: { p1: null, p2: null },
    result: null,
    nextEventSequence: 1,
    events: [],
  };
  eventEmitter(state)(startingPlayer, { type: "turn-start", remainingMs: turnTimeMs });
  return state;
}

/** Whether it is the player's turn. A frozen player has none: it is skipped in the call in which it would begin. */
export const isToMove = (state: Match3State, player: PlayerId) =>
  state.status === "playing" && state.currentPlayer === player;

/** Returns the state after a swap that was refused: the turn goes on. */
export function rejectMatch3Swap(state: Match3State, player: PlayerId, from: Cell, to: Cell): Match3State {
  const draft = draftOf(state);
  eventEmitter(draft)(player, { type: "swap-rejected", from, to });
  return draft;
}

/** @throws CascadeLimitError */
export function applyMatch3Swap(state: Match3State, player: PlayerId, from: Cell, to: Cell): Match3State {
  if (!isToMove(state, player)) return draftOf(state);
  const move = resolveBoardSwap(state.boards[player], from, to, player);
  if (!move) return rejectMatch3Swap(state, player, from, to);

  const draft = draftOf(state);
  const emit = eventEmitter(draft);
  draft.boards[player] = move.board;
  emit(player, { type: "swap", from, to });
  for (const summary of move.summary.cascadeSummaries) {
    emit(player, { type: "cascade", summary });
    for (const group of summary.naturalGroups) emit(player, { type: "natural-group", summary: group });
    for (const creation of summary.specialCreations) emit(player, { type: "special-created", creation });
    for (const activation of summary.specialActivations) emit(player, { type: "special-activated", activation });
  }
  if (move.summary.shuffled) emit(player, { type: "board-shuffled", shuffleCount: move.board.shuffleCount });
  endMatch3Turn(draft, finalizeMatch3Action(draft, player, move.summary));
  return draft;
}

/**
 * Lets time pass, through as many timeouts as it holds. A turn always runs on its own timer: a pair begins only with a
 * full turn on the match clock, and its second turn goes on when that clock has run out.
 */
export function advanceMatch3Clock(state: Match3State, elapsedMs: number): Match3State {
  const draft = draftOf(state);
  let leftMs = Number.isFinite(elapsedMs) ? elapsedMs : 0;
  while (leftMs > 0 && draft.status === "playing") {
    const usedMs = Math.min(leftMs, draft.turnTimeRemainingMs);
    leftMs -= usedMs;
    draft.turnTimeRemainingMs -= usedMs;
    draft.totalTimeRemainingMs = Math.max(0, draft.totalTimeRemainingMs - usedMs);
    draft.elapsedMs += usedMs;
    if (draft.turnTimeRemainingMs === 0) timeOutTurn(draft);
  }
  return draft;
}

export function buildMatch3Settlement({ result, players: { p1, p2 } }: Match3State): GameSettlement {
  return {
    mode: "pet-duel",
    outcomeForLocalPlayer: outcomeFor("p1", result?.winner ?? "draw"),
    score: {
      playerScore: p1.score,
      opponentScore: p2.score,
      damageDealt: p1.damageDealt,
      moves: p1.moves,
      maxCascade: p1.maxCascade,
      specials: p1.specialsCreated + p1.specialsActivated,
    },
  };
}
