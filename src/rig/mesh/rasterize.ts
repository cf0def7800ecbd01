// Textured triangles, pixel by pixel. A pixel is one number, 0xAABBGGRR, with its color multiplied by its alpha.
import type { Size } from "../../shell/geometry";
import { clamp } from "../../shell/numbers";
import type { Pixels } from "../pixels";
import type { Triangle, VertexPositions } from "./grid";

const RED_AND_BLUE = 0x00ff00ff;
/** Texture coordinates are stepped in 16.16 fixed point. */
const ONE = 65_536;

export interface Raster extends Size {
  pixels: Int32Array;
}

/** `amount` is 0..256. Two channels at a time, since each has a spare byte above it. */
function mix(from: number, to: number, amount: number): number {
  const rest = 256 - amount;
  const low = (Math.imul(from & RED_AND_BLUE, rest) + Math.imul(to & RED_AND_BLUE, amount)) >>> 8;
  const high = Math.imul((from >>> 8) & RED_AND_BLUE, rest) + Math.imul((to >>> 8) & RED_AND_BLUE, amount);
  return (low & RED_AND_BLUE) | (high & ~RED_AND_BLUE);
}

/** A picture to be sampled. It has a clear border of one pixel, so that its edges are smooth and need no tests. */
export class Texture implements Raster {
  readonly width: number;
  readonly height: number;
  readonly pixels: Int32Array;
  /** For each corner of a pixel, how many visible pixels lie above and to the left of it. */
  readonly #visibleBefore: Int32Array;

  constructor({ data, width, height }: Pixels) {
    this.width = width + 2;
    this.height = height + 2;
    this.pixels = new Int32Array(this.width * this.height);
    const straight = new Int32Array(data.buffer, data.byteOffset, width * height);
    for (let y = 0; y < height; y++) {
      for (let x = 0; x < width; x++) {
        const pixel = straight[y * width + x]!;
        const alpha = pixel >>> 24;
        this.pixels[(y + 1) * this.width + x + 1] = (mix(0, pixel, alpha + (alpha >> 7)) & 0xffffff) | (alpha << 24);
      }
    }

    const stride = this.width + 1;
    this.#visibleBefore = new Int32Array(stride * (this.height + 1));
    for (let y = 0; y < this.height; y++) {
      for (let x = 0, inRow = 0; x < this.width; x++) {
        if (this.pixels[y * this.width + x] !== 0) inRow++;
        this.#visibleBefore[(y + 1) * stride + x + 1] = this.#visibleBefore[y * stride + x + 1]! + inRow;
      }
    }
  }

  /** Those of the triangles that may show something. Most of a grid over a figure doesn't. */
  visibleTriangles(source: VertexPositions, triangles: readonly Triangle[]): Triangle[] {
    return triangles.filter((triangle) => {
      const us = triangle.map((vertex) => source[2 * vertex]!);
      const vs = triangle.map((vertex) => source[2 * vertex + 1]!);
      return !this.#isClearWithin(Math.min(...us), Math.min(...vs), Math.max(...us), Math.max(...vs));
    });
  }

  /** Whether every sample taken within these bounds would be clear. */
  #isClearWithin(left: number, top: number, right: number, bottom: number): boolean {
    const counts = this.#visibleBefore;
    const x0 = clamp(Math.floor(left), 0, this.width);
    const x1 = clamp(Math.floor(right) + 2, 0, this.width);
    const y0 = clamp(Math.floor(top), 0, this.height) * (this.width + 1);
    const y1 = clamp(Math.floor(bottom) + 2, 0, this.height) * (this.width + 1);
    return counts[y1 + x1]! - counts[y0 + x1]! - counts[y1 + x0]! + counts[y0 + x0]! === 0;
  }
}

/** The four pixels of the texture around a place, mixed by how near they are. */
function sampleAt(pixels: Int32Array, width: number, u: number, v: number): number {
  const texel = (v >> 16) * width + (u >> 16);
  const topLeft = pixels[texel]!;
  const topRight = pixels[texel + 1]!;
  const bottomLeft = pixels[texel + width]!;
  const bottomRight = pixels[texel + width + 1]!;
  if ((topLeft | topRight | bottomLeft | bottomRight) === 0) return 0;
  const across = (u >> 8) & 255;
  const down = (v >> 8) & 255;
  // The four shares add up to 256.
  const d = (across * down) >> 8;
  const b = across - d;
  const c = down - d;
  const a = 256 - across - c;
  const low =
    Math.imul(topLeft & RED_AND_BLUE, a) +
    Math.imul(topRight & RED_AND_BLUE, b) +
    Math.imul(bottomLeft & RED_AND_BLUE, c) +
    Math.imul(bottomRight & RED_AND_BLUE, d);
  const high =
    Math.imul((topLeft >>> 8) & RED_AND_BLUE, a) +
    Math.imul((topRight >>> 8) & RED_AND_BLUE, b) +
    Math.imul((bottomLeft >>> 8) & RED_AND_BLUE, c) +
    Math.imul((bottomRight >>> 8) & RED_AND_BLUE, d);
  return ((low >>> 8) & RED_AND_BLUE) | (high & ~RED_AND_BLUE);
}

