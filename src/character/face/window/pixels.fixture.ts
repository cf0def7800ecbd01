import "../../../../tools/node-canvas";
import { createHash } from "node:crypto";

const contextOf = (canvas: OffscreenCanvas) => canvas.getContext("2d")!;

/** Red, green, blue and alpha at a place given in fractions of the picture. */
export function pixelAt(canvas: OffscreenCanvas, x: number, y: number): number[] {
  return [...contextOf(canvas).getImageData(Math.floor(x * canvas.width), Math.floor(y * canvas.height), 1, 1).data];
}

export const alphaAt = (canvas: OffscreenCanvas, x: number, y: number) => pixelAt(canvas, x, y)[3]!;

const bytesOf = (canvas: OffscreenCanvas) => contextOf(canvas).getImageData(0, 0, canvas.width, canvas.height).data;

export const fingerprint = (canvas: OffscreenCanvas) => createHash("sha1").update(bytesOf(canvas)).digest("hex");

export const isBlank = (canvas: OffscreenCanvas) => bytesOf(canvas).every((byte) => byte === 0);
