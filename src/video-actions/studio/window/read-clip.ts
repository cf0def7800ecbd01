import { pngDataUrl } from "../../../photo/window/data-url";
import { takeVideoFrames, type VideoFacts } from "../../../photo/window/video-frames";
import type { UltraVideoActionTrim } from "../../records/video-action";
import type { VideoMimeType } from "../../records/video-format";
import { defaultUltraVideoTrim, detectUltraVideoFormat } from "../clip-checks";

export interface UltraVideoFileInfo extends VideoFacts {
  file: File;
  mimeType: VideoMimeType;
  defaultTrim: UltraVideoActionTrim;
  /** Data URLs of frames spread over the whole clip, for the strip on which it is trimmed. */
  thumbnails: string[];
}

const THUMBNAIL_COUNT = 8;
const THUMBNAIL_SIDE = 160;

/** Checks a picked clip and looks into it, or fails with a `MediaRefusal`. */
export async function readUltraVideoMetadata(file: File, signal: AbortSignal): Promise<UltraVideoFileInfo> {
  const mimeType = detectUltraVideoFormat(file);
  let found!: VideoFacts & { defaultTrim: UltraVideoActionTrim };
  const frames = await takeVideoFrames(file, {
    timesOf(facts) {
      found = { ...facts, defaultTrim: defaultUltraVideoTrim(facts.duration) };
      return Array.from({ length: THUMBNAIL_COUNT }, (_, index) => ((index + 0.5) / THUMBNAIL_COUNT) * facts.duration);
    },
    maxSide: THUMBNAIL_SIDE,
    signal,
  });
  return { ...found, file, mimeType, thumbnails: await Promise.all(frames.map(pngDataUrl)) };
}
