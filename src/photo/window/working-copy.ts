import { scaledSize } from "../../rig/window/read-pixels";
import type { Size } from "../../shell/geometry";
import { createSurface } from "../../shell/window/surface";

/** A copy whose longer side is at most `maxSide` pixels. It is never enlarged. */
export function workingCopy(source: CanvasImageSource, size: Size, maxSide: number): OffscreenCanvas {
  const { width, height } = scaledSize(size, Math.min(1, maxSide / Math.max(size.width, size.height)));
  const surface = createSurface(width, height, { willReadFrequently: true });
  surface.imageSmoothingQuality = "high";
  surface.drawImage(source, 0, 0, width, height);
  return surface.canvas;
}
