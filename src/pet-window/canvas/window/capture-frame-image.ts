import type { Picture } from "../../../shell/window/surface";
import { visibleBounds } from "../../figure/window/visible-bounds";

/** What can be seen of a frame, with a small margin, as a PNG data URL; null while there is nothing on it. */
export function captureFrameImage(frame: Picture): string | null {
  const bounds = visibleBounds(frame, frame);
  if (!bounds) return null;
  const margin = Math.max(4, Math.round(0.035 * Math.max(bounds.width, bounds.height)));
  const size = { width: bounds.width + 2 * margin, height: bounds.height + 2 * margin };
  const context = Object.assign(document.createElement("canvas"), size).getContext("2d");
  context?.drawImage(frame, margin - bounds.x, margin - bounds.y);
  return context?.canvas.toDataURL("image/png") ?? null;
}
