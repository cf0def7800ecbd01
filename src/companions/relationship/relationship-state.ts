/*
 * Defines the shape, limits and inner rules of the relationship state as zod schemas, and derives
 * the types from them. Parsing does more than check: it trims and sorts messages, trims receipts
 * and recounts the experience days. The helpers for coins, receipts and messages serve both the
 * schemas and the code that counts messages, so a state built by the one is accepted by the other.
 */
import { z } from "zod";
import { conversationShortcutSchema, DEFAULT_CONVERSATION_SHORTCUT } from "./conversation-shortcut";
import {
  affinitySchema,
  countSchema,
  directionSchema,
  messageTextSchema,
  peerNameSchema,
  quantitySchema,
  requireValid,
  shortTextSchema,
  timestampSchema,
  timezoneSchema,
} from "./fields";

export const RELATIONSHIP_SCHEMA_VERSION = 1;
export const RELATIONSHIP_MESSAGES_KEPT = 500;
export const RELATIONSHIP_RECEIPTS_KEPT = 2000;
/**
 * The two daily caps meet: 3600 seconds at a coin a minute are 60 coins. Raising only one of them
 * would have no effect on the coins earned.
 */
export const RELATIONSHIP_DAILY_SECONDS_CAP = 3600;
export const RELATIONSHIP_DAILY_COIN_CAP = 60;

/** A coin for each whole minute of engaged time. */
export const coinsForSeconds = (seconds: number) => Math.min(RELATIONSHIP_DAILY_COIN_CAP, Math.floor(seconds / 60));

/**
 * Orders by code units, not by locale, so the result is the same on every machine.
 */
export const compareTexts = (a: string, b: string) => Number(a > b) - Number(a < b);

/** The last `count` distinct ids, in their order. */
export function lastUniqueEntries(ids: readonly string[], count: number): string[] {
  // Reversing first makes the latest occurrence of an id the one that stays. For a, b, a, c and a
  // count of 2, the set holds c, a, b; the slice leaves c, a, and the result is a, c.
  return [...new Set(ids.toReversed())].slice(0, count).reverse();
}

/** One message for each id (the later entry wins), oldest first, and no more than are kept. */
export function newestMessages(messages: readonly RelationshipMessage[]): RelationshipMessage[] {
  const byId = new Map(messages.map((message) => [message.id, message]));
  // Ids break ties between equal times, so the order doesn't depend on how the messages came in.
  // The negative slice drops the oldest.
  return [...byId.values()].sort((a, b) => a.at - b.at || compareTexts(a.id, b.id)).slice(-RELATIONSHIP_MESSAGES_KEPT);
}

/** A map in which every record stands under the key that it names itself. */
function mapOf<Entry>(schema: z.ZodType<Entry>, keyOf: (entry: Entry) => string) {
  return z
    .record(z.string(), schema)
    .refine((map) => Object.entries(map).every(([key, entry]) => keyOf(entry) === key));
}

/**
 * Coins are stored but must equal what the seconds give. A change to the coin rule therefore makes
 * days stored under the old one fail, and with them the whole state.
 */
const daySchema = z
  .object({
    dayKey: z.string().regex(/^\d{4}-\d{2}-\d{2}$/),
    outgoingMessages: countSchema,
    incomingMessages: countSchema,
    effectiveSeconds: countSchema.max(RELATIONSHIP_DAILY_SECONDS_CAP),
    coinsEarned: countSchema,
    experienceAwarded: z.boolean(),
  })
  .refine((day) => day.coinsEarned === coinsForSeconds(day.effectiveSeconds))
  .refine((day) => !day.experienceAwarded || (day.outgoingMessages > 0 && day.incomingMessages > 0));

const anchorSchema = z.object({ id: shortTextSchema, direction: directionSchema, at: timestampSchema });

/**
 * An entry stored without a `receiptId` parses with null there.
 */
const messageSchema = anchorSchema.extend({
  text: messageTextSchema,
  delivery: z.enum(["pending", "accepted", "failed"]),
  receiptId: shortTextSchema.nullable().default(null),
});

