// Textured triangles, pixel by pixel. A pixel is one number, 0xAABBGGRR, with its colour multiplied by its alpha.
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
  for (let at = from, u = startU, v = startV; at < to; at++, u = (u + stepU) | 0, v = (v + stepV) | 0) {
    const x = u >> 16;
    const y = v >> 16;
    if (x < 0 || y < 0 || x >= width - 1 || y >= height - 1) continue;
    const texel = y * width + x;
    const topLeft = pixels[texel]!;
    const topRight = pixels[texel + 1]!;
    const bottomLeft = pixels[texel + width]!;
    const bottomRight = pixels[texel + width + 1]!;
    if ((topLeft | topRight | bottomLeft | bottomRight) === 0) continue;
    const across = (u >> 8) & 255;
    const sample = mix(mix(topLeft, topRight, across), mix(bottomLeft, bottomRight, across), (v >> 8) & 255);
    const under = output[at]!;
    output[at] = under === 0 ? sample : sample + mix(under, 0, (sample >>> 24) + 1);
  }
}

/**
 * Draws triangles of a texture. `source` is in its pixels, with whole numbers at their centres; `target` is in the
 * output's, with whole numbers at their corners. A pixel on an edge belongs to exactly one of the triangles beside it.
 */
export function rasterise(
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
  const [u0, u1, u2] = [source[top]!, source[middle]!, source[bottom]!];
  const [v0, v1, v2] = [source[top + 1]!, source[middle + 1]!, source[bottom + 1]!];
  const [x0, x1, x2] = [target[top]!, target[middle]!, target[bottom]!];
  const [y0, y1, y2] = [target[top + 1]!, target[middle + 1]!, target[bottom + 1]!];
  const area = (x1 - x0) * (y2 - y0) - (x2 - x0) * (y1 - y0);
  if (!(Math.abs(area) > 1e-4)) return;
  const uAcross = ((u1 - u0) * (y2 - y0) - (u2 - u0) * (y1 - y0)) / area;
  const vAcross = ((v1 - v0) * (y2 - y0) - (v2 - v0) * (y1 - y0)) / area;
  const uDown = ((u2 - u0) * (x1 - x0) - (u1 - u0) * (x2 - x0)) / area;
  const vDown = ((v2 - v0) * (x1 - x0) - (v1 - v0) * (x2 - x0)) / area;

  const endRow = Math.min(output.height, Math.ceil(y2 - 0.5));
  for (let row = Math.max(0, Math.ceil(y0 - 0.5)); row < endRow; row++) {
    const y = row + 0.5;
    const long = x0 + ((x2 - x0) * (y - y0)) / (y2 - y0);
    const short = y < y1 ? x0 + ((x1 - x0) * (y - y0)) / (y1 - y0) : x1 + ((x2 - x1) * (y - y1)) / (y2 - y1);
    const left = Math.max(0, Math.ceil(Math.min(long, short) - 0.5)) | 0;
    const right = Math.min(output.width, Math.ceil(Math.max(long, short) - 0.5)) | 0;
    const u = u0 + uAcross * (left + 0.5 - x0) + uDown * (y - y0);
    const v = v0 + vAcross * (left + 0.5 - x0) + vDown * (y - y0);
    const start = row * output.width;
    fillSpan(
      output.pixels,
      start + left,
      start + right,
      texture,
      (u * ONE) | 0,
      (v * ONE) | 0,
      (uAcross * ONE) | 0,
      (vAcross * ONE) | 0,
    );
  }
}

/** Turns the raster's pixels into those of an `ImageData`, whose colours are not multiplied by alpha. */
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
