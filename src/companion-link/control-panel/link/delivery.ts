/*
 * Turns the answer to the last send into one sentence in the user's language: that the item was
 * delivered, or why it was not.
 */
import type { DesktopLocale } from "../../../shell/locale";
import { type LocaleRow, translate } from "../../../shell/texts";
import type { CommandRejectReason, CompanionCommandAck } from "../../commands/command-ack";
import { COMPANION_LINK_MESSAGES as TEXTS } from "./link-texts";

/** The answer to the last send, and the name of what it carried. */
export interface Delivery {
  /**
   * Its status decides the sentence; a reason is read only when it was not accepted.
   */
  ack: CompanionCommandAck;
  /**
   * Kept in all languages, so the sentence can be made again when the language changes.
   */
  item: LocaleRow;
}

/**
 * The record is typed over the reject reasons, so a new reason without a text does not compile.
 */
const REJECT_REASONS: Readonly<Record<CommandRejectReason, LocaleRow>> = {
  invalid: TEXTS.rejectedInvalid,
  expired: TEXTS.rejectedExpired,
  duplicate: TEXTS.rejectedDuplicate,
  "out-of-order": TEXTS.rejectedOutOfOrder,
  "rate-limited": TEXTS.rejectedRateLimited,
  "not-allowed": TEXTS.rejectedNotAllowed,
  "session-inactive": TEXTS.rejectedInactive,
};

/**
 * The item is named only on success. A rejection gives the reason alone.
 */
export function describeAckFeedback({ ack, item }: Delivery, locale: DesktopLocale): string {
  return ack.status === "accepted"
    ? translate(locale, TEXTS.delivered, { item: item[locale] })
    : translate(locale, TEXTS.notDelivered, { reason: REJECT_REASONS[ack.reason][locale] });
}
