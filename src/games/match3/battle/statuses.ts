import type { PlayerId } from "../../host/session/participants";
import { type QueuedStatus, STATUS_OF_COLOR } from "../board/move-yield";
import { type EmitEvent, MAX_SHIELD, type Match3Player } from "./match3-state";

/** The counter in which a player's record keeps each of these statuses. */
export const STATUS_COUNTERS = {
  regeneration: "regenerating",
  freeze: "frozen",
  wound: "wounded",
  cleanse: "cleanseGuardTurns",
  poison: "poisoned",
} as const;

/** Counts down the statuses that last for some of the player's actions. The guards are counted at the pair's end. */
export function tickStatuses(player: Match3Player, id: PlayerId, emit: EmitEvent): void {
  for (const status of ["regeneration", "poison", "wound"] as const) {
    const counter = STATUS_COUNTERS[status];
    if (player[counter] > 0 && --player[counter] === 0) emit(id, { type: "status-expired", status });
  }
  const { amount, remainingActions } = player.barrier;
  if (amount === 0) return;
  if (remainingActions > 1) {
    player.barrier = { amount, remainingActions: remainingActions - 1 };
    return;
  }
  player.shield -= amount;
  player.barrier = { amount: 0, remainingActions: 0 };
  emit(id, { type: "status-expired", status: "barrier" });
  emit(id, { type: "shield-broken", absorbed: amount, reason: "expired" });
}

/** Returns how much the shield really rose. */
export function gainMatch3Shield(player: Match3Player, id: PlayerId, amount: number, emit: EmitEvent): number {
  const gained = Math.min(amount, MAX_SHIELD - player.shield);
  player.shield += gained;
  if (gained > 0) emit(id, { type: "shield-gained", amount: gained });
  return gained;
}

function cleanseOneStatus(player: Match3Player, id: PlayerId, emit: EmitEvent): void {
  const status = (["freeze", "wound", "poison"] as const).find((each) => player[STATUS_COUNTERS[each]] > 0);
  if (!status) return;
  player[STATUS_COUNTERS[status]] = 0;
  emit(id, { type: "status-expired", status });
}

/** Lets a queued status take effect on its target, unless something there blocks it. A repeated status starts anew. */
export function resolveStatus(target: Match3Player, status: QueuedStatus, emit: EmitEvent): void {
  const { type, sourcePlayer, targetPlayer, remainingActions } = status;
  if (STATUS_OF_COLOR[status.color].harmful && target.cleanseGuardTurns > 0) {
    target.cleanseGuardTurns = 0;
    emit(sourcePlayer, { type: "status-blocked", status, reason: "cleanse-guard" });
    return;
  }
  if (type === "freeze" && target.freezeResistance > 0) {
    emit(sourcePlayer, { type: "status-blocked", status, reason: "freeze-resistance" });
    return;
  }
  if (type === "cleanse") cleanseOneStatus(target, targetPlayer, emit);
  if (type === "barrier") {
    const amount = target.barrier.amount + gainMatch3Shield(target, targetPlayer, status.amount, emit);
    if (amount > 0) target.barrier = { amount, remainingActions };
  } else {
    target[STATUS_COUNTERS[type]] = remainingActions;
  }
  emit(sourcePlayer, { type: "status-applied", status });
}
