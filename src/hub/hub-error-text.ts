import type { LocaleRow } from "../shell/texts";
import { type HubTextKey, hubTexts } from "./hub-texts";

/** A failure that a hub screen has found itself, and has its own words for. */
export class ExplainedFailure extends Error {
  constructor(readonly text: LocaleRow) {
    super(text.en);
  }
}

const isHubTextKey = (message: string): message is HubTextKey => Object.hasOwn(hubTexts, message);

/**
 * What every hub screen says of a failure. A message that is not one of the hub client's own is never shown: it may
 * be technical, and is in no particular language. The result is a row, so that it follows a change of language.
 */
export function hubErrorText(failure: unknown, fallback: LocaleRow = hubTexts.companionUnavailable): LocaleRow {
  if (failure instanceof ExplainedFailure) return failure.text;
  return failure instanceof Error && isHubTextKey(failure.message) ? hubTexts[failure.message] : fallback;
}
