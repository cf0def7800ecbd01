/*
 * Turns the groups that a move lined up, and the number of specials it fired, into damage, shield,
 * energy, healing and at most one status. Cells are added up per color first, because the critical
 * hit and the color bonuses depend on the whole move and not on single groups. Nothing is applied
 * to a player here; the result only names who is the source and who is the target.
 */
import type { PlayerId } from "../../host/session/participants";
import { otherPlayer } from "../../kit/dual-roles";
import type { NaturalGroup } from "./groups";
import { emptyColorCounts, MATCH3_COLORS, type Match3Color } from "./match3-board";

const SPECIAL_DAMAGE = 4;
/**
 * Reached with three specials; further ones add no damage.
 */
const MAX_SPECIAL_DAMAGE = 12;
const MAX_DIRECT_DAMAGE = 40;
const MAX_HEALING = 18;
const CRITICAL_COLOR_COUNT = 4;

export const MATCH3_STATUS_TYPES = ["regeneration", "freeze", "wound", "cleanse", "poison", "barrier"] as const;
export type Match3StatusType = (typeof MATCH3_STATUS_TYPES)[number];

export interface QueuedStatus {
  type: Match3StatusType;
  color: Match3Color;
  sourcePlayer: PlayerId;
  targetPlayer: PlayerId;
  /**
   * Points back to the reported group that cast the status.
   */
  groupId: number;
  groupLength: number;
  remainingActions: number;
  amount: number;
}

export interface AttackPacket {
  sourcePlayer: PlayerId;
  targetPlayer: PlayerId;
  groupDamage: number;
  specialDamage: number;
  /** From power bursts, on top of the direct damage and its cap. */
  powerDamage: number;
  /**
   * Already contained in `finalDirectDamage`, so it must not be applied to that again.
   */
  criticalMultiplier: 1 | 2;
  finalDirectDamage: number;
  queuedStatus: QueuedStatus | null;
}

/** What a move is worth in the battle. */
export interface MoveYield {
  attack: number;
  shield: number;
  energy: number;
  healing: number;
  critical: boolean;
  attackPacket: AttackPacket;
}

interface StatusRule {
  type: Match3StatusType;
  /**
   * Decides the target: a harmful status goes to the other player, the rest to the one who moved.
   */
  harmful: boolean;
  remainingActions: number;
  /**
   * Only the barrier grows with its group: 18 for six cells, 21 for seven.
   */
  amount(groupSize: number): number;
}

/** The status that a large group of each color casts. */
export const STATUS_OF_COLOR: Record<Match3Color, StatusRule> = {
  coral: { type: "regeneration", harmful: false, remainingActions: 3, amount: () => 4 },
  aqua: { type: "freeze", harmful: true, remainingActions: 1, amount: () => 0 },
  sun: { type: "wound", harmful: true, remainingActions: 1, amount: () => 0 },
  leaf: { type: "cleanse", harmful: false, remainingActions: 2, amount: () => 0 },
  berry: { type: "poison", harmful: true, remainingActions: 3, amount: () => 4 },
  pearl: { type: "barrier", harmful: false, remainingActions: 2, amount: (size) => 3 * size },
};

/**
 * The largest group wins, then the one with the swapped piece, then the earlier color, then the
 * earlier group. The ids differ within a move, so the choice does not hang on the order of the
 * input. Sorting works on the filtered copy and leaves the caller's list as it was.
 */
function pickStatusGroup(groups: readonly NaturalGroup[]): NaturalGroup | undefined {
  return groups
    .filter(({ statusEligible }) => statusEligible)
    .sort(
      (a, b) =>
        b.uniqueCount - a.uniqueCount ||
        Number(b.containsSwapTarget) - Number(a.containsSwapTarget) ||
        MATCH3_COLORS.indexOf(a.color) - MATCH3_COLORS.indexOf(b.color) ||
        a.groupId - b.groupId,
    )[0];
}

function queueStatus({ color, groupId, uniqueCount }: NaturalGroup, sourcePlayer: PlayerId): QueuedStatus {
  const { type, harmful, remainingActions, amount } = STATUS_OF_COLOR[color];
  return {
    type,
    color,
    sourcePlayer,
    targetPlayer: harmful ? otherPlayer(sourcePlayer) : sourcePlayer,
    groupId,
    groupLength: uniqueCount,
    remainingActions,
    amount: amount(uniqueCount),
  };
}

/** Returns the yield of a move's groups and fired specials. Cells that only a special cleared yield nothing. */
export function buildAttackPacket(groups: readonly NaturalGroup[], activations: number, source: PlayerId): MoveYield {
  const counts = emptyColorCounts();
  let groupDamage = 0;
  for (const { color, uniqueCount, damage } of groups) {
    // Two groups of one color add up here but still count as one color for the critical hit.
    counts[color] += uniqueCount;
    groupDamage += damage;
  }
  const critical = MATCH3_COLORS.filter((color) => counts[color] > 0).length >= CRITICAL_COLOR_COUNT;
  const criticalMultiplier = critical ? 2 : 1;
  // Capped before the doubling, so specials bring up to 24 in a critical move.
  const specialDamage = Math.min(MAX_SPECIAL_DAMAGE, SPECIAL_DAMAGE * activations);
  // The cap comes after the doubling: groups worth 32 in four colors give 64, of which 40 are
  // dealt.
  const finalDirectDamage = Math.min(MAX_DIRECT_DAMAGE, (groupDamage + specialDamage) * criticalMultiplier);
  const statusGroup = pickStatusGroup(groups);
  // Leaf appears in none of the bonuses; its groups count for damage, the critical hit and their
  // status. Both parts of the shield are rounded down separately.
  return {
    attack: finalDirectDamage,
    shield: Math.floor(1.5 * counts.aqua) + Math.floor(counts.pearl / 2),
    energy: 8 * counts.sun + 4 * counts.berry,
    healing: Math.min(MAX_HEALING, 2 * counts.coral),
    critical,
    attackPacket: {
      sourcePlayer: source,
      targetPlayer: otherPlayer(source),
      groupDamage,
      specialDamage,
      powerDamage: 0,
      criticalMultiplier,
      finalDirectDamage,
      queuedStatus: statusGroup ? queueStatus(statusGroup, source) : null,
    },
  };
}
