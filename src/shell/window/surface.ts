import type { Size } from "../geometry";

/** What all drawing code draws on: a page's canvas or a scratch surface. */
export type Context2D = CanvasRenderingContext2D | OffscreenCanvasRenderingContext2D;

/** Anything decoded that can be drawn and knows its size in pixels. */
export type Picture = HTMLImageElement | HTMLCanvasElement | OffscreenCanvas | ImageBitmap;

/** A scratch surface, as its context; `.canvas` is the picture. Ask for `willReadFrequently` when pixels are read back. */
export function createSurface(
  width: number,
  height: number,
  options?: CanvasRenderingContext2DSettings,
): OffscreenCanvasRenderingContext2D {
  const canvas = new OffscreenCanvas(Math.max(1, Math.ceil(width)), Math.max(1, Math.ceil(height)));
  const context = canvas.getContext("2d", options);
  if (!context) throw new Error("A 2D drawing surface is not available");
  return context;
}

/** Leaves a surface of that size as it is, since giving a canvas any size clears it and allocates it anew. */
export function resizeSurface({ canvas }: Context2D, { width, height }: Size): void {
  if (canvas.width !== width || canvas.height !== height) Object.assign(canvas, { width, height });
}

/** Frees a bitmap's pixels at once instead of some day. It can't be drawn afterwards. */
export function releasePicture(picture: Picture): void {
  if ("close" in picture) picture.close();
}
