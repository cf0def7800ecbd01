// What a clip of the user's own must be before it is handed to the main process.
import { MediaRefusal } from "../../photo/media-refusal";
import { MAX_VIDEO_FILE_BYTES } from "../../photo/video-file";
import { videoRefusalTexts } from "../../photo/video-file-texts";
import { clamp } from "../../shell/numbers";
import type { LocaleRow } from "../../shell/texts";
import {
  ULTRA_VIDEO_MAX_ACTION_SECONDS as LONGEST,
  ULTRA_VIDEO_MIN_ACTION_SECONDS as SHORTEST,
  ULTRA_VIDEO_MAX_SOURCE_SECONDS,
  type UltraVideoActionTrim,
} from "../records/video-action";
import { VIDEO_EXTENSIONS, type VideoMimeType } from "../records/video-format";
import { problemTexts } from "./problem-texts";

/** The media types under which systems know each format. */
const ULTRA_VIDEO_FORMATS: Record<VideoMimeType, string[]> = {
  "video/mp4": ["video/mp4"],
  "video/webm": ["video/webm"],
  "video/quicktime": ["video/quicktime", "video/mov", "video/x-quicktime"],
};

const MIME_TYPES = Object.keys(ULTRA_VIDEO_FORMATS) as VideoMimeType[];
export const CLIP_FILE_TYPES = [...MIME_TYPES, ".mov"];

const TOLERANCE_SECONDS = 0.001;

/** Returns the file's media type as the pack stores it, or fails with a `MediaRefusal`. */
export function detectUltraVideoFormat(file: { name: string; type: string; size: number }): VideoMimeType {
  if (!(file.size > 0)) throw new MediaRefusal(problemTexts.fileEmpty);
  if (file.size > MAX_VIDEO_FILE_BYTES) throw new MediaRefusal(videoRefusalTexts.size);
  const name = file.name.trim().toLowerCase();
  const mimeType = MIME_TYPES.find((type) => name.endsWith(`.${VIDEO_EXTENSIONS[type]}`));
  if (!mimeType) throw new MediaRefusal(problemTexts.unsupportedFormat);
  const declared = file.type.replace(/;.*/, "").trim().toLowerCase();
  if (declared && !ULTRA_VIDEO_FORMATS[mimeType].includes(declared)) throw new MediaRefusal(problemTexts.typeMismatch);
  return mimeType;
}

/** The first 15 seconds. It fails with a `MediaRefusal` for a clip that is too short or too long to be kept at all. */
export function defaultUltraVideoTrim(sourceSeconds: number): UltraVideoActionTrim {
  if (sourceSeconds < SHORTEST) throw new MediaRefusal(problemTexts.sourceTooShort);
  if (sourceSeconds > ULTRA_VIDEO_MAX_SOURCE_SECONDS) throw new MediaRefusal(problemTexts.sourceTooLong);
  return { startSeconds: 0, endSeconds: Math.min(sourceSeconds, LONGEST) };
}

export type TrimCheck = { trim: UltraVideoActionTrim; problem?: never } | { trim?: never; problem: LocaleRow };

/** A trim that misses a limit by a hair is moved inside it, since the pack allows no tolerance. */
export function validateUltraVideoTrim(start: number, end: number, sourceSeconds: number): TrimCheck {
  if (!(start >= 0 && start < end && end <= sourceSeconds + TOLERANCE_SECONDS))
    return { problem: problemTexts.trimInvalid };
  const length = Math.min(end, sourceSeconds) - start;
  if (length < SHORTEST - TOLERANCE_SECONDS) return { problem: problemTexts.trimTooShort };
  if (length > LONGEST + TOLERANCE_SECONDS) return { problem: problemTexts.trimTooLong };
  const endSeconds = Math.min(clamp(end, start + SHORTEST, start + LONGEST), sourceSeconds);
  return { trim: { startSeconds: clamp(start, 0, endSeconds - SHORTEST), endSeconds } };
}

/** Checks what stands in the two fields of the trim. */
export function parseTrimInput(start: string, end: string, sourceSeconds: number): TrimCheck {
  if (!start.trim() || !end.trim()) return { problem: problemTexts.trimIncomplete };
  return validateUltraVideoTrim(Number(start), Number(end), sourceSeconds);
}

/** Some systems allow signs in a file's name that the pack doesn't. */
export const storableFileName = (name: string) => name.replace(/[<>:"/\\|?*\p{Cc}]/gu, "_");
