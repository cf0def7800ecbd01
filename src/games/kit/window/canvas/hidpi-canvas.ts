import type { Point, Size } from "../../../../shell/geometry";
import { clamp } from "../../../../shell/numbers";
import { resizeSurface } from "../../../../shell/window/surface";

/** The canvas's pixels for each CSS pixel. More than two take time, and nobody sees them. */
export const pixelDensity = () => clamp(devicePixelRatio || 1, 1, 2);

/**
 * Gives a canvas as many pixels as it is shown with, and returns its context, scaled so that the stage's `width` and
 * `height` fill it. Call it for every frame: it clears the canvas only when the size has changed.
 */
export function prepareHiDpiCanvas(
  canvas: HTMLCanvasElement,
  width: number,
  height: number,
): CanvasRenderingContext2D | null {
  const context = canvas.getContext("2d");
  if (!context) return null;
  // A canvas without a CSS size is shown as large as its pixels, and would grow with every call.
  if (!canvas.style.width) canvas.style.width = `${width}px`;
  const scale = ((canvas.clientWidth || width) / width) * pixelDensity();
  resizeSurface(context, { width: Math.round(width * scale), height: Math.round(height * scale) });
  context.setTransform(canvas.width / width, 0, 0, canvas.height / height, 0, 0);
  context.imageSmoothingQuality = "medium";
  return context;
}

/** Where a pointer is, in the units of the stage that the element shows. */
export function stagePointOf(pointer: { clientX: number; clientY: number }, element: Element, stage: Size): Point {
  const { left, top, width, height } = element.getBoundingClientRect();
  return { x: ((pointer.clientX - left) / width) * stage.width, y: ((pointer.clientY - top) / height) * stage.height };
}
