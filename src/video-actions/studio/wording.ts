// Failures, review results and figures, put into the user's words.
import { settingTexts } from "../../photo/cloud/setting-texts";
import { photoFailureTexts } from "../../photo/screens/texts/failure-texts";
import { withOneDecimal } from "../../shell/decimals";
import { Failure, failureText, toFailure } from "../../shell/failure";
import type { DesktopLocale } from "../../shell/locale";
import { type LocaleRow, rowOf, type TextTable, translate, withPrefix } from "../../shell/texts";
import type { UltraVideoErrorCode, WanVideoErrorCode } from "../records/video-failures";
import { PACK_DAMAGES } from "../records/video-pack";
import {
  LEFT_UNSENT,
  NOT_SENT,
  QUALITY_FAILED,
  SUBMISSION_UNCERTAIN,
  type UltraVideoTask,
  VIDEO_LOST,
} from "../records/video-task";
import type { ActionIssue } from "../review/action-review";
import { type CutoutIssue, type CutoutReview, wearsScreenGreen } from "../review/cutout-review";
import { characterTexts } from "./character-texts";
import { issueTexts, problemTexts } from "./problem-texts";
import { taskTexts } from "./task-texts";

/** Pictures and videos are refused for the same reasons. */
const refusalTexts = {
  "auth-failed": problemTexts.keyRefused,
  "not-configured": problemTexts.keyRefused,
  "quota-exhausted": problemTexts.creditUsedUp,
  "content-rejected": problemTexts.contentRejected,
  "network-error": problemTexts.cloudUnreachable,
  "service-unavailable": problemTexts.cloudBusy,
  "rate-limited": problemTexts.cloudBusy,
  "api-request-failed": problemTexts.requestRefused,
};

const { failedTaskHint } = taskTexts;

const videoTexts: TextTable<WanVideoErrorCode> = {
  ...withPrefix("wan-video-", { ...settingTexts, ...refusalTexts }),
  "wan-video-download-empty": failedTaskHint,
  "wan-video-download-failed": failedTaskHint,
  "wan-video-download-too-large": failedTaskHint,
  "wan-video-input-image-too-large": problemTexts.requestRefused,
  "wan-video-input-invalid": problemTexts.requestRefused,
  "wan-video-invalid-mp4": failedTaskHint,
  "wan-video-invalid-response": failedTaskHint,
  "wan-video-invalid-result": failedTaskHint,
  "wan-video-negative-prompt-too-long": problemTexts.requestRefused,
  "wan-video-prompt-too-long": problemTexts.requestRefused,
  "wan-video-request-cancelled": failedTaskHint,
  "wan-video-request-timeout": failedTaskHint,
  "wan-video-response-too-large": failedTaskHint,
  "wan-video-still-generating": taskTexts.stillGenerating,
  "wan-video-task-cancelled": failedTaskHint,
  "wan-video-task-failed": failedTaskHint,
  "wan-video-task-id-mismatch": failedTaskHint,
  "wan-video-task-unavailable": failedTaskHint,
};

/** By their codes. Of all others the user is told by what did not work. */
const FAILURES = {
  "ultra-video-pack-full": problemTexts.packFull,
  [SUBMISSION_UNCERTAIN]: problemTexts.submissionUncertain,
  [QUALITY_FAILED]: problemTexts.qualityTaskHint,
  ...photoFailureTexts,
  ...withPrefix("qwen-", refusalTexts),
  ...videoTexts,
} satisfies Partial<TextTable<UltraVideoErrorCode>>;

/** The one gate between a thrown value and the user, who is never shown a code or an internal message. */
export function describeUltraVideoError(error: unknown, fallback: LocaleRow): LocaleRow {
  const { mayBeBilled, isRetryFree } = toFailure(error);
  if (!mayBeBilled) return failureText(error, FAILURES, fallback);
  return isRetryFree ? problemTexts.pictureWaits : problemTexts.submissionUncertain;
}

