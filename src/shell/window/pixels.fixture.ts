/*
 * Draws test pictures on a scratch surface and reads their pixels back as plain values.
 */
import "../../../tools/node-page";
import { type Context2D, createSurface } from "./surface";

export function drawn(width: number, height: number, draw: (context: Context2D) => void) {
  const context = createSurface(width, height);
  draw(context);
  return context;
}

/**
 * Red, green, blue and alpha from 0 to 255, as a plain array that compares easily.
 */
export const pixelAt = (context: Context2D, x: number, y: number) => [...context.getImageData(x, y, 1, 1).data];

/**
 * Row by row with four bytes a pixel, so a 2 by 2 surface gives 16.
 */
export const allPixels = (context: Context2D) =>
  Buffer.from(context.getImageData(0, 0, context.canvas.width, context.canvas.height).data);

/** The sum of all alpha, in whole pixels. */
export const coverage = (context: Context2D) =>
  allPixels(context).reduce((sum, value, index) => (index % 4 === 3 ? sum + value : sum), 0) / 255;
