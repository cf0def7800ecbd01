import { lerp } from "../../shell/numbers";
import type { PlayerId } from "../host/session/participants";
import { unitOf } from "../kit/seeded-random";
import { withPowerBursts } from "./battle/actions";
import type { Match3State } from "./battle/match3-state";
import { type MoveSummary, resolveBoardSwap, unlessEndless } from "./board/board-swap";
import { listLegalSwaps } from "./board/legal-swaps";
import type { Swap } from "./board/match3-board";
import { isToMove } from "./match3-rules";

/** The share of a board's better swaps that the AI sees at skill 0 and at skill 1. */
const FORESIGHT = [0.2, 0.9] as const;

/** Returns what a swap would yield, power bursts included, or null when it can't be played. */
export function previewMatch3Move(state: Match3State, player: PlayerId, { from, to }: Swap): MoveSummary | null {
  const move = unlessEndless(() => resolveBoardSwap(state.boards[player], from, to, player));
  return move && withPowerBursts(move.summary, state.players[player].energy);
}

function moveValue(move: MoveSummary): number {
  const status = move.attackPacket.queuedStatus;
  return (
    100 * move.attack +
    34 * move.shield +
    18 * move.energy +
    30 * move.healing +
    move.score +
    120 * move.specialsCreated +
    180 * move.specialsActivated +
    (status ? 500 + 30 * status.groupLength : 0) +
    (move.critical ? 400 : 0)
  );
}

/** Returns the swaps that a player can play, the most valuable first. */
export function rankMatch3Moves(state: Match3State, player: PlayerId): Swap[] {
  return listLegalSwaps(state.boards[player])
    .flatMap((swap) => {
      const move = previewMatch3Move(state, player, swap);
      return move ? [{ swap, value: moveValue(move) }] : [];
    })
    .sort((a, b) => b.value - a.value)
    .map(({ swap }) => swap);
}

/** The AI's chance comes from the seed and the turn, so it leaves the boards' generators alone. */
const mixTurn = ({ seed, turnsPlayed }: Match3State, factor: number) =>
  (seed ^ Math.imul(turnsPlayed + 1, factor)) >>> 0;

/** @param skill 1 takes the best swap, 0 any legal one. */
export function chooseMatch3AiMove(state: Match3State, skill = 1): Swap | null {
  if (!isToMove(state, "p2")) return null;
  const ranked = rankMatch3Moves(state, "p2");
  const pool = Math.round(ranked.length - (ranked.length - 1) * lerp(...FORESIGHT, skill));
  return ranked[Math.floor(unitOf(mixTurn(state, 2_654_435_769)) * pool)] ?? null;
}

/** Returns how long the AI seems to think in this turn. */
export function match3AiDelayMs(state: Match3State, reactionMs: number): number {
  return reactionMs + (mixTurn(state, 73_244_475) % Math.max(36, Math.round(reactionMs * 0.22)));
}
