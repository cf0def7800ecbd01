// Failures, review results and figures, put into the user's words.
import { MediaRefusal } from "../../photo/media-refusal";
import { withOneDecimal } from "../../shell/decimals";
import type { DesktopLocale } from "../../shell/locale";
import { type LocaleRow, rowOf, translate } from "../../shell/texts";
import type { ActionIssue } from "../review/action-review";
import type { CutoutIssue } from "../review/cutout-review";
import { characterTexts } from "./character-texts";
import { issueTexts, problemTexts } from "./problem-texts";

export const QUALITY_FAILED = "ultra-video-quality-failed";

/** Error codes of the main process that the user can do something about. */
const CODE_TEXTS: [RegExp, LocaleRow][] = [
  [/^ultra-video-pack-full$/, problemTexts.packFull],
  [/^ultra-video-submission-uncertain$/, problemTexts.submissionUncertain],
  [/^ultra-video-quality-failed$/, problemTexts.qualityTaskHint],
  [/^(wan-video|qwen)-(auth-failed|not-configured)$/, problemTexts.keyRefused],
  [/^(wan-video|qwen)-quota-exhausted$/, problemTexts.creditUsedUp],
  [/^(wan-video|qwen)-content-rejected$/, problemTexts.contentRejected],
  [/^(wan-video|qwen)-network-error$/, problemTexts.cloudUnreachable],
  [/^(wan-video|qwen)-(service-unavailable|rate-limited)$/, problemTexts.cloudBusy],
];

/** A provider's message has its code first, and details after a semicolon. */
export function describeErrorCode(message: string): LocaleRow | undefined {
  const code = message.replace(/;.*/s, "");
  return CODE_TEXTS.find(([pattern]) => pattern.test(code))?.[1];
}

/** The one gate between a thrown value and the user, who is never shown a code or an internal message. */
export function describeUltraVideoError(error: unknown, fallback: LocaleRow): LocaleRow {
  if (error instanceof MediaRefusal) return error.text;
  return (error instanceof Error && describeErrorCode(error.message)) || fallback;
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

/** Without a green screen the whole frame counts as subject, so the other issues would mislead. */
export function describeRejectedVideo(
  codes: readonly ActionIssue[],
  source: "generated" | "uploaded",
  wearsGreen: boolean,
): LocaleRow {
  const isNotGreen = codes.includes("background-not-green");
  if (source === "uploaded")
    return isNotGreen ? problemTexts.notGreen : describeQualityIssues(problemTexts.uploadQualityFailed, codes);
  // Another video of the same character would be paid for and fail alike.
  if (isNotGreen && wearsGreen) return characterTexts.greenClothesWarning;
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
