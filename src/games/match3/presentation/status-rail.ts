/*
 * Turns a player's status counters and barrier into the chips of a status rail, leaving out those
 * that have run out.
 */
import type { Match3Player } from "../battle/match3-state";
import { STATUS_COUNTERS } from "../battle/statuses";
import type { Match3StatusType } from "../board/move-yield";

export interface StatusChip {
  type: Match3StatusType;
  tone: "bad" | "good" | "guard";
  /** The player's own actions for which it lasts. */
  actions: number;
  /** What a barrier can still absorb. */
  amount: number;
}

/**
 * This order is the order of the chips, and the barrier follows them all.
 */
const COUNTED = [
  ["freeze", "bad"],
  ["wound", "bad"],
  ["poison", "bad"],
  ["regeneration", "good"],
  ["cleanse", "good"],
] as const;

export function buildStatusRail(player: Match3Player): StatusChip[] {
  const { amount, remainingActions } = player.barrier;
  const chips: StatusChip[] = [
    ...COUNTED.map(([type, tone]) => ({ type, tone, actions: player[STATUS_COUNTERS[type]], amount: 0 })),
    { type: "barrier", tone: "guard", actions: remainingActions, amount },
  ];
  // The barrier too is kept or dropped by its remaining actions, not by its amount.
  return chips.filter(({ actions }) => actions > 0);
}
