import type { Rect, Size } from "../../shell/geometry";

export interface FrameLayout {
  /** The canvas in pixels: no more than the video has or the page shows. */
  stage: Size;
  /** Where on it the frame goes. */
  place: Rect;
  /** The share of the frame's width that is shown, around its middle. */
  widthShare: number;
}

/**
 * Fits a frame into the room that the page gives it, on whose lower edge it stands.
 * @param spread The share of the frame's width that must be seen. The rest may be cut off, for a larger figure.
 */
export function layOutFrame(video: Size, room: Size, spread = 1): FrameLayout {
  const fit = Math.min(room.width / (video.width * spread), room.height / video.height);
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
