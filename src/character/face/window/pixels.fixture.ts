/*
 * Reads canvases back for tests: one pixel at a fractional place, a hash of the whole picture, or
 * whether it is empty.
 */
import { createHash } from "node:crypto";
import { allPixels, pixelAt } from "../../../shell/window/pixels.fixture";

const contextOf = (canvas: OffscreenCanvas) => canvas.getContext("2d")!;

/** Red, green, blue and alpha at a place given in fractions of the picture. */
export const colorAt = (canvas: OffscreenCanvas, x: number, y: number) =>
  pixelAt(contextOf(canvas), Math.floor(x * canvas.width), Math.floor(y * canvas.height));

/**
 * Places must stay below 1, where rounding down would give the width itself, one column past the
 * last.
 */
export const alphaAt = (canvas: OffscreenCanvas, x: number, y: number) => colorAt(canvas, x, y)[3]!;

export const fingerprint = (canvas: OffscreenCanvas) =>
  createHash("sha1")
    .update(allPixels(contextOf(canvas)))
    .digest("hex");

export const isBlank = (canvas: OffscreenCanvas) => allPixels(contextOf(canvas)).every((byte) => byte === 0);
