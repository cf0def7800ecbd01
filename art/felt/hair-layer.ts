import type { LitPatch } from "./lighting";

/** A quadratic curve in stage pixels. */
export interface Hair {
  rootX: number;
  rootY: number;
  bendX: number;
  bendY: number;
  tipX: number;
  tipY: number;
  width: number;
  /** The pixel of the patch that gives the color. */
  pixel: number;
  /** What that color is multiplied with. */
  brightness: number;
  /** 1 adds a touch of warm light, as on the tips of a pile. */
  glow: 0 | 1;
  alpha: number;
}

const GLOW = [4, 3, 2] as const;
/** A hair is drawn as this many straight pieces. */
const SEGMENTS = 4;

const extentOf = (hair: Hair) =>
  Math.max(Math.abs(hair.tipX - hair.rootX), Math.abs(hair.tipY - hair.rootY)) + hair.width;

/**
 * A lit patch with its hairs drawn over it. A coat has hundreds of thousands of them,
 * and drawing them straight into the pixels is many times faster than a canvas stroke each.
 */
export class HairLayer {
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
  /** Red, green, blue and alpha, not premultiplied. */
  readonly pixels: Uint8ClampedArray;
  readonly #patch: LitPatch;

  constructor(patch: LitPatch, hairs: readonly Hair[]) {
    const margin = Math.ceil(hairs.reduce((longest, hair) => Math.max(longest, extentOf(hair)), 0));
    this.#patch = patch;
    this.x = patch.x - margin;
    this.y = patch.y - margin;
    this.width = patch.width + 2 * margin;
    this.height = patch.height + 2 * margin;
    this.pixels = new Uint8ClampedArray(this.width * this.height * 4);
    for (let y = 0; y < patch.height; y++) {
      const row = patch.pixels.subarray(y * patch.width * 4, (y + 1) * patch.width * 4);
      this.pixels.set(row, ((y + margin) * this.width + margin) * 4);
    }
    for (const hair of hairs) this.#draw(hair);
  }

  #draw(hair: Hair): void {
    let fromX = hair.rootX - this.x;
    let fromY = hair.rootY - this.y;
    for (let segment = 1; segment <= SEGMENTS; segment++) {
      const t = segment / SEGMENTS;
      const toX = (1 - t) * (1 - t) * hair.rootX + 2 * t * (1 - t) * hair.bendX + t * t * hair.tipX - this.x;
      const toY = (1 - t) * (1 - t) * hair.rootY + 2 * t * (1 - t) * hair.bendY + t * t * hair.tipY - this.y;
      this.#drawSegment(hair, fromX, fromY, toX, toY, segment);
      fromX = toX;
      fromY = toY;
    }
  }

  #drawSegment(hair: Hair, fromX: number, fromY: number, toX: number, toY: number, segment: number): void {
    const { pixels, width, height } = this;
    const source = this.#patch.pixels;
    const red = Math.min(255, source[hair.pixel * 4]! * hair.brightness + GLOW[0] * hair.glow);
    const green = Math.min(255, source[hair.pixel * 4 + 1]! * hair.brightness + GLOW[1] * hair.glow);
    const blue = Math.min(255, source[hair.pixel * 4 + 2]! * hair.brightness + GLOW[2] * hair.glow);
    const reach = hair.width / 2 + 0.5;
    const densest = Math.min(1, hair.width);
    const dx = toX - fromX;
    const dy = toY - fromY;
    const lengthSquared = dx * dx + dy * dy || 1e-9;
    const left = Math.max(0, Math.round(Math.min(fromX, toX) - reach));
    const right = Math.min(width, Math.round(Math.max(fromX, toX) + reach));
    const top = Math.max(0, Math.round(Math.min(fromY, toY) - reach));
    const bottom = Math.min(height, Math.round(Math.max(fromY, toY) + reach));

    for (let y = top; y < bottom; y++) {
      for (let x = left; x < right; x++) {
        let along = ((x + 0.5 - fromX) * dx + (y + 0.5 - fromY) * dy) / lengthSquared;
        // Only the hair's two ends are round; elsewhere the neighboring segment takes over.
        if (along < 0) {
          if (segment > 1) continue;
          along = 0;
        } else if (along >= 1) {
          if (segment < SEGMENTS) continue;
          along = 1;
        }
        const offX = x + 0.5 - fromX - dx * along;
        const offY = y + 0.5 - fromY - dy * along;
        const offSquared = offX * offX + offY * offY;
        if (offSquared >= reach * reach) continue;
        const alpha = hair.alpha * Math.min(densest, reach - Math.sqrt(offSquared));
        if (alpha <= 0) continue;
        const at = (y * width + x) * 4;
        const together = alpha + (pixels[at + 3]! / 255) * (1 - alpha);
        const share = alpha / together;
        pixels[at]! += (red - pixels[at]!) * share;
        pixels[at + 1]! += (green - pixels[at + 1]!) * share;
        pixels[at + 2]! += (blue - pixels[at + 2]!) * share;
        pixels[at + 3] = together * 255;
      }
    }
  }
}
