/** A video can say that it has its current data before the decoder has handed over the frame. */
function currentFrameOf(video: HTMLVideoElement): VideoFrame | null {
  try {
    return new VideoFrame(video);
  } catch (error) {
    if (error instanceof DOMException && error.name === "InvalidStateError") return null;
    throw error;
  }
}

/** Reads the frame that is current at the call, and frees it. Null while there is none. */
export async function readFrame<Result>(
  video: HTMLVideoElement,
  read: (frame: VideoFrame) => Promise<Result>,
): Promise<Result | null> {
  const frame = currentFrameOf(video);
  try {
    return frame && (await read(frame));
  } finally {
    frame?.close();
  }
}