/** Lays the samples along a line of the texture over the pixels `from` up to `to`. */
function fillSpan(
  output: Int32Array,
  from: number,
  to: number,
  { pixels, width, height }: Texture,
  startU: number,
  startV: number,
  stepU: number,
  stepV: number,
): void {
  const endU = (width - 1) * ONE;
  const endV = (height - 1) * ONE;
  for (let at = from, u = startU, v = startV; at < to; at++, u = (u + stepU) | 0, v = (v + stepV) | 0) {
    // As an unsigned number, a negative one is beyond any end.
    if (u >>> 0 >= endU || v >>> 0 >= endV) continue;
    const sample = sampleAt(pixels, width, u, v);
    const alpha = sample >>> 24;
    if (alpha === 255) output[at] = sample;
    else if (alpha > 0) output[at] = sample + mix(output[at]!, 0, alpha + 1);
  }
}

/**
 * Draws triangles of a texture. `source` is in its pixels, with whole numbers at their centers; `target` is in the
 * output's, with whole numbers at their corners. A pixel on an edge belongs to exactly one of the triangles beside it.
 */
export function rasterize(
  output: Raster,
  texture: Texture,
  source: VertexPositions,
  target: VertexPositions,
  triangles: readonly Triangle[],
): void {
  for (const triangle of triangles) {
    // From the top down, so that two triangles work out the edge they share in the same way.
    let a = 2 * triangle[0];
    let b = 2 * triangle[1];
    let c = 2 * triangle[2];
    if (target[a + 1]! > target[b + 1]!) [a, b] = [b, a];
    if (target[b + 1]! > target[c + 1]!) [b, c] = [c, b];
    if (target[a + 1]! > target[b + 1]!) [a, b] = [b, a];
    drawTriangle(output, texture, source, target, a, b, c);
  }
}

function drawTriangle(
  output: Raster,
  texture: Texture,
  source: VertexPositions,
  target: VertexPositions,
  top: number,
  middle: number,
  bottom: number,
): void {
  const x0 = target[top]!;
  const y0 = target[top + 1]!;
  const y1 = target[middle + 1]!;
  const y2 = target[bottom + 1]!;
  const firstRow = Math.max(0, Math.ceil(y0 - 0.5));
  const endRow = Math.min(output.height, Math.ceil(y2 - 0.5));
  if (firstRow >= endRow) return;

  // The way from the top to the two other corners, on the output and on the texture.
  const toMiddleX = target[middle]! - x0;
  const toMiddleY = y1 - y0;
  const toBottomX = target[bottom]! - x0;
  const toBottomY = y2 - y0;
  const area = toMiddleX * toBottomY - toBottomX * toMiddleY;
  if (!(Math.abs(area) > 1e-4)) return;
  const u0 = source[top]!;
  const v0 = source[top + 1]!;
  const toMiddleU = source[middle]! - u0;
  const toMiddleV = source[middle + 1]! - v0;
  const toBottomU = source[bottom]! - u0;
  const toBottomV = source[bottom + 1]! - v0;
  const perArea = ONE / area;
  const uAcross = (toMiddleU * toBottomY - toBottomU * toMiddleY) * perArea;
  const vAcross = (toMiddleV * toBottomY - toBottomV * toMiddleY) * perArea;
  const uDown = (toBottomU * toMiddleX - toMiddleU * toBottomX) * perArea;
  const vDown = (toBottomV * toMiddleX - toMiddleV * toBottomX) * perArea;

  const longSlope = toBottomX / toBottomY;
  const upperSlope = toMiddleX / toMiddleY;
  const lowerSlope = (toBottomX - toMiddleX) / (y2 - y1);
  for (let row = firstRow; row < endRow; row++) {
    const down = row + 0.5 - y0;
    const long = x0 + longSlope * down;
    const short = row + 0.5 < y1 ? x0 + upperSlope * down : target[middle]! + lowerSlope * (row + 0.5 - y1);
    const left = Math.max(0, Math.ceil((area > 0 ? long : short) - 0.5)) | 0;
    const right = Math.min(output.width, Math.ceil((area > 0 ? short : long) - 0.5)) | 0;
    if (left >= right) continue;
    const across = left + 0.5 - x0;
    const start = row * output.width;
    fillSpan(
      output.pixels,
      start + left,
      start + right,
      texture,
      (u0 * ONE + uAcross * across + uDown * down) | 0,
      (v0 * ONE + vAcross * across + vDown * down) | 0,
      uAcross | 0,
      vAcross | 0,
    );
  }
}

/** Turns the raster's pixels into those of an `ImageData`, whose colors are not multiplied by alpha. */
export function straightenAlpha({ pixels, width, height }: Raster): void {
  for (let at = 0; at < width * height; at++) {
    const pixel = pixels[at]!;
    const alpha = pixel >>> 24;
    if (alpha === 0 || alpha === 255) continue;
    const gain = 255 / alpha;
    const red = Math.min(255, (pixel & 255) * gain + 0.5);
    const green = Math.min(255, ((pixel >> 8) & 255) * gain + 0.5);
    const blue = Math.min(255, ((pixel >> 16) & 255) * gain + 0.5);
    pixels[at] = (alpha << 24) | (blue << 16) | (green << 8) | red;
  }
}
