import { Failure, failureText, toFailure } from "../../shell/failure";
import { formatMessage, type LocaleRow, rowOf } from "../../shell/texts";
import { photoFailureTexts } from "./texts/failure-texts";

/** What to tell the user of any failure on the way from photo to companion. A request's id is kept, for support. */
export function describePhotoFailure(error: unknown, otherwise = photoFailureTexts.generic): LocaleRow {
  // The engine has no other error for an allocation that it can't make.
  const isAllocation = error instanceof Error && error.name === "RangeError";
  const failure = isAllocation ? new Failure("out-of-memory", { cause: error }) : toFailure(error);
  const { fault, values } = failure;
  const text = failureText(
    failure,
    photoFailureTexts,
    fault === "service" ? photoFailureTexts.cloudUnclassified : otherwise,
  );
  return values.requestId
    ? rowOf((locale) => text[locale] + formatMessage(photoFailureTexts.requestId[locale], values))
    : text;
}
