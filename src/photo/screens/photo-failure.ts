import { Failure, failureText, toFailure } from "../../shell/failure";
import { formatMessage, type LocaleRow, rowOf, type TextTable } from "../../shell/texts";
import { photoFailureTexts } from "./texts/failure-texts";

/** The engine has no other error for an allocation that it can't make. */
const isOutOfMemory = (error: unknown): boolean =>
  error instanceof Error && (error.name === "RangeError" || isOutOfMemory(error.cause));

/** A sentence on a picture that is of no use, and has been paid for. */
export const withBill = (text: LocaleRow): LocaleRow =>
  rowOf((locale) => text[locale] + photoFailureTexts.mayBeBilled[locale]);

/**
 * What to tell the user of any failure on the way from photo to companion. Whether money may be gone is said after each
 * sentence alike, and a request's id is kept, for support.
 */
export function describePhotoFailure(
  error: unknown,
  otherwise = photoFailureTexts.generic,
  table: TextTable = photoFailureTexts,
): LocaleRow {
  const failure = isOutOfMemory(error) ? new Failure("out-of-memory", { cause: error }) : toFailure(error);
  const { fault, values, mayBeBilled, isRetryFree } = failure;
  const text = failureText(failure, table, fault === "service" ? photoFailureTexts.cloudUnclassified : otherwise);
  const additions = [
    mayBeBilled && (isRetryFree ? photoFailureTexts.isPaid : photoFailureTexts.mayBeBilled),
    values.requestId && photoFailureTexts.requestId,
  ].filter((row) => typeof row === "object");
  return rowOf((locale) => [text, ...additions].map((row) => formatMessage(row[locale], values)).join(""));
}