/**
 * `experienceDays` is left out of the object on purpose of the count below: a stored number is
 * dropped in parsing and replaced by the number of days marked as awarded, so the two can't
 * disagree after a load.
 */
const profileSchema = z
  .object({
    peerKey: shortTextSchema,
    peerName: peerNameSchema,
    timezoneOffsetMinutes: timezoneSchema,
    affinityGiven: affinitySchema,
    affinityReceived: affinitySchema,
    days: mapOf(daySchema, (day) => day.dayKey),
    messages: z.array(messageSchema).transform(newestMessages),
    processedReceiptIds: z
      .array(shortTextSchema)
      .transform((ids) => lastUniqueEntries(ids, RELATIONSHIP_RECEIPTS_KEPT)),
    /** The message against which a reply earns its credit. */
    lastAcceptedMessage: anchorSchema.nullable(),
  })
  .transform((profile) => ({
    ...profile,
    experienceDays: Object.values(profile.days).filter((day) => day.experienceAwarded).length,
  }));

const stackSchema = z.object({ itemId: shortTextSchema, quantity: quantitySchema, updatedAt: timestampSchema });

const receiptSchema = z.object({
  awardId: shortTextSchema,
  itemId: shortTextSchema,
  quantity: quantitySchema,
  awardedAt: timestampSchema,
});

/**
 * The last check asks for an own key, so that an inherited name such as "constructor" can't pass
 * for a profile.
 */
const stateSchema = z
  .object({
    schemaVersion: z.literal(RELATIONSHIP_SCHEMA_VERSION),
    activePeerKey: shortTextSchema.nullable(),
    profiles: mapOf(profileSchema, (profile) => profile.peerKey),
    wallet: z
      .object({ balance: countSchema, lifetimeEarned: countSchema })
      .refine((wallet) => wallet.lifetimeEarned >= wallet.balance),
    inventory: mapOf(stackSchema, (stack) => stack.itemId),
    shortcut: conversationShortcutSchema,
    /** Never pruned: a receipt is what keeps an award from being given twice. */
    awardReceipts: mapOf(receiptSchema, (receipt) => receipt.awardId),
  })
  .refine((state) => state.activePeerKey === null || Object.hasOwn(state.profiles, state.activePeerKey));

export type RelationshipDay = z.infer<typeof daySchema>;
export type RelationshipMessage = z.infer<typeof messageSchema>;
export type RelationshipProfile = z.infer<typeof profileSchema>;
export type InventoryStack = z.infer<typeof stackSchema>;
export type AwardReceipt = z.infer<typeof receiptSchema>;

/** A reducer returns the very state it was given when nothing changes; only then is nothing written. */
export type RelationshipState = z.infer<typeof stateSchema>;

/**
 * One broken rule anywhere gives null for the whole value; no part of it is saved.
 */
export function parseRelationshipState(value: unknown): RelationshipState | null {
  return stateSchema.safeParse(value).data ?? null;
}

/**
 * Each call builds new objects and copies the default shortcut, so no two states share a part that
 * could be altered.
 */
export function createRelationshipState(): RelationshipState {
  return {
    schemaVersion: RELATIONSHIP_SCHEMA_VERSION,
    activePeerKey: null,
    profiles: {},
    wallet: { balance: 0, lifetimeEarned: 0 },
    inventory: {},
    shortcut: { ...DEFAULT_CONVERSATION_SHORTCUT },
    awardReceipts: {},
  };
}

export function setConversationShortcut(state: RelationshipState, value: unknown): RelationshipState {
  const shortcut = requireValid(conversationShortcutSchema, value, "Invalid communication shortcut");
  const { firstCode, secondCode, chordWindowMs } = state.shortcut;
  // Compared field by field, because the validated shortcut may be a different object with the
  // same content; setting it again then returns the given state.
  const same =
    shortcut.firstCode === firstCode && shortcut.secondCode === secondCode && shortcut.chordWindowMs === chordWindowMs;
  return same ? state : { ...state, shortcut };
}
