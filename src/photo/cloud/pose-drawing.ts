// Discs and lines without a canvas. Places are fractions of the picture, radii of its shorter side.

import type { PixelBuffer } from "../../character/photo/background-pixels";
import { boundsAround, forEachPixel } from "../../rig/cutout/pixels/patch";
import type { Rgb } from "../../shell/color";
import type { Point, Size } from "../../shell/geometry";
import { lerp } from "../../shell/numbers";

/**
 * `pixel` counts row by row from the top left, with four bytes each: pixel 5 fills bytes 20 to 23.
 */
export function setOpaquePixel({ pixels }: PixelBuffer, pixel: number, color: Rgb): void {
  pixels[pixel * 4] = color[0];
  pixels[pixel * 4 + 1] = color[1];
  pixels[pixel * 4 + 2] = color[2];
  pixels[pixel * 4 + 3] = 255;
}

export function opaqueImage({ width, height }: Size, colorAt: (pixel: number) => Rgb): PixelBuffer {
  const image = { width, height, pixels: new Uint8Array(width * height * 4) };
  for (let pixel = 0; pixel < width * height; pixel++) setOpaquePixel(image, pixel, colorAt(pixel));
  return image;
}

export function drawDisc(image: PixelBuffer, place: Point, radius: number, color: Rgb): void {
  const { width, height } = image;
  const center = { x: Math.round(place.x * width), y: Math.round(place.y * height) };
  // At least two pixels, so that thin strokes stay visible in small pictures. At 1024 by 1536, a
  // radius of 0.0035 gives 3.584, rounded to 4.
  const reach = Math.max(2, Math.round(radius * Math.min(width, height)));
  forEachPixel(boundsAround([center], reach, image), (x, y) => {
    // Squares are compared to spare a root for each pixel. The edge is hard, without blending.
    if ((x - center.x) ** 2 + (y - center.y) ** 2 <= reach ** 2) setOpaquePixel(image, y * width + x, color);
  });
}

/** Overlapping discs, three pixels apart at most. */
export function drawPoseLine(image: PixelBuffer, from: Point, to: Point, radius: number, color: Rgb): void {
  // Measured in pixels, since a fraction of the width and one of the height differ in length.
  const length = Math.hypot((to.x - from.x) * image.width, (to.y - from.y) * image.height);
  // A length of 100 gives 34 steps and so 35 discs, as both ends are drawn. A line of no length
  // still draws its disc.
  const steps = Math.max(2, Math.ceil(length / 3));
  for (let step = 0; step <= steps; step++) {
    drawDisc(image, { x: lerp(from.x, to.x, step / steps), y: lerp(from.y, to.y, step / steps) }, radius, color);
  }
}
