// Where a limb repair may change the picture. A mask has a byte a pixel: 0 is kept, 255 is painted again.

import type { PixelBuffer } from "../../character/photo/background-pixels";
import { boundsAround, forEachPixel } from "../../rig/cutout/pixels/patch";
import type { Rgb } from "../../shell/color";
import type { Size } from "../../shell/geometry";
import { clamp01, lerp } from "../../shell/numbers";
import { drawDisc, drawPoseLine, opaqueImage } from "./pose-drawing";
import type { RepairTarget } from "./repair-target";

/** The mask reaches beyond the limb, so that its seams are repaired too. */
const RADIUS_SCALE = 1.32;
const BONE_CYAN: Rgb = [10, 232, 255];

/** A tapering capsule around the bone, with a soft rim. */
export function buildRepairMask(size: Size, { path, radii }: RepairTarget): Uint8Array {
  const { width, height } = size;
  const side = Math.min(width, height);
  const from = { x: path[0].x * width, y: path[0].y * height };
  const to = { x: path[1].x * width, y: path[1].y * height };
  const [runX, runY] = [to.x - from.x, to.y - from.y];
  const feather = Math.max(4, Math.round(side * 0.009));
  const mask = new Uint8Array(width * height);
  forEachPixel(boundsAround([from, to], Math.max(...radii) * side * RADIUS_SCALE + feather, size), (x, y) => {
    const along = clamp01(((x - from.x) * runX + (y - from.y) * runY) / (runX ** 2 + runY ** 2));
    const radius = lerp(radii[0], radii[1], along) * side * RADIUS_SCALE;
    const away = Math.hypot(x - from.x - runX * along, y - from.y - runY * along);
    mask[y * width + x] = Math.round(clamp01((radius + feather - away) / feather) * 255);
  });
  return mask;
}

export function maskPicture(size: Size, mask: Uint8Array): PixelBuffer {
  return opaqueImage(size, (pixel) => [mask[pixel]!, mask[pixel]!, mask[pixel]!]);
}

/** The mask in yellow on slate, with the bone whose joints must stay. */
export function buildRepairGuide(size: Size, mask: Uint8Array, { path, radii }: RepairTarget): PixelBuffer {
  const guide = opaqueImage(size, (pixel) => {
    const share = mask[pixel]! / 255;
    return [Math.round(20 + 232 * share), Math.round(24 + 205 * share), Math.round(30 + 18 * share)];
  });
  drawPoseLine(guide, path[0], path[1], 0.004, BONE_CYAN);
  for (const end of [0, 1] as const) drawDisc(guide, path[end], Math.max(0.006, radii[end] * 0.26), BONE_CYAN);
  return guide;
}

/** Takes the repainted pixels into the source, in place. Colors count by their alpha, or cleared green would show. */
export function compositeRepair({ pixels }: PixelBuffer, repainted: PixelBuffer, mask: Uint8Array): void {
  for (let pixel = 0; pixel < mask.length; pixel++) {
    if (mask[pixel] === 0) continue;
    const at = pixel * 4;
    const share = mask[pixel]! / 255;
    const taken = repainted.pixels[at + 3]! * share;
    const alpha = taken + pixels[at + 3]! * (1 - share);
    for (let channel = at; channel < at + 3; channel++) {
      pixels[channel] = Math.round(
        lerp(pixels[channel]!, repainted.pixels[channel]!, alpha > 0 ? taken / alpha : share),
      );
    }
    pixels[at + 3] = Math.round(alpha);
  }
}
