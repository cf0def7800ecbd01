import { failureText } from "../../shell/failure";
import { formatMessage, type LocaleRow, rowOf } from "../../shell/texts";
import { photoFailureTexts } from "./texts/failure-texts";

/** The first pattern that is found in an error's message decides. */
const SENTENCES: readonly [RegExp, keyof typeof photoFailureTexts][] = [
  [/qwen-not-configured/i, "notConfigured"],
  [/qwen-input-too-large/i, "inputTooLarge"],
  [/qwen-input-invalid/i, "inputInvalid"],
  [/qwen-(human|quadruped|rabbit)-pose-reference-(missing|invalid)/i, "guideDamaged"],
  [/qwen-content-rejected/i, "contentRejected"],
  [/qwen-auth-failed/i, "authFailed"],
  [/qwen-quota-exhausted/i, "quotaExhausted"],
  [/qwen-rate-limited/i, "rateLimited"],
  [/qwen-request-timeout/i, "timeout"],
  [/qwen-request-cancelled/i, "cancelled"],
  [/qwen-network-error/i, "unreachable"],
  [/qwen-one-shot-attempt-consumed/i, "attemptConsumed"],
  [/qwen-service-unavailable/i, "unavailable"],
  [/qwen-no-image-returned/i, "noImage"],
  [/qwen-standard-pose-background-invalid/i, "backgroundInvalid"],
  [/qwen-invalid-image-size/i, "imageTooLarge"],
  [/qwen-(image-download-failed|invalid-image|invalid-png|unsupported-png)/i, "downloadFailed"],
  [/qwen-(invalid-response|response-too-large)/i, "invalidResponse"],
  [/qwen-api-request-failed/i, "requestFailed"],
  [/standard-pose-normalization-failed/i, "normalizationFailed"],
  [/standard-pose-landmark-detection-failed/i, "landmarksFailed"],
  [/standard-pose-rigging-failed/i, "riggingFailed"],
  [/invalid (standard pose|animal) rig document/i, "saveFailed"],
  [/rig did not pass/i, "belowContract"],
  [/qwen|dashscope/i, "cloudUnclassified"],
  [/network/i, "network"],
  [/memory|allocation/i, "outOfMemory"],
];

/** What to tell the user of any failure on the way from photo to companion. A request's id is kept, for support. */
export function describePhotoProductionError(
  error: unknown,
  fallback: keyof typeof photoFailureTexts = "generic",
): LocaleRow {
  const reason = failureText(error, {}, null);
  if (reason) return reason;
  const message = error instanceof Error ? error.message : "";
  const key = SENTENCES.find(([pattern]) => pattern.test(message))?.[1] ?? fallback;
  const code = /http=(\d{3})/.exec(message)?.[1];
  const id = /request-id=([\w.:-]{1,128})/.exec(message)?.[1];
  return rowOf((locale) => {
    const status = code ? formatMessage(photoFailureTexts.httpStatus[locale], { code }) : "";
    const suffix = id ? formatMessage(photoFailureTexts.requestId[locale], { id }) : "";
    return formatMessage(photoFailureTexts[key][locale], { status }) + suffix;
  });
}
