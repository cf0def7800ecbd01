// Which small things of a figure are green themselves: jewels, mirrored glasses, leaves, fruit. They are too small to be
// told as clothes are.

import type { Pixels } from "../../rig/pixels";
import { growCloth, isEven, LEAST_GREEN } from "./green-cloth";
import { CLOTH, type KeyMemory, MIXTURE } from "./key-memory";
import { distanceFromMixtures, leadOf } from "./screen-colors";

/** So far from every mixture of the screen with the figure's color nearby, a color is the figure's. */
const LEAST_DISTANCE = 20;
/** Hair, whose mixtures may be as far from the clothes beside it, is never so much bluer than red, nor even. */
const BLUER_THAN_HAIR = 20;

/** Makes cloth of them, once it is known which color of the figure is near each mixture. */
export function findOwnGreens({ data, width }: Pixels, count: number, memory: KeyMemory): boolean {
  const { greens, kinds, sources, queue, clean, unit } = memory;
  const isOwn = (pixel: number) => {
    const source = sources[pixel]!;
    if (kinds[pixel] !== MIXTURE || source === -1) return false;
    const r = data[4 * pixel]!;
    const b = data[4 * pixel + 2]!;
    if (leadOf(r, data[4 * pixel + 1]!, b) < LEAST_GREEN) return false;
    clean.lookAt(pixel % width, (pixel / width) | 0);
    return (
      distanceFromMixtures(clean, data, pixel, source) > LEAST_DISTANCE &&
      (b > r + BLUER_THAN_HAIR || isEven(data, pixel, unit, width))
    );
  };
  const room = Math.ceil(unit / 2);
  const around = [-width - 1, -width, -width + 1, -1, 1, width - 1, width, width + 1].map((step) => room * step);
  let end = 0;
  for (let index = 0; index < count; index++) {
    const pixel = greens[index]!;
    if (isOwn(pixel) && around.every((step) => isOwn(pixel + step))) queue[end++] = pixel;
  }
  for (let index = 0; index < end; index++) {
    const pixel = queue[index]!;
    kinds[pixel] = CLOTH;
    sources[pixel] = pixel;
  }
  return growCloth(data, end, memory);
}
