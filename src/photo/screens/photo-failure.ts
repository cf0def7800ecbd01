import { Failure, failureText, toFailure } from "../../shell/failure";
import { formatMessage, type LocaleRow, rowOf, type TextTable } from "../../shell/texts";
import { photoFailureTexts } from "./texts/failure-texts";

/**
 * What to tell the user of any failure on the way from photo to companion. Whether money may be gone is said after each
 * sentence alike, and a request's id is kept, for support.
 */
export function describePhotoFailure(
  error: unknown,
  otherwise = photoFailureTexts.generic,
  table: TextTable = photoFailureTexts,
): LocaleRow {
  // The engine has no other error for an allocation that it can't make.
  const isAllocation = error instanceof Error && error.name === "RangeError";
  const failure = isAllocation ? new Failure("out-of-memory", { cause: error }) : toFailure(error);
  const { fault, values, mayBeBilled, isRetryFree } = failure;
  const text = failureText(failure, table, fault === "service" ? photoFailureTexts.cloudUnclassified : otherwise);
  const additions = [
    mayBeBilled && (isRetryFree ? photoFailureTexts.isPaid : photoFailureTexts.mayBeBilled),
    values.requestId && photoFailureTexts.requestId,
  ].filter((row) => typeof row === "object");
  return rowOf((locale) => [text, ...additions].map((row) => formatMessage(row[locale], values)).join(""));
}
