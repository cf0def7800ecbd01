/*
 * Turns the media chosen for an action into small canvases for display. Each change of `media`
 * starts a new read: a short video delivers its frames in one batch, other media one picture per
 * file, and both go through `add` into the state.
 */
import { useEffect, useState } from "react";
import { openPhoto } from "../../../photo/window/open-photo";
import { takeVideoFrames } from "../../../photo/window/video-frames";
import { type ActionMedia, actionSampleTimes } from "../action-media";

/** Pixels. */
const SIDE = 256;

type FramePictures = (OffscreenCanvas | null)[];

/** Small copies of the frames, as they arrive. One that can't be read is left out; the build will say why. */
export function useFramePictures(media: ActionMedia<File> | null): FramePictures {
  const [pictures, setPictures] = useState<FramePictures>([]);

  useEffect(() => {
    const chosen = new AbortController();
    const { signal } = chosen;
    // A read can finish after the cleanup has aborted it; without this check its pictures would
    // join those of the next media.
    const add = (arrived: FramePictures) => !signal.aborted && setPictures((shown) => [...shown, ...arrived]);
    async function read({ kind, files }: ActionMedia<File>) {
      if (kind === "short-video") {
        return add(
          await takeVideoFrames(files[0], { timesOf: actionSampleTimes, maxSide: SIDE, signal }).catch(() => []),
        );
      }
      // One file after another, so the pictures keep the files' order. An unreadable file leaves
      // null in its place, while an unreadable video adds nothing.
      for (const file of files) if (!signal.aborted) add([await openPhoto(file, SIDE).catch(() => null)]);
    }
    setPictures([]);
    if (media) void read(media);
    return () => chosen.abort();
  }, [media]);

  return pictures;
}
