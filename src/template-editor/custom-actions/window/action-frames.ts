/*
 * Turns the chosen video or photos into cut-out pictures that can be drawn on atlas cells. The
 * whole set is read first, with both kinds of media held to the same side length, and a duplicate
 * refuses it before any cutting starts. Frames are then cut out one by one, so a caller can report
 * progress in between.
 */
import { removeBackgroundLocally } from "../../../photo/background/window/remove-background";
import { MediaRefusal } from "../../../photo/media-refusal";
import { openNamedPhoto } from "../../../photo/window/open-photo";
import { takeVideoFrames } from "../../../photo/window/video-frames";
import { readPixels } from "../../../rig/window/read-pixels";
import type { Rect } from "../../../shell/geometry";
import { sha256Hex } from "../../../shell/window/hex-digits";
import { type ActionMedia, actionSampleTimes, refuseDuplicates } from "../action-media";
import { contentBox, hasTransparency } from "../cell-layout";
import { customActionTexts } from "../custom-action-texts";

/** Pixels. */
const MAX_WORKING_SIDE = 1280;

export interface Subject {
  /** Transparent around the subject. */
  picture: OffscreenCanvas;
  /**
   * In the picture's own pixels, since `drawCell` uses it as the source rectangle.
   */
  box: Rect;
}

/**
 * Hashes the decoded pixels and not the file, so one picture saved under two names still counts as
 * a duplicate.
 */
const digestOf = (frame: OffscreenCanvas) => sha256Hex(readPixels(frame, frame).data);

async function openPhotos(files: readonly File[], signal: AbortSignal): Promise<OffscreenCanvas[]> {
  const photos: OffscreenCanvas[] = [];
  // One at a time: ten photos at their full size can take a gigabyte.
  for (const file of files) {
    // Checked between photos, so a photo that is already being opened is finished first.
    signal.throwIfAborted();
    photos.push(await openNamedPhoto(file, MAX_WORKING_SIDE));
  }
  return photos;
}

/** The ten frames in the order of play, all different. */
export async function readActionFrames({ kind, files }: ActionMedia<File>, signal: AbortSignal) {
  const frames = await (kind === "short-video"
    ? takeVideoFrames(files[0], { timesOf: actionSampleTimes, maxSide: MAX_WORKING_SIDE, signal })
    : openPhotos(files, signal));
  refuseDuplicates(await Promise.all(frames.map(digestOf)));
  return frames;
}

/** A frame that has transparency keeps it. `number` counts from 1. */
export async function cutOutSubject(frame: OffscreenCanvas, number: number, signal: AbortSignal): Promise<Subject> {
  const picture = hasTransparency(readPixels(frame, frame))
    ? frame
    : await removeBackgroundLocally(frame, { subject: "frame", signal });
  // A missing picture and a picture without content both leave `box` empty, and both end in the
  // refusal that names the frame.
  const box = picture && contentBox(readPixels(picture, picture));
  if (!box) throw new MediaRefusal(customActionTexts.noSubject, { frame: number });
  return { picture, box };
}
