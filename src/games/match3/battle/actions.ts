import type { PlayerId } from "../../host/session/participants";
import type { MoveSummary } from "../board/board-swap";
import { buildAttackPacket, type MoveYield } from "../board/move-yield";
import { eventEmitter, type Match3State, type PendingAction, POWER_BURST } from "./match3-state";
import { tickStatuses } from "./statuses";

/** Returns the move with the attack and shield of the bursts that its energy will set off. */
export function withPowerBursts(move: MoveSummary, storedEnergy: number): MoveSummary {
  const bursts = Math.floor((storedEnergy + move.energy) / POWER_BURST.energy);
  const powerDamage = bursts * POWER_BURST.attack;
  return {
    ...move,
    attack: move.attack + powerDamage,
    shield: move.shield + bursts * POWER_BURST.shield,
    attackPacket: { ...move.attackPacket, powerDamage },
  };
}

function beginAction(draft: Match3State, id: PlayerId, move: MoveYield): PendingAction {
  const before = { ...draft.players[id] };
  tickStatuses(draft.players[id], id, eventEmitter(draft));
  const { attackPacket, healing, shield, energy } = move;
  return { attackPacket, healingRequested: healing, shield, energy, before };
}

/** Books a played move, and returns what it leaves for the end of the pair. */
export function finalizeMatch3Action(draft: Match3State, id: PlayerId, summary: MoveSummary): PendingAction {
  const player = draft.players[id];
  player.score += summary.score;
  player.moves++;
  player.totalCleared += summary.cleared;
  player.maxCascade = Math.max(player.maxCascade, summary.cascadeSummaries.length);
  player.specialsCreated += summary.specialsCreated;
  player.specialsActivated += summary.specialsActivated;

  const action = beginAction(draft, id, withPowerBursts(summary, player.energy));
  const { attackPacket } = action;
  const emit = eventEmitter(draft);
  if (attackPacket.queuedStatus) emit(id, { type: "status-queued", status: attackPacket.queuedStatus });
  if (summary.critical) emit(id, { type: "critical", attackPacket });
  return action;
}

/** A turn lost to the timer or to a freeze yields nothing, but the player's statuses still count down. */
export const emptyMatch3Action = (draft: Match3State, id: PlayerId) =>
  beginAction(draft, id, buildAttackPacket([], 0, id));
