/*
 * Counts a reported message into its peer's profile and pays out the coins and experience that it
 * brings. `applyRelationshipMessage` validates the report, finds its day, turns away repeats and
 * derives a new day record from the old one; what it awards is the difference between the two.
 * Reply credit is measured from the profile's `lastAcceptedMessage`, which a message then replaces
 * unless it is the older one. The state passed in is never altered, and invalid input throws.
 */
import { directionSchema, messageTextSchema, requireText, requireTimestamp, requireValid, safeSum } from "./fields";
import { requireProfile, withProfile } from "./peers";
import {
  coinsForSeconds,
  lastUniqueEntries,
  newestMessages,
  RELATIONSHIP_DAILY_SECONDS_CAP,
  RELATIONSHIP_RECEIPTS_KEPT,
  type RelationshipDay,
  type RelationshipMessage,
  type RelationshipProfile,
  type RelationshipState,
} from "./relationship-state";

const MINUTE_MS = 60_000;
export const RELATIONSHIP_DAY_START_HOUR = 4;
export const RELATIONSHIP_REPLY_WINDOW_MS = 5 * MINUTE_MS;
export const RELATIONSHIP_REPLY_CREDIT_MAX_S = 120;

export type ReportedMessage = Pick<RelationshipMessage, "id" | "direction" | "text" | "at"> & { receiptId: string };

export interface MessageOutcome {
  state: RelationshipState;
  duplicate: boolean;
  dayKey: string;
  /** 1 when this message made its day an experience day, else 0. */
  experienceAwarded: number;
  coinsAwarded: number;
}

/** The day that a moment counts for. It runs from 04:00 to 04:00 in the peer's time zone, so a late chat is one day. */
export function computeRelationshipDayKey(at: number, timezoneOffsetMinutes: number): string {
  // At UTC+2 the shift is 120 - 240 = -120 minutes: 01:30 UTC, which is 03:30 for the peer,
  // becomes 23:30 of the day before and counts for that day.
  const shiftMinutes = timezoneOffsetMinutes - RELATIONSHIP_DAY_START_HOUR * 60;
  const date = new Date(requireTimestamp(at, "at") + shiftMinutes * MINUTE_MS);
  // The negated test also refuses an invalid date, whose year is NaN. Past 9999 the ISO text gets
  // a sign and six year digits, so its first ten characters would no longer be a day.
  if (!(date.getUTCFullYear() <= 9999)) throw new RangeError("at is outside the supported date range");
  return date.toISOString().slice(0, 10);
}

function acceptMessage(reported: ReportedMessage) {
  return {
    receiptId: requireText(reported.receiptId, "receiptId"),
    id: requireText(reported.id, "message id"),
    direction: requireValid(directionSchema, reported.direction, "message direction is invalid"),
    text: requireText(reported.text, "message text", messageTextSchema),
    at: requireTimestamp(reported.at, "message at"),
    delivery: "accepted" as const,
  };
}

/** The seconds of engaged time that a message earns by answering the one before it. */
function replyCredit(anchor: RelationshipProfile["lastAcceptedMessage"], message: RelationshipMessage): number {
  // Only a change of direction is an answer; a second message from the same side earns nothing.
  if (!anchor || anchor.direction === message.direction) return 0;
  const waitedMs = message.at - anchor.at;
  // A message that arrives late, with a time before the anchor's, earns nothing. An answer after
  // 90.5 seconds earns 90, one after four minutes the maximum of 120, one after six minutes 0.
  if (waitedMs < 0 || waitedMs > RELATIONSHIP_REPLY_WINDOW_MS) return 0;
  return Math.min(Math.floor(waitedMs / 1000), RELATIONSHIP_REPLY_CREDIT_MAX_S);
}

function emptyDay(dayKey: string): RelationshipDay {
  return {
    dayKey,
    outgoingMessages: 0,
    incomingMessages: 0,
    effectiveSeconds: 0,
    coinsEarned: 0,
    experienceAwarded: false,
  };
}

function countMessage(day: RelationshipDay, { direction }: RelationshipMessage, credit: number): RelationshipDay {
  const outgoingMessages = day.outgoingMessages + Number(direction === "outgoing");
  const incomingMessages = day.incomingMessages + Number(direction === "incoming");
  // Coins are worked out from the day's total, not from each credit, so that fractions of a minute
  // add up: 30 and then 45 seconds make 75 and one coin, though neither credit alone would give
  // any.
  const effectiveSeconds = Math.min(RELATIONSHIP_DAILY_SECONDS_CAP, day.effectiveSeconds + credit);
  return {
    dayKey: day.dayKey,
    outgoingMessages,
    incomingMessages,
    effectiveSeconds,
    coinsEarned: coinsForSeconds(effectiveSeconds),
    experienceAwarded: outgoingMessages > 0 && incomingMessages > 0,
  };
}

/**
 * Both sums grow by the same amount, which keeps `lifetimeEarned` at or above `balance`, as the
 * state schema demands.
 */
function earn({ balance, lifetimeEarned }: RelationshipState["wallet"], coins: number) {
  return {
    balance: safeSum(balance, coins, "wallet balance"),
    lifetimeEarned: safeSum(lifetimeEarned, coins, "wallet balance"),
  };
}

/** Counts a message for its peer's day, once, however often it is reported. */
export function applyRelationshipMessage(
  state: RelationshipState,
  reported: ReportedMessage & { peerKey: string },
): MessageOutcome {
  const profile = requireProfile(state, reported.peerKey);
  const message = acceptMessage(reported);
  const dayKey = computeRelationshipDayKey(message.at, profile.timezoneOffsetMinutes);

  const repeated = { duplicate: true, dayKey, experienceAwarded: 0, coinsAwarded: 0 };
  // A known receipt returns the very state that came in. A new receipt for a known message id is
  // remembered below, but counts nothing.
  if (profile.processedReceiptIds.includes(message.receiptId)) return { state, ...repeated };
  const receiptIds = [...profile.processedReceiptIds, message.receiptId];
  const acknowledged = { ...profile, processedReceiptIds: lastUniqueEntries(receiptIds, RELATIONSHIP_RECEIPTS_KEPT) };
  if (profile.messages.some(({ id }) => id === message.id)) {
    return { state: withProfile(state, acknowledged), ...repeated };
  }

  const anchor = profile.lastAcceptedMessage;
  const before = profile.days[dayKey] ?? emptyDay(dayKey);
  const day = countMessage(before, message, replyCredit(anchor, message));
  // 1 only for the message that completes the pair: after two outgoing messages the first incoming
  // one gives 1, the next one 0.
  const experienceAwarded = Number(day.experienceAwarded && !before.experienceAwarded);
  // From 50 to 130 seconds the day's coins go from 0 to 2, so 2 are paid; once the day is at its
  // cap, the difference is 0.
  const coinsAwarded = day.coinsEarned - before.coinsEarned;
  const { id, direction, at } = message;
  // A late message is stored and counted, but doesn't move the anchor back in time; at equal times
  // the new message takes over.
  const counted = withProfile(state, {
    ...acknowledged,
    experienceDays: safeSum(profile.experienceDays, experienceAwarded, "experienceDays"),
    days: { ...profile.days, [dayKey]: day },
    messages: newestMessages([...profile.messages, message]),
    lastAcceptedMessage: anchor && anchor.at > at ? anchor : { id, direction, at },
  });
  const wallet = earn(state.wallet, coinsAwarded);
  return { state: { ...counted, wallet }, duplicate: false, dayKey, experienceAwarded, coinsAwarded };
}
