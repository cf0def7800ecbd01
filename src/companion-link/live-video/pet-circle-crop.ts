import type { Rect, Size } from "../../shell/geometry";
import { PET_CIRCLE_RADIUS, type PetCaptureArea } from "../capture/pet-circle";

export const PET_CIRCLE_CANVAS_SIZE = 640;
/** What surrounds the circle. A picture of nothing else is sent while there is no companion to show. */
export const GROUND_COLOR = "#080b16";

/**
 * The part of the captured video that holds the pet's circle, and its place on the canvas. What lies beyond the
 * display's edge is left out. Null when the area can't be trusted.
 */
export function petCircleCropRect(area: PetCaptureArea | null, video: Size): { source: Rect; target: Rect } | null {
  if (!area) return null;
  const { centerX, centerY, displayWidth, displayHeight, radius } = area;
  const sizes = [displayWidth, displayHeight, video.width, video.height];
  const isOnDisplay = centerX >= 0 && centerY >= 0 && centerX < displayWidth && centerY < displayHeight;
  if (radius !== PET_CIRCLE_RADIUS || !isOnDisplay || !sizes.every((size) => Number.isFinite(size) && size > 0))
    return null;

  const left = Math.max(0, centerX - radius);
  const top = Math.max(0, centerY - radius);
  const width = Math.min(displayWidth, centerX + radius) - left;
  const height = Math.min(displayHeight, centerY + radius) - top;
  const [scaleX, scaleY] = [video.width / displayWidth, video.height / displayHeight];
  const zoom = PET_CIRCLE_CANVAS_SIZE / (2 * radius);
  return {
    source: { x: left * scaleX, y: top * scaleY, width: width * scaleX, height: height * scaleY },
    target: {
      x: (left - centerX + radius) * zoom,
      y: (top - centerY + radius) * zoom,
      width: width * zoom,
      height: height * zoom,
    },
  };
}
