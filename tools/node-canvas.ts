// Importing this file lets the pages' drawing code run in Node, for tests and contact sheets.
import { mkdir, writeFile } from "node:fs/promises";
import { dirname } from "node:path";
import { Canvas, DOMMatrix, ImageData, loadImage, Path2D } from "@napi-rs/canvas";
import type { Context2D, Picture } from "../src/shell/window/surface";

Object.assign(globalThis, { OffscreenCanvas: Canvas, DOMMatrix, ImageData, Path2D });
// Its canvases are of a class that it doesn't export.
Object.assign(Object.getPrototypeOf(new Canvas(1, 1)), {
  transferToImageBitmap() {
    return this;
  },
});

export async function readPicture(path: string): Promise<Picture> {
  return (await loadImage(path)) as unknown as Picture;
}

const canvasOf = (context: Context2D) => context.canvas as unknown as Canvas;

export async function writePng(path: string, context: Context2D): Promise<void> {
  await mkdir(dirname(path), { recursive: true });
  await writeFile(path, await canvasOf(context).encode("png"));
}

export const encodeJpeg = (context: Context2D): Promise<Buffer> => canvasOf(context).encode("jpeg", 88);
