// Finished pictures: making room for them, cutting, scaling and letting go.
import { setImmediate } from "node:timers/promises";
import { type Canvas, createCanvas, type SKRSContext2D } from "@napi-rs/canvas";
import { boundsWhere } from "../../src/rig/cutout/pixels/patch";
import type { Rect } from "../../src/shell/geometry";

export function blank(width: number, height: number): SKRSContext2D {
  return createCanvas(Math.max(1, Math.round(width)), Math.max(1, Math.round(height))).getContext("2d");
}

/** Frees the pixels now. The garbage collector would do it only once the program awaits something. */
export function release(...canvases: Canvas[]): void {
  for (const canvas of canvases) {
    canvas.width = 1;
    canvas.height = 1;
  }
}

/** Await this between pictures: the memory behind every `getImageData` stays taken until the event loop turns. */
export async function reclaimMemory(): Promise<void> {
  globalThis.gc?.();
  await setImmediate();
}

/** Red, green, blue and alpha of every pixel, not premultiplied. */
export const pixelsOf = (picture: Canvas) =>
  picture.getContext("2d").getImageData(0, 0, picture.width, picture.height).data;

function stretched(picture: Canvas, width: number, height: number, quality: "low" | "high"): Canvas {
  const context = blank(width, height);
  context.imageSmoothingQuality = quality;
  context.drawImage(picture, 0, 0, context.canvas.width, context.canvas.height);
  return context.canvas;
}

/** A clean copy at another size: halved by exact 2 × 2 averages until close, then scaled. */
export function resized(picture: Canvas, width: number, height: number): Canvas {
  if (picture.width === width && picture.height === height) return stretched(picture, width, height, "low");
  if (picture.width / 2 < Math.max(1, width)) return stretched(picture, width, height, "high");
  const half = stretched(picture, Math.ceil(picture.width / 2), Math.ceil(picture.height / 2), "low");
  const result = resized(half, width, height);
  release(half);
  return result;
}

/** The box of all pixels whose alpha (0..255) is above the threshold; nothing for an empty picture. */
export function visibleBounds(picture: Canvas, threshold = 20): Rect | null {
  const pixels = pixelsOf(picture);
  const whole = { x: 0, y: 0, width: picture.width, height: picture.height };
  return boundsWhere(whole, (index) => pixels[index * 4 + 3]! > threshold);
}

export function cropped(picture: Canvas, { x, y, width, height }: Rect): Canvas {
  const context = blank(width, height);
  context.drawImage(picture, -x, -y);
  return context.canvas;
}
