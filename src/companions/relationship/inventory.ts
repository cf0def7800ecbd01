/*
 * Keeps the item stacks and award receipts of a relationship state, and treats trophies as items
 * whose id names the game and, if there is one, the companion. A win passes from grantTrophy
 * through buildTrophyItemId to applyInventoryAward, which adds to the stack and files the receipt
 * together. The functions never change the state they are given: they return a new one, or the
 * same object when there is nothing to do. Trophies without a companion can later be moved to one,
 * and their receipts move with them.
 */
import { isPetId } from "../profiles/pet-profile";
import { entryOf, quantitySchema, requireText, requireTimestamp, requireValid, safeSum } from "./fields";
import { type AwardReceipt, compareTexts, type InventoryStack, type RelationshipState } from "./relationship-state";

/**
 * Has no dot, and listTrophies relies on that. With the prefix "trophy.", the item
 * "trophy.pet-mochi-0001.rps" leaves "pet-mochi-0001.rps", which fails this pattern, so an owned
 * trophy isn't taken for one without a companion.
 */
export const RELATIONSHIP_ITEM_ID_PATTERN = /^[a-z0-9][a-z0-9_-]{0,63}$/;

export interface TrophyEntry {
  gameId: string;
  quantity: number;
  /** Epoch milliseconds of the latest win. */
  updatedAt: number;
}

export interface AwardOutcome {
  state: RelationshipState;
  /** False when this award id had been given before. */
  awarded: boolean;
  /**
   * The stack after the award. For a repeated award id it is the stack of the item that was given
   * the first time.
   */
  stack: InventoryStack;
}

/**
 * Throws when the sum is no longer a safe integer, before a new state is built.
 */
function quantityAfter(inventory: RelationshipState["inventory"], itemId: string, added: number): number {
  return safeSum(entryOf(inventory, itemId)?.quantity ?? 0, added, "inventory quantity");
}

/** Adds items to their stack, once for each award id. */
export function applyInventoryAward(state: RelationshipState, award: AwardReceipt): AwardOutcome {
  const awardId = requireText(award.awardId, "awardId");
  const itemId = requireText(award.itemId, "itemId");
  const quantity = requireValid(quantitySchema, award.quantity, "award quantity must be a positive safe integer");
  const awardedAt = requireTimestamp(award.awardedAt, "awardedAt");

  const earlier = entryOf(state.awardReceipts, awardId);
  if (earlier) {
    // Stands in when the receipt is there but its stack isn't.
    const gone = { itemId: earlier.itemId, quantity: 0, updatedAt: earlier.awardedAt };
    return { state, awarded: false, stack: entryOf(state.inventory, earlier.itemId) ?? gone };
  }

  const stack = { itemId, quantity: quantityAfter(state.inventory, itemId, quantity), updatedAt: awardedAt };
  const inventory = { ...state.inventory, [itemId]: stack };
  const awardReceipts = { ...state.awardReceipts, [awardId]: { awardId, itemId, quantity, awardedAt } };
  return { state: { ...state, inventory, awardReceipts }, awarded: true, stack };
}

/** Without a companion, the prefix of the trophies from before they belonged to one. */
function trophyPrefix(petId?: string): string {
  if (petId === undefined) return "trophy.";
  if (!isPetId(petId)) throw new RangeError("petId is invalid");
  return `trophy.${petId}.`;
}

export function buildTrophyItemId(gameId: string, petId?: string): string {
  if (!RELATIONSHIP_ITEM_ID_PATTERN.test(gameId)) throw new RangeError("gameId is invalid");
  // The longest id has 7 + 84 + 1 + 64 = 156 characters, which fits the limit of 160 that
  // applyInventoryAward sets through requireText.
  return trophyPrefix(petId) + gameId;
}

export function grantTrophy(
  state: RelationshipState,
  { awardId, gameId, petId, awardedAt }: { awardId: string; gameId: string; petId?: string; awardedAt: number },
): AwardOutcome {
  return applyInventoryAward(state, { awardId, itemId: buildTrophyItemId(gameId, petId), quantity: 1, awardedAt });
}

/** A companion's trophies, the latest first. */
export function listTrophies(state: RelationshipState, petId?: string): TrophyEntry[] {
  const prefix = trophyPrefix(petId);
  return Object.values(state.inventory)
    .filter(({ itemId }) => itemId.startsWith(prefix))
    .map(({ itemId, quantity, updatedAt }) => ({ gameId: itemId.slice(prefix.length), quantity, updatedAt }))
    .filter(({ gameId }) => RELATIONSHIP_ITEM_ID_PATTERN.test(gameId))
    .sort((a, b) => b.updatedAt - a.updatedAt || compareTexts(a.gameId, b.gameId));
}

/** Hands the trophies that belong to no companion to this one. */
export function migrateLegacyTrophies(state: RelationshipState, petId: string): RelationshipState {
  const legacy = listTrophies(state);
  if (legacy.length === 0) return state;

  const inventory = { ...state.inventory };
  const newIds = new Map<string, string>();
  for (const trophy of legacy) {
    const legacyId = buildTrophyItemId(trophy.gameId);
    const itemId = buildTrophyItemId(trophy.gameId, petId);
    // Where the companion already has a stack for the game, the two are merged: 2 wins at time 9
    // and 1 win at time 5 become 3 wins at time 9.
    const updatedAt = Math.max(trophy.updatedAt, inventory[itemId]?.updatedAt ?? 0);
    inventory[itemId] = { itemId, quantity: quantityAfter(inventory, itemId, trophy.quantity), updatedAt };
    delete inventory[legacyId];
    newIds.set(legacyId, itemId);
  }
  // Receipts must follow their items to the new ids. Otherwise a repeated old award would look for
  // the deleted stack and report a quantity of 0.
  const receipts = Object.values(state.awardReceipts).map((receipt) => [
    receipt.awardId,
    { ...receipt, itemId: newIds.get(receipt.itemId) ?? receipt.itemId },
  ]);
  return { ...state, inventory, awardReceipts: Object.fromEntries(receipts) };
}
