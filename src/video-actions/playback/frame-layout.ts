import type { Rect, Size } from "../../shell/geometry";

export interface FrameLayout {
  /** The canvas in pixels: no more than the video has or the page shows. */
  stage: Size;
  /** Where on it the frame goes. */
  place: Rect;
  /** The share of the frame's width that is shown, around its middle. */
  widthShare: number;
}

/** The share of the room's height that a figure leaves to its speech bubble, as a doll does. */
const BUBBLE_SHARE = 0.25;

/**
 * Fits a frame into the room that the page gives it, on whose lower edge it stands.
 * @param figure The shares of the frame that its figure takes up. What is beside it may be cut off, for a larger figure,
 * and its head stays below the speech bubble. Without one, the whole frame is seen.
 */
export function layOutFrame(video: Size, room: Size, figure: Size = { width: 1, height: 0 }): FrameLayout {
  const fit = Math.min(
    room.width / (video.width * figure.width),
    room.height / video.height,
    ((1 - BUBBLE_SHARE) * room.height) / (video.height * figure.height),
  );
  const widthShare = Math.min(1, room.width / (video.width * fit));
  const scaled = (width: number, height: number, scale: number) => ({
    width: Math.max(1, Math.round(width * scale)),
    height: Math.max(1, Math.round(height * scale)),
  });
  const stage = scaled(room.width, room.height, Math.min(1, 1 / fit));
  const frame = scaled(video.width * widthShare, video.height, Math.min(1, fit));
  return {
    stage,
    place: { x: Math.round((stage.width - frame.width) / 2), y: stage.height - frame.height, ...frame },
    widthShare,
  };
}
