/*
 * Resolves the two finished turns of a pair on the draft, as if they had happened at the same
 * moment. Each pending action is joined with its player into a side, and every phase runs for both
 * sides before the next one starts, so neither player gains from having moved first. Phases change
 * the live player records in place, while `action.before` tells which statuses were active when
 * the turn was taken. That distinction matters because `tickStatuses` has already lowered the live
 * counters by then.
 */
import { PLAYER_IDS, type PlayerId } from "../../host/session/participants";
import {
  type EmitEvent,
  eventEmitter,
  MAX_HP,
  type Match3Player,
  type Match3State,
  type PendingAction,
  POWER_BURST,
  pendingAttackOf,
} from "./match3-state";
import { gainMatch3Shield, resolveStatus } from "./statuses";

/** The hp that one tick of regeneration gives, or one of poison takes. */
const TICK_AMOUNT = 4;
/** Helpful before harmful, so that a cleanse guards against a status of its own pair. */
const STATUS_ORDER = ["regeneration", "cleanse", "barrier", "freeze", "wound", "poison"] as const;

/** One player's side of the pair that is being resolved. */
interface Side {
  id: PlayerId;
  player: Match3Player;
  /**
   * Its `before` is the snapshot to ask about wounds, ticks and guards; `player` is the live
   * record to change.
   */
  action: PendingAction;
  emit: EmitEvent;
}

/** Returns the hp gained. */
function applyHealing({ id, player, action, emit }: Side, requested: number): number {
  if (requested === 0) return 0;
  // The live counter went down when the action began, and may since have been set by a new wound
  // that should only block the next action.
  const blocked = action.before.wounded > 0 ? requested : 0;
  // At 138 hp a request of 10 gives 2. A blocked request gives 0 but is still reported.
  const actual = Math.min(requested - blocked, MAX_HP - player.hp);
  player.hp += actual;
  emit(id, { type: "healing-resolved", requested, actual, blocked });
  if (actual > 0) emit(id, { type: "healed", amount: actual });
  return actual;
}

function applySupport(side: Side): void {
  const { id, player, action, emit } = side;
  applyHealing(side, action.healingRequested);
  gainMatch3Shield(player, id, action.shield, emit);
  if (action.energy === 0) return;
  // Stored energy has not changed since `withPowerBursts` added up the same two numbers, so the
  // bursts counted here match those already paid into the action. With 50 and 160 that is 2 bursts
  // and 10 left over.
  const total = player.energy + action.energy;
  player.energy = total % POWER_BURST.energy;
  emit(id, { type: "energy-gained", amount: action.energy, energy: player.energy });
  // The bursts' attack and shield are in the action already.
  for (let bursts = Math.floor(total / POWER_BURST.energy); bursts > 0; bursts--) {
    player.powersTriggered++;
    emit(id, { type: "power-burst", attack: POWER_BURST.attack, shield: POWER_BURST.shield });
  }
}

function applyAttack({ id, player, action, emit }: Side, defender: Match3Player): void {
  const amount = pendingAttackOf(action);
  if (amount === 0) return;
  const { attackPacket } = action;
  const target = attackPacket.targetPlayer;
  const absorbed = Math.min(defender.shield, amount);
  // Capped at the hp that are there: 50 attack against 10 shield and 5 hp counts as 5 damage, not
  // 40.
  const damage = Math.min(defender.hp, amount - absorbed);
  defender.shield -= absorbed;
  defender.hp -= damage;
  defender.damageTaken += damage;
  player.damageDealt += damage;

  // The barrier is a part of `shield`, which has already been lowered, so this only works out how
  // much of that loss was barrier. With 30 shield, 20 of it barrier, an attack of 15 leaves 15 and
  // 5.
  const drained = Math.min(defender.barrier.amount, absorbed);
  const remaining = defender.barrier.amount - drained;
  // A new object is needed because `draftOf` copies players one level deep, so the old barrier
  // still belongs to the previous state.
  defender.barrier = { amount: remaining, remainingActions: remaining > 0 ? defender.barrier.remainingActions : 0 };
  if (drained > 0) emit(target, { type: "shield-absorbed", amount: drained, remaining, source: id });
  emit(id, { type: "attack", amount, absorbed, damage, target, attackPacket });
  if (drained > 0 && remaining === 0) emit(target, { type: "shield-broken", absorbed: drained, reason: "damage" });
}

function applyTicks(side: Side): void {
  const { id, player, action, emit } = side;
  // Reading the snapshot lets a status with 1 left give its last tick, and keeps one applied in
  // this pair from ticking before the next.
  const { regenerating, poisoned } = action.before;
  const tick = { type: "status-tick", amount: TICK_AMOUNT, damage: 0, healing: 0 } as const;
  if (regenerating > 0) {
    // This can lift a player from 0 hp to 4, which averts the knockout, since that is checked
    // after the whole pair.
    const healing = applyHealing(side, TICK_AMOUNT);
    emit(id, { ...tick, status: "regeneration", healing, remainingActions: regenerating - 1 });
  }
  // At 3 hp a tick takes 2, and at 1 hp nothing. The lower bound of zero covers a player already
  // at 0, for whom `hp - 1` is negative.
  if (poisoned > 0) {
    // Poison ignores the shield, and never takes the last hit point.
    const damage = Math.max(0, Math.min(TICK_AMOUNT, player.hp - 1));
    player.hp -= damage;
    player.damageTaken += damage;
    emit(id, { ...tick, status: "poison", damage, remainingActions: poisoned - 1 });
  }
}

/** A guard counts down only for the actions that it was there for. */
function countDownGuards({ id, player, action, emit }: Side): void {
  const { before, attackPacket } = action;
  // A skipped turn sets the resistance after its snapshot was taken, so the count starts with the
  // player's next action.
  if (before.freezeResistance > 0 && --player.freezeResistance === 0) {
    emit(id, { type: "status-expired", status: "freeze-resistance" });
  }
  // A cleanse from this very action has just set the counter afresh, and it should keep its full
  // length.
  const renewed = attackPacket.queuedStatus?.type === "cleanse";
  // The live counter is checked too, because a guard spent on a status in this pair is already 0
  // and would otherwise go negative.
  if (before.cleanseGuardTurns > 0 && !renewed && player.cleanseGuardTurns > 0 && --player.cleanseGuardTurns === 0) {
    emit(id, { type: "status-expired", status: "cleanse-guard" });
  }
}

/** Lets both pending actions take effect together: support, attacks, statuses, then ticks. */
export function resolvePairedTurn(draft: Match3State): void {
  // `turnsPlayed` already includes the pair's second turn, so the emitter's default would label
  // these events with the turn after it.
  const emit = eventEmitter(draft, draft.turnsPlayed);
  const sides = PLAYER_IDS.flatMap((id): Side[] => {
    const action = draft.pendingActions[id];
    return action ? [{ id, player: draft.players[id], action, emit }] : [];
  });
  draft.pendingActions = { p1: null, p2: null };

  for (const side of sides) applySupport(side);
  for (const side of sides) applyAttack(side, draft.players[side.action.attackPacket.targetPlayer]);
  // Types form the outer loop so that p2's cleanse is in place before p1's wound is tried,
  // whichever side comes first.
  for (const type of STATUS_ORDER) {
    for (const { action } of sides) {
      const status = action.attackPacket.queuedStatus;
      if (status?.type === type) resolveStatus(draft.players[status.targetPlayer], status, emit);
    }
  }
  for (const side of sides) {
    applyTicks(side);
    countDownGuards(side);
  }
}
