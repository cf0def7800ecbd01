import { widenRect } from "../../../rig/cutout/pixels/patch";
import type { Picture } from "../../../shell/window/surface";
import { visibleBounds } from "../../figure/window/visible-bounds";

/** What can be seen of a frame, with a small margin, as a PNG data URL. */
export function captureFrameImage(frame: Picture): string | null {
  const bounds = visibleBounds(frame, frame) ?? { x: 0, y: 0, width: frame.width, height: frame.height };
  const margin = Math.max(4, Math.round(0.035 * Math.max(bounds.width, bounds.height)));
  const { x, y, width, height } = widenRect(bounds, margin);
  const context = Object.assign(document.createElement("canvas"), { width, height }).getContext("2d");
  context?.drawImage(frame, -x, -y);
  return context?.canvas.toDataURL("image/png") ?? null;
}
