import type { Size } from "../../shell/geometry";
import { displayClock } from "../../shell/window/display-clock";
import { MediaRefusal } from "../media-refusal";
import { MAX_VIDEO_FILE_BYTES } from "../video-file";
import { videoRefusalTexts } from "../video-file-texts";
import { workingCopy } from "./working-copy";

export interface VideoFacts extends Size {
  /** Seconds. */
  duration: number;
}

interface Sampling {
  /** Returns the seconds at which frames are taken. It may refuse the video by throwing. */
  timesOf(video: VideoFacts): number[];
  maxSide: number;
  signal: AbortSignal;
}

/** In a window that nobody sees no frame is ever reported. */
const LATEST_FRAME_MS = 250;

/** A decoder can wait for good on a file that has been cut off. */
const PATIENCE_MS = 30_000;

function nextEvent(video: HTMLVideoElement, name: "loadeddata" | "seeked", signal: AbortSignal): Promise<unknown> {
  const settled = new AbortController();
  return new Promise((resolve, reject) => {
    const until = { signal: settled.signal };
    const refuse = () => reject(new MediaRefusal(videoRefusalTexts.unreadable));
    signal.throwIfAborted();
    signal.addEventListener("abort", () => reject(signal.reason), until);
    AbortSignal.timeout(PATIENCE_MS).addEventListener("abort", refuse, until);
    video.addEventListener("error", refuse, until);
    video.addEventListener(name, resolve, until);
  }).finally(() => settled.abort());
}

/** Resolves once the video shows the frame at that second. */
export async function seekVideoTo(video: HTMLVideoElement, seconds: number, signal: AbortSignal): Promise<void> {
  const shown = new Promise<void>((resolve) => video.requestVideoFrameCallback(() => resolve()));
  video.currentTime = seconds;
  await nextEvent(video, "seeked", signal);
  // The event may come a moment before the frame, and the last one would be taken again.
  await Promise.race([shown, new Promise<void>((resolve) => displayClock.after(LATEST_FRAME_MS, resolve))]);
}

/** Returns working copies of some frames of a picked video or of one at an address, or fails with a `MediaRefusal`. */
export async function takeVideoFrames(source: File | string, sampling: Sampling): Promise<OffscreenCanvas[]> {
  if (typeof source === "string") return takeFramesAt(source, sampling);
  if (source.size > MAX_VIDEO_FILE_BYTES) throw new MediaRefusal(videoRefusalTexts.size);
  const address = URL.createObjectURL(source);
  return takeFramesAt(address, sampling).finally(() => URL.revokeObjectURL(address));
}

async function takeFramesAt(src: string, { timesOf, maxSide, signal }: Sampling): Promise<OffscreenCanvas[]> {
  const video = document.createElement("video");
  Object.assign(video, { muted: true, preload: "auto", crossOrigin: "anonymous", src });
  try {
    await nextEvent(video, "loadeddata", signal);
    const facts = { duration: video.duration, width: video.videoWidth, height: video.videoHeight };
    // A codec that isn't supported leaves the sound without a picture.
    if (facts.width === 0) throw new MediaRefusal(videoRefusalTexts.unreadable);
    if (!Number.isFinite(facts.duration) || facts.duration <= 0) throw new MediaRefusal(videoRefusalTexts.noDuration);
    const frames: OffscreenCanvas[] = [];
    for (const time of timesOf(facts)) {
      await seekVideoTo(video, time, signal);
      frames.push(workingCopy(video, facts, maxSide));
    }
    return frames;
  } finally {
    video.removeAttribute("src");
    video.load();
  }
}
