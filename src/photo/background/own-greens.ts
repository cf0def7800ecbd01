// Which small things of a figure are green themselves: jewels, mirrored glasses, fruit, stripes, letters. They are too
// small to be told as clothes are.

import type { Pixels } from "../../rig/pixels";
import type { Rgb } from "../../shell/color";
import { growCloth, isAwayFromScreen, isEven, LEAST_GREEN } from "./green-cloth";
import { CLOTH, type KeyMemory, MIXTURE, SCREEN } from "./key-memory";
import { distanceFromMixtures, isInFold, isPaleGlass, isSheer, leadOf } from "./screen-colors";

/** So far from every mixture of the screen with the figure's color nearby, a color is the figure's. */
const LEAST_DISTANCE = 20;
/** So is what is darker than this share of both, and greener than the folds of white clothes before the screen. */
const [LEAST_LIGHT, LEAST_LEAD] = [0.9, 0.25];
/** Hair, whose mixtures may be as far from the clothes beside it, is never so much bluer than red, nor even. */
const BLUER_THAN_HAIR = 20;
/** Green's lead changes by less than this share of the screen's from pixel to pixel where something fades into the screen. */
const MOST_FADING = 0.1;
/** How far inside the figure it still doesn't. */
const INSIDE = 5;
/** Fewer such pixels and no others, in square units, are gaps between strands of hair, and come and go in a video. */
const LEAST_FADING = 2;
/** The depth of what fades into the screen. */
const FADING = 255;

/** Makes cloth of them, once it is known which color of the figure is near each mixture. */
export function findOwnGreens({ data, width }: Pixels, screen: Rgb, count: number, memory: KeyMemory): boolean {
  const { greens, kinds, depths, sources, queue, clean, unit } = memory;
  markFading(data, MOST_FADING * leadOf(...screen), count, memory);
  const isOwn = (pixel: number) => {
    const source = sources[pixel]!;
    if (kinds[pixel] !== MIXTURE || source === -1) return false;
    const r = data[4 * pixel]!;
    const g = data[4 * pixel + 1]!;
    const b = data[4 * pixel + 2]!;
    const lead = leadOf(r, g, b);
    if (lead < LEAST_GREEN || isSheer(screen, r, g, b)) return false;
    clean.lookAt(pixel % width, (pixel / width) | 0);
    const isDark =
      lead > LEAST_LEAD * g &&
      g < LEAST_LIGHT * Math.min(clean.green, data[4 * source + 1]!) &&
      !isInFold(clean, r, g, b);
    // Stripes and letters fade into the screen only where they end at it, hair everywhere.
    if (depths[pixel] === FADING && !(isDark && isAwayFromScreen(pixel, INSIDE * unit, memory))) return false;
    if (isPaleGlass(clean, r, g, b)) return false;
    return (
      (isDark || distanceFromMixtures(clean, data, pixel, source) > LEAST_DISTANCE) &&
      (b > r + BLUER_THAN_HAIR || isEven(data, pixel, unit, width))
    );
  };
  const room = Math.ceil(unit / 2);
  const around = [-width - 1, -width, -width + 1, -1, 1, width - 1, width, width + 1].map((step) => room * step);
  const own = greens.subarray(0, count).filter((pixel) => isOwn(pixel) && around.every((step) => isOwn(pixel + step)));
  if (own.length < LEAST_FADING * unit * unit && own.every((pixel) => depths[pixel] === FADING)) return false;
  queue.set(own);
  for (const pixel of own) {
    kinds[pixel] = CLOTH;
    sources[pixel] = pixel;
  }
  return growCloth(data, own.length, memory);
}

/** Marks what the screen goes over into little by little: hair, veils, and whatever moves fast. */
function markFading(data: Uint8ClampedArray, mostChange: number, count: number, memory: KeyMemory): void {
  const { kinds, greens, depths, queue, width } = memory;
  const leadAt = (pixel: number) => leadOf(data[4 * pixel]!, data[4 * pixel + 1]!, data[4 * pixel + 2]!);
  let end = 0;
  for (let index = 0; index < count; index++) {
    const pixel = greens[index]!;
    if (kinds[pixel] !== MIXTURE) continue;
    for (let side = 0; side < 4; side++) {
      const next = pixel + (side === 0 ? -1 : side === 1 ? 1 : side === 2 ? -width : width);
      if (kinds[next] !== SCREEN || leadAt(next) - leadAt(pixel) >= mostChange) continue;
      depths[pixel] = FADING;
      queue[end++] = pixel;
      break;
    }
  }
  for (let index = 0; index < end; index++) {
    const pixel = queue[index]!;
    const lead = leadAt(pixel);
    for (let side = 0; side < 4; side++) {
      const next = pixel + (side === 0 ? -1 : side === 1 ? 1 : side === 2 ? -width : width);
      if (kinds[next] !== MIXTURE || depths[next] === FADING || Math.abs(leadAt(next) - lead) >= mostChange) continue;
      depths[next] = FADING;
      queue[end++] = next;
    }
  }
}