const NOT_STORED: readonly UltraVideoErrorCode[] = [
  ...PACK_DAMAGES,
  "ultra-video-store-read-failed",
  "ultra-video-store-write-failed",
  "ultra-video-operation-failed",
];

/** A task keeps the code of its failure alone, and so not the setting's name. */
const wrongSettings = Object.fromEntries(
  Object.keys(settingTexts).map((fault) => [`wan-video-${fault}`, problemTexts.settingWrong]),
);

/** What keeps a paused task from its video, which the cloud may still hand out. */
const PAUSES: TextTable = {
  ...wrongSettings,
  ...Object.fromEntries(NOT_STORED.map((code) => [code, taskTexts.notStored])),
  [VIDEO_LOST]: taskTexts.videoLost,
  [NOT_SENT]: taskTexts.notSent,
  [LEFT_UNSENT]: taskTexts.leftUnsent,
  "wan-video-still-generating": taskTexts.stillGenerating,
  "wan-video-auth-failed": problemTexts.keyRefused,
  "wan-video-not-configured": problemTexts.keyRefused,
};

/** Why a task stands still, and what can be done. */
export function describeTaskIssue({ status, issueCode, durationSeconds }: UltraVideoTask): LocaleRow | null {
  if (status === "paused" && !issueCode) return taskTexts.pausedAfterSubmit;
  const failure = new Failure(issueCode ?? "unknown", { values: { count: durationSeconds } });
  if (status === "paused") return failureText(failure, PAUSES, taskTexts.connectionLost);
  return status === "failed" ? failureText(failure, { ...FAILURES, ...wrongSettings }, failedTaskHint) : null;
}

/** Some of the phrases hold commas of their own. */
const ISSUE_SEPARATORS = { "zh-CN": "、", "zh-TW": "、", en: "; ", es: "; ", fr: "\u202f; ", ja: "、" };

/** Fills the `{issues}` of a sentence. */
export function describeQualityIssues(sentence: LocaleRow, codes: readonly (CutoutIssue | ActionIssue)[]): LocaleRow {
  return rowOf((locale) => {
    const issues = codes.map((code) => issueTexts[code][locale]).join(ISSUE_SEPARATORS[locale]);
    return translate(locale, sentence, { issues });
  });
}

/** Why every video of a character would be refused; null when there is no such reason. */
export function describeVideoObstacle(character: {
  videoIssues: readonly ActionIssue[];
  review: CutoutReview;
}): LocaleRow | null {
  const { videoIssues, review } = character;
  if (videoIssues.length === 0) return null;
  // What is missing has gone with the screen.
  if (wearsScreenGreen(review)) return characterTexts.greenClothesRefusal;
  return describeQualityIssues(problemTexts.incompleteCharacterInline, videoIssues);
}

/** Without a green screen the whole frame counts as subject, so the other issues would mislead. */
export function describeRejectedVideo(codes: readonly ActionIssue[], source: "generated" | "uploaded"): LocaleRow {
  const isNotGreen = codes.includes("background-not-green");
  if (source === "uploaded")
    return isNotGreen ? problemTexts.notGreen : describeQualityIssues(problemTexts.uploadQualityFailed, codes);
  return describeQualityIssues(problemTexts.videoQualityFailed, isNotGreen ? ["background-not-green"] : codes);
}

export function formatElapsed(seconds: number): string {
  const whole = Math.max(0, Math.floor(seconds));
  return `${Math.floor(whole / 60)}:${String(whole % 60).padStart(2, "0")}`;
}

export function formatFileSize(bytes: number, locale: DesktopLocale): string {
  const byte = locale === "fr" ? "o" : "B";
  return bytes >= 2 ** 20
    ? `${withOneDecimal(bytes / 2 ** 20, locale)} M${byte}`
    : `${Math.max(1, Math.round(bytes / 1024))} K${byte}`;
}
